using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Player;

namespace Veyldrift.Net;

// What the guest's own screens show of its hero: the two weapons, the boons and curses, and the weapon that lies in reach. Each is told when it changes.
public sealed partial class CoopNetHost
{
    private const int MostBoonKinds = 255;

    private readonly Dictionary<string, int> m_ToldBoons = [];
    private bool m_HasToldBoons;

    // How many; none before the first message.
    private int? m_ToldCurses;

    private (WeaponDef? First, WeaponDef? Second) m_ToldHand;
    private bool m_HasToldHand;

    /// <summary>The version of the weapons that the guest was last told of; 0 before the first.</summary>
    private uint m_HandVersion;

    private object? m_OfferedBy;
    private WeaponDef? m_Offered;
    private bool m_HasToldOffer;

    /// <summary>In a new world the guest is told anew of its weapons, its boons and curses, and what lies near.</summary>
    private void ForgetWhatIsTold()
    {
        m_HasToldHand = false;
        m_HasToldBoons = false;
        m_ToldCurses = null;
        m_HasToldOffer = false;
    }

    /// <summary>Tells the guest which weapons its hero has, if they have changed.</summary>
    private void SendHand(PlayerController friend)
    {
        if (Party.Friend.Run is null)
            return;

        // A weapon that the smith improves is another one afterwards.
        var hand = (First: friend.Weapons.Get(0), Second: friend.Weapons.Get(1));
        if (m_HasToldHand && m_HandVersion != 0 && hand == m_ToldHand)
            return;

        m_HasToldHand = true;
        m_ToldHand = hand;
        m_HandVersion = Math.Max(1, unchecked(m_HandVersion + 1));
        var body = BeginUi(UiKind.Hand);
        body.VarUInt(m_HandVersion);
        body.String(NetWeapon.Write(hand.First));
        body.String(NetWeapon.Write(hand.Second));
        body.String(hand.First?.Id);
        body.String(hand.Second?.Id);
        body.Byte((byte)friend.Weapons.ActiveSlot);
        Send(NetChannel.Reliable);
    }

    private void SendBoons()
    {
        if (Party.Friend.Service<IBlessingService>()?.Active is not { } boons || (m_HasToldBoons && IsTold(boons)))
            return;

        m_HasToldBoons = true;
        m_ToldBoons.Clear();
        foreach (var (id, stacks) in boons)
            m_ToldBoons[id] = stacks;

        var body = BeginUi(UiKind.Boons);
        body.VarUInt((uint)Math.Min(m_ToldBoons.Count, MostBoonKinds));
        foreach (var (id, stacks) in m_ToldBoons.Take(MostBoonKinds))
        {
            body.String(id);
            body.VarUInt((uint)Math.Clamp(stacks, 0, byte.MaxValue));
        }

        Send(NetChannel.Reliable);
    }

    /// <summary>They only become more.</summary>
    private void SendCurses()
    {
        if (Party.Friend.Run is not { } run)
            return;

        int count = 0;
        foreach (var curses in run.Curses.Values)
            count += curses.Count;
        if (count == m_ToldCurses)
            return;

        m_ToldCurses = count;
        GuestLoadout.WriteMods(BeginUi(UiKind.Curses), [.. run.Curses.Values.SelectMany(static curses => curses)]);
        Send(NetChannel.Reliable);
    }

    /// <summary>Tells the guest which weapon its hero could take, if another one lies there.</summary>
    private void SendCompare(PlayerController? friend, bool inRun)
    {
        object? owner = null;
        WeaponDef? weapon = null;
        if (inRun && friend.Exists() && friend.IsAlive)
        {
            using (Party.Act(friend))
                weapon = (GameServices.Get<ILootService>() as LootService).OrNone()?.NearestWeaponFor(friend.Position, isFriends: true, out owner);
        }

        if (m_HasToldOffer && owner == m_OfferedBy && weapon == m_Offered)
            return;

        m_HasToldOffer = true;
        m_OfferedBy = owner;
        m_Offered = weapon;
        var body = BeginUi(UiKind.Compare);
        body.String(weapon?.Id);
        body.String(NetWeapon.Write(weapon));
        Send(NetChannel.Reliable);
    }

    /// <summary>Whether the guest was told of just these, without making anything: it is asked many times a second.</summary>
    private bool IsTold(IReadOnlyDictionary<string, int> boons)
    {
        if (boons.Count != m_ToldBoons.Count)
            return false;

        foreach (var (id, stacks) in m_ToldBoons)
        {
            if (boons.GetValueOrDefault(id) != stacks)
                return false;
        }

        return true;
    }
}
