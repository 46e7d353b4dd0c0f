using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Net;

// The host's copy of the guest's hero: it goes where the guest has walked it, and all else that happens to it is decided here.
public sealed partial class CoopNetHost
{
    private const float ApartSeconds = 0.6f;
    private const float SamePlace = 0.5f;
    private const float ArrivalGraceSeconds = 1f;

    // While a game goes on, far less is under way, also on a long line.
    private const int LargestBacklog = 64;

    // Wind pushes in every frame, and then one push more or less does not matter.
    private const float StrongPush = 1f;

    private GuestIntents m_Intents = new();
    private PlayerController? m_Puppet;

    /// <summary>Where the puppet stood last in this world; none while the host led it.</summary>
    private Vector2? m_PuppetPlace;

    /// <summary>Counts the placements of the guest's hero, over all guests.</summary>
    private uint m_Epoch;
    private bool m_WasDriven;

    /// <summary>What has pushed the puppet in this frame.</summary>
    private Vector2 m_Push;

    /// <summary>The guest has walked on the ground on which the puppet stands.</summary>
    private bool m_KnowsGround;

    /// <summary>The hero whose player cannot see the fight.</summary>
    private PlayerController? m_Sheltered;

    /// <summary>The guest has not seen this game yet, or not for a while, and may find itself in a fight. A narrow line takes seconds.</summary>
    private bool m_IsArriving;

    /// <summary>The weapon slot that the guest has drawn, and the weapons that it then knew of.</summary>
    private (int Slot, uint Hand)? m_WantedSlot;

    private void OnIntent()
    {
        if (!m_Intents.Take(m_In, out var pose) || !pose.Has || !m_Puppet.Exists() || m_Puppet != CoopService.Friend)
            return;

        m_Puppet.SetPose(pose.Epoch, pose.Position, pose.Velocity, pose.Dashing, pose.Aim, pose.AimEngaged);
        if (pose.Epoch == m_Puppet.Epoch)
            m_WantedSlot = (pose.Slot, pose.HandVersion);
    }

    private void ResetIntents()
    {
        m_Intents = new GuestIntents();
        m_IsArriving = true;
        m_PuppetPlace = null;
    }

    /// <summary>What the guest's hero does in this frame. Nobody fights from behind a screen, but a drawn bow stays drawn.</summary>
    private PlayerIntent ReadIntent()
    {
        var intent = m_Intents.Next();
        return m_Intents.IsCovered ? new PlayerIntent { Fire = intent.Fire } : intent;
    }

    private void ManagePuppet(PlayerController? friend)
    {
        if (friend != m_Puppet)
        {
            ForgetPuppet();
            if (friend.Exists())
                Adopt(friend);
            Shelter(friend);
            return;
        }

        Shelter(friend);

        if (!friend.Exists())
            return;

        m_PuppetPlace = friend.HostDriven ? null : friend.Position;
        PassPush();
        SendHand(friend);
        DrawWantedWeapon(friend);
        if (friend.HostDriven)
        {
            SendHeroCmd(HeroOrder.Drive, friend.Position, NetChannel.Unreliable, friend.VisualRoot.Transform.LocalScale.X);
            m_WasDriven = true;
            return;
        }

        if (m_WasDriven || friend.ApartFor > ApartSeconds)
            Release(friend, friend.Position);

        // What the reliable channel has sent may wait for what was lost before it, and the guest would stand still or walk on meanwhile.
        m_KnowsGround |= friend.HasPose;
        if (m_KnowsGround && !friend.HasPose)
            SendHeroCmd(HeroOrder.Relocate, friend.Position, NetChannel.Unreliable);
    }

    private void PassPush()
    {
        if (m_Push != default)
            SendHeroCmd(HeroOrder.Push, m_Push, m_Push.Length < StrongPush ? NetChannel.Unreliable : NetChannel.Reliable);
        m_Push = default;
    }

    private void Adopt(PlayerController friend)
    {
        m_Puppet = friend;
        friend.MakePuppet();
        friend.HostMoved = Release;
        friend.HostPushed = push => m_Push += push;
        friend.DashRefunded = () => SendHeroCmd(HeroOrder.RefundDash, default, NetChannel.Reliable);

        // For another class the hero is made anew where it stood, and the guest has walked on since.
        if (m_PuppetPlace is { } place && Vector2.Distance(place, friend.Position) < SamePlace)
            friend.Epoch = m_Epoch;
        else
            Release(friend, friend.Position);
    }

    /// <summary>The guest's game cannot pause the fight, so its hero is for a while as safe behind a screen as the host's own.</summary>
    private void Shelter(PlayerController? friend)
    {
        // Whoever gets a moment after every short gap would be safe for most of a fight.
        m_IsArriving |= m_Intents.IsSilent && BusyHero.IsNoticed(friend);
        bool isBlind = m_Intents.IsCovered || m_Intents.IsSilent || (m_IsArriving && m_GuestLink?.CountUnderWay(m_Guest) > LargestBacklog);
        var sheltered = isBlind ? friend.OrNone() : null;
        if (sheltered == m_Sheltered)
            return;

        if (m_Sheltered.Exists())
            BusyHero.Set(m_Sheltered, false);
        if (sheltered.Exists())
            BusyHero.Set(sheltered, true);
        m_Sheltered = sheltered;
        if (!m_IsArriving || isBlind || !friend.Exists())
            return;

        m_IsArriving = false;
        friend.GrantArrivalGrace(ArrivalGraceSeconds);
    }

    private void ForgetPuppet()
    {
        Shelter(null);
        if (m_Puppet.Exists())
        {
            m_Puppet.HostMoved = null;
            m_Puppet.HostPushed = null;
            m_Puppet.DashRefunded = null;
        }

        m_Push = default;
        m_Puppet = null;
        m_WasDriven = false;
        m_WantedSlot = null;
    }

    /// <summary>The host has the last word on where the hero is; from there the guest walks on.</summary>
    private void Release(PlayerController friend, Vector2 at)
    {
        friend.Epoch = ++m_Epoch;
        m_WasDriven = false;
        SendHeroCmd(HeroOrder.Relocate, at, NetChannel.Reliable);
    }

    /// <param name="size">How large the hero looks; less than 1 while it falls into a pit.</param>
    private void SendHeroCmd(HeroOrder order, Vector2 at, NetChannel channel, float size = 1f)
    {
        if (!m_Joined)
            return;

        new HeroCommand(order, m_Epoch, at, size).Write(Begin(CoopMessage.HeroCmd));
        Send(channel);
    }

    /// <summary>A choice between weapons that have changed meanwhile is void.</summary>
    private void DrawWantedWeapon(PlayerController friend)
    {
        if (m_WantedSlot is { } wanted && wanted.Hand == m_HandVersion && wanted.Slot != friend.Weapons.ActiveSlot &&
            friend.Weapons.Get(wanted.Slot) is not null)
        {
            friend.SwapWeapons();
        }

        m_WantedSlot = null;
    }
}
