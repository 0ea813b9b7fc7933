namespace Musette.Game.Rules;

/// <summary>Brings new riders, juniors and staff into the current world. Make many inside one <c>Together</c>.</summary>
public sealed class Godness(SQLiteControl store)
{
    /// <summary>The types of rider that can be created.</summary>
    public const int Senior = 0, Under21 = 1, Under18 = 2;

    const int YoungestStaff = 25, OldestStaff = 59, StaffBelowClub = 15, StaffAboveClub = 4, NameDraws = 40;
    const double KilosPerCentimetre = 0.015;

    static readonly Build AnyBuild = new(165, 190, 70);

    /// <summary>By speciality.</summary>
    static readonly Build[] Builds =
    [
        new(178, 190, 72), new(175, 188, 63), new(172, 190, 66), new(165, 178, 61), new(178, 190, 80),
        new(170, 180, 80), new(170, 185, 70), new(175, 190, 72), new(178, 190, 77),
    ];

    readonly Dice dice = store.Dice;

    /// <summary>
    /// Creates and stores a rider, or an unsigned junior, and returns the new record. What is given as 0 or empty is drawn.
    /// <paramref name="bonus"/> is added to abilities and potentials; a senior joins <paramref name="teamCode"/>.
    /// </summary>
    public RiderItem CreateCyclist(
        int country, int region, int spec, string? nombre, string? apellido, int type, int bonus, int teamCode = TeamCodes.FreePool)
    {
        country = country == 0 ? SeleccionPais() : country;
        region = region == 0 ? SeleccionRegion(country) : region;
        spec = spec == 0 ? SeleccionEspecialidad() : spec;
        var culture = CultureOf(country, region);
        var height = SeleccionAltura(spec);
        var rider = new RiderItem
        {
            Country = country,
            Region = region,
            Name = string.IsNullOrEmpty(nombre) ? SeleccionNombre(culture) : nombre,
            Surname = string.IsNullOrEmpty(apellido) ? SeleccionApellido(culture) : apellido,
            Spec = spec,
            Age = AgeOf(type),
            Height = height,
            Weight = SeleccionPeso(spec, height),
            Face = SeleccionRaza(country),
            TeamCode = type == Senior ? teamCode : 0,
        };
        Talent.calcularAtributos(dice, rider, type, bonus);
        rider.RiderCode = store.CreateCyclist(store.Db, rider, type);
        return rider;
    }

    /// <summary>A face of that country.</summary>
    public string SeleccionRaza(int nacion)
    {
        var groups = store.SeleccionarRaza(store.Db, nacion);
        return FaceString.Draw(dice, smallerGroup: groups[1], largerGroup: groups[2]);
    }

    /// <summary>Gives every rider of a club, but for the one who keeps his, this country and a name from there.</summary>
    public void CambiarNombresYPaisesACiclistas(int equipo, int country, RiderItem? keeps = null) => store.Together(store.Db, () =>
    {
        var db = store.Db;
        var culture = store.ObtenerCulturaPais(db, country);
        List<RiderItem> named = keeps is null ? [] : [keeps];
        foreach (var rider in store.GetRiderData(db, equipo, free: false).Where(rider => rider.RiderCode != keeps?.RiderCode))
        {
            // A race shows riders by their surnames alone. Where a culture has too few, the initial tells namesakes apart.
            var surname = Unlike(named.Select(mate => mate.Surname), () => SeleccionApellido(culture), drawn => drawn);
            var namesakes = named.Where(mate => mate.Surname == surname).Select(mate => mate.Name[..1]);
            rider.Name = Unlike(namesakes, () => SeleccionNombre(culture), drawn => drawn[..1]);
            rider.Surname = surname;
            named.Add(rider);
            store.RenameRider(db, rider.RiderCode, rider.Name, surname, country);
        }
    });

    /// <summary>Adds one candidate of a <see cref="StaffKind"/> to the staff market, about as good as the player's club.</summary>
    public void createStaff(int type)
    {
        if (!StaffKind.Exists(type))
            return;
        var (candidate, specialities) = Blank(type);
        var level = store.GetClubData(store.Db, store.PlayerTeamCode(store.Db)).Level;
        candidate.Age = dice.Between(YoungestStaff, OldestStaff);
        candidate.Country = SeleccionPais();
        var culture = store.ObtenerCulturaPais(store.Db, candidate.Country);
        candidate.Name = SeleccionNombre(culture);
        candidate.Surname = SeleccionApellido(culture);

        // Each speciality gets a draw; the best one is the candidate's level, and what the candidate is known for.
        var (best, ability) = Enumerable.Range(0, Math.Max(1, specialities))
            .Select(_ => Math.Max(1, dice.Between(level - StaffBelowClub, level + StaffAboveClub))).Index().MaxBy(draw => draw.Item);
        candidate.Media = ability;
        candidate.Spec = specialities == 0 ? 0 : best + 1;
        candidate.SpecAbility = type == StaffKind.Scout ? dice.Between(1, 2) : 1;
        store.CreateStaffCandidate(store.Db, candidate);
    }

    /// <summary>Draws until a name's mark is none of those taken, or it seems that there is no such name.</summary>
    static string Unlike(IEnumerable<string> taken, Func<string> draw, Func<string, string> mark) =>
        Enumerable.Range(0, NameDraws).Select(_ => draw()).FirstOrDefault(name => !taken.Contains(mark(name))) ?? draw();

    static (StaffItem Candidate, int Specialities) Blank(int kind) => kind switch
    {
        StaffKind.Trainer => (new EntrenadorItem(), 5),
        StaffKind.Mechanic => (new MechanicItem(), 2),
        StaffKind.Physio => (new PhysioItem(), 0),
        StaffKind.Scout => (new ScoutItem(), Speciality.All.Count),
        StaffKind.Doctor => (new DoctorItem(), 0),
        _ => (new PsychoItem(), 0),
    };

    static Build BuildOf(int spec) => Speciality.Exists(spec) ? Builds[spec - 1] : AnyBuild;

    static int SeleccionPeso(int especialidad, int altura) => (int)(altura * KilosPerCentimetre + BuildOf(especialidad).Kilos);

    int SeleccionAltura(int especialidad) => dice.Between(BuildOf(especialidad).Shortest, BuildOf(especialidad).Tallest);

    int SeleccionPais() => dice.Between(1, CountryCount);

    /// <summary>Any region of a country; 0 if it has none.</summary>
    int SeleccionRegion(int codPais) => store.ObtenerRegion(store.Db, codPais);

    /// <summary>A first name of a culture.</summary>
    string SeleccionNombre(int codCultura) => store.ObtenerNombre(store.Db, codCultura);

    /// <summary>A surname of a culture.</summary>
    string SeleccionApellido(int codCultura) => store.ObtenerApellido(store.Db, codCultura);

    /// <summary>Rouleurs come only when asked for.</summary>
    int SeleccionEspecialidad() => dice.Between(Speciality.TimeTrial, Speciality.Attacker);

    int CultureOf(int country, int region) =>
        store.ObtenerCulturaRegion(store.Db, region) is var culture and not 0 ? culture : store.ObtenerCulturaPais(store.Db, country);

    int AgeOf(int type) => type switch
    {
        Senior => dice.Between(18, 29),
        Under21 => dice.Between(19, 21),
        Under18 => dice.Between(16, 17),
        _ => 99,
    };

    sealed record Build(int Shortest, int Tallest, int Kilos);
}
