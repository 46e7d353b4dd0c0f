/*
 * Moves between watching, gazing and pausing. Tick adds up how long the hero stands still, and
 * BeginGaze then fixes a target and shows the warning line. When the gaze runs out Fire shoots, or
 * CancelGaze gives up if the boss is hidden. Both go through EndGaze, which clears the stillness
 * and the light, and both lengthen the pause before the next gaze.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>The Unblinking: it shoots at a hero who stands still, to where they stood when its gaze fell on them.</summary>
[Flair("unblinking")]
internal sealed class UnblinkingFlair : BossFlair
{
    private const float StillSpeed = 0.6f;
    private const float GazeSeconds = 0.5f;
    private const float CancelPause = 1f;

    private static readonly Color s_Gold = new(1f, 0.83f, 0.42f);

    private float m_StillSeconds;
    private Countdown m_Pause = new(1.5f);
    private Countdown m_Gaze;
    private Vector2 m_Target;

    /// <summary>The way that the warning line shows.</summary>
    private Vector2 m_Direction;

    public override void Tick(float deltaTime)
    {
        m_Pause.Tick(deltaTime);
        if (m_Gaze.IsRunning)
        {
            // Runs at the boss's action speed, so at half speed the half second takes a whole one.
            // The pause above runs on plain time.
            if (!m_Gaze.Tick(Boss.ActionSpeed * deltaTime))
                return;

            if (Boss.IsHidden)
                CancelGaze();
            else
                Fire();
            return;
        }

        // The time gathered so far is kept, not cleared, while the boss is busy.
        if (!Calm || !Boss.PlayerAlive)
            return;

        bool isStill = Boss.PlayerVelocity.Length < StillSpeed;
        // Moving takes time off twice as fast: 0.8 seconds of standing are gone after 0.4 of
        // walking.
        m_StillSeconds = MathF.Max(0f, m_StillSeconds + (isStill ? deltaTime : -2f * deltaTime));
        if (m_StillSeconds >= ByPhase(1f, 0.8f, 0.8f) && m_Pause.IsOver)
            BeginGaze();
    }

    public override void OnPhaseEntered(int phase)
    {
        // No gaze is carried over into a new phase.
        if (m_Gaze.IsRunning)
            CancelGaze();
    }

    private void BeginGaze()
    {
        // Fixed now and not updated, so a hero who moves during the gaze can leave the line of
        // fire.
        m_Target = Boss.PlayerCenter;
        m_Direction = Boss.DirToPlayer;
        m_Gaze.Start(GazeSeconds);
        Boss.Popup("ui.bosses.it_sees_you", s_Gold, 1f);
        Boss.Sfx("sfx.holy", 1f);
        Cue.TelegraphLine(Boss.ShotOrigin, m_Direction, length: 12f, width: 0.25f, GazeSeconds, Danger.Of(s_Gold), Boss);
        Boss.Figure.SetLightBoost(1f, s_Gold);
    }

    private void Fire()
    {
        EndGaze();
        m_Pause.Start(ByPhase(3f, 3f, 2.5f));
        var origin = Boss.ShotOrigin;
        // The shot goes from the present muzzle to the remembered point. If the two lie within 0.2
        // of each other that direction means little, so the one of the warning line is used.
        var direction = Vector2.Distance(m_Target, origin) > 0.2f ? (m_Target - origin).Normalized : m_Direction;
        float damage = SecretMinis.Raw(9f, BossTuning.CurrentAct());
        Boss.Fire(origin, direction, speed: 12f, "proj.holy", s_Gold, damage, scale: 1.3f, light: true);
    }

    private void CancelGaze()
    {
        EndGaze();
        m_Pause.Extend(CancelPause);
    }

    private void EndGaze()
    {
        m_Gaze.Stop();
        m_StillSeconds = 0f;
        Boss.Figure.SetLightBoost(0f);
    }
}
