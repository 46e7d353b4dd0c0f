/*
 * Holds the goblin's life from creation to fall. Create wires up body, collider, health and looks,
 * and the goblin stands still until Bolt is called, by the room or by its first hit. OnFixedTick
 * then takes velocities from Run, while OnTick handles the stagger, the looks and the coins it
 * loses. OnDied sets m_IsDown, which stops both ticks and further hits, then raises Caught and
 * destroys the object.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Runs from the hero with a sack of gold and loses coins on the way. Weapons hit it like an enemy, but it hurts nobody.</summary>
internal sealed partial class TreasureGoblin : Component
{
    private const float CoinSeconds = 0.55f;
    private const float StaggerSeconds = 0.18f;
    private const int CoinsOnTheRun = 2;
    private const int CoinsPerHit = 1;

    private static readonly Vector2 s_Chest = new(0f, 0.3f);
    private static readonly Color s_Light = new(1f, 0.82f, 0.4f);

    private PhysicsBody m_Body = null!;
    private Health m_Health = null!;
    private GoblinBar? m_Bar;
    private Rng m_Rng = null!;
    /// <summary>
    /// Advances only while it runs, since OnTick asks m_IsRunning first.
    /// </summary>
    private Interval m_Coins = new(CoinSeconds);
    private Countdown m_Stagger;
    private bool m_IsRunning;
    private bool m_IsDown;

    /// <summary>Raised when it falls, with the place.</summary>
    public event Action<Vector2>? Caught;

    public Vector2 Position => m_Body.Position;

    public static TreasureGoblin Create(SceneObject parent, Vector2 at, float health, RectInt room, Rng rng)
    {
        var root = new SceneObject(nameof(TreasureGoblin), parent, at) { Layer = Layers.Enemy };
        var goblin = root.Add<TreasureGoblin>();
        goblin.m_Rng = rng;
        // The margin comes off both sides, so a room of 21 by 15 leaves 18.6 by 12.6.
        goblin.m_Range = new Rect(room.X + WallDistance, room.Y + WallDistance, room.Width - 2f * WallDistance, room.Height - 2f * WallDistance);

        goblin.m_Body = root.Add<PhysicsBody>();
        goblin.m_Body.Mass = 0.6f;
        var shape = root.Add<CircleCollider>();
        shape.Radius = 0.32f;
        // Lifted by its own radius, so the circle rests on the feet.
        shape.Offset = new Vector2(0f, 0.32f);

        goblin.m_Health = root.Add<Health>();
        goblin.m_Health.Setup(Team.Enemy, health, elite: true);
        goblin.m_Health.Damaged += goblin.OnDamaged;
        goblin.m_Health.Died += goblin.OnDied;
        goblin.Dress();
        // Lets aiming find it although it is no regular enemy. OnDestroyed takes it out again,
        // whether it was caught, escaped or went with the room.
        ExtraAimTargets.All.Add(root.Transform);
        return goblin;
    }

    /// <summary>Startles it: from now on it runs.</summary>
    public void Bolt()
    {
        m_IsRunning = true;
        // Starts the hop of fright that Animate lets sink.
        m_Hop = 1f;
        m_Animator.PlayOr("enemy.goblin.run", "enemy.goblin.idle");
        Cue.Sfx("sfx.coin", Position);
    }

    protected override void OnFixedTick(float step)
    {
        // Written anew in each step, so a goblin that still waits cannot be pushed away for long.
        if (!m_IsDown)
            m_Body.Velocity = m_IsRunning ? Run(step) : Vector2.Zero;
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_IsDown)
            return;

        // Runs down here, while Run reads it in the physics step.
        m_Stagger.Tick(deltaTime);
        Animate(deltaTime);
        if (m_IsRunning && m_Coins.Tick(deltaTime))
            RoomKit.DropGold(Position + s_Chest, CoinsOnTheRun);
    }

    protected override void OnDestroyed() => ExtraAimTargets.All.Remove(Transform);

    private void OnDamaged(DamageInfo hit, DamageResult result)
    {
        // Ignored hits cost no coins and do not startle it.
        if (m_IsDown || result.Ignored)
            return;

        // The bar appears with the first hit that counts, so an unhurt goblin shows none.
        m_Bar ??= GoblinBar.Create(SceneObject);
        m_Bar.Show(m_Health.Normalized);
        m_Stagger.Start(StaggerSeconds);
        Cue.Flash(m_Figure, Color.White, seconds: 0.06f);
        if (!m_IsRunning)
            Bolt();
        RoomKit.DropGold(Position + new Vector2(0f, 0.4f), CoinsPerHit);
    }

    private void OnDied(DamageInfo hit)
    {
        if (m_IsDown)
            return;

        // Set before Caught is raised, so a second death or a hit from a handler does nothing.
        m_IsDown = true;
        // Taken now and handed over as a value, so handlers need not ask the goblin for its place.
        var at = Position + s_Chest;
        Cue.Fx("fx.dust", at, scale: 1.1f);
        Cue.Shake(0.15f);
        DRefs.Try((Caught, at), static it => it.Caught?.Invoke(it.at), "goblin.caught");

        // Its death still has to be told.
        SceneObject.Destroy(0f);
    }
}
