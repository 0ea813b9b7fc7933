using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>What tokens buy for a member of staff: points of the average, levels of the speciality.</summary>
public sealed record StaffUpgrade(string Name, int Tokens, int Points, int Levels)
{
    public static StaffUpgrade Average { get; } = new(nameof(Average), Tokens: 25, Points: 1, Levels: 0);
    public static StaffUpgrade Speciality { get; } = new(nameof(Speciality), Tokens: 50, Points: 0, Levels: 1);
}

/// <summary>Hiring, renewing, upgrading and dismissing the club's staff, each together with its money.</summary>
public sealed class StaffContracts(SQLiteControl store)
{
    public const int CandidatesShown = 3;

    string Db => store.Db;

    public static int AskedSalary(StaffItem person) => Salaries.ReturnSalaryStaff(person.Media, person.Kind - 1);

    /// <summary>One per cent more for each season.</summary>
    public static int RenewalSalary(StaffItem member, int seasons) => AskedSalary(member) * (100 + seasons) / 100;

    public static bool CanRenew(StaffItem member) => member.Seasons < 2;

    /// <summary>Today's candidates of a kind. Where there are none, new ones apply.</summary>
    public List<StaffItem> Candidates(int kind)
    {
        if (store.GetStaffCandidates(Db, kind).Count == 0)
        {
            var generator = new Godness(store);
            store.Together(Db, () =>
            {
                for (var made = 0; made < CandidatesShown; made++)
                    generator.createStaff(kind);
            });
        }
        return [.. store.GetStaffCandidates(Db, kind).Take(CandidatesShown)];
    }

    public void Hire(StaffItem candidate, int seasons) => ChangingWages(() =>
    {
        store.HireStaff(Db, candidate, AskedSalary(candidate), seasons, store.PlayerTeamCode(Db));
        TrimSurplus();
    });

    public void Renew(StaffItem member, int seasons) =>
        ChangingWages(() => store.RenewStaff(Db, member, RenewalSalary(member, seasons), seasons));

    public void Dismiss(StaffItem member, int severance) => ChangingWages(() =>
    {
        store.FireStaff(Db, member);
        store.RestarPanoja(Db, severance, Cause.Severance);
        TrimSurplus();
    });

    public void Upgrade(StaffItem member, StaffUpgrade upgrade) => ChangingWages(() =>
    {
        store.UpgradeStaff(Db, member, upgrade.Points, upgrade.Levels);
        store.RestarPanoja(Db, upgrade.Tokens, Cause.Tokens);
        TrimSurplus();
    });

    void ChangingWages(Action change) => store.Together(Db, () =>
    {
        change();
        store.PagarStaff(Db, contratacion: true);
    });

    /// <summary>Of each kind that has more people than posts, the last who is free leaves, without severance.</summary>
    void TrimSurplus()
    {
        foreach (var kind in StaffKind.All)
        {
            var members = store.GetStaff(Db, kind);
            if (members.Count > StaffKind.Posts(kind) && members.FindLast(member => member.Status == StaffStatus.Free) is { } surplus)
                store.FireStaff(Db, surplus);
        }
    }
}
