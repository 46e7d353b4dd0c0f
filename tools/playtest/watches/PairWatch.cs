using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>Two heroes on one screen: whoever uses a thing pays and gains, both stay in the picture, and no turn or held death is left over.</summary>
internal sealed class PairWatch : Watch
{
    private const double MomentSeconds = 1.5;

    // Whoever presses on the way to a thing is heard once it has been read.
    private const double LongestReadingSeconds = 0.5;

    private readonly Dictionary<string, double> m_Since = [];
    private readonly Purse m_Host = new("host");
    private readonly Purse m_Friend = new("friend");
    private Purse? m_LastUser;
    private Purse? m_UserBefore;
    private bool m_WasAsked;
    private string? m_FriendsClass;
    private bool m_HasFriend;
    private bool m_IsHostDown;
    private bool m_IsFriendDown;

    public PairWatch(Session session) : base(session)
    {
        session.Stepped += Look;
        Heard.Listen<PlayerDiedEvent>(death => session.Tell($"the {(Party.IsFriend(death.Player) ? "friend" : "host")} dies"));
    }

    public override void Look()
    {
        if (Party.Friend.IsActing)
            Report("A frame ends in the friend's turn");
        if (Party.Friend.Run is not null && !CoopService.LocalFriendActive)
            Report("The seat stays open without a friend");

        var host = Party.Own.Hero as PlayerController;
        var friend = Friend.Hero;
        Hold("A death is held although nobody can help", Party.Own.AwaitsHelp && (friend.OrNone()?.IsAlive == false || host.OrNone()?.IsAlive != false));
        Hold("The friend is missing from the run", host.OrNone()?.Run is not null && CoopService.LocalFriendActive && !friend.Exists());
        Hold("The friend plays another run", host.Exists() && friend.Exists() && host.IsHubMode != friend.IsHubMode);
        bool bothPlay = friend.OrNone() is { IsAlive: true } && host.OrNone() is { IsAlive: true }
            && InputFocus.IsInWorld && GameServices.Get<ICameraRig>() is { IsFocusing: false };
        Hold("The friend has left the picture", bothPlay && !IsInPicture(friend!.Center));
        Hold("The host has left the picture", bothPlay && !IsInPicture(host!.Center));

        // An answer may pay for the earlier use in the very frame of the next one.
        m_UserBefore = m_WasAsked ? m_LastUser : null;
        m_WasAsked = GameServices.Get<IUIService>() is { RunChoiceOpen: true };

        // In a frame in which both press, the host comes first, and may open a screen.
        NoteUse(m_Friend, friend, PlayerDevices.OfFriend?.WasPressed(PadButton.East) == true);
        NoteUse(m_Host, host, GameServices.Get<IInputService>()?.Intent.InteractPressed == true);
        TellOf(CoopService.LocalFriendActive, ref m_HasFriend, "the friend joins", "the friend is gone");
        if (friend.OrNone()?.ClassId is { } hero && hero != m_FriendsClass)
            Session.Tell($"the friend plays the {m_FriendsClass = hero}");
        TellOf(host.OrNone()?.IsDown == true, ref m_IsHostDown, "the host falls", "the host stands again");
        TellOf(friend.OrNone()?.IsDown == true, ref m_IsFriendDown, "the friend falls", "the friend stands again");
        Note(m_Host, host.OrNone()?.Run);
        Note(m_Friend, friend.OrNone()?.Run);
    }

    private static bool IsInPicture(Vector2 point)
    {
        var at = Camera.Main.OrNone()?.WorldToScreen(point) ?? Vector2.Zero;
        return at.X >= 0f && at.Y >= 0f && at.X <= Screen.Width && at.Y <= Screen.Height;
    }

    private void TellOf(bool now, ref bool before, string begins, string ends)
    {
        if (now != before)
            Session.Tell(now ? begins : ends);
        before = now;
    }

    private void NoteUse(Purse purse, PlayerController? hero, bool hasPressed)
    {
        if (hasPressed)
            purse.PressedAt = Session.Seconds;
        if (hasPressed && purse.Before is { } thing)
        {
            m_LastUser = purse;
            purse.Used = thing;
        }

        purse.Before = hero.OrNone()?.CurrentInteractable.OrNone()?.SceneObject.Name;
    }

    /// <summary>What is spent was spent by whoever used something last. Bag and keys are one for both.</summary>
    private void Note(Purse purse, RunState? run)
    {
        int gold = run?.Gold ?? 0;
        bool isTheirs = Session.Seconds - purse.PressedAt < LongestReadingSeconds || purse == m_LastUser || purse == m_UserBefore;
        if (run is not null && run == purse.Run && gold < purse.Gold && !isTheirs)
            Report($"The {purse.Name} pays for what the {m_LastUser?.Name} used: {m_LastUser?.Used}");
        purse.Run = run;
        purse.Gold = gold;
    }

    private void Hold(string what, bool holds)
    {
        if (!holds)
            m_Since.Remove(what);
        else if (!m_Since.TryAdd(what, Session.Seconds) && Session.Seconds - m_Since[what] > MomentSeconds)
            Report(what);
    }

    private sealed class Purse(string name)
    {
        public string Name { get; } = name;

        /// <summary>What lay before it a frame ago.</summary>
        public string? Before { get; set; }

        public string? Used { get; set; }

        public double PressedAt { get; set; } = double.NegativeInfinity;

        public RunState? Run { get; set; }

        public int Gold { get; set; }
    }
}
