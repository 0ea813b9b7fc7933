using Musette.Game.Look;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Hub;

/// <summary>The questions and refusals that several screens share.</summary>
public static class HubPopups
{
    // Not the season's 72 days, on purpose: see Wages.cs.
    const int DayAfterSeason = PasoDia.LastDay + 1, PaidDays = 70;

    // By StaffKind.
    static readonly string[] DismissalQuestions =
    [
        "txtQuieresDespedirAEsteCorredor", "txtQuieresDespedirAEsteEntrenador", "txtQuieresDespedirAEsteMecanico",
        "txtQuieresDespedirAEsteFisioterapeuta", "txtQuieresDespedirAEsteOjeador", "txtQuieresDespedirAEsteMedico",
        "txtQuieresDespedirAEstePsicologo",
    ];

    /// <summary>Half the wages of the rest of the season.</summary>
    public static int Severance(int day, int salary) => (DayAfterSeason - day) * (salary / PaidDays) / 2;

    public static void AskToDiscard(Action leave) => new Popup(T("txtDiscardTitle"), Blocks.Paragraph(T("txtDiscardText")))
        .Safe(T("txtStay")).Deciding(T("txtLeave"), leave, cannotBeUndone: true).Open();

    extension(ManagerControl hub)
    {
        /// <summary>Tells the player that the cash is not enough for a price.</summary>
        public void OpenDineroInsuficiente(long price) => new Popup(T("txtNotEnoughMoney"), Blocks.Ruled(
                Values.Fact(T("txtCost"), Values.Money(price)),
                Values.Fact(T("txtCash"), Values.Money(hub.sqLite.Cash(hub.Db)), Colours.Red)))
            .Across(360).Deciding(T("txtClose")).Open();

        /// <summary>Asks whether to dismiss a rider or a member of staff.</summary>
        /// <param name="kind">A <see cref="StaffKind"/>.</param>
        /// <param name="dismiss">Receives the severance, and books it together with the dismissal.</param>
        public void OpenDespedir(int kind, int code, string name, Action<int> dismiss)
        {
            var severance = Severance(hub.sqLite.GetDay(hub.UserData.gameID)[0], hub.sqLite.GetSalario(hub.Db, kind, code));
            new Popup(T(DismissalQuestions[kind]), new Label(name, Styles.Strong), new Hairline(),
                    Values.Fact(T("txtSeverance"), Salaries.ParseDinero(severance), Colours.Red))
                .Safe(T("txtCancel")).Deciding(T("txtDismiss"), () =>
                {
                    dismiss(severance);
                    hub.ActualizarBarraSuperior();
                }, cannotBeUndone: true).Open();
        }
    }
}
