/*
 * Drives the real lobby with simulated mouse and keyboard and judges it by the words that it
 * shows. Press, Click, Enter and Type find controls by the names of their scene objects and step
 * the game after each input, so that the screen has caught up when they return. Words and Rows
 * read the screen afresh on each call, which lets StepUntil poll them. The test peer or a
 * LanNeighbour plays the other games on the network.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.UI;

namespace Veyldrift.Game.Tests;

/// <summary>The lobby as a player uses it, in the real game.</summary>
public sealed class LobbyTests : OnlineTest
{
    private readonly UIService m_Ui;

    public LobbyTests()
    {
        m_Ui = (UIService)GameServices.Get<IUIService>()!;
        m_Ui.ShowNetLobby();
        Step(30);
    }

    private IEnumerable<string> Words
    {
        get
        {
            var texts = new List<CanvasText>();
            m_Ui.SceneObject.GetAllInChildren(texts);
            // Hidden panels keep their texts, so only active ones count as shown.
            return texts.Where(text => text.SceneObject.IsActiveInScene).Select(text => text.Text);
        }
    }

    [Fact]
    public void AnAddressMayLeaveOutItsPort()
    {
        Assert.Equal(("192.168.1.20", 47780), CoreNetLobby.SplitAddress("192.168.1.20"));
        Assert.Equal(("192.168.1.20", 5000), CoreNetLobby.SplitAddress("192.168.1.20:5000"));
        // What does not split into a host and a numeric port stays whole and gets the default
        // port.
        Assert.Equal(("host:abc", 47780), CoreNetLobby.SplitAddress("host:abc"));
        Assert.Equal((":5000", 47780), CoreNetLobby.SplitAddress(":5000"));
    }

    [Fact]
    public void AGameOnTheNetworkAsksForItsPasswordUntilItIsRight()
    {
        Assert.True(Other.StartHost(port: null, out string error), error);
        int port = Other.LocalPort;
        Type("Games/Input", $"127.0.0.1:{port}");
        Enter();
        Hear(CoopMessage.Hello);
        Assert.False(HasHeard(CoopMessage.Password));
        Assert.Contains("Joining 127.0.0.1…", Words);

        // The first refusal only asks for a password. "Wrong password." may appear only in the
        // second round, after "barley" has been tried.
        foreach (string password in new[] { "barley", "sesame" })
        {
            Say(CoopMessage.Refused, body => body.String("ui.net.wrong_password"), GuestPeer);
            StepUntil(() => Words.Contains("Password for “127.0.0.1”"));
            Assert.Equal(password == "sesame", Words.Contains("Wrong password."));
            Assert.DoesNotContain("Joining 127.0.0.1…", Words);

            HangUp();
            // Opened again on the same port, because the lobby calls the address that was typed at
            // the start.
            Assert.True(Other.StartHost(port, out error), error);
            Type("Box/Input", password);
            // The two rounds also cover both ways to confirm the box, the button and the Enter
            // key.
            if (password == "sesame")
                Enter();
            else
                Press("Join", "Box");
            // The key made from the password is sent, not the password itself, and it comes before
            // the hello.
            Assert.Equal(KeyOf(password), Hear(CoopMessage.Password).Rest.ToArray());
            Hear(CoopMessage.Hello);
        }

        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);
        Assert.False(m_Ui.NetLobby.ModalOpen);
    }

    [Fact]
    public void ItSaysThatItIsJoiningForAsLongAsNobodyAnswers()
    {
        Type("Games/Input", "127.0.0.1:9");
        Enter();
        Step(30);
        Assert.Single(Words, "Joining 127.0.0.1…");

        // 300 steps without any answer must neither end the attempt nor show the line a second
        // time.
        Step(5 * 60);
        Assert.True(CoopNetGuest.Active);
        Assert.Single(Words, "Joining 127.0.0.1…");

        // Closing the lobby does not give up the attempt, and opening it again must show how it
        // stands.
        m_Ui.NetLobby.Close();
        Step(30);
        m_Ui.ShowNetLobby();
        Step(30);
        Assert.Single(Words, "Joining 127.0.0.1…");
    }

    [Fact]
    public void WhoeverChoosesAGameThatIsGoneReadsSoOnceAndOfNoAddress()
    {
        Assert.True(Other.StartHost(port: null, out string error), error);
        using var anna = new LanNeighbour("127.0.0.1");
        anna.Tell("Anna", (ushort)Other.LocalPort);
        StepUntil(() => Rows() is [("Anna", _)]);
        Click(Rows()[0].Join);
        StepUntil(() => IsConnected);
        HangUp();
        StepUntil(() => Words.Contains("The game did not answer."));
        Step(30);
        Assert.Single(Words, "The game did not answer.");
    }

    [Fact]
    public void AHostSeesHowTheGameStandsAndCanCloseIt()
    {
        Type("Setup/Input", "sesame");
        Press("Host", "Host");
        Assert.True(CoopNetHost.Hosting);
        Assert.Equal("sesame", CoopNetHost.ListPassword);
        Assert.Contains("Waiting for a player…", Words);
        Assert.Contains("You are hosting: stop to join another game.", Words);

        // This press comes only a few steps after the first and must be ignored. After 60 more
        // steps the same button closes the game.
        Press("Host", "Host");
        Assert.True(CoopNetHost.Hosting, "A double click has closed the game again.");

        Step(60);
        Press("Host", "Host");
        Assert.False(CoopNetHost.Hosting);
        Assert.Contains("Host a game", Words);
    }

    [Fact]
    public void AGameWithAGuestIsClosedOnlyAfterAQuestion()
    {
        Press("Host", "Host");
        Connect();
        SayHello(Hello.OfThisDevice());
        StepUntil(static () => Session.HasGuest);
        Step(60);
        Press("Host", "Host");
        // With a guest present the press only opens a question; the game ends once that is
        // confirmed.
        Assert.True(CoopNetHost.Hosting);

        Step(30);
        Click(ButtonNamed("Confirm", m_Ui));
        Assert.False(CoopNetHost.Hosting);
    }

    [Fact]
    public void AGameThatWasKeptPrivateIsSoTheNextTime()
    {
        // Nobody answers at this address, so each attempt to fetch the list fails and leaves a
        // warning that can be counted.
        Assert.True(OnlineAddress.TryParse("https://127.0.0.1:9", out var nobody, out string error), error);
        OnlineServer.Use(nobody);
        OpenAnew();
        Press("Public");
        OpenAnew();
        Assert.Contains("Only friends with your game's code (or on your network) can join.", Words);

        void OpenAnew()
        {
            m_Ui.NetLobby.Close();
            // Destroyed and not just closed, so that the new lobby has to take the choice from
            // what was stored.
            m_Ui.NetLobby.SceneObject.Destroy();
            Step(2);
            // Counted before the lobby opens, so that the wait below ends only with a new failure.
            int refusals = Refusals();
            m_Ui.ShowNetLobby();
            StepUntil(() => Refusals() > refusals);
            Step(30);
        }

        int Refusals() => Warnings.Count(static warning => warning.Contains("Lobby list failed"));
    }

    [Fact]
    public void WhoeverWouldLoseAFloorByJoiningIsAsked()
    {
        m_Ui.CloseAllPanels();
        GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
        StepUntil(() => State == GameState.Run);
        Step(60);
        m_Ui.ShowNetLobby();
        Step(30);
        Type("Games/Input", "127.0.0.1:9");
        Enter();
        Assert.Contains("Your run will wait at the start of this floor.", Words);
        // Nothing may be joined while the question about the running floor is open.
        Assert.False(CoopNetGuest.Active);

        Step(30);
        Click(ButtonNamed("Confirm", m_Ui));
        Assert.True(CoopNetGuest.Active);
    }

    /// <summary>A game that fills up makes way for the others, but not under the mouse that is about to press.</summary>
    [Fact]
    public void RowsStayInPlaceWhileTheMouseLiesOnOne()
    {
        using var anna = new LanNeighbour("127.0.0.31");
        using var bo = new LanNeighbour("127.0.0.32");
        anna.Tell("Anna");
        StepUntil(() => Rows() is [("Anna", _)]);
        bo.Tell("Bo");
        StepUntil(() => Rows() is [("Anna", _), ("Bo", _)]);

        // With the mouse on Anna's button her row must stay on top, even though her full game can
        // no longer be joined. Once the mouse is away, the open game moves up.
        SimulatedInput.MoveMouse(Rows()[0].Join.Rect.ScreenRect.Center);
        anna.Tell("Anna", hasGuest: true);
        StepUntil(() => !Rows().Find(static row => row.Host == "Anna").Join.Interactable);
        Assert.Equal(["Anna", "Bo"], Rows().Select(static row => row.Host));

        SimulatedInput.MoveMouse(Vector2.Zero);
        StepUntil(() => Rows() is [("Bo", _), ("Anna", _)]);
    }

    /// <summary>Those of the two, from the top: there may be real games on the network.</summary>
    private List<(string Host, Button Join)> Rows()
    {
        var buttons = new List<Button>();
        m_Ui.NetLobby.SceneObject.GetAllInChildren(buttons);
        return
        [
            .. buttons.Where(static button => button.SceneObject.IsActiveInScene && button.SceneObject.Parent!.Name == "Game")
                .OrderByDescending(static button => button.Rect.ScreenRect.Center.Y)
                .Select(static button => (button.SceneObject.Parent!.GetInChildren<CanvasText>()!.Text.Split(' ')[0], button))
                .Where(static row => row.Item1 is "Anna" or "Bo"),
        ];
    }

    private static byte[] KeyOf(string password) => GamePassword.KeyOf(password).Result;

    private void Press(string name, string? parent = null) => Click(ButtonNamed(name, m_Ui.NetLobby, parent));

    private static Button ButtonNamed(string name, Component above, string? parent = null)
    {
        var buttons = new List<Button>();
        above.SceneObject.GetAllInChildren(buttons);
        // Single fails if the name is missing or shown twice; the parent's name tells buttons of
        // the same name apart.
        return buttons.Single(button =>
            button.SceneObject.IsActiveInScene && button.SceneObject.Name == name && (parent is null || button.SceneObject.Parent!.Name == parent));
    }

    private void Click(Selectable control)
    {
        SimulatedInput.MoveMouse(control.Rect.ScreenRect.Center);
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        // Press and release need steps between them, or the game would not see the button held.
        Step(2);
        SimulatedInput.SetMouseButton(MouseButton.Left, false);
        Step(2);
    }

    private void Enter()
    {
        SimulatedInput.Tap(Key.Enter);
        Step(2);
    }

    private void Type(string path, string text)
    {
        var fields = new List<TextField>();
        m_Ui.NetLobby.SceneObject.GetAllInChildren(fields);
        // The click gives the field the focus, without which the typed text would not reach it.
        Click(fields.Single(field => field.SceneObject.IsActiveInScene && $"{field.SceneObject.Parent!.Name}/{field.SceneObject.Name}" == path));
        SimulatedInput.Type(text);
        Step(2);
    }
}
