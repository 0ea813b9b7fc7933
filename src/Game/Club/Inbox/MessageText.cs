using System.Globalization;
using Musette.Game.Common;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>Turns a stored message into words of the current language.</summary>
public static class MessageText
{
    /// <summary>They stand for the five values, in this order.</summary>
    const string Placeholders = "|@#~€";

    /// <summary>A value that takes the words leading up to it out of the text.</summary>
    const string LeftOut = " ";

    /// <summary>The club's own letters are stored under the manager's name, but he reads them: they come from the board.</summary>
    public static string Sender(MessageItem message) => message.Title is MessageTopic.MissionEnded or MessageTopic.CampEnded
        ? Translated(message.Sender)
        : T("txtDirectiva");

    public static string Body(MessageItem message)
    {
        var second = message.Title == MessageTopic.EntryAccepted ? Money(message.Valor2) : message.Valor2;
        string[] values = [message.Valor1, second, message.Valor3, message.Valor4, message.Valor5];
        return Compose(T(message.Description), [.. values.Select(value => Translated(Tidy(value)))]).Trim();
    }

    /// <summary>Fills the template in one pass, so that a "#" in a race's name stays what it is.</summary>
    public static string Compose(string template, string[] values)
    {
        var dropped = Dropped(template, values);
        return string.Concat(template.Where((_, place) => !dropped[place])
            .Select(letter => Placeholders.IndexOf(letter) is >= 0 and var slot ? values[slot].Replace('¬', '\n') : letter.ToString()));
    }

    // All runs are found in the untouched template: blanks in a row would else take each other's starting point away.
    static bool[] Dropped(string template, string[] values)
    {
        var dropped = new bool[template.Length];
        foreach (var slot in Enumerable.Range(0, Placeholders.Length).Where(slot => values[slot] == LeftOut))
        {
            var own = template.IndexOf(Placeholders[slot]);
            var previous = slot == 0 ? -1 : template.IndexOf(Placeholders[slot - 1]);
            if (slot == 0 && own > 0)
                dropped.AsSpan(..own).Fill(true);
            else if (previous >= 0 && previous < own)
                dropped.AsSpan((previous + 1)..(own + 1)).Fill(true);
        }
        return dropped;
    }

    // Lists of names come with a blank before each or a comma after the last.
    static string Tidy(string value) => value == LeftOut ? value : value.Trim(' ', ',').Replace("  ", " ");

    static string Translated(string value) =>
        value.StartsWith("txt", StringComparison.Ordinal) ? DynamicLabelizator2000.Obtain(value) : value;

    static string Money(string value) =>
        long.TryParse(value, CultureInfo.InvariantCulture, out var amount) ? Salaries.FormatDinero(amount) : value;
}
