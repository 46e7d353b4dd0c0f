/*
 * Runs a timed shooting round that starts when the bell is used. Build sets up the bell, its
 * sigil, the clock and the interaction; Begin closes the room, starts the countdown and listens
 * for enemy deaths. From then on TickSpecial drives the tolls, the clock and the spawns, until the
 * countdown runs out and End stops the counting, clears the room and finishes the fight. Reward
 * turns m_Score into a chest and gold.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>Whoever rings the bell has twenty seconds to slay as many weak foes as come. The number pays.</summary>
[Event(RoomVariant.EventGallery, Width = 19, Height = 15, FromFloor = 6, Weight = 0.8f, ShutsDoors = true)]
internal sealed class GalleryContent : CombatContent
{
    private const float Seconds = 20f;
    private const float SecondsToToll = 5f;
    private const float FirstSpawnSeconds = 0.4f;
    private const float SpawnSeconds = 1.1f;
    private const int FullHouse = 5;
    private const float UseRadius = 1.15f;

    /// <summary>
    /// Targets have a quarter of the usual health and deal a twentieth of the damage.
    /// </summary>
    private static readonly EnemySpawnOptions s_Target = new() { HealthMultiplier = 0.25f, DamageMultiplier = 0.05f, PlaySpawnFx = true };

    private static readonly Vector2 s_UseSpot = new(0f, -0.2f);
    private static readonly Vector2 s_PromptHeight = new(0f, 1.7f);
    private static readonly Color s_SigilColor = new(1f, 0.85f, 0.4f, 0.4f);
    private static readonly Color s_Light = new(1f, 0.85f, 0.45f);
    private static readonly Color s_Ink = new(1f, 0.9f, 0.5f);
    private static readonly Color s_InkOutline = new Color32(20, 12, 0);

    /// <summary>
    /// Holds the undo step for the death event. Both End and Teardown clear it, so a room that is
    /// torn down in mid-round stops listening too.
    /// </summary>
    private readonly Subscriptions m_Heard = new();
    private BellTower m_Bell = null!;
    private EventSigil m_Sigil = null!;
    private WorldText m_Countdown = null!;
    private List<EnemyDef> m_Targets = [];
    private Countdown m_Left;
    private Interval m_Spawns;
    private float m_NextToll;
    private int m_ShownSeconds;
    private int m_Score;

    /// <summary>
    /// A finished round counts as rung as well, so the prompt does not come back after it.
    /// </summary>
    private bool IsRung => Phase != FightPhase.Idle;

    public override bool IsDiscovery => true;

    public override void Reserve() => ReserveRect(RectInt.Around(CenterCell, 1));

    public override void Build()
    {
        var feet = CenterCell + new Vector2(0.5f, 0.05f);
        RoomKit.Surround(Room, feet, "prop.around_bell");
        m_Sigil = RoomKit.Circle(Room, feet + new Vector2(0f, 0.1f), s_SigilColor, width: 1.6f);
        m_Sigil.SpendWhen(() => Phase == FightPhase.Finished);
        m_Bell = BellTower.Create(Room.SceneObject, feet);
        FloorDecorator.AddLight(m_Bell.SceneObject, Vector2.Up, s_Light, intensity: 0.9f, radius: 3.8f);
        m_Countdown = RoomKit.Clock(m_Bell.SceneObject, height: 3.35f, s_Ink, s_InkOutline);

        // Up there, the prompt does not hide the bell.
        var beam = new SceneObject("Beam", m_Bell.SceneObject);
        beam.Transform.LocalPosition = s_PromptHeight;
        // The use spot is given relative to the beam, so the beam's height is taken off again.
        // From 1.7 up, an offset of -1.9 lands at -0.2, just before the feet of the bell.
        var use = WorldInteractable.Add(
            beam, "ui.dungeon.event.prompt.gallery", _ => Begin(), UseRadius, s_UseSpot - s_PromptHeight, UsePriority.Altar, isForGood: true);
        use.CanInteractFn = () => !IsRung;
    }

    /// <summary>The shoot waits for the bell.</summary>
    public override void OnFirstEnter() { }

    public override void Teardown()
    {
        m_Heard.Clear();
        base.Teardown();
    }

    protected override void TickSpecial(float deltaTime)
    {
        bool isOver = m_Left.Tick(deltaTime);
        // The sigil dims with the time: 5 of 20 seconds left light a quarter.
        m_Sigil.SetLit(m_Left.Left / Seconds);
        // Checked before the toll, so the end is marked by the strike in End and not by a light
        // toll at zero.
        if (isOver)
        {
            End();
            return;
        }

        if (m_Left.Left <= m_NextToll)
        {
            // The mark moves down by five, which gives tolls at 15, 10 and 5 seconds left.
            m_NextToll -= SecondsToToll;
            m_Bell.Toll();
        }

        ShowCountdown();
        if (m_Spawns.Tick(deltaTime))
            SendTargets();
    }

    protected override void Reward()
    {
        // 12 kills or more earn gold, 7 to 11 iron, 3 to 6 wood. Fewer bring no chest, though a
        // single kill still pays coins.
        string? tier = m_Score switch { >= 12 => "gold", >= 7 => "iron", >= 3 => "wood", _ => null };
        if (tier is not null)
            PayChest(Center + new Vector2(0f, -2f), tier);
        // On floor 6, five kills pay 6 + 3 * 5 = 21.
        if (m_Score > 0)
            RoomKit.DropGold(Center + new Vector2(0f, -1.2f), Floor.GlobalFloor + 3 * m_Score);
    }

    private void Begin()
    {
        if (IsRung)
            return;

        BeginClosedSpecial(delay: 0f);
        m_Left.Start(Seconds);
        // The first toll is due at 15 seconds left, since the ring itself marks the start.
        m_NextToll = Seconds - SecondsToToll;
        m_Spawns = new Interval(SpawnSeconds, FirstSpawnSeconds);
        m_Bell.Ring(1f);
        Cue.Toast(Loc.T("ui.dungeon.event.gallery.begin"), color: s_Ink);

        m_Targets = EnemyPicker.Pool(Floor.Biome, Floor.GlobalFloor, elites: false);
        // Without an enemy service the round still runs down, but nothing spawns and nothing is
        // counted.
        if (DRefs.Enemies is not { } enemies)
            return;

        enemies.Died += CountKill;
        // The captured service is the one subscribed to, so the handler is taken off the same
        // object even if DRefs.Enemies has changed by then.
        m_Heard.AtEnd(() => enemies.Died -= CountKill);
    }

    private void CountKill(IEnemy enemy) => m_Score++;

    /// <summary>The score is written with the next second.</summary>
    private void ShowCountdown()
    {
        // Rounded up, so the clock starts at 20 and still reads 1 in the last fraction of a
        // second.
        int seconds = Maths.CeilToInt(m_Left.Left);
        if (seconds == m_ShownSeconds)
            return;

        m_ShownSeconds = seconds;
        m_Countdown.Text = $"{seconds}  ·  {m_Score}";
    }

    private void SendTargets()
    {
        if (DRefs.Enemies is not { } enemies || m_Targets.Count == 0)
            return;

        int alive = DRefs.Guard.Ask(enemies, static enemies => enemies.Alive.Count, "event.gallery.alive", neutral: 0);
        // At most two come at a time, and they fill the room up to six: with 4 alive two come,
        // with 5 one, with 6 or more none. If the count cannot be had, it is taken as 0 and two
        // come.
        int coming = Math.Clamp(FullHouse + 1 - alive, 0, 2);
        var avoid = PlaceOf(Party.Own);
        for (int i = 0; i < coming; i++)
        {
            int heavyLeft = 0;
            // A failed pick costs one target; the loop still tries the next.
            if (EnemyPicker.Pick(m_Targets, Rng, ref heavyLeft, preferWeak: true) is not { } target)
                continue;

            DRefs.Try(
                (enemies, target, At: SpawnPoint(avoid)), static it => it.enemies.Spawn(it.target, it.At, s_Target),
                $"event.gallery.spawn.{target.Id}");
        }
    }

    private void End()
    {
        // Has to come before Silence, or the closing strike would make no sound.
        m_Bell.Ring(0.8f);
        m_Bell.Silence();
        // Stops the counting before KillAll, so the foes it removes do not raise the score.
        m_Heard.Clear();
        DRefs.Try(static () => DRefs.Enemies?.KillAll(silent: false), "event.gallery.killall");
        m_Countdown.Text = "";
        Cue.Toast(Loc.T("ui.dungeon.event.gallery.result", m_Score), color: s_Ink);
        Finish();
    }
}
