/*
 * Shows the hero as an idle or running figure on the road and trails dust behind it. The screen
 * ticks it and sets IsWalking, while Walk sets X; the hero never moves by itself. Each tick picks
 * the frame, kicks up dust and sounds steps if it walks, then ages the puffs, which are reused in
 * a ring.
 */
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>The player's hero on the road, dressed as in play, with dust at its heels while it walks.</summary>
internal sealed class JourneyHero
{
    private const float UnitsPerPixel = 3f;
    private const float FeetAboveRoad = 8f;
    private const float UsualIdleFps = 8f;
    private const float UsualRunFps = 12f;

    /// <summary>
    /// A puff starts every 0.14 seconds and lives 0.6, so at most five are in the air and the sixth
    /// is free by its turn.
    /// </summary>
    private const int PuffCount = 6;
    private const float PuffSeconds = 0.6f;
    private static readonly Color s_Dust = new(0.85f, 0.8f, 0.75f);

    private readonly UIRect m_Root;
    private readonly Image m_Figure;
    private readonly Image[] m_Puffs = new Image[PuffCount];
    private readonly float[] m_PuffAges = new float[PuffCount];
    private readonly AnimClip m_Idle;
    private readonly AnimClip m_Run;

    private Interval m_NextPuff = new(0.14f);
    private Interval m_NextStep = new(0.27f);
    private int m_LastPuff;
    private float m_Age;

    public JourneyHero(UIRect road, string? classId, float x)
    {
        for (int i = 0; i < PuffCount; i++)
        {
            m_Puffs[i] = CoreWidgets.SpriteImage(road, CoreSprites.Circle, s_Dust.WithAlpha(0f), $"Dust{i}");
            m_Puffs[i].Rect.Place(Anchor.Middle, new(4f, 4f));
            // A full age means spent, so Tick leaves the puff alone until KickUpDust sets it to 0.
            m_PuffAges[i] = PuffSeconds;
        }

        m_Root = road.AddChild("Hero");
        var shadow = CoreWidgets.SpriteImage(m_Root, CoreSprites.Circle, Color.Black.WithAlpha(0.45f), "Shadow", preserveAspect: false);
        m_Figure = CoreWidgets.SpriteImage(m_Root, null, Color.White, "Sprite");
        m_Root.Place(Anchor.Middle, new(4f, 4f), default, Anchor.Bottom);
        shadow.Rect.Place(Anchor.Bottom, new(38f, 9f), new(0f, -3f), Anchor.Middle);

        (m_Idle, m_Run) = LoadClips(classId);
        // Comes after Place, which leaves the root at the default offset; the setter also lifts it
        // to FeetAboveRoad.
        X = x;
        ShowFrame(m_Idle);
    }

    public bool IsWalking { get; set; }

    public float X
    {
        get => m_Root.AnchoredPosition.X;
        set => m_Root.AnchoredPosition = new(value, FeetAboveRoad);
    }

    /// <summary>
    /// The intervals advance only while the hero walks, but puffs in the air drift on after it
    /// stops. They are aged last, because KickUpDust sets just age and place, and Drift gives the
    /// new puff its scale and colour.
    /// </summary>
    public void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        ShowFrame(IsWalking ? m_Run : m_Idle);
        if (IsWalking && m_NextPuff.Tick(deltaTime))
            KickUpDust();
        if (IsWalking && m_NextStep.Tick(deltaTime))
            CoreRefs.PlaySfx("sfx.footstep", 0.3f, 0.12f);
        for (int i = 0; i < PuffCount; i++)
        {
            if (m_PuffAges[i] < PuffSeconds)
                Drift(i, deltaTime);
        }
    }

    /// <summary>A hero who was drawn without a run walks as it stands.</summary>
    private static (AnimClip Idle, AnimClip Run) LoadClips(string? classId)
    {
        string set = PlayerLoadout.ResolveSpriteSet(classId, Data.ContentDB.Classes.TryGet(classId, out var heroClass) ? heroClass : null);
        var look = GearLook.Resolve(classId);
        var still = CoreSprites.Character(set);
        // Without an idle clip the still picture becomes a clip of one frame, or of none if it is
        // missing too. The run in turn borrows the idle frames, at 12 a second.
        var idle = GearLook.Dress(Art.Anim(set + ".idle"), set, look) ?? new AnimClip { Frames = still.Exists() ? [still] : [], Fps = UsualIdleFps };
        return (idle, GearLook.Dress(Art.Anim(set + ".run"), set, look) ?? new AnimClip { Frames = idle.Frames, Fps = UsualRunFps });
    }

    private void ShowFrame(AnimClip clip)
    {
        // Both clips share one clock, so a run does not have to begin with its first frame.
        var frame = clip.FrameAt(m_Age);
        if (frame == m_Figure.Sprite)
            return;

        m_Figure.Sprite = frame;
        m_Figure.Enabled = frame.Exists();
        // Size and pivot are taken from each new frame, so that frames of different sizes still
        // stand on the same spot.
        if (frame.Exists())
            m_Figure.Rect.Place(Anchor.Bottom, frame.Rect.Size * UnitsPerPixel, pivot: frame.Pivot);
    }

    private void KickUpDust()
    {
        m_LastPuff = (m_LastPuff + 1) % PuffCount;
        m_PuffAges[m_LastPuff] = 0f;
        // Puffs are children of the road, not of the hero, and so stay behind as it walks on.
        m_Puffs[m_LastPuff].Rect.AnchoredPosition = new(X - 12f, 9f);
    }

    private void Drift(int index, float deltaTime)
    {
        // The age stops at exactly PuffSeconds, so the last call paints alpha 0 and Tick then
        // passes the puff over. Halfway, at 0.3 seconds, the scale is 1.45 and the alpha 0.11.
        float age = m_PuffAges[index] = MathF.Min(PuffSeconds, m_PuffAges[index] + deltaTime);
        var puff = m_Puffs[index];
        puff.Rect.AnchoredPosition += new Vector2(-8f, 9f) * deltaTime;
        puff.Rect.Scale = Vector2.One * (1f + 0.9f * age / PuffSeconds);
        puff.Color = s_Dust.WithAlpha(0.22f * (1f - age / PuffSeconds));
    }
}
