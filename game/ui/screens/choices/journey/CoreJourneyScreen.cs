using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// The road between two acts: what was fought through lights up, its lord is crossed out, and the hero walks on through a portal. The run
/// goes on behind it as soon as it has been seen or skipped, and takes it away when the next floor stands.
/// </summary>
public sealed partial class CoreJourneyScreen : CoreView
{
    private const float FadeSeconds = 0.3f;
    private const float SkipAfterSeconds = 0.5f;
    private const float LingerSeconds = 4f;

    private Action? m_OnDone;
    private bool m_IsPlaying;
    private float m_Age;

    public override Cover Cover => IsVisible ? Cover.Scene : Cover.None;

    public override Asked Asks => Asked.Everyone;

    internal override bool BelongsToRun => true;

    public void Present(ActJourney journey, Action? onDone)
    {
        m_OnDone = onDone;
        m_IsPlaying = true;
        m_Age = 0f;
        Show(journey);
        ShowView(FadeSeconds);
        PlaySequence(Play(journey));
        Cue.UiSound("sfx.ui_open");
    }

    /// <summary>Drops the scene without calling back.</summary>
    public void Close()
    {
        StopRoutines();
        m_IsPlaying = false;
        m_OnDone = null;
        HideImmediate();
    }

    public override void PutAway() => Close();

    protected override void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        if (CoreKeys.Confirms(this))
            Skip();
        Move(deltaTime);
    }

    private void Skip()
    {
        if (m_IsPlaying && m_Age >= SkipAfterSeconds)
            Finish();
    }

    /// <summary>The scene stays as it is until the next floor stands, but not for ever.</summary>
    private void Finish()
    {
        var onDone = m_OnDone;
        m_OnDone = null;
        m_IsPlaying = false;
        m_Hero.IsWalking = false;
        m_SkipHint.Rect.Active = false;
        PlaySequence(Linger());
        CoreRefs.Invoke(onDone, "ActJourney.onDone");
    }

    private IEnumerator<Wait> Linger()
    {
        yield return Wait.RealSeconds(LingerSeconds);
        HideView(FadeSeconds);
    }
}
