using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

// Its weapon goes up when an attack is announced, and comes down when it lands. What the boss does next has to wait for that.
internal sealed partial class BossFigure
{
    /// <summary>Blows that follow each other faster are one long one.</summary>
    private const float ShortestPause = 0.28f;

    /// <summary>So long a blow is seen at least.</summary>
    private const float BlowSeconds = 0.25f;

    /// <summary>How late a blow may come that has been counted out: patterns fire on whole frames.</summary>
    private const float Late = 0.06f;

    /// <summary>What is left of a blow that is being shown.</summary>
    private Countdown m_Blow;

    /// <summary>So long it expects its next blow.</summary>
    private Countdown m_Expected;

    // How many pixels the head of a boss without clips for its blows goes back and ahead. Its joints are those of a hero.
    private const int LiftLean = -2;
    private const int BlowLean = 3;
    private const int LegRows = 3;
    private const int NeckRow = 8;

    private readonly PropertyBlock m_Values = new();
    private BossAnim? m_AfterBlow;

    public void SetAnim(BossAnim anim, bool restart = false)
    {
        bool rests = anim is BossAnim.Idle or BossAnim.Run;
        if (m_Blow.IsRunning && (rests || anim == BossAnim.Lift) || m_Expected.IsRunning && rests)
        {
            m_AfterBlow = anim;
            return;
        }

        m_AfterBlow = null;
        Show(anim, restart);
    }

    /// <summary>Lifts its weapon for a blow in so many seconds of game time, and keeps it up, whatever else the boss does.</summary>
    public void LiftFor(float seconds)
    {
        m_Expected.Extend(seconds + Late);
        SetAnim(BossAnim.Lift);
    }

    /// <summary>The blow lands, or the shots leave.</summary>
    /// <param name="untilNext">Seconds until the next one of the same attack; 0 for none.</param>
    public void Strike(float untilNext = 0f)
    {
        if (m_Boss.State == BossState.Stunned)
            return;

        m_Expected.Stop();
        m_AfterBlow = null;
        if (untilNext is > 0f and < ShortestPause)
        {
            Show(BossAnim.Hold);
            m_Blow.Start(untilNext + Late);
            return;
        }

        if (m_Anim != BossAnim.Hold)
            Show(BossAnim.Strike, restart: true);
        m_Blow.Start(untilNext > 0f ? MathF.Min(BlowSeconds, untilNext / 2f) : BlowSeconds);
        if (untilNext > 0f)
            LiftFor(untilNext);
    }

    /// <summary>The blow that it has lifted its weapon for will not come.</summary>
    public void BreakOff() => m_Expected.Stop();

    /// <summary>Who wears a hero's picture, as mirrors do, has no weapon to lift, and strikes with all the body.</summary>
    private void Lean(BossAnim anim)
    {
        int pixels = anim switch
        {
            BossAnim.Lift                    => LiftLean,
            BossAnim.Strike or BossAnim.Hold => BlowLean,
            _                                => 0,
        };
        m_Parts.Renderer.ReadBlock(m_Values);
        m_Values.Set(SpriteProperties.Lean, new Vector4(MathF.Round(pixels / 2f), pixels, LegRows, NeckRow));
        m_Parts.Renderer.WriteBlock(m_Values);
    }

    private void TickBlow(float deltaTime)
    {
        float pace = ((IPaced)m_Boss).Pace;
        m_Parts.Animator.Speed = pace;
        m_Blow.Tick(pace * deltaTime);
        m_Expected.Tick(deltaTime);
        if (m_AfterBlow is { } next)
            SetAnim(next);
    }
}
