/*
 * Keeps one pod's state, timer and looks as it goes from asleep to swelling, gone, growing and
 * back to asleep. Wake starts the cycle, and Tick carries it on by a single countdown, m_Left,
 * that every timed state restarts through Enter. The pod only reports: it passes a hit on to
 * onStruck and returns true from Tick when it bursts, while the harm and the waking of neighbours
 * are left to its owner. The owner must also check IsAsleep before Wake, which restarts the
 * swelling from any state.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Sleeps until it is woken, swells, bursts, and grows again.</summary>
internal sealed class SporePod
{
    public static readonly Color Spores = new(0.62f, 1f, 0.42f);

    /// <summary>
    /// The length of a full swelling, as a measure for the looks alone. The real time comes from
    /// Wake and can be shorter.
    /// </summary>
    private const float SwellSeconds = 0.6f;
    private const float GoneSeconds = 8f;
    private const float GrowSeconds = 1f;
    /// <summary>
    /// Twice the BurstRadius of SporesContent, 1.45, so that the ring shows how far to the side the
    /// burst reaches. Change the two together.
    /// </summary>
    private const float RingWidth = 2.9f;
    private const float RingFlatness = 0.65f;

    private static readonly Color s_Warning = new(1f, 0.42f, 0.3f);
    private static readonly Color s_Smoke = new(0.55f, 0.85f, 0.4f, 0.75f);

    /// <summary>
    /// Written from top to bottom. The rows must be equally long, since the canvas takes its width
    /// from the first, and a letter that ColorOf does not know comes out clear.
    /// </summary>
    private static readonly string[] s_Pixels =
    [
        "...KKKKKK...",
        "..KLLGGGGK..",
        ".KLGGsGGGGK.",
        "KLGGGGGGsGGK",
        "KGGsGGGGGGGK",
        "KGGGGGGsGGdK",
        ".KdGGGGGGdK.",
        "..KKddddKK..",
        "....KSSK....",
        "....KSSK....",
        "...KKKKKK...",
    ];

    /// <summary>
    /// The row index is turned over because the last row of text belongs at y = 0. With the pivot
    /// at the bottom middle, the foot of the pod then stands on its position.
    /// </summary>
    private static readonly Drawn<Sprite> s_Sprite = new(static () =>
        new PixelCanvas(s_Pixels[0].Length, s_Pixels.Length)
            .Fill(static (x, y) => ColorOf(s_Pixels[s_Pixels.Length - 1 - y][x]))
            .ToSprite("spore_pod", pivot: new Vector2(0.5f, 0f)));

    private readonly Health m_Health;
    private readonly SpriteRenderer m_Look;
    private readonly SpriteRenderer m_Ring;
    private readonly float m_Phase;
    private State m_State;
    private Countdown m_Left;

    public SporePod(SceneObject room, Vector2 at, float phase, Action<SporePod> onStruck)
    {
        (Position, m_Phase) = (at, phase);
        Root = new SceneObject(nameof(SporePod), room, at) { Layer = Layers.Destructible };
        Root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        var body = Root.Add<CircleCollider>();
        (body.Radius, body.Offset) = (0.28f, new Vector2(0f, 0.25f));
        m_Health = Root.Add<Health>();
        m_Health.Setup(Team.Neutral, maxHealth: 1f);
        // Fires in any state, so it is up to the receiver to disregard hits on a pod that is
        // already awake.
        m_Health.Damaged += (_, result) =>
        {
            if (!result.Ignored)
                onStruck(this);
        };

        PropFactory.Shadow(Root, width: 0.7f);
        m_Look = PropFactory.Part(Root, "Pod", s_Sprite.Value, DrawLayers.Entities, material: PropFactory.Unlit);
        // Dividing by the sprite's own width makes the ring 2.9 wide whatever the size of the art.
        // It starts out invisible and shows only while the pod swells.
        float circle = ProceduralArt.RitualCircle.Bounds.Size.X;
        m_Ring = PropFactory.Circle(
            room, at + new Vector2(0f, 0.15f), s_Warning.WithAlpha(0f), RingWidth / circle * new Vector2(1f, RingFlatness));
    }

    /// <summary>
    /// Asleep has to stay first: a new pod never sets its state and relies on the default value.
    /// </summary>
    private enum State { Asleep, Swelling, Gone, Growing }

    public SceneObject Root { get; }

    public Vector2 Position { get; }

    public bool IsAsleep => m_State == State.Asleep;

    public void Wake(float seconds)
    {
        Enter(State.Swelling, seconds);
        Cue.Sfx("sfx.telegraph", Position, volume: 0.55f);
    }

    /// <summary>True when it bursts.</summary>
    public bool Tick(float deltaTime)
    {
        // Ticked in every state, though Asleep takes no notice of the result, as sleep has no end
        // of its own.
        bool isOver = m_Left.Tick(deltaTime);
        switch (m_State)
        {
            case State.Asleep:
                float breath = 0.06f * MathF.Sin(2.2f * Clock.Time + m_Phase);
                m_Look.Transform.LocalScale = new Vector2(1f + breath, 1f - breath);
                return false;

            case State.Swelling:
                // A pod woken with 0.3 seconds left starts at a share of 0.5, already half
                // swollen, and so reaches full size in time for the burst.
                Swell(1f - Maths.Clamp01(m_Left.Left / SwellSeconds));
                if (isOver)
                    Burst();
                // Burst has moved the state on to Gone by now, so true comes back just once for
                // each burst.
                return isOver;

            case State.Gone:
                if (isOver)
                    Enter(State.Growing, GrowSeconds);
                return false;

            // Growing. Size and opacity both follow the progress, which also undoes the clear
            // colour that Burst has left.
            default:
                m_Look.Transform.LocalScale = m_Left.Progress * Vector2.One;
                m_Look.Color = Color.White.WithAlpha(m_Left.Progress);
                if (isOver)
                    FallAsleep();
                return false;
        }
    }

    private static Color ColorOf(char pixel) => pixel switch
    {
        'K' => new Color32(22, 30, 18),
        'G' => new Color32(120, 200, 70),
        'L' => new Color32(200, 255, 150),
        's' => new Color32(236, 255, 190),
        'd' => new Color32(70, 130, 46),
        'S' => new Color32(196, 180, 150),
        _   => Color.Clear,
    };

    private void Enter(State state, float seconds)
    {
        m_State = state;
        m_Left.Start(seconds);
    }

    private void Swell(float share)
    {
        float time = Clock.Time;
        // A triangle wave from 0 to 1 and back, five times a second. Multiplied by the share, the
        // red flashes start faint and grow stronger.
        float flash = 1f - MathF.Abs(Maths.Repeat(10f * time, 2f) - 1f);
        m_Look.Transform.LocalScale = (1f + 0.45f * share + 0.08f * MathF.Sin(40f * time)) * Vector2.One;
        m_Look.Color = Color.Lerp(Color.White, s_Warning, flash * share);
        m_Ring.Color = s_Warning.WithAlpha(0.25f + 0.5f * share);
    }

    /// <summary>
    /// Only hides the pod and plays the effects. After 8 seconds gone and 1 of growing it can be
    /// woken again.
    /// </summary>
    private void Burst()
    {
        Enter(State.Gone, GoneSeconds);
        m_Look.Color = Color.Clear;
        m_Ring.Color = Color.Clear;
        var middle = Position + new Vector2(0f, 0.3f);
        Cue.Fx("fx.poison", middle, scale: 1.6f, tint: Spores);
        Cue.Fx("fx.smoke", middle, scale: 1.1f, tint: s_Smoke);
        Cue.LightFlash(middle, Spores, intensity: 1.2f, radius: 3.2f, seconds: 0.35f);
        Cue.Sfx("sfx.poison", Position, volume: 0.7f);
    }

    private void FallAsleep()
    {
        m_State = State.Asleep;
        // Fresh health, or a pod that was struck down once could not be struck awake in its next
        // round.
        m_Health.Setup(Team.Neutral, maxHealth: 1f);
    }
}
