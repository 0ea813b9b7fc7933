using System.Diagnostics;
using Musette.Game.Common;
using Musette.Game.Online;
using Musette.Game.Start;
using Musette.StandIn;

namespace Musette.Tests.Support;

public sealed partial class TestGame
{
    /// <summary>Runs frames in which no game time passes, until something has happened outside the game.</summary>
    public TestGame Await(Func<bool> happened)
    {
        for (var watch = Stopwatch.StartNew(); !happened(); Thread.Sleep(1))
        {
            if (watch.Elapsed.TotalSeconds > 60)
                throw Stuck("Waited a minute of real time in vain");
            App.Frame(0);
        }
        return Checked();
    }

    /// <summary>On the hub's online page: presses the button and picks a person in the browser; null refuses there.</summary>
    public TestGame SignIn(Person? person)
    {
        Device.Browsed.Clear();
        return Press("SignIn").Await(() => Device.Browsed.Count > 0).Browse(Device.Browsed[0].AbsoluteUri, person);
    }

    public TestGame Browse(string address, Person? person)
    {
        Task.Run(() => TestServer.SignIn(address, person)).Wait();
        return Await(() => !Has("CopyAddress")).Settle();
    }

    /// <summary>Loads the lobby as the hub does, for somebody who has that account already. No time passes.</summary>
    public TestGame LoadLobby(Person person, int userCode)
    {
        if (App.Kept<Holder<SQLiteControl>>() is null)
            Initialization.OpenStore(App);
        App.Keep(new OnlineLink { userCode = userCode, Login = new(new(person.Email), new(person.Id)) });
        App.LoadScene((int)SceneId.Lobby);
        App.Frame(0);
        return this;
    }
}
