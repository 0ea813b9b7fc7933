/*
 * Shows a podium at once and fills its three steps when the server has answered. The constructor
 * sets up the scene, starts the drawing in each frame and runs DownloadPodio, which yields while
 * it waits and ends either in a message or in Present. Present sorts the riders onto the steps by
 * their codes and puts up the name plates.
 */
using System.Text.Json;
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Online;

namespace Musette.Game.Showcase;

/// <summary>The first three of a race on their steps, with the faces and kits that the server gives them.</summary>
public sealed class PodiumScene : ShowcaseScreen
{
    const string ServerKey = "ZerbitzariIP";
    /// <summary>
    /// Fills the places for which no code was given: with two codes c3 is -1, and it is sent to the
    /// server like the others.
    /// </summary>
    const int NoRider = -1;

    readonly int c1, c2, c3;
    readonly bool women;
    readonly View3D view = new();
    readonly PodiumStage stage;
    readonly Stack message = new Stack().Pinned(Align.Centre, Align.Centre);
    readonly Row names = new Row(12).Pinned(Align.Centre, Align.End);
    float time;

    /// <param name="codes">Of the riders, winner first.</param>
    public PodiumScene(IReadOnlyList<int> codes) : base(T("txtPodium"))
    {
        int Code(int place) => place < codes.Count ? codes[place] : NoRider;
        c1 = Code(0);
        c2 = Code(1);
        c3 = Code(2);
        women = App.Store.IsWomensWorld(App.Store.Db);
        stage = new(App.Typesetter);
        um1 = Add(new Test_Uma(place: 1));
        um2 = Add(new Test_Uma(place: 2));
        um3 = Add(new Test_Uma(place: 3));
        Panels.Fill(message, names);
        App.View = view;
        // Draws the first picture, so the stage and the three steps have to exist by now.
        Update(0);
        EveryFrame(Update);
        Run(DownloadPodio());
    }

    public Test_Uma um1 { get; }
    public Test_Uma um2 { get; }
    public Test_Uma um3 { get; }

    /// <summary>Asks the server for the three riders and puts them on their steps.</summary>
    IEnumerable<float> DownloadPodio()
    {
        // Without a server nothing is requested, and the message names the preference that has to
        // be set.
        if (Service.At(App.Preferences.GetString(ServerKey)) is not { } server)
        {
            Say(T("txtNoServer"), T("txtPodiumNoServerText", ServerKey));
            yield break;
        }
        message.Fill(new Card(0, new Label(T("txtWaitingForServer"), Styles.Strong)).Named("Message"));
        var call = server.Call("ObtenerPodio", ("Cod1", c1), ("Cod2", c2), ("Cod3", c3));
        App.Log.Write(call.ToString());
        var request = App.Web.Get(this, call.Address);
        // Passes each wait on to whoever runs this, so that frames go on while the request is
        // under way.
        foreach (var wait in request.Wait())
            yield return wait;

        // Null stands for a failed request or an unreadable reply and offers another try; an empty
        // list is a valid answer without riders, and gets only a message.
        if (RidersOf(request) is not { } riders)
        {
            App.Log.Write($"Error en {call.Name}: {request.Failure ?? "the reply is no list of riders"}");
            var again = new Button(T("txtTryAgain"), () => Run(DownloadPodio()), icon: "refresh").Leading(true);
            Say(T("txtPodiumEmpty"), T("txtServerFailed"), again);
        }
        else if (riders.Count == 0)
            Say(T("txtPodiumEmpty"), T("txtPodiumUnknownText"));
        else
            Present(riders);
    }

    static List<PodiumItem>? RidersOf(WebRequest request)
    {
        // Malformed JSON is turned into null, so the caller treats it like a reply that never
        // came.
        try
        {
            return request.Text is { } reply ? Reply.List<PodiumItem>(reply) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    void Present(List<PodiumItem> riders)
    {
        message.Fill();
        // A code that is neither c1 nor c2 goes to the third step. Grouping activates each step
        // once, with the last rider listed for it.
        foreach (var step in riders.GroupBy(rider => rider.Codigo == c1 ? um1 : rider.Codigo == c2 ? um2 : um3))
            step.Key.Activate(step.Last(), women);
        // Second, first, third: the winner's plate stands in the middle.
        names.Fill(NamePlate(um2), NamePlate(um1), NamePlate(um3));
    }

    /// <summary>
    /// A step without a rider still gets an empty plate of the same width, so the other names keep
    /// their places.
    /// </summary>
    static Widget NamePlate(Test_Uma step) => (step.Rider is not { } rider
        ? new Column(0)
        : new Card(0,
            new Label($"{rider.Nombre} {rider.Apellido}", Styles.ListHeading).Centred(),
            new Label(rider.Nombre1, Styles.Body, Colours.Ink2).Centred()).Pad(12, 8).Named($"Place{step.Place}").FadeIn()).Wide(256);

    void Say(string heading, string why, Button? button = null) =>
        message.Fill(new Card(0, Blocks.EmptyState(heading, why, button)).Wide(460).Named("Message"));

    void Update(float seconds)
    {
        time += seconds;
        // Cleared first, because the stage and the riders are put into the view anew in each
        // frame.
        view.Clear();
        stage.Show(view, time);
        um1.Show(view, time);
        um2.Show(view, time);
        um3.Show(view, time);
    }
}
