/*
 * Runs a boss fight around a hoard, in one of two forms that Build chooses once. Either a sleeper
 * is laid beside the gold, or there is none and the wyrm arrives only when the hunt begins. Tick
 * waits until the party has entered and a hero comes near, then calls Wake or BeginHunt, both of
 * which begin the same encounter with different delays and effects. Reward pays according to the
 * form. If no sleeper could be laid, the hoard is handed over without a fight.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>
/// A wyrm's hoard. On the first journey she sleeps beside it, and flees when she is beaten. Later she is not to be seen: then she
/// hunts whoever touches her gold, to the death.
/// </summary>
[Event(RoomVariant.EventDragonLair, Width = 21, Height = 15, FromFloor = 5, Weight = 0.45f, ShutsDoors = true)]
internal sealed class DragonLairContent : BossFight
{
    private const string Wyrm = "hoard_wyrm";
    /// <summary>
    /// Compared with a squared length, so the reach is 6.8 units around the hoard.
    /// </summary>
    private const float WakeDistanceSquared = 6.8f * 6.8f;
    private const float HuntSeconds = 1.8f;
    private const float WakeSeconds = 1.2f;

    private static readonly Color s_Gold = new(1f, 0.82f, 0.42f);
    private static readonly Color s_Ice = new(0.56f, 0.85f, 1f);
    private static readonly Color s_Alarm = new(1f, 0.92f, 0.6f);

    private DragonHoard m_Hoard = null!;
    /// <summary>
    /// Where the wyrm is to appear. Null means that laying the sleeper failed, and Tick takes that
    /// as a hoard without a guard.
    /// </summary>
    private Vector2? m_HeadFeet;
    /// <summary>
    /// Read once in Build and kept, because BeginHunt changes the run's state while this fight
    /// still needs the old answer.
    /// </summary>
    private bool m_IsHunt;
    private bool m_IsInside;

    public override bool IsDiscovery => true;

    protected override Vector2 SpawnSpot => m_HeadFeet ?? Center;

    /// <summary>
    /// The hoard lowers its heap by the same 0.6, so the heap's foot is at the room's centre.
    /// </summary>
    private Vector2 HoardSpot => Center + new Vector2(0f, 0.6f);

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 6, CenterCell.Y - 4, 13, 9));

    public override void Build()
    {
        // The coins get a generator of their own, seeded by floor and room: the same room looks
        // the same each time, and strewing them takes nothing from Rng. Index 2 and seed 100 give
        // 22 + 3700 + 5 = 3727.
        m_Hoard = DragonHoard.Create(Room.SceneObject, HoardSpot, new Rng(Plan.Index * 11 + Floor.Seed * 37 + 5));
        m_IsHunt = EventRooms.WyrmHunts;
        m_HeadFeet = m_IsHunt
            ? HoardSpot + new Vector2(0f, -1.8f)
            : DRefs.Guard.Ask(DRefs.Bosses, bosses => bosses.LaySleeper(Wyrm, Room.SceneObject, HoardSpot), "lair.sleeper", neutral: null);
    }

    public override void OnEnter(bool firstVisit)
    {
        base.OnEnter(firstVisit);
        if (firstVisit)
            Profile.Mark(EventRooms.DragonSeenFlag, isShared: true);
    }

    /// <summary>The wyrm waits until the hero is near her gold.</summary>
    public override void OnFirstEnter() => m_IsInside = true;

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        // Both branches below count on the phase leaving Idle, or they would run again in the next
        // frame.
        if (Phase != FightPhase.Idle || !m_IsInside)
            return;

        if (m_HeadFeet is not { } head)
        {
            // Opened and finished at once, so that a hoard without a wyrm goes through the same
            // ending and pays its reward.
            BeginClosedSpecial(delay: 0f);
            Finish();
        }
        else if (Party.Nearest(HoardSpot).OrNone() is { } hero && (hero.Position - HoardSpot).LengthSquared < WakeDistanceSquared)
        {
            if (m_IsHunt)
                BeginHunt();
            else
                Wake(head);
        }
    }

    protected override void OnBossSpawned()
    {
        // A sleeper was in sight all along; only a wyrm that comes from elsewhere needs an
        // entrance.
        if (!m_IsHunt)
            return;

        Cue.Shake(0.5f);
        Cue.Fx("fx.ice", SpawnSpot, scale: 3f);
        Cue.Fx("fx.dust", SpawnSpot, scale: 3.5f);
        Cue.LightFlash(SpawnSpot + 2f * Vector2.Up, s_Ice, intensity: 2.2f, radius: 8f, seconds: 0.5f);
    }

    /// <summary>A hoard without its wyrm is free.</summary>
    protected override void OnBossMissing() => Finish();

    protected override void Reward()
    {
        // A wyrm that flees takes most of the gold along, so the heap shrinks; a slain one leaves
        // it whole.
        m_Hoard.IsTaken = !m_IsHunt;
        var at = HoardSpot + new Vector2(0f, 0.2f);
        // On global floor 5 this is 5 * 5 + 45 = 70, and 140 after a hunt.
        RoomKit.DropGold(at, (5 * Floor.GlobalFloor + 45) * (m_IsHunt ? 2 : 1));
        RoomKit.DropGear(at + new Vector2(0.6f, -0.4f), m_IsHunt ? Rarity.Epic : Rarity.Rare, Rng);
        RoomKit.Drop(at + new Vector2(-0.6f, -0.4f), PickupKind.Energy, 0);

        Cue.Fx("fx.sparkle", at + new Vector2(0f, 0.6f), scale: 1.4f);
        Cue.LightFlash(at + new Vector2(0f, 0.8f), s_Gold, intensity: 2f, radius: 6f, seconds: 0.8f);
        Cue.Sfx("sfx.chest_open", at);
        // With no wyrm there is nobody to have fled or been slain, so nothing is said.
        if (m_HeadFeet is not null)
            Cue.Toast(Loc.T(m_IsHunt ? "ui.dungeon.event.dragonlair.slain" : "ui.dungeon.event.dragonlair.fled"), color: s_Gold);
    }

    private void BeginHunt()
    {
        // Noted on the run when the hunt begins and not when it is won, so it holds however the
        // fight ends.
        if (Party.Run is { } run)
            run.WyrmHunted = true;

        Begin(new BossEncounter(Wyrm), HuntSeconds);
        Cue.Toast(Loc.T("ui.dungeon.event.dragonlair.hunt"), color: s_Ice);
        Cue.Sfx("sfx.boss_roar", HoardSpot);
        Cue.Shake(0.3f);
        Cue.Fx("fx.shadow", HoardSpot + Vector2.Up, scale: 3f);
    }

    private void Wake(Vector2 head)
    {
        Begin(new BossEncounter(Wyrm), WakeSeconds);
        Cue.Shake(0.45f);
        Cue.Sfx("sfx.boss_roar", head);
        Cue.TextPopup(head + new Vector2(0f, 4.8f), "!", s_Alarm, scale: 1.8f);
        Cue.LightFlash(head + 2f * Vector2.Up, s_Ice, intensity: 1.8f, radius: 7f, seconds: 0.5f);
        Cue.Fx("fx.dust", head, scale: 3f);
    }
}
