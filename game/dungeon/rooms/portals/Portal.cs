/*
 * Drives a portal through its phases. OnTick measures the distance to the nearest hero and lets
 * the current phase act: Form starts the growth, Grow ends in Open, StayOpen may start Fold, and
 * Shrink ends in Hide. The gate can be used in the open phase alone. Each phase is timed by
 * m_Change and shown by the frame's clips or, where these are missing, by scaling m_Visual.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A portal that forms when a hero comes near and folds away when all have left.</summary>
public sealed partial class Portal : Component
{
    private const float OpenRadius = 5.5f;
    /// <summary>
    /// Added to OpenRadius for closing: the portal forms at 5.5 and folds beyond 7.5, so a hero at
    /// the edge does not make it flicker between the two.
    /// </summary>
    private const float CloseMargin = 2f;
    private const float CenterHeight = 1.9f;
    private const float SensorHeight = 0.4f;
    private const float GrowSeconds = 0.45f;
    private const float ShrinkSeconds = 0.315f;
    private const float SmallestScale = 0.01f;
    private const float FirstSwirlSeconds = 0.2f;
    private const float SwirlSeconds = 1.7f;
    private const float HiddenCircle = 0.2f;
    private const float OpenCircle = 0.5f;
    private const float CirclePulse = 0.08f;
    private const float CirclePulseSpeed = 2.4f;
    private const float CircleFadePerSecond = 1.5f;
    private const float HiddenLight = 0.3f;

    private Action? m_OnUse;
    /// <summary>
    /// Null means no further condition, as CanUse refuses just on an outright false.
    /// </summary>
    private Func<bool>? m_Extra;
    private Color m_Color;
    private Phase m_Phase;
    /// <summary>
    /// Shared by forming and folding, which never overlap.
    /// </summary>
    private Countdown m_Change;
    private Countdown m_NextSwirl;
    /// <summary>
    /// True for a portal that appeared by itself, until a hero has come within OpenRadius.
    /// Meanwhile it does not fold.
    /// </summary>
    private bool m_IsAwaited;
    private bool m_IsUsed;

    private SceneObject m_Visual = null!;
    private SceneObject m_Gate = null!;
    private SpriteRenderer m_Circle = null!;
    private LocalLightFlicker m_Light = null!;
    private SpriteAnimator? m_Frame;
    private PortalClips m_Clips = new(Spin: null);

    /// <summary>
    /// Runs in a circle in this order. StandOpen is the shortcut from hidden to open.
    /// </summary>
    private enum Phase { Hidden, Forming, Open, Folding }

    /// <summary>May be used again after a use that worked.</summary>
    public bool Reusable { get; set; }

    /// <summary>Never folds once it is open.</summary>
    public bool KeepOpen { get; set; }

    /// <summary>What whoever uses it is asked before each use, if anything.</summary>
    internal Func<PortalQuestion?>? Question { get; set; }

    /// <summary>It does not take the party along by itself, but opens something for whoever uses it.</summary>
    public bool AsksUser
    {
        get;
        set
        {
            field = value;
            // Needs Interactable, which Create fills in before it hands out the portal.
            Interactable.IsForGood = !value;
        }
    }

    /// <summary>In an online game, only the host may use it.</summary>
    public bool HostStarts { get; set; }

    public WorldInteractable Interactable { get; private set; } = null!;

    public bool IsOpen => m_Phase == Phase.Open;

    private Vector2 Feet => Transform.Position;

    private Vector2 Middle => Feet + new Vector2(0f, CenterHeight);

    private bool IsShown => m_Phase is Phase.Forming or Phase.Open;

    private bool CanUse => (Reusable || !m_IsUsed) && IsOpen && m_Extra?.Invoke() != false;

    /// <summary>Sets a condition that must hold too for the portal to be used.</summary>
    public void SetCondition(Func<bool>? condition) => m_Extra = condition;

    /// <summary>Is open from the start and for good, without any ado.</summary>
    public void StandOpen()
    {
        KeepOpen = true;
        // Form is skipped here, so the gate and the light, which Open does not touch, are switched
        // on by hand.
        m_Gate.Active = true;
        m_Light.Scale = 1f;
        Open();
    }

    protected override void OnTick(float deltaTime)
    {
        float distance = DistanceToHero();
        switch (m_Phase)
        {
            // With nobody near, no case matches and the portal stays hidden.
            case Phase.Hidden when m_IsAwaited || distance <= OpenRadius:
                Form();
                break;
            case Phase.Forming:
                Grow(deltaTime);
                break;
            case Phase.Open:
                StayOpen(deltaTime, distance);
                break;
            case Phase.Folding:
                Shrink(deltaTime);
                break;
        }

        TickQuestions();
        // While shown, the circle's alpha swings between 0.42 and 0.58. It moves there by at most
        // 1.5 a second, so coming up from 0.2 to 0.5 takes 0.2 seconds.
        float circle = IsShown ? OpenCircle + CirclePulse * MathF.Sin(CirclePulseSpeed * Clock.Time) : HiddenCircle;
        m_Circle.Color = m_Circle.Color.WithAlpha(Maths.MoveTowards(m_Circle.Color.A, circle, CircleFadePerSecond * deltaTime));
    }

    private float DistanceToHero()
    {
        var sensor = Feet + new Vector2(0f, SensorHeight);
        var hero = Party.Nearest(sensor).OrNone() ?? Party.Own.Hero;
        // Without a hero the distance is infinite: a hidden portal stays shut, and an open one
        // folds unless it is awaited or kept open.
        return hero.Exists() ? Vector2.Distance(hero.Position, sensor) : float.PositiveInfinity;
    }

    private void Form()
    {
        m_Phase = Phase.Forming;
        m_Change.Start(m_Clips.Form?.Duration ?? GrowSeconds);
        m_Gate.Active = true;
        // A clip draws the growth itself and needs full size. Otherwise the visual starts tiny,
        // and Grow enlarges it.
        m_Visual.Transform.LocalScale = m_Clips.Form is null ? Vector2.One * SmallestScale : Vector2.One;
        Play(m_Clips.Form ?? m_Clips.Spin);
        m_Light.Scale = 1f;

        Cue.Sfx("sfx.portal", Middle, volume: m_IsAwaited ? 1f : 0.7f);
        Cue.Fx("fx.sparkle", Middle, scale: m_IsAwaited ? 1.6f : 1.2f, tint: m_Color);
        if (m_IsAwaited)
        {
            Cue.LightFlash(Middle, m_Color, intensity: 2f, radius: 6f, seconds: 0.8f);
            Cue.Shake(0.25f);
        }
        else
        {
            Cue.LightFlash(Middle, m_Color, intensity: 1.3f, radius: 4.5f, seconds: 0.45f);
        }
    }

    private void Grow(float deltaTime)
    {
        bool isGrown = m_Change.Tick(deltaTime);
        if (m_Clips.Form is null)
        {
            // Fast at first, then slower, with the width bulging ahead of the height. Halfway,
            // missing is 0.125, so the height is 0.875 and the width 0.875 * 1.12 = 0.98. Both end
            // at 1.
            float progress = m_Change.Progress, missing = MathF.Pow(1f - progress, 3f);
            float swelling = 1f + 0.12f * MathF.Sin(progress * MathF.PI);
            m_Visual.Transform.LocalScale = new Vector2((1f - missing) * swelling, 1f - missing);
        }

        if (isGrown)
            Open();
    }

    private void Open()
    {
        m_Phase = Phase.Open;
        m_Visual.Transform.LocalScale = Vector2.One;
        m_NextSwirl.Start(FirstSwirlSeconds);
        Play(m_Clips.Spin);
    }

    private void StayOpen(float deltaTime, float distance)
    {
        if (!KeepOpen)
        {
            // A portal that has appeared for the heroes waits until one of them has come.
            if (m_IsAwaited)
            {
                // From the tick after a hero has come near, the portal folds like any other.
                m_IsAwaited = distance > OpenRadius;
                return;
            }

            if (distance > OpenRadius + CloseMargin)
            {
                Fold();
                return;
            }
        }

        // A frame has its own spinning clip, so the repeated swirl is for the plain glow.
        if (m_Frame.Exists() || !m_NextSwirl.Tick(deltaTime))
            return;

        m_NextSwirl.Start(SwirlSeconds);
        Cue.Fx("fx.portal", Feet + Vector2.Up, tint: m_Color, follow: m_Visual.Transform);
    }

    private void Fold()
    {
        // Use ends at once, as IsOpen is now false. A hero who returns while it folds has to wait
        // until it is hidden and forms anew.
        m_Phase = Phase.Folding;
        m_Change.Start(m_Clips.Fold?.Duration ?? ShrinkSeconds);
        Play(m_Clips.Fold);
        m_Light.Scale = HiddenLight;
    }

    private void Shrink(float deltaTime)
    {
        bool isGone = m_Change.Tick(deltaTime);
        if (m_Clips.Fold is null)
        {
            // Slow at first, then faster, and narrowing later than it sinks. Halfway, rest is
            // 0.75, so the height is 0.75 and the width 0.825. SmallestScale keeps both above
            // zero.
            float progress = m_Change.Progress, rest = 1f - progress * progress;
            float width = MathF.Max(SmallestScale, rest * (1f + 0.2f * progress));
            m_Visual.Transform.LocalScale = new Vector2(width, MathF.Max(SmallestScale, rest));
        }

        if (!isGone)
            return;

        Hide();
        Cue.Fx("fx.sparkle", Middle, scale: 0.8f, tint: m_Color);
    }

    /// <summary>
    /// Leaves the visual's scale as it is, since Form and Open set it anew. The circle fades by
    /// itself in OnTick.
    /// </summary>
    private void Hide()
    {
        m_Phase = Phase.Hidden;
        m_Gate.Active = false;
        m_Light.Scale = HiddenLight;
    }

    private void Play(AnimClip? clip)
    {
        // A portal made of glow has no animator, so playing a clip does nothing there.
        if (m_Frame.Exists())
            m_Frame.Play(clip, restart: true);
    }
}
