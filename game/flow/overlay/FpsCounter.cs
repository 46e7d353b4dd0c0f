using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>Writes the frames a second into the text on its object, coloured by how near they come to the target.</summary>
public sealed class FpsCounter : Component
{
    private const float WindowSeconds = 0.5f;
    private const int MaxShown = 240;
    private const int UsualTarget = 60;
    private const float GoodShare = 0.9f;
    private const float FairShare = 0.6f;

    private readonly string?[] m_Labels = new string?[MaxShown + 1];
    private CanvasText m_Text = null!;
    private float m_Seconds;
    private int m_Frames;
    private bool m_BySetting;

    public float CurrentFps { get; private set; }

    public bool Visible => m_BySetting || DebugForced;

    /// <summary>The development tools show it whatever the setting says.</summary>
    public bool DebugForced
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public void SetVisibleBySetting(bool visible)
    {
        m_BySetting = visible;
        Refresh();
    }

    protected override void OnCreated()
    {
        m_Text = SceneObject.GetOrAdd<CanvasText>();
        Loc.Changed += ClearLabels;
        Refresh();
    }

    protected override void OnDestroyed() => Loc.Changed -= ClearLabels;

    protected override void OnTick(float deltaTime)
    {
        if (!Visible)
            return;

        m_Frames++;
        m_Seconds += Clock.RealDeltaTime;
        if (m_Seconds < WindowSeconds)
            return;

        CurrentFps = m_Frames / m_Seconds;
        (m_Frames, m_Seconds) = (0, 0f);
        Show(Maths.Clamp(Maths.RoundToInt(CurrentFps), 0, MaxShown));
    }

    private void ClearLabels() => Array.Clear(m_Labels);

    private void Refresh() => (m_Text.Enabled, m_Frames, m_Seconds) = (Visible, 0, 0f);

    private void Show(int fps)
    {
        // Against a cap above what can be shown, even a perfect rate would read as poor.
        int target = Pacing.TargetFrameRate > 0 ? Math.Min(Pacing.TargetFrameRate, MaxShown) : UsualTarget;
        m_Text.Text = m_Labels[fps] ??= Loc.T("ui.flow.fps", fps);
        m_Text.Color = fps >= GoodShare * target ? UITheme.Good : fps >= FairShare * target ? UITheme.Gold : UITheme.Bad;
    }
}
