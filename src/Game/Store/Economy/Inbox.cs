using System.Globalization;

namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    const string SelectMessages = "SELECT *, TitleStringCode AS Title, DescriptionStringCode AS Description FROM Mensajes";

    /// <summary>Title and description are text keys; the values fill the description's placeholders.</summary>
    public sealed class MessageItem
    {
        public int MessageCode { get; set; }
        public int Leido { get; set; }
        public string Title { get; set; } = "";
        public string Description { get; set; } = "";

        /// <summary>A text key or a plain name.</summary>
        public string Sender { get; set; } = "";

        /// <summary>day/season</summary>
        public string Date { get; set; } = "";
        public string Valor1 { get; set; } = "";
        public string Valor2 { get; set; } = "";
        public string Valor3 { get; set; } = "";
        public string Valor4 { get; set; } = "";
        public string Valor5 { get; set; } = "";
    }

    /// <summary>Posts a message dated today by the career's clock, with up to five values.</summary>
    public void PostMessage(string db, string title, string body, string sender, params object[] values)
    {
        var (day, season) = Today(db);
        InsertarMensaje(db, title, body, sender, day, season, values);
    }

    /// <summary>Posts a message with a date of the caller's choice, with up to five values.</summary>
    public void InsertarMensaje(string db, string titulo, string descripcion, string sender, int day, int season, params object[] values)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(values.Length, 5);
        string Value(int index) => Convert.ToString(values.ElementAtOrDefault(index), CultureInfo.InvariantCulture) ?? "";
        EjecutarNonQuery(db, """
            INSERT INTO Mensajes (TitleStringCode, DescriptionStringCode, Sender, Date, valor1, valor2, valor3, valor4, valor5)
            VALUES (@titulo, @descripcion, @sender, @day || '/' || @season, @v1, @v2, @v3, @v4, @v5)
            """,
            new { titulo, descripcion, sender, day, season, v1 = Value(0), v2 = Value(1), v3 = Value(2), v4 = Value(3), v5 = Value(4) });
    }

    /// <summary>Newest first.</summary>
    public List<MessageItem> ObtenerMensajes(string db) => Rows<MessageItem>(db, $"{SelectMessages} ORDER BY MessageCode DESC");

    /// <summary>A message by its code; a blank one if there is none.</summary>
    public MessageItem ObtenerMensaje(string db, int codigo) =>
        Row<MessageItem>(db, $"{SelectMessages} WHERE MessageCode = @codigo", new { codigo }) ?? new();

    /// <summary>Marks a message as read.</summary>
    public void LeerMensaje(string db, int code) =>
        EjecutarNonQuery(db, "UPDATE Mensajes SET Leido = 1 WHERE MessageCode = @code", new { code });

    /// <summary>Counts the unread messages.</summary>
    public int ObtenerNumeroMensajes(string db) => EjecutarScalar<int>(db, "SELECT count(*) FROM Mensajes WHERE Leido = 0");

    /// <summary>Leaves only the board's greeting for the season that begins.</summary>
    public void ReiniciarMensajes(string db, int temp) => Together(db, () =>
    {
        Run(db, "DELETE FROM Mensajes");
        InsertarMensaje(db, "InicioTemporadaT", "InicioTemporadaC", "txtDirectiva", 1, temp);
    });
}
