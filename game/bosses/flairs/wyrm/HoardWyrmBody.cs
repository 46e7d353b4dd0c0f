/*
 * Strings plates, a tail and wings along a trail behind the boss. A body starts asleep through
 * CreateSleeping or behind a boss through CreateBehind, and Attach wakes it in either case. Three
 * optional clock times, for waking, flight and death, hold its state, and the poses are worked out
 * from the time since them. OnLateTick follows the boss, then either destroys the body when its
 * end has played out or places every piece. Once flight has begun it takes precedence over death.
 */
namespace Veyldrift.Bosses;

/// <summary>
/// All of the hoard wyrm but its head, which is the boss itself. It sleeps around its hoard until the boss comes, then follows the
/// boss's way, and flees or falls with it piece by piece.
/// </summary>
internal sealed class HoardWyrmBody : Component
{
    private const int Plates = 6;
    private const float NeckGap = 1.35f;
    private const float Spacing = 1.4f;
    private const float TailGap = 0.6f;

    private const float WakeSeconds = 0.9f;
    private const float HeadFadeSeconds = 0.45f;
    private const float FleeLag = 0.07f;
    private const float UsualFleeSeconds = 3.2f;
    private const float DieLag = 0.12f;
    private const float DieSeconds = 0.55f;
    private const float FlashPause = 0.09f;

    private static readonly Vector2 s_HeadFromHoard = new(4.1871414f, -1.2551763f);
    private static readonly Vector2 s_Coil = new(4.2f, 2.7f);

    /// <summary>
    /// Order matters: the six plates come first, from neck to back, and the tail is last at index
    /// Plates.
    /// </summary>
    private readonly List<WyrmPiece> m_Pieces = new(Plates + 1);
    private WyrmTrail m_Trail = null!;
    private WyrmWings m_Wings = null!;
    private WyrmSleepingHead? m_SleepingHead;
    private BossController? m_Boss;
    private double? m_WokenAt;
    private double? m_FledAt;
    private double? m_DiedAt;
    private float m_FleeSeconds;
    /// <summary>
    /// How many pieces have already shown their fall, so that each shows it once.
    /// </summary>
    private int m_Fallen;
    private Countdown m_FlashPause;

    /// <summary>The one that lies asleep and waits for its boss.</summary>
    public static HoardWyrmBody? Sleeper { get; private set; }

    /// <summary>Where the boss is to appear.</summary>
    public Vector2 HeadFeet { get; private set; }

    /// <summary>
    /// Zero while asleep, as Since gives 0 for a missing time; 0.45 seconds after waking it is 0.5.
    /// </summary>
    private float Awake => Maths.Clamp01(Since(m_WokenAt) / WakeSeconds);

    public static HoardWyrmBody CreateSleeping(SceneObject parent, Vector2 hoard, Color glow)
    {
        var head = hoard + s_HeadFromHoard;
        // 150 points, two degrees apart, run from -23 to 275 degrees on an ellipse around the
        // hoard. The head's place goes in front of them, so that the trail starts there.
        var coil = Enumerable.Range(0, 150).Select(i => hoard + s_Coil * Vector2.FromAngle(2f * i - 23f));
        var body = Build(parent, coil.Prepend(head), glow);
        body.m_SleepingHead = new WyrmSleepingHead(body.SceneObject, head, glow);
        // Also makes this body the Sleeper, in place of any earlier one.
        return Sleeper = body;
    }

    /// <summary>For a boss that did not sleep: the body comes down after it.</summary>
    public static HoardWyrmBody CreateBehind(BossController boss) => Build(
        boss.SceneObject.Parent, Enumerable.Range(0, 60).Select(i => boss.Position + new Vector2(0f, 0.25f * i)), boss.Def.LightColor);

    /// <summary>It wakes and follows the boss.</summary>
    public void Attach(BossController boss)
    {
        m_Boss = boss;
        m_WokenAt = Clock.PreciseTime;
        // A body made by CreateBehind is not the Sleeper, and must not clear another that still
        // lies asleep.
        if (Sleeper == this)
            Sleeper = null;
    }

    public void FleeWith(float seconds)
    {
        // FollowBoss calls this on each tick once the boss has fled, so only the first call may
        // set the start.
        if (m_FledAt is not null)
            return;

        m_FledAt = Clock.PreciseTime;
        // The lower bound keeps the divisions by m_FleeSeconds away from zero.
        m_FleeSeconds = MathF.Max(0.3f, seconds);
    }

    public void Die()
    {
        // A body in flight does not die, and a repeated call keeps the first time, so the fall
        // does not start over.
        if (m_FledAt is null)
            m_DiedAt ??= Clock.PreciseTime;
    }

    public void Release() => SceneObject.Destroy();

    public void Flash()
    {
        // Hits in quick succession flash the body at most once in 0.09 seconds.
        if (m_FlashPause.IsRunning)
            return;

        m_FlashPause.Start(FlashPause);
        foreach (var piece in m_Pieces)
            Cue.Flash(piece.Picture, Color.White, 0.06f);
        Cue.Flash(m_Wings.Left, Color.White, 0.06f);
        Cue.Flash(m_Wings.Right, Color.White, 0.06f);
    }

    internal static void ResetStatics() => Sleeper = null;

    protected override void OnLateTick(float deltaTime)
    {
        m_FlashPause.Tick(deltaTime);
        if (m_WokenAt is null)
            m_SleepingHead?.Snore(deltaTime);
        else
            FollowBoss();

        if (IsGone())
            Release();
        else
            Place(deltaTime);
    }

    protected override void OnDestroyed()
    {
        // A body destroyed in its sleep must not stay behind in the static property.
        if (Sleeper == this)
            Sleeper = null;
    }

    private static HoardWyrmBody Build(SceneObject? parent, IEnumerable<Vector2> path, Color glow)
    {
        var body = new SceneObject("HoardWyrmBody", parent, Vector2.Zero).Add<HoardWyrmBody>();
        body.m_Trail = new WyrmTrail(path);
        body.HeadFeet = body.m_Trail.At(0f);
        for (int i = 0; i < Plates; i++)
            body.m_Pieces.Add(new WyrmPiece(body.SceneObject, "boss.qo.dragon_blue_body1", glow));
        body.m_Pieces.Add(new WyrmPiece(body.SceneObject, "boss.qo.dragon_blue_body_end", glow));
        // The wings hang on the first plate, so the pieces have to exist by now. The call of Place
        // after it sets the pieces on the trail before the first late tick.
        body.m_Wings = new WyrmWings(body.m_Pieces[0], glow);
        body.Place(0f);
        return body;
    }

    private static float Since(double? start) => start is { } then ? (float)(Clock.PreciseTime - then) : 0f;

    /// <summary>The last piece has vanished, or there is no boss to follow any more.</summary>
    private bool IsGone()
    {
        // The tail, at index 6, starts seven lags late, and the eighth is a margin. A flight of
        // 3.2 seconds ends after 3.76 and a fall after 1.51.
        if (m_FledAt is not null)
            return Since(m_FledAt) > m_FleeSeconds + (Plates + 2) * FleeLag;
        if (m_DiedAt is not null)
            return Since(m_DiedAt) > DieSeconds + (Plates + 2) * DieLag;
        // A sleeping body has no boss yet, so a missing boss counts only after waking.
        return m_WokenAt is not null && !m_Boss.Exists();
    }

    private void FollowBoss()
    {
        if (m_Boss.Exists())
        {
            if (m_Boss.Fled)
                FleeWith(UsualFleeSeconds);
            // The trail stands still once flight or death has begun, so the pieces rise or fall
            // from where they were.
            if (m_FledAt is null && m_DiedAt is null)
                m_Trail.Follow(m_Boss.Transform.Position);
        }

        if (m_SleepingHead is { Exists: true } head)
            head.Fade(1f - Maths.Clamp01(Since(m_WokenAt) / HeadFadeSeconds));
    }

    private void Place(float deltaTime)
    {
        // Reaches 1 after a quarter of the flight, 0.8 of 3.2 seconds.
        float takeoff = m_FledAt is null ? 0f : Maths.Clamp01(4f * Since(m_FledAt) / m_FleeSeconds);
        m_Wings.Tick(deltaTime, Awake, takeoff);

        // Every piece is drawn behind the one before it, and all behind the head.
        float sortY = m_Boss.Exists() ? m_Boss.Transform.Position.Y : HeadFeet.Y;
        for (int i = 0; i < m_Pieces.Count; i++)
        {
            bool isTail = i == Plates;
            // Distances along the trail from the head: the plates lie from 1.35 to 8.35 in steps
            // of 1.4, and the tail follows closer, at 8.95.
            float distance = isTail ? NeckGap + (Plates - 1) * Spacing + TailGap : NeckGap + i * Spacing;
            var feet = m_Trail.At(distance);
            // Grows by at least 0.02 from piece to piece, even where the trail bends down: after
            // 3.4, feet at 3.0 still give 3.42.
            sortY = MathF.Max(feet.Y, sortY + 0.02f);
            var pose = PoseOf(i, takeoff);
            // Pieces begin to fall in index order, so one count is enough to tell which have shown
            // it.
            if (pose.Alpha < 1f && m_DiedAt is not null && i >= m_Fallen)
                ShowFall(i, feet);
            // Only the tail gets a direction, taken from the trail between the last plate and a
            // point 1 beyond the tail, so it points away from the body.
            m_Pieces[i].Place(feet, sortY, pose, isTail ? m_Trail.At(distance + 1f) - m_Trail.At(distance - TailGap) : null);
        }
    }

    /// <summary>Asleep it lies flat and breathes; awake it hovers, and a wave runs down its back.</summary>
    private WyrmPose PoseOf(int index, float takeoff)
    {
        float time = Clock.Time;
        float awake = Awake;
        // Fully awake, a piece hovers between 0.19 and 0.51, and the shift of 0.75 for each index
        // makes the wave. The beat of the wings adds to it only in flight.
        float height = awake * (0.35f + 0.16f * MathF.Sin(2.4f * time - 0.75f * index)) - 0.14f * m_Wings.Beat * takeoff;
        // At most 2.5 percent either way, fading to nothing as it wakes.
        float breath = 1f + 0.025f * (1f - awake) * MathF.Sin(1.7f * time - 0.5f * index);
        float shadow = 0.42f - 0.14f * awake;
        if (m_FledAt is not null)
        {
            // Each piece starts 0.07 seconds after the one before it. It rises with the square of
            // this value, slowly at first, and stays opaque until 0.55.
            float flown = Maths.Clamp01((Since(m_FledAt) - FleeLag * (index + 1)) / m_FleeSeconds);
            float alpha = 1f - Maths.InverseLerp(0.55f, 1f, flown);
            return new WyrmPose(height + 9f * flown * flown, 1f + 0.35f * flown, breath, alpha, shadow);
        }

        // The piece at index 3 starts to fall 0.48 seconds after death and has vanished at 1.03.
        float fallen = m_DiedAt is null ? 0f : Maths.Clamp01((Since(m_DiedAt) - DieLag * (index + 1)) / DieSeconds);
        return new WyrmPose(height * (1f - fallen), 1f - 0.25f * fallen, breath, 1f - fallen, shadow);
    }

    private void ShowFall(int index, Vector2 feet)
    {
        m_Fallen = index + 1;
        Cue.Fx("fx.shadow", feet + new Vector2(0f, WyrmPiece.Middle), scale: 1.6f);
        Cue.Fx("fx.dust", feet, scale: 1.8f);
    }
}
