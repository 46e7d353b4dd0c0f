using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>The card that names a boss. Its fight waits for it, and begins however the card comes to its end.</summary>
public sealed partial class CoreBossIntro : CoreView
{
    private const float ShowSeconds = 0.08f;
    private const float HideSeconds = 0.1f;
    private const float SkipAfterSeconds = 0.6f;
    private const float FightAfterSeconds = 2.8f;
    private const float CloseSeconds = 0.4f;

    private float m_Age;
    private bool m_IsRunning;
    private bool m_HoldsFight;
    private Action? m_OnDone;

    /// <summary>The heroes may fight while the card fades.</summary>
    public override Cover Cover => m_HoldsFight && !IsUnderMenu ? Cover.Scene : Cover.None;

    internal override bool BelongsToRun => true;

    /// <summary>The pause menu can be opened over the card, which then waits unseen.</summary>
    private static bool IsUnderMenu => CoreRefs.Flow is { Paused: true };

    public void Present(BossDef boss, Action? onDone)
    {
        // The fight that is let go may bring on a card of its own.
        while (m_IsRunning)
            PutAway();

        m_OnDone = onDone;
        m_HoldsFight = m_IsRunning = true;
        m_Age = 0f;
        Show(boss);
        Move(0f);
        ShowView(ShowSeconds);
        Ui.HudCinematic(true);
    }

    /// <summary>Takes the card away, and lets the fight begin if it has not.</summary>
    public override void PutAway()
    {
        m_IsRunning = false;
        HideImmediate();
        BeginFight();
    }

    protected override void Tick(float deltaTime)
    {
        if (!m_IsRunning)
            return;

        Group.BlocksHits = m_HoldsFight && !IsUnderMenu;
        Group.Alpha = IsUnderMenu ? 0f : MathF.Min(1f, m_Age / ShowSeconds);

        // An online guest's menu does not hold the host's fight.
        if (IsUnderMenu && !GuestSeat.Active)
            return;

        m_Age += deltaTime;
        Move(m_Age);
        if (m_Age >= FightAfterSeconds)
            BeginFight();
        if (m_IsRunning && m_Age >= FightAfterSeconds + CloseSeconds)
        {
            m_IsRunning = false;
            HideView(HideSeconds);
        }
    }

    protected override void OnHidden()
    {
        m_IsRunning = false;
        BeginFight();
    }

    private void Skip()
    {
        if (m_Age >= SkipAfterSeconds)
            m_Age = MathF.Max(m_Age, FightAfterSeconds);
    }

    private void BeginFight()
    {
        if (!m_HoldsFight)
            return;

        var onDone = m_OnDone;
        m_OnDone = null;
        m_HoldsFight = false;
        Ui.HudCinematic(false);
        CoreRefs.Invoke(onDone, "BossIntro.onDone");
    }
}
