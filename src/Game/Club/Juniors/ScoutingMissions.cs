using System.Globalization;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>The scout's search for juniors. A mission costs nothing, and is kept in the scout's own row.</summary>
public sealed class ScoutingMissions(SQLiteControl store)
{
    public const int AnySpeciality = 0, MissionDays = 10;

    /// <summary>A later mission would be cut off by the end of the season.</summary>
    public const int LastStart = PasoDia.LastDay - MissionDays;

    // By the speciality that was asked for.
    static readonly int[] Finds = [3, 2, 1, 1, 2, 2, 1, 1, 3, 3];

    public ScoutItem? Scout => store.GetScouts(Db).FirstOrDefault();

    string Db => store.Db;

    public static int JuniorsFound(int spec) => spec >= 0 && spec < Finds.Length ? Finds[spec] : 1;

    /// <summary>What the scout adds to abilities and potentials on a mission for that speciality.</summary>
    public static int Bonus(ScoutItem scout, int spec) => spec == scout.Spec ? StaffSkills.Of(scout).JuniorBonus : 0;

    /// <summary>The text key of an age group.</summary>
    public static string obtenerCategoria(int cat) =>
        cat switch { Godness.Under21 => "txtUnder21", Godness.Under18 => "txtUnder18", _ => "" };

    /// <summary>The text key of what a mission looks for.</summary>
    public static string obtenerEspecialidad(int spec) => spec switch
    {
        AnySpeciality => "txtRandom",
        Speciality.Sprinter => "txtSprinter",
        _ => Speciality.Exists(spec) ? Speciality.TextKey(spec) : "",
    };

    /// <summary>What the scout is out for; null for one who is at home.</summary>
    public static OjeoItem? MissionOf(ScoutItem scout) =>
        Array.ConvertAll(scout.StatusType.Split('-'), part => int.Parse(part, CultureInfo.InvariantCulture)) switch
        {
            [0, ..] => null,
            [var category, var spec, var country, var region] =>
                new() { Categoria = category, especialidad = spec, Nacion = country, Region = region },
            _ => throw new FormatException($"\"{scout.StatusType}\" describes no mission."),
        };

    /// <summary>Sends the scout off, in place of any mission under way. False without a scout, a country or the time for it.</summary>
    public bool EmpezarBusqueda(OjeoItem wanted)
    {
        if (Scout is not { } scout || wanted is not { Nacion: > 0, Categoria: > 0, especialidad: >= 0 } || store.Today(Db).Day > LastStart)
            return false;
        var criteria = string.Join('-', wanted.Categoria, wanted.especialidad, wanted.Nacion, wanted.Region);
        store.BloquearStaff(Db, StaffKind.Scout, scout.Code, MissionDays, StaffStatus.OnMission, criteria);
        return true;
    }

    /// <summary>On a mission's last day, before the staff's days are counted down: the juniors arrive, and a message with them.</summary>
    public void ActualizarOjeos()
    {
        if (Scout is not { StatusDays: 1 } scout || MissionOf(scout) is not { } mission)
            return;
        GenerarOjeo(scout, mission);
        store.PostMessage(Db, MessageTopic.MissionEnded, "msgCFinOjeo", scout.Name,
            obtenerCategoria(mission.Categoria), obtenerEspecialidad(mission.especialidad));
    }

    void GenerarOjeo(ScoutItem scout, OjeoItem mission)
    {
        var generator = new Godness(store);
        var spec = mission.especialidad;
        for (var found = 0; found < JuniorsFound(spec); found++)
            generator.CreateCyclist(mission.Nacion, mission.Region, spec, nombre: "", apellido: "", mission.Categoria, Bonus(scout, spec));
    }
}
