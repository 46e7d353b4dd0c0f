/*
 * Carries a critter through its life: Appear makes it calm, Startle sends it fleeing, and Tick
 * then takes it through the fade until it is gone and can appear again. Each Tick asks the
 * subclass to move it through Live, Hesitate or Escape, turns the returned pace into animation,
 * counts the flight down in Wane and draws. Appear and Vanish also keep the den's Count, so they
 * must come in pairs.
 */
namespace Veyldrift.Dungeon;

/// <summary>One of a floor's small creatures. It touches nothing; heroes and fights frighten it, and then it flees for good.</summary>
internal abstract class Critter(RoomCritters floor, CritterKind kind)
{
    private const float FadeInSeconds = 0.7f;
    private const float FadeOutSeconds = 0.28f;

    private readonly CritterPicture m_Picture = new(floor.SceneObject, CritterArt.Sheet(kind));
    private Phase m_Phase = Phase.Gone;
    private float m_Hesitation;
    /// <summary>
    /// Counts the seconds of the run first, then those of the fade.
    /// </summary>
    private float m_EscapeLeft;
    private bool m_FadesIn;
    private float m_Alpha;
    private float m_Shade;

    private enum Phase { Calm, Flee, Fade, Gone }

    public CritterKind Kind => kind;

    public CritterDen Den { get; private set; } = null!;

    public Vector2 Position { get; protected set; }

    public float AlarmDistance { get; private set; }

    public bool IsCalm => m_Phase == Phase.Calm;

    public bool IsGone => m_Phase == Phase.Gone;

    protected RoomCritters Floor => floor;

    protected CritterTraits Traits { get; } = CritterTraits.Of(kind);

    protected CritterSheet Sheet { get; } = CritterArt.Sheet(kind);

    protected Vector2 Heading { get; set; }

    protected Vector2 FleeDirection { get; set; }

    /// <summary>Keeps it out of step with its like.</summary>
    protected float Seed { get; private set; }

    /// <summary>How far its animation has come, in frames.</summary>
    protected float Animation { get; set; }

    protected virtual float Altitude => 0f;

    protected bool IsFading => m_Phase == Phase.Fade;

    public void Appear(CritterDen den, Vector2 at, bool fadesIn, Rng rng)
    {
        Den = den;
        den.Count++;
        Position = at;
        Heading = rng.Chance(0.5f) ? Vector2.Right : Vector2.Left;
        Seed = rng.Range(0f, 100f);
        Animation = rng.Range(0f, Sheet.FrameCount);
        AlarmDistance = Traits.AlarmDistance * rng.Range(0.85f, 1.15f);
        m_Shade = rng.Range(0.88f, 1.04f);
        m_FadesIn = fadesIn;
        m_Alpha = fadesIn ? 0f : 1f;
        m_Phase = Phase.Calm;
        // Settle comes after the position and seed are set, since a subclass may start from them,
        // and before Draw, which needs the altitude it chooses.
        Settle(rng);
        m_Picture.IsShown = true;
        Draw();
    }

    /// <summary>
    /// Calling it again starts hesitation and escape afresh. The alpha stays where a broken fade-in
    /// left it.
    /// </summary>
    public void Startle(Vector2 from, float hesitation)
    {
        m_Phase = Phase.Flee;
        m_Hesitation = hesitation;
        m_EscapeLeft = Floor.Rng.Range(Sheet.Flies ? 0.8f : 0.6f, 1.3f);
        m_FadesIn = false;
        var away = Position - from;
        // A fright from its very place gives no direction, so it turns against its heading.
        FleeDirection = away.Length > 0.01f ? away.Normalized : -Heading;
    }

    public void Vanish()
    {
        m_Phase = Phase.Gone;
        m_Picture.IsShown = false;
        Den.Count--;
    }

    public void Tick(float deltaTime)
    {
        if (m_FadesIn)
        {
            m_Alpha = MathF.Min(1f, m_Alpha + deltaTime / FadeInSeconds);
            m_FadesIn = m_Alpha < 1f;
        }

        // The hesitation is read before Wane shortens it, so the escape begins in the tick after
        // it has run out.
        float pace = IsCalm ? Live(deltaTime) : m_Hesitation > 0f ? Hesitate(deltaTime) : Escape(deltaTime);
        // The remainder keeps the value below FrameCount, so that Draw can cut it to a frame
        // index. A pace of 2 at 10 frames a second moves it 2 frames in 0.1 seconds.
        Animation = (Animation + pace * Sheet.Fps * deltaTime) % Sheet.FrameCount;
        if (!IsCalm)
            Wane(deltaTime);
        // Wane may have made it vanish in this very tick.
        if (!IsGone)
            Draw();
    }

    /// <summary>Called when it has appeared at a new place.</summary>
    protected abstract void Settle(Rng rng);

    /// <summary>Moves it while all is calm. Like the other two, it returns the pace of its legs or wings.</summary>
    protected abstract float Live(float deltaTime);

    /// <summary>Moves it while it is startled and does not run yet.</summary>
    protected abstract float Hesitate(float deltaTime);

    protected abstract float Escape(float deltaTime);

    /// <param name="grip">How quickly it turns, as a share each second.</param>
    protected void TurnFromHero(float grip, float deltaTime)
    {
        // With no hero to turn from, it keeps its course.
        if (Floor.NearestHero(Position) is not { } hero)
            return;

        var direction = Vector2.Lerp(FleeDirection, (Position - hero).Normalized, grip * deltaTime);
        // Two opposite directions can cancel out in the blend, and then it goes up.
        FleeDirection = direction.Length > 0.001f ? direction.Normalized : Vector2.Up;
    }

    /// <summary>
    /// The times follow one another: 0.2 seconds of hesitation and 0.9 of running end after the
    /// 0.28 of fading, about 1.38 in all.
    /// </summary>
    private void Wane(float deltaTime)
    {
        if (m_Hesitation > 0f)
        {
            m_Hesitation -= deltaTime;
            return;
        }

        m_EscapeLeft -= deltaTime;
        if (IsFading)
            m_Alpha = MathF.Min(m_Alpha, Maths.Clamp01(m_EscapeLeft / FadeOutSeconds));
        if (m_EscapeLeft > 0f)
            return;

        if (IsFading)
        {
            Vanish();
            return;
        }

        m_Phase = Phase.Fade;
        m_EscapeLeft = FadeOutSeconds;
    }

    private void Draw()
    {
        if (!Sheet.Flies)
            m_Picture.Turn(Heading);
        var (rate, depth) = Traits.Glow;
        // The glow swings between 1 - depth and 1, so a depth of 0.8 dims it to 0.2. Kinds without
        // a pulse have zero depth and stay at 1.
        float glow = 1f - depth * (0.5f - 0.5f * MathF.Sin(Floor.Time * rate + Seed));
        m_Picture.Draw(Position, Altitude, (int)Animation, Color.White.Scaled(m_Shade).WithAlpha(m_Alpha), glow);
    }
}
