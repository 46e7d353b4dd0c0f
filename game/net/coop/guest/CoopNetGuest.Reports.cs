using Veyldrift.Contracts;

namespace Veyldrift.Net;

// What the host hears of this device's player: every move at once, and now and then the hero's build.
public sealed partial class CoopNetGuest
{
    private const float SecondsBetweenLooks = 0.5f;

    private readonly IntentReport m_Report = new();
    private Interval m_LookDue = new(SecondsBetweenLooks);
    private bool m_IsBuildNew;

    private PlayerIntent ReadIntent()
    {
        bool isBlocked = GameServices.Get<IGameFlow>() is { Paused: true } || IsScreenOpen;
        if (isBlocked)
            return new PlayerIntent { Fire = m_Hero.OrNone()?.Weapons.Charge01 > 0f };
        return GameServices.Get<IInputService>() is { Enabled: true } input ? input.Intent : default;
    }

    private void SendIntent()
    {
        var (intent, pose) = (ReadIntent(), Pose);
        if (!m_Report.IsDue(intent, pose))
            return;

        m_Report.Write(Begin(CoopMessage.Intent), intent, Camera.Main.OrNone()?.View ?? default, pose);
        Send(NetChannel.Unreliable);
    }

    private void OnEquipped(ItemEquippedEvent notice) => m_IsBuildNew = true;

    private void WatchOwnHero()
    {
        if (!m_LookDue.Tick(Clock.RealDeltaTime))
            return;

        WatchBag();
        string? chosen = NetRefs.Ask<IProgressionService, string?>(static classes => classes.SelectedClass, "Class", null);
        if (!string.IsNullOrEmpty(chosen) && chosen != m_ClassId)
        {
            m_ClassId = chosen;
            m_IsBuildNew = true;
            Begin(CoopMessage.SetClass).String(chosen);
            Send(NetChannel.Reliable);
        }

        if (!m_IsBuildNew)
            return;

        m_IsBuildNew = false;
        var build = RemoteLoadout.Capture(m_ClassId);
        build.Write(Begin(CoopMessage.LoadoutUpdate));
        Send(NetChannel.Reliable);
    }
}
