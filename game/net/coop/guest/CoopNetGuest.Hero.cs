using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Player;

namespace Veyldrift.Net;

// This device's own hero: it moves at once, and the host has the last word.
public sealed partial class CoopNetGuest
{
    private readonly PredictedBoons m_Boons = new();

    private PlayerController? m_Hero;
    private string? m_HeroClass;
    private bool m_IsHeroInRun;

    /// <summary>Where the host has put the hero last.</summary>
    private (Vector2 Position, uint Epoch)? m_Spot;
    private HostPause m_HostPause;

    /// <summary>What the host has put into the hero's hands; none before the first message of a run.</summary>
    private (WeaponDef? First, WeaponDef? Second, int ActiveSlot)? m_Hand;
    private uint m_HandVersion;
    private bool m_IsHandNew;

    private GuestPose Pose => !m_Hero.Exists() ? default : new GuestPose
    {
        Has = true,
        Epoch = m_Hero.Epoch,
        Position = m_Hero.Position,
        Velocity = m_Hero.Velocity,
        Dashing = m_Hero.IsDashing,
        Slot = m_Hero.Weapons.ActiveSlot,
        HandVersion = m_HandVersion,
        Aim = m_Hero.AimDirection,
        AimEngaged = m_Hero.AimEngaged,
        Covered = IsCovered,
    };

    /// <summary>Spawns the hero as soon as the host has told of it, and anew when its class or its world is another one.</summary>
    private void EnsureHero()
    {
        if (m_IsWorldGone || !m_HasHud || m_Spot is not { } spot || GameServices.Get<IGameFlow>() is not { State: GameState.Remote })
            return;

        string? classId = m_ClassId.Length > 0 ? m_ClassId : m_LastHud.ClassId;
        bool isPresent = m_Hero.Exists() && Party.Own.Hero == m_Hero;
        bool isSameWorld = m_IsHeroInRun == m_LastHud.InRun;
        if ((isPresent && isSameWorld && m_HeroClass == classId) || GameServices.Get<IPlayerFactory>() is not PlayerFactory heroes)
            return;

        if (!isSameWorld && !EndureTurn())
            return;

        if (isPresent && isSameWorld)
            spot = (m_Hero!.Position, m_Hero.Epoch);
        if (!isSameWorld)
            EnterWorld(m_LastHud.InRun);
        m_HeroClass = classId;
        TakeSeatNumbers(m_LastHud);
        m_Hero = NetRefs.Guard.Ask(
            (heroes, classId, spot.Position, Run: m_IsHeroInRun ? m_Seat : null),
            static it => it.heroes.SpawnGuestOwn(it.classId, it.Position, it.Run), "Our own hero", null);
        if (m_Hero.Exists())
            Settle(m_Hero, spot.Epoch);
    }

    private void Settle(PlayerController hero, uint epoch)
    {
        hero.Epoch = epoch;
        hero.HostPause(m_HostPause != HostPause.None);
        GuestOwnMarker.Attach(hero, NetIdentity.PlayerName);
        FrameNewHero();
        m_IsHandNew = m_Hand is not null;
        Follow(m_LastHud);
        GuestSeat.RaiseChanged();
    }

    /// <summary>The town and every run begin with a fresh seat.</summary>
    private void EnterWorld(bool isRun)
    {
        m_IsHeroInRun = isRun;

        // The town's menu has nothing to say in a run, nor the run's in the town.
        NetRefs.Tell<IGameFlow>(static flow => flow.SetPaused(false), "Menu");

        // What is found lies in the seat's bag at once, since both are one list. Of curses the host has told already.
        m_Seat = isRun ? new RunState { LootBag = m_Run!.Found, Curses = m_Seat?.Curses ?? [] } : new RunState();
        GuestSeat.Run = m_Seat;
        if (isRun)
        {
            SeatHand();
            FlowRuntime.Tutorial.OrNone()?.BeginRemoteRun(m_Run!.IsResumed);
            return;
        }

        m_Hand = null;
        GuestSeat.Boons.Clear();
        FlowRuntime.Tutorial.OrNone()?.EndRemoteRun();
    }

    private void DropHero()
    {
        m_Boons.Clear();
        if (m_Hero.Exists() && Party.Own.Hero == m_Hero)
            NetRefs.Tell<IPlayerFactory>(static heroes => heroes.Despawn(), "Our own hero");
        m_Hero = null;
        m_HeroClass = null;
    }

    private void TickPredicted() => m_Boons.Tick(m_IsHeroInRun && GuestSeat.InRun ? m_Hero : null);

    internal void ShowWound(Wound wound) => m_Hero.OrNone()?.HostWound(wound);

    /// <summary>Takes over what the host decides. Where the hero stands and looks is its own.</summary>
    private void Follow(in GuestHud hud)
    {
        if (!m_Hero.Exists())
            return;

        m_Hero.HostVitals(hud.Health, hud.MaxHealth, hud.Shield, hud.MaxShield, hud.Energy, hud.MaxEnergy, hud.Down);
        m_Hero.HostMotion(hud.MoveSpeed, hud.Traction, hud.Locked);
        m_Hero.Faded = hud.Faded;
        m_Hero.LightReach = hud.Light;
        if (ContentDB.Skills.TryGet(hud.SkillId, out var skill))
            m_Hero.HostSkill(skill, hud.Skill01, hud.SkillRemaining);
        if (!m_IsHandNew || !hud.InRun || m_Hero.Run is null || m_Hand is not { } hand)
            return;

        m_IsHandNew = false;
        m_Hero.HostWeapons(hand.First, hand.Second, hand.ActiveSlot);
    }

    private void Follow(in HeroCommand command)
    {
        switch (command.Order)
        {
            case HeroOrder.Relocate when m_Spot is not { } spot || (int)(command.Epoch - spot.Epoch) > 0:
                m_Spot = (command.At, command.Epoch);
                m_Hero.OrNone()?.HostRelocate(command.At, command.Epoch);
                break;
            case HeroOrder.Drive when m_Hero.Exists() && m_Hero.Epoch == command.Epoch:
                m_Hero.HostDrive(command.At, command.Size);
                break;
            case HeroOrder.Push:
                m_Hero.OrNone()?.ApplyKnockback(command.At);
                break;
            case HeroOrder.RefundDash:
                m_Hero.OrNone()?.RefundDash(1);
                break;
        }
    }

    /// <summary>The host has put weapons into the hero's hands.</summary>
    private void TakeHand(uint version, WeaponDef? first, WeaponDef? second, int activeSlot)
    {
        m_HandVersion = version;
        m_Hand = (first, second, activeSlot);
        m_IsHandNew = true;
        SeatHand();
        Follow(m_LastHud);
        GuestSeat.RaiseChanged();
    }

    /// <summary>The player's screens read the weapons from the seat.</summary>
    private void SeatHand()
    {
        if (m_Hand is not { } hand || m_Seat is not { } seat)
            return;

        seat.WeaponIds = [hand.First?.Id, hand.Second?.Id];
        seat.WeaponInstances = [hand.First?.Instance, hand.Second?.Instance];
        seat.ActiveWeaponSlot = hand.ActiveSlot;
    }

    internal void OnHostPaused(HostPause pause)
    {
        m_HostPause = pause;
        m_Hero.OrNone()?.HostPause(pause != HostPause.None);
    }
}
