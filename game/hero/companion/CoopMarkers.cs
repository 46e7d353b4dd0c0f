/*
 * Owns the markers that two heroes need in a shared game. The constructor builds all of them once
 * and hides them; after that Show refreshes everything from the current state of both heroes, and
 * Hide turns it all off. What only one side may see hangs under a host or a guest root, and the
 * rest directly under the parent. Show hands the rings and plates their heroes and leaves the
 * host's name, the revive ring and the use ring to private methods.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>What tells two heroes apart in the world, and who of them needs help: rings on the floor, plates and names.</summary>
internal sealed class CoopMarkers
{
    private const float NameAboveBody = 1f;
    private const float StandingNameAlpha = 1f;
    private const float FallenNameAlpha = 0.45f;

    // The ring around a fallen hero closes while help is under way.
    private const float OpenReviveRing = 3.2f;
    /// <summary>
    /// Both sizes are widths of the ring, so they are halved wherever RoundShapes takes a radius.
    /// </summary>
    private const float ClosedReviveRing = 0.6f;
    private const float HelpedWhiteness = 0.5f;

    private const int UseOrder = DrawLayers.BehindHeroes;
    private const int ReviveOrder = 40;

    private static readonly Drawn<Sprite> s_UseRing = new(static () => FeetRing.Draw("use_ring", new Vector2(12f, 7f)));

    private readonly FeetRing m_HostRing;
    private readonly FeetRing m_FriendRing;
    private readonly SpriteRenderer m_ReviveRing;
    private readonly SpriteRenderer m_UseRing;
    private readonly HeroPlate m_FriendPlate;
    private readonly HeroPlate m_HostPlate;
    private readonly HeroName m_HostName;

    public CoopMarkers(SceneObject parent)
    {
        // Each player sees the other's plate, and the host its own name. The guest draws ring and name of its own hero itself.
        var hostScreen = new SceneObject("CoopHostScreen", parent);
        hostScreen.Add<SeatOwned>().HostOnly = true;
        var guestScreen = new SceneObject("CoopGuestScreen", parent);
        guestScreen.Add<SeatOwned>().GuestOnly = true;

        m_HostRing = new FeetRing("CoopRingP1", parent);
        m_FriendRing = new FeetRing("CoopRingP2", hostScreen);
        m_ReviveRing = NewRing("CoopReviveRing", RoundShapes.Ring(OpenReviveRing / 2f), parent, ReviveOrder);
        m_UseRing = NewRing("CoopUseRingP2", s_UseRing.Value, parent, UseOrder);

        // A stand or chest would hide a ring on the floor.
        m_UseRing.SortingLayer = DrawLayers.Projectiles;
        m_FriendPlate = new HeroPlate("CoopPlateP2", hostScreen);
        m_HostPlate = new HeroPlate("CoopPlateP1", guestScreen);
        m_HostName = new HeroName("CoopNameP1", hostScreen);
        // Comes after the host's plate has been built under this root, so that the plate is there
        // when the layer is set.
        Layers.SetBelow(guestScreen, Layers.GuestOnly);
        Hide();
    }

    public void Show(PlayerController host, PlayerController friend, string hostName, float hostRevive, float friendRevive)
    {
        m_HostRing.Show(host, CoopService.HostColor);
        m_FriendRing.Show(friend, CoopService.FriendColor);

        bool isOnline = Party.Friend.IsOnline;
        // Read before ShowName runs below, so this is the width from the previous call, or 0 while
        // the name is off.
        float hostNameWidth = m_HostName.Enabled ? m_HostName.Width : 0f;
        m_FriendPlate.Show(friend, Party.Friend.Name, CoopService.FriendColor, friendRevive, (NamePlace(host), hostNameWidth));
        // The host's plate is for the guest's screen, so it is only shown with an online friend.
        // NameWidth is read after the friend's plate has been given its current name.
        if (isOnline)
            m_HostPlate.Show(host, hostName, CoopService.HostColor, hostRevive, (NamePlace(friend), m_FriendPlate.NameWidth));
        else
            m_HostPlate.Hide();
        ShowName(host, hostName);

        ShowReviveRing(host, friend, hostRevive, friendRevive);
        // The ring stays off for an online friend and for one who is down: null makes ShowUseRing
        // hide it.
        ShowUseRing(isOnline || friend.IsDown ? null : friend.CurrentInteractable);
    }

    public void Hide()
    {
        m_HostRing.Hide();
        m_FriendRing.Hide();
        m_FriendPlate.Hide();
        m_HostPlate.Hide();
        m_HostName.Enabled = m_ReviveRing.Enabled = m_UseRing.Enabled = false;
    }

    private static Vector2 NamePlace(PlayerController hero) => hero.Center + NameAboveBody * Vector2.Up;

    private static SpriteRenderer NewRing(string name, Sprite sprite, SceneObject parent, int order)
    {
        var ring = new SceneObject(name, parent).Add<SpriteRenderer>();
        ring.Sprite = sprite;
        ring.SortingLayer = DrawLayers.FloorDecal;
        ring.SortingOrder = order;
        return ring;
    }

    private void ShowName(PlayerController host, string name)
    {
        // An empty name or a host who looks to be falling turns the label off. Text and place are
        // still updated below, so it is right when it comes back.
        m_HostName.Enabled = name.Length > 0 && !host.LooksFalling;
        m_HostName.Show(name, CoopService.HostColor.WithAlpha(host.IsDown ? FallenNameAlpha : StandingNameAlpha));
        m_HostName.SceneObject.Transform.Position = NamePlace(host);
    }

    private void ShowReviveRing(PlayerController host, PlayerController friend, float hostRevive, float friendRevive)
    {
        bool isFriend = friend.IsDown;
        // The friend goes first: if both are down, the ring lies around the friend. The host gets
        // it only while the own party member awaits help.
        m_ReviveRing.Enabled = isFriend || (Party.Own.AwaitsHelp && host.IsDown);
        if (!m_ReviveRing.Enabled)
            return;

        float done = Maths.Clamp01(isFriend ? friendRevive : hostRevive);
        // Swings between 0.56 and 0.8. The sine is taken in double precision, because a float
        // loses its fine steps once the clock has run for long.
        float pulse = (0.85f + 0.15f * (float)Math.Sin(6.0 * Clock.PreciseRealTime)) * 0.8f;
        m_ReviveRing.Transform.Position = (isFriend ? friend : host).Position;
        // The ring shrinks as help goes on: at half done it is 1.9 units wide, a radius of 0.95.
        // The sprite was drawn for the open size, so only the scale changes.
        m_ReviveRing.Transform.LocalScale = Vector2.One * RoundShapes.Scale(m_ReviveRing.Sprite!, Maths.Lerp(OpenReviveRing, ClosedReviveRing, done) / 2f);

        // Red would say that it hurts to stand there.
        var color = isFriend ? CoopService.FriendColor : CoopService.HostColor;
        // The pulse gives way to a steady alpha of 0.95 as the help nears its end, while the
        // colour goes halfway to white.
        m_ReviveRing.Color = Color.Lerp(color, Color.White, HelpedWhiteness * done).WithAlpha(Maths.Lerp(pulse, 0.95f, done));
    }

    /// <summary>The prompt on the screen names what the host can use. This ring is the friend's.</summary>
    private void ShowUseRing(IInteractable? thing)
    {
        m_UseRing.Enabled = thing.Exists();
        if (!thing.Exists())
            return;

        // The alpha swings between 0.6 and 1, so the ring never fades out while there is something
        // to use.
        float pulse = 0.8f + 0.2f * (float)Math.Sin(5.0 * Clock.PreciseRealTime);
        m_UseRing.Transform.Position = thing.Transform.Position;
        m_UseRing.Color = CoopService.FriendColor.WithAlpha(pulse);
    }
}
