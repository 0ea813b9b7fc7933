using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>A confirmed tile.</summary>
/// <param name="Number">Counted from 1.</param>
public sealed record RoadSection(int Number, TileKind Kind, TileSetting Setting)
{
    public int Code => 10000 * ((int)Setting.Left + 1) + 100 * (int)Kind + (int)Setting.Right + 1;
}

/// <summary>The road of a stage as far as it is laid, with the tile on trial at its end or the section that is being edited.</summary>
public sealed class CircuitDraft
{
    readonly List<RaceItem> stageData;
    readonly List<RoadSection> sections = [];

    /// <summary>For each section, its own point's environment and the next one's as they were before it was confirmed.</summary>
    readonly Stack<(int Own, int Next)> environmentsBefore = [];

    List<LaidPoint> saved = [];

    public CircuitDraft(List<RaceItem> stageData)
    {
        this.stageData = stageData;
        Road = new(stageData, []);
        ResetLists();
    }

    /// <summary>The confirmed tiles and the one on trial.</summary>
    public Circuit Road { get; }

    public IReadOnlyList<RoadSection> Sections => sections;

    /// <summary>The point that the next tile goes on.</summary>
    public int currentKM => sections.Count;

    public TileKind? Previewed { get; private set; }

    /// <summary>What the three lists stand on.</summary>
    public TileSetting Chosen { get; set; }

    /// <summary>The chosen section, counted from 1; 0 for none.</summary>
    public int Tramo { get; private set; }

    /// <summary>Edit mode.</summary>
    public bool Editar { get; private set; }

    public bool CanLay => !Editar && currentKM < stageData.Count;

    public bool CanStepBack => !Editar && sections.Count > 0;

    public bool IsUnsaved => !saved.Take(sections.Count).SequenceEqual(Laid);

    IEnumerable<LaidPoint> Laid => sections.Zip(stageData, (section, point) => new LaidPoint(point.Code, section.Code, point.Environment));

    public TileSetting SettingOf(int point) => point >= currentKM || (Editar && point == Tramo - 1) ? Chosen : sections[point].Setting;

    /// <summary>Puts a tile on trial at the end of the road.</summary>
    public void PreInstantiate(TileKind kind)
    {
        if (!CanLay)
            return;
        DropPreview();
        Road.CreateTile(kind);
        Previewed = kind;
    }

    /// <summary>Confirms the tile on trial, or the edit.</summary>
    public void InstantiateTemp()
    {
        if (Editar)
        {
            sections[Tramo - 1] = sections[Tramo - 1] with { Setting = Chosen };
            stageData[Tramo - 1].Environment = (int)Chosen.Ground;
        }
        else if (Previewed is { } kind)
        {
            var next = stageData.ElementAtOrDefault(currentKM + 1);
            environmentsBefore.Push((stageData[currentKM].Environment, next?.Environment ?? 0));
            next?.Environment = (int)Chosen.Ground;
            sections.Add(new(currentKM + 1, kind, Chosen));
            Previewed = null;
        }
        DiscardLast();
    }

    /// <summary>Drops the tile on trial, or the edit.</summary>
    public void DiscardLast()
    {
        DropPreview();
        Editar = false;
        ResetLists();
    }

    /// <summary>Chooses a section; in edit mode the edit moves to it.</summary>
    public void SeleccionarTramo(int number)
    {
        Tramo = number;
        if (Editar)
            ResetLists();
    }

    /// <summary>Enters or leaves edit mode, which needs a chosen section.</summary>
    public void EditarCarretera()
    {
        DropPreview();
        Editar = !Editar && Tramo > 0;
        ResetLists();
    }

    /// <summary>Takes the last section back, with all that it changed.</summary>
    public void PosicionAtras()
    {
        if (!CanStepBack)
            return;
        Road.RemoveTile();
        sections.RemoveAt(sections.Count - 1);
        var (own, next) = environmentsBefore.Pop();
        stageData[currentKM].Environment = own;
        stageData.ElementAtOrDefault(currentKM + 1)?.Environment = next;
        if (Tramo > sections.Count)
            Tramo = 0;
        DiscardLast();
    }

    /// <summary>Stores the confirmed points, all or none, and tells which.</summary>
    public bool GuardarCircuito(SQLiteControl store, int race)
    {
        List<LaidPoint> laid = [.. Laid];
        if (!store.Guarded(store.Db, nameof(GuardarCircuito), () => store.SaveCircuit(store.Db, race, laid)))
            return false;
        saved = laid;
        return true;
    }

    void DropPreview()
    {
        if (Previewed is not null)
            Road.RemoveTile();
        Previewed = null;
    }

    void ResetLists()
    {
        var around = Terrain.SurroundingsOf(stageData[Editar ? Tramo - 1 : Math.Min(currentKM, stageData.Count - 1)]);
        Chosen = Editar ? sections[Tramo - 1].Setting with { Ground = around } : new(around);
    }
}
