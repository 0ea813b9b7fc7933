using Musette.Game.Common;

namespace Musette.Game.Start;

#pragma warning disable CS8981 // No keyword of the language will be Spanish.

/// <summary>Changes the scene at once, without the curtain.</summary>
public sealed class cambioescena : Row
{
    public cambioescena() : base(6)
    {
        var hub = OnScreenDebug.Press("2 Hub", ChangeScene3);
        Fill(OnScreenDebug.Press("0 Start-up", ChangeScene), OnScreenDebug.Press("1 Title", ChangeScene2), hub);
        EveryFixedStep(() => hub.Enabled = IsInCareer);
    }

    // Once a world has been chosen for a new career, the hub would play on that world's own file.
    bool IsInCareer =>
        App.Kept<Holder<SQLiteControl>>() is { } store && App.Kept<TempUserData>() is { } user && SlotOf(store.Value.Db) == user.gameID;

    void ChangeScene() => App.LoadScene((int)SceneId.StartUp);

    void ChangeScene2() => App.LoadScene((int)SceneId.Careers);

    void ChangeScene3()
    {
        if (IsInCareer)
            App.LoadScene((int)SceneId.Hub);
    }
}
