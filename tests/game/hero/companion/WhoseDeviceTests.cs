using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>
/// Two pads, keys and a mouse in a run in which a friend has a part, used at random and held against one rule. A pad is the friend's from
/// joining to leaving, and all else is the host's. Each press counts once. While nobody plays the friend, both shoulder buttons ask to, but not
/// on the one pad with which the host has played for a while. A friend whose pad is back may do the same before they notice that they play.
/// </summary>
public sealed class WhoseDeviceTests : FriendTest
{
    private const int Keys = 2;
    private const int Acts = 400;
    private const double FrameSeconds = 1.0 / 30;
    private const double PresentSeconds = 30;
    private const double SecondsUntilKnown = 10;
    private const double SecondsUntilFelt = 0.5 + FrameSeconds / 2;

    private readonly Gamepad[] m_Pads;
    private readonly bool[] m_Tilted = new bool[Keys];

    /// <summary>When the host has used what is theirs; never for what nobody has taken up.</summary>
    private readonly double?[] m_Used = new double?[Keys + 1];

    /// <summary>How long the host has played with it.</summary>
    private readonly double[] m_Played = new double[Keys];

    private readonly List<string> m_Drunk = [];
    private readonly List<string> m_Story = [];
    private CoopService m_Coop;
    private int? m_Friends;
    private int? m_Hosts;

    /// <summary>How long the friend has steered with a pad that has come back; none when they have joined by themselves.</summary>
    private double? m_PlayedSinceReturn;

    public WhoseDeviceTests()
    {
        m_Pads = [HostPad, Pad];
        m_Coop = Coop;
        Join();
        Fake.Register<IPotionService>().Answers("CarriedPotion", ContentDB.Potions.All[0])
            .Does("UseFlask", _ => Note("flask")).Does("DrinkCarried", _ => Note("potion"));
        UseRealInput();
        Step();
        Close(with: Keys);
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 12)];

    [Theory, MemberData(nameof(Seeds))]
    public void EachPressIsOfWhoeverHoldsTheDevice(int seed)
    {
        var rng = new Rng(seed);
        for (int act = 0; act < Acts; act++)
        {
            int device = rng.Range(0, Keys + 1);
            switch (rng.Range(0, 12))
            {
                case <= 3: Drink(device, rng); break;
                case <= 6: Use(device); break;
                case 7: Close(with: device); break;
                case 8 when m_Friends is { } pad: Leave(pad); break;
                case 9 when device != Keys: Replug(device, rng.Chance(0.2f) ? 62 : 1); break;
                default: HoldBoth(device % Keys); break;
            }

            Beat(3);
            Check(Friend.Exists(), m_Friends is not null, "The friend plays");
            Check(Hero.Velocity.X > 1f, m_Hosts is { } own && m_Tilted[own], "The host walks");

            // A friend who was too far ahead has been brought back, and sets off again.
            bool walks = m_Friends is { } friends && m_Tilted[friends];
            for (int wait = 0; wait < 5 && walks && Friend!.Velocity.X < 1f; wait++)
                Beat();
            Check(Friend.OrNone()?.Velocity.X > 1f, walks, "The friend walks");
        }
    }

    private static string NameOf(int device) => device == Keys ? "the keys" : $"pad {device + 1}";

    private bool Note(string what)
    {
        m_Drunk.Add($"{(Party.Friend.IsActing ? "friend" : "host")}: {what}");
        return true;
    }

    private void Check<T>(T found, T meant, string what)
    {
        if (!Equals(found, meant))
            Assert.Fail($"{what}: {found}, not {meant}, after\n{string.Join('\n', m_Story.TakeLast(12))}");
    }

    private void CheckDrunk(params string[] meant)
    {
        Check(string.Join(", ", m_Drunk.Order()), string.Join(", ", meant.Order()), "Drunk");
        m_Drunk.Clear();
    }

    private void Beat(int frames = 1, double seconds = FrameSeconds)
    {
        Step(frames, seconds);
        for (int pad = 0; pad < Keys; pad++)
        {
            if (m_Tilted[pad] && pad == m_Friends)
                m_PlayedSinceReturn += frames * seconds;
            if (!m_Tilted[pad] || pad == m_Friends)
                continue;

            m_Used[pad] = Clock.PreciseRealTime;
            m_Played[pad] += frames * seconds;
        }
    }

    /// <summary>Other devices are used while the button is held.</summary>
    private void Drink(int device, Rng rng)
    {
        bool isFlask = rng.Chance(0.5f);
        m_Story.Add($"{NameOf(device)}: {(isFlask ? "flask" : "potion")}");
        Hold(true);
        for (int others = rng.Range(0, 4); others > 0; others--)
            Use(rng.Range(0, Keys + 1));
        Hold(false);
        CheckDrunk($"{(device == m_Friends ? "friend" : "host")}: {(isFlask ? "flask" : "potion")}");

        void Hold(bool down)
        {
            if (device == Keys)
                SimulatedInput.SetKey(isFlask ? Key.F : Key.R, down);
            else
                SimulatedInput.SetPadButton(m_Pads[device], isFlask ? PadButton.LeftShoulder : PadButton.RightShoulder, down);
            if (device == Keys)
                m_Used[Keys] = Clock.PreciseRealTime + FrameSeconds;
            Beat(2);
        }
    }

    /// <summary>A stick is tilted or let go, or the mouse moved.</summary>
    private void Use(int device)
    {
        if (device == Keys)
        {
            m_Story.Add("the mouse moves");
            SimulatedInput.MoveMouse(Mouse.Position.X == 300f ? new(400f, 200f) : new(300f, 200f));
        }
        else
        {
            m_Tilted[device] = !m_Tilted[device];
            m_Story.Add($"{NameOf(device)}: stick {(m_Tilted[device] ? "tilted" : "let go")}");
            SimulatedInput.SetStick(m_Pads[device], PadStick.Left, m_Tilted[device] ? Vector2.Right : Vector2.Zero);
        }

        Beat();
        if (device == Keys)
            m_Used[Keys] = Clock.PreciseRealTime;
        else if (device != m_Friends && m_Tilted[device])
            m_Hosts = device;
    }

    private void HoldBoth(int pad)
    {
        if (m_Tilted[pad])
            Use(pad);
        m_Story.Add($"{NameOf(pad)}: both shoulder buttons");
        bool isFree = m_Friends is null;
        bool joins = isFree && (m_Used[pad] is not { } used || m_Used.Any(other => other > used) || Clock.PreciseRealTime - m_Used[1 - pad] < PresentSeconds);
        bool asks = joins || (isFree && m_Played[pad] < SecondsUntilKnown) || (pad == m_Friends && m_PlayedSinceReturn < SecondsUntilFelt);
        SetShoulders(m_Pads[pad], isHeld: true);
        Beat(25);
        SetShoulders(m_Pads[pad], isHeld: false);
        Beat(2);
        if (joins)
        {
            (m_Friends, m_Used[pad], m_Played[pad], m_PlayedSinceReturn) = (pad, null, 0, null);
            if (m_Hosts is null || m_Hosts == pad)
                m_Hosts = m_Used[1 - pad] is null ? null : 1 - pad;
        }

        string who = pad == m_Friends ? "friend" : "host";
        CheckDrunk(asks ? [] : [$"{who}: flask", $"{who}: potion"]);
    }

    private void Leave(int pad)
    {
        if (m_Tilted[pad])
            Use(pad);
        m_Story.Add($"{NameOf(pad)}: select for long");
        SimulatedInput.SetPadButton(m_Pads[pad], PadButton.Select, true);
        Beat(50);
        SimulatedInput.SetPadButton(m_Pads[pad], PadButton.Select, false);
        m_Friends = null;
    }

    /// <summary>A friend whose pad is back soon goes on. The host takes the own up again.</summary>
    private void Replug(int pad, int seconds)
    {
        m_Story.Add($"{NameOf(pad)}: away for {seconds} s");
        SimulatedInput.UnplugPad(m_Pads[pad]);
        m_Tilted[pad] = false;
        Beat();
        for (int second = 0; second < seconds; second++)
            Beat(2, 0.5);
        m_Pads[pad] = SimulatedInput.PlugPad(m_Pads[pad].Name);
        (m_Used[pad], m_Played[pad]) = (null, 0);
        Beat(2);
        if (m_Friends != pad)
            Use(pad);
        else if (seconds > 60)
            m_Friends = null;
        else
            m_PlayedSinceReturn = 0;
    }

    /// <summary>The game is closed, and the run continued with one of the devices.</summary>
    private void Close(int with)
    {
        m_Story.Add($"the game is closed, and continued with {NameOf(with)}");
        m_Coop.Leave();
        m_Coop.SceneObject.Destroy();
        Step();
        PlayerDevices.ResetStatics();
        m_Coop = new SceneObject("CoopService").Add<CoopService>();
        (m_Friends, m_Hosts) = (null, null);
        Array.Clear(m_Used);
        Array.Clear(m_Played);
        for (int pad = 0; pad < Keys; pad++)
        {
            if (m_Tilted[pad])
                SimulatedInput.SetStick(m_Pads[pad], PadStick.Left, Vector2.Zero);
            m_Tilted[pad] = false;
        }

        Beat();
        Use(with);
    }
}
