/*
 * Runs the chase of a treasure goblin as a small state machine: waiting, fleeing, portal open,
 * over. Build places the goblin, OnFirstEnter startles it, and Tick watches one countdown that
 * serves first the chase and then the portal. The round ends in OnCaught with loot, in Escape
 * without, or quietly in Tick if the goblin has vanished. All these ways set the stage to Over and
 * close the portal, and OnCaught checks that stage so that loot cannot follow an escape.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A treasure goblin that bolts when the hero comes in. After a while it runs for a portal, and with it goes its loot.</summary>
[Event(RoomVariant.EventGoblin, Width = 21, Height = 15, FromFloor = 9, Weight = 0.8f)]
internal sealed class GoblinContent : EventContent
{
    private const float ChaseSeconds = 7.5f;
    private const float PortalSeconds = 4.5f;
    /// <summary>
    /// Squared, like the other distances here, to be compared with LengthSquared. It means half a
    /// unit.
    /// </summary>
    private const float PortalReachSquared = 0.5f * 0.5f;
    private const float LeastRunSquared = 6f * 6f;
    private const float BaseHealth = 260f;

    // However strong the hero is, the goblin lasts this long under fire.
    private const float LeastSecondsUnderFire = 3.5f;

    private static readonly Color s_Gold = new(1f, 0.85f, 0.4f);
    private static readonly Color s_Farewell = new(1f, 0.7f, 0.5f);
    private static readonly Color s_PortalLight = new(1f, 0.8f, 0.4f);

    private TreasureGoblin? m_Goblin;
    private SceneObject? m_Portal;
    private Vector2 m_PortalAt;
    private Countdown m_Left;
    private Stage m_Stage;

    private enum Stage { Waiting, Fleeing, PortalOpen, Over }

    /// <summary>
    /// The camera stays close except during the chase, when the room has to be seen.
    /// </summary>
    public override bool CameraCloseUp => m_Stage is Stage.Waiting or Stage.Over;

    private static float StartingHealth
    {
        get
        {
            float multiplier = DRefs.Guard.Ask(DRefs.Run, static run => run.EnemyHealthMultiplier, "event.goblin.health", neutral: 1f);
            // A multiplier of zero or less is replaced by 1, so the goblin cannot start without
            // health.
            float health = BaseHealth * (multiplier > 0f ? multiplier : 1f) * Party.EnemyHealthFactor;
            // At a damage rate of 100 per second the least health is 350, which beats a base of
            // 260; at 50 it is 175 and the base stands.
            return MathF.Max(health, LeastSecondsUnderFire * HeroPace.Dps);
        }
    }

    public override void Build()
    {
        m_Goblin = TreasureGoblin.Create(Room.SceneObject, Center + new Vector2(0f, 0.5f), StartingHealth, Plan.Rect, Rng);
        m_Goblin.Caught += OnCaught;
    }

    public override void OnFirstEnter()
    {
        // Guards the start: the chase begins from Waiting and needs a goblin that still exists.
        if (m_Stage != Stage.Waiting || !m_Goblin.Exists())
            return;

        Enter(Stage.Fleeing, ChaseSeconds);
        m_Goblin.Bolt();
        Cue.TextPopup(Above(m_Goblin), Loc.T("ui.dungeon.event.goblin.laugh"), s_Gold, scale: 1.2f);
        Cue.Toast(Loc.T("ui.dungeon.event.goblin.chase"), color: s_Gold);
    }

    public override void Tick(float deltaTime)
    {
        if (m_Stage is Stage.Waiting or Stage.Over)
            return;

        // OnCaught and Escape have set Over before the goblin goes, so this handles one that
        // disappeared in some other way. It pays nothing.
        if (!m_Goblin.Exists())
        {
            m_Stage = Stage.Over;
            ClosePortal(0f);
            return;
        }

        bool isTimeUp = m_Left.Tick(deltaTime);
        // OpenPortal restarts the countdown. The else below keeps the chase's isTimeUp from also
        // counting as the end of the portal's time in the same tick.
        if (m_Stage == Stage.Fleeing && isTimeUp)
            OpenPortal(m_Goblin);
        else if (m_Stage == Stage.PortalOpen && (isTimeUp || (m_Goblin.Position - m_PortalAt).LengthSquared < PortalReachSquared))
            Escape(m_Goblin);
    }

    public override void Teardown()
    {
        // After a catch or an escape m_Goblin is null and there is nothing left to unsubscribe.
        if (m_Goblin.Exists())
            m_Goblin.Caught -= OnCaught;
    }

    private static Vector2 Above(TreasureGoblin goblin) => goblin.Position + new Vector2(0f, 1.6f);

    private void Enter(Stage stage, float seconds)
    {
        m_Stage = stage;
        // Stage and time are set together, so a new stage does not inherit the rest of the last
        // countdown.
        m_Left.Start(seconds);
    }

    private void OpenPortal(TreasureGoblin goblin)
    {
        Enter(Stage.PortalOpen, PortalSeconds);
        // With no hero to be found, the room's centre stands in for one. The place is fixed now
        // and does not follow later moves.
        m_PortalAt = FarCorner(Party.Nearest(goblin.Position).OrNone()?.Position ?? Center, goblin.Position);
        var portal = PropFactory.StandingAnim(
            Room.SceneObject, "GoblinPortal", "fx.portal", fallback: null, m_PortalAt + new Vector2(0f, -0.4f), s_Gold);
        if (portal.Renderer.Exists() && PropFactory.Unlit.OrNone() is { } unlit)
            portal.Renderer.Material = unlit;
        // The root is kept, because destroying it takes the portal's light along, which is
        // attached to it next.
        m_Portal = PropFactory.RootOf(portal);
        FloorDecorator.AddLight(m_Portal, Vector2.Up, s_PortalLight, intensity: 1.2f, radius: 4f);

        Cue.Sfx("sfx.portal", m_PortalAt);
        Cue.LightFlash(m_PortalAt + Vector2.Up, s_PortalLight, intensity: 1.6f, radius: 5f, seconds: 0.5f);
        goblin.RunFor(m_PortalAt);
    }

    /// <summary>The corner farthest from the hero to which the goblin still has a way to run; else the one farthest from the goblin.</summary>
    private Vector2 FarCorner(Vector2 hero, Vector2 goblin)
    {
        var room = Plan.Rect;
        // The corners lie inside the walls. A room of 21 by 15 that starts at 0, 0 gives x of 2
        // and 19, and y of 2 and 12.5.
        float left = room.X + 2f, right = room.XMax - 2f, bottom = room.Y + 2f, top = room.YMax - 2.5f;
        Vector2[] corners = [new(left, bottom), new(right, bottom), new(left, top), new(right, top)];
        // Drops corners less than 6 units from the goblin, which it would reach almost at once.
        // From 3, 3 the corner at 2, 2 is out and the other three remain.
        var distant = corners.Where(corner => (corner - goblin).LengthSquared >= LeastRunSquared).ToArray();
        return distant.Length > 0
            ? distant.MaxBy(corner => (corner - hero).LengthSquared)
            : corners.MaxBy(corner => (corner - goblin).LengthSquared);
    }

    private void Escape(TreasureGoblin goblin)
    {
        m_Stage = Stage.Over;
        Cue.Fx("fx.smoke", goblin.Position + new Vector2(0f, 0.5f), scale: 1.2f);
        Cue.Fx("fx.sparkle", m_PortalAt + Vector2.Up, scale: 1.2f, tint: s_Gold);
        Cue.Sfx("sfx.portal", goblin.Position);
        Cue.TextPopup(Above(goblin), Loc.T("ui.dungeon.event.goblin.escaped"), s_Farewell, scale: 1.1f);

        // Unsubscribed before the goblin is destroyed, so its end here cannot be taken for a
        // catch.
        goblin.Caught -= OnCaught;
        goblin.SceneObject.Destroy();
        m_Goblin = null;
        // The portal outlasts the goblin by a moment, so it seems to close behind it.
        ClosePortal(0.6f);
    }

    private void OnCaught(Vector2 at)
    {
        // Lets the reward be paid once, and not after an escape.
        if (m_Stage == Stage.Over)
            return;

        m_Stage = Stage.Over;
        // Just lets go of it; the goblin destroys itself after raising Caught.
        m_Goblin = null;

        // Whoever strikes the last blow.
        foreach (var _ in Party.Each)
        {
            // Each party member adds a full share. On floor 9 that is 40 + 6 * 9 = 94 gold, and
            // the rarity of the gear is rolled anew for each.
            RoomKit.DropGold(at, 40 + 6 * Floor.GlobalFloor);
            RoomKit.DropGear(at + new Vector2(0.4f, 0f), Rng.Chance(0.6f) ? Rarity.Rare : Rarity.Uncommon, Rng);
            RoomKit.Drop(at + new Vector2(-0.4f, 0f), PickupKind.Energy, 0);
        }

        var heart = at + new Vector2(0f, 0.6f);
        Cue.Fx("fx.sparkle", heart, scale: 1.5f, tint: s_Gold);
        Cue.LightFlash(heart, s_Gold, intensity: 2f, radius: 5f, seconds: 0.6f);
        Cue.Sfx("sfx.chest_open", at);
        Cue.Toast(Loc.T("ui.dungeon.event.goblin.caught"), color: s_Gold);
        ClosePortal(0.2f);
    }

    private void ClosePortal(float delay)
    {
        // There is no portal if the goblin was caught during the chase. The field is cleared
        // afterwards, so a second call does nothing.
        if (m_Portal.Exists())
            m_Portal.Destroy(delay);
        m_Portal = null;
    }
}
