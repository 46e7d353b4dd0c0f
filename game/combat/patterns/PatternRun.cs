/*
 * Holds the state of one pattern between `Begin` and `Forget`, and is reused for others
 * afterwards. `Begin` must come first, since the pattern and the owner's parts are unset until
 * then. `Advance` counts `m_Wait` down, which serves both the telegraph and the pauses between
 * volleys, and fires whenever it is used up. `Stop` merely marks the run as over; whoever holds
 * the run clears it away later.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>One pattern on its way: it waits for its telegraph, then fires volley after volley as long as its owner can.</summary>
internal sealed partial class PatternRun
{
    private const float ShortestTelegraph = 0.01f;
    private const float LongestFlash = 0.12f;
    private const float NearestAim = 0.01f;

    private static readonly Guard s_Guard = new("Combat");
    private static readonly Color s_UsualColor = new(1f, 0.35f, 0.35f);

    private BulletPatternDef m_Pattern = null!;
    private PatternContext m_Context;
    /// <summary>
    /// Tells a run that began without an owner, which may fire on, from one whose owner has gone
    /// since, which must end.
    /// </summary>
    private bool m_HadOwner;
    /// <summary>
    /// An owner without a `Health` counts as alive, and one without an `IStatusReceiver` as not
    /// disabled.
    /// </summary>
    private Health? m_Health;
    private IStatusReceiver? m_Status;
    private SpriteRenderer? m_Body;

    private float m_Wait;
    private int m_Volley;
    private Vector2 m_LastOrigin;

    public int Handle { get; private set; }

    public bool IsOver { get; private set; }

    public SceneObject? Owner => m_Context.Owner;

    private Transform? Muzzle => m_Context.Origin.OrNone() ?? Owner.OrNone()?.Transform;

    private Color Color => m_Context.Color.OrDefault(m_Pattern.Color.OrDefault(s_UsualColor));

    /// <summary>The owner is neither gone nor dead, frozen or stunned.</summary>
    private bool CanFire => !m_HadOwner || (
        Owner.Exists() && Owner.IsActiveInScene && m_Health.OrNone()?.IsAlive != false && m_Status.OrNone()?.IsDisabled != true);

    public void Begin(int handle, BulletPatternDef pattern, in PatternContext context)
    {
        // Every field of the former run is overwritten here. The context goes in before `Owner` is
        // read, because `Owner` comes from it, and `ChooseAngles` follows last as it needs the
        // origin and the body.
        Handle = handle;
        IsOver = false;
        m_Pattern = pattern;
        m_Context = context;
        m_HadOwner = Owner.Exists();
        m_Health = Owner.OrNone()?.GetInParents<Health>();
        m_Status = Owner.OrNone()?.GetInParents<IStatusReceiver>();
        m_Body = Owner.OrNone()?.GetInChildren<SpriteRenderer>();

        m_Volley = 0;
        m_Wait = 0f;
        m_LastOrigin = default;
        ChooseAngles();
        if (pattern.Telegraph > ShortestTelegraph)
            Announce();
    }

    public void Stop() => IsOver = true;

    /// <summary>Waits on, or fires what is due. Volleys without a pause between them come at once.</summary>
    public void Advance(float deltaTime)
    {
        // With 3 volleys and no interval this fires three times in one call. `IsOver` and
        // `CanFire` are asked again each round, since a volley or its callback can change them. A
        // pattern with 0 volleys still fires one, because the count is checked after the shot.
        while (!IsOver && m_Wait <= 0f && CanFire)
        {
            FireVolley();
            if (++m_Volley >= m_Pattern.Volleys)
                Stop();
            m_Wait = m_Pattern.VolleyInterval;
            // The listener learns how long the pause until the next volley is, or 0 after the
            // last.
            s_Guard.Try((m_Context.Fired, Pause: IsOver ? 0f : m_Wait), static it => it.Fired?.Invoke(it.Pause), "pattern.fired");
        }

        // The frame that fires also counts towards the next pause. An owner that cannot fire ends
        // the run for good, even during the telegraph; it does not resume after a stun.
        m_Wait -= deltaTime;
        if (!CanFire)
            Stop();
    }

    /// <summary>Lets go of the owner and its parts.</summary>
    public void Forget()
    {
        m_Context = default;
        m_Health = null;
        m_Status = null;
        m_Body = null;
    }

    private void Announce()
    {
        m_Wait = m_Pattern.Telegraph;
        var origin = FindOrigin();
        // Scales up to 1 give a glow of 0.8, a scale of 2 gives 1.05.
        float size = 0.25f * MathF.Max(1f, m_Pattern.Scale) + 0.55f;
        CombatFx.TelegraphGlow(Muzzle, m_Context.Offset, origin, Color, m_Wait, size);
        Cue.Flash(m_Body, Color.Lerp(Color, Color.White, 0.5f).WithAlpha(1f), MathF.Min(LongestFlash, m_Wait));
        CombatAudio.Play("sfx.telegraph", origin, volume: 0.8f, minInterval: 0.08f);
    }

    private Vector2 FindOrigin()
    {
        // Remembers the last point found, so that an origin remains when the muzzle has gone.
        if (Muzzle.Exists())
            m_LastOrigin = Muzzles.Of(Owner, Muzzle.Position + m_Context.Offset, m_Context.Team);
        return m_LastOrigin;
    }

    /// <summary>The angle to the aim point, or else to where the owner looks.</summary>
    private float FindAim(Vector2 origin)
    {
        // A goal closer than `NearestAim` gives no usable direction, so the side the sprite faces
        // decides, or 0 degrees without a sprite.
        var goal = s_Guard.Ask<Func<Vector2>, Vector2?>(m_Context.AimAt, static aimAt => aimAt(), "pattern.aim", neutral: null);
        if (goal is { } point && Vector2.Distance(point, origin) > NearestAim)
            return (point - origin).Angle;

        return m_Body.Exists() && m_Body.FlipX ? 180f : 0f;
    }
}
