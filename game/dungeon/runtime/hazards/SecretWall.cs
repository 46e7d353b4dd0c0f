using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>
/// The cracked wall before the secret room. Three blows, one explosion or a dash break it, but never during a fight in its room.
/// </summary>
public sealed partial class SecretWall : Component
{
    private const int HitsToBreak = 3;
    private const float ThudEvery = 0.6f;
    private const float DashReach = 1.9f;

    /// <summary>How straight a dash must go at the wall, as the cosine of the angle between them.</summary>
    private const float LeastDashAim = 0.45f;

    private const float RubbleSeconds = 0.1f;

    /// <summary>It stands out a little from the solid wall, or a blade could not reach it.</summary>
    private const float Proud = 0.05f;

    private static readonly Color s_Flash = new(1f, 0.85f, 0.6f);
    private static readonly Color s_Rubble = new(0.6f, 0.55f, 0.5f, 0.9f);

    private readonly Subscriptions m_Heard = new();
    private BoxCollider m_Collider = null!;
    private WallCrack m_Crack = null!;
    private Action m_OnBreak = null!;
    private Func<bool>? m_CanBreak;
    private Countdown m_ThudRest;
    private int m_Hits;

    // Where the last dash wants to go: a hero who leans on the wall gets nowhere.
    private PlayerDashedEvent m_Dash;

    public bool Broken { get; private set; }

    public DoorwayPlan Door { get; private set; } = null!;

    private Vector2 Center => Door.WorldCenter;

    /// <summary>The direction from the room through the wall.</summary>
    private Vector2 Inward => Door.Side.Step();

    /// <param name="canBreak">Whether the wall may break now. Without this condition it always may.</param>
    public static SecretWall Create(
        SceneObject parent, DoorwayPlan door, BiomeTheme theme, DungeonPainter painter, Action onBreak, Func<bool>? canBreak)
    {
        var root = new SceneObject(nameof(SecretWall), parent, door.WorldCenter) { Layer = Layers.Destructible };
        var wall = root.Add<SecretWall>();
        wall.Door = door;
        wall.m_OnBreak = onBreak;
        wall.m_CanBreak = canBreak;
        wall.m_Collider = root.Add<BoxCollider>();
        wall.m_Collider.IsTrigger = true;
        wall.m_Collider.Offset = -Proud * wall.Inward;
        wall.m_Collider.Size = new Vector2(door.Cells.Width, door.Cells.Height);
        wall.m_Crack = new WallCrack(root, door, theme, painter);

        // It counts blows and loses no health, so no number springs from it.
        var health = root.Add<Health>();
        health.Setup(Team.Neutral, maxHealth: 1f);
        health.PreDamageFilter = hit =>
        {
            wall.TakeBlow(hit);
            return hit with { Amount = 0f };
        };
        return wall;
    }

    internal static void ResetStatics() => s_IsHintGiven = false;

    protected override void OnEnabled() => m_Heard.Listen<PlayerDashedEvent>(dash => m_Dash = dash);

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        if (Broken || (Party.Nearest(Center).OrNone() ?? Party.Own.Hero).OrNone() is not { } hero)
            return;

        m_ThudRest.Tick(deltaTime);
        m_Crack.Tick(deltaTime);
        float distance = Vector2.Distance(Center, hero.Position + HeroBody.Middle);
        if (IsRammed())
            TakeRam();
        if (!Broken)
            ShowSigns(distance, deltaTime);
    }

    private bool CanBreakNow() => DRefs.Guard.Ask(m_CanBreak, static canBreak => canBreak(), "secret.canbreak", neutral: true);

    private bool IsRammed() =>
        m_Dash.Player.OrNone() is { IsDashing: true } hero && Vector2.Distance(Center, hero.Position + HeroBody.Middle) < DashReach
        && Vector2.Dot(m_Dash.Direction, Inward) > LeastDashAim;

    private void TakeRam()
    {
        if (CanBreakNow())
            Break();
        else
            Thud();
    }

    private void TakeBlow(in DamageInfo hit)
    {
        bool isBlast = hit.Has(DamageFlags.Explosion);
        if (Broken || !(isBlast || hit.SourceTeam == Team.Player))
            return;

        if (!CanBreakNow())
            Thud();
        else if (isBlast || ++m_Hits >= HitsToBreak)
            Break();
        else
            Chip();
    }

    private void Thud()
    {
        if (m_ThudRest.IsRunning)
            return;

        m_ThudRest.Start(ThudEvery);
        Cue.Fx("fx.dust", BeforeWall, scale: 0.8f, tint: s_Dust);
        Cue.Sfx("sfx.hit_armor", Center, volume: 0.45f);
    }

    private void Chip()
    {
        DRefs.Try(this, static wall => wall.m_Crack.Widen(wall.m_Hits), "secret.chip");
        Cue.Fx("fx.dust", BeforeWall, scale: 0.9f + 0.3f * m_Hits, tint: s_Dust);
        Cue.Fx("fx.dust", BeforeWall + new Vector2(SharedRandom.Range(-0.6f, 0.6f), 0.3f), rotation: -90f, scale: 0.6f, tint: s_Dust);
        Cue.Sfx("sfx.wall_break", Center, volume: 0.22f + 0.1f * m_Hits);
        Cue.Sfx("sfx.hit_armor", Center, volume: 0.4f);
        Cue.Shake(0.05f + 0.03f * m_Hits);
        Cue.Vibrate(0.25f, seconds: 0.04f);
    }

    private void Break()
    {
        if (Broken)
            return;

        Broken = true;
        foreach (var cell in Door.Cells)
            Cue.Fx("fx.smoke", CellGrid.CellCenter(cell), scale: 1.1f, tint: s_Rubble);
        Cue.Fx("fx.dust", Center, scale: 1.6f);
        Cue.Sfx("sfx.wall_break", Center);
        Cue.Shake(0.35f);
        Cue.Vibrate(0.5f, seconds: 0.08f);
        Cue.LightFlash(Center, s_Flash, intensity: 1.2f, radius: 4f, seconds: 0.5f);

        m_Crack.Remove();
        m_Collider.Enabled = false;
        DRefs.Try(m_OnBreak, "secret.reveal");
        SceneObject.Destroy(RubbleSeconds);
    }
}
