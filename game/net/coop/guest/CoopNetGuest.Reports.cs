using Veyldrift.Contracts;

namespace Veyldrift.Net;

// What the host hears of this device's player: every move at once, and now and then the hero's build.
public sealed partial class CoopNetGuest
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly IntentReport m_Report = new();
    private Interval m_LookDue = new(SecondsBetweenLooks);

    /// <summary>The hero's build as the host was last told of it.</summary>
    private byte[] m_ToldBuild = [];

    /// <summary>While it runs, the press that has closed a screen may be repeated out of habit, which must not use the way out.</summary>
    private Countdown m_Habit;
    private Countdown m_DoublePress;
    private Vector2 m_HabitPlace;

    private PlayerIntent ReadIntent()
    {
        m_Habit.Tick(Clock.RealDeltaTime);
        m_DoublePress.Tick(Clock.RealDeltaTime);
        var place = m_Hero.OrNone()?.Position ?? default;
        if (Vector2.Distance(place, m_HabitPlace) > InputFocus.OtherPlace)
            m_Habit.Stop();
        if (PlayerDevices.HasScreenHeardUse(Asked.Host))
        {
            m_HabitPlace = place;
            m_Habit.Start(InputFocus.HabitSeconds);
            m_DoublePress.Start(InputFocus.DoublePressSeconds);
        }

        // A drawn bow stays drawn behind whatever opens, in the host's game as in this one.
        if (!InputFocus.HeroesHear)
            return new PlayerIntent { Fire = m_Hero.OrNone()?.Weapons.Charge01 > 0f };

        var intent = GameServices.Get<IInputService>()?.Intent ?? default;
        bool isHabit = m_DoublePress.IsRunning || (m_LastHud.UseIsForGood && m_Habit.IsRunning);
        return isHabit ? intent with { InteractPressed = false } : intent;
    }

    private void SendIntent()
    {
        var (intent, pose) = (ReadIntent(), Pose);
        if (intent.Presses.Has(Deed.Interact))
            m_LastUse = Clock.PreciseRealTime;
        if (!m_Report.IsDue(intent, pose))
            return;

        m_Report.Write(Begin(CoopMessage.Intent), intent, Camera.Main.OrNone()?.View ?? default, pose);
        Send(NetChannel.Unreliable);
    }

    private void WatchOwnHero()
    {
        if (!m_LookDue.Tick(Clock.RealDeltaTime))
            return;

        WatchBag();
        string? chosen = NetRefs.Ask<IProgressionService, string?>(static classes => classes.SelectedClass, "Class", null);
        if (m_Run is null && !string.IsNullOrEmpty(chosen) && chosen != m_ClassId)
        {
            m_ClassId = chosen;
            Begin(CoopMessage.SetClass).String(chosen);
            Send(NetChannel.Reliable);
        }

        if (IsNews(GuestLoadout.Capture(m_ClassId)))
            Send(NetChannel.Reliable);
    }

    /// <summary>Writes the message about the build, and says whether it tells the host anything.</summary>
    private bool IsNews(GuestLoadout build)
    {
        build.Write(Begin(CoopMessage.LoadoutUpdate));
        if (m_Out.Written.SequenceEqual(m_ToldBuild))
            return false;

        m_ToldBuild = m_Out.Written.ToArray();
        return true;
    }
}
