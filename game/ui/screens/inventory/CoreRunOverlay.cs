using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The base of what a player looks into during a run: the bag and the map.</summary>
public abstract class CoreRunOverlay : CoreView, ICoreModal
{
    private const float ShowSeconds = 0.12f;
    private const float HideSeconds = 0.1f;

    private readonly WorldHalt m_Halt = new();

    public bool ModalOpen { get; private set; }

    public override Cover Cover => ModalOpen ? Cover.Menu : Cover.None;

    internal override bool BelongsToRun => true;

    protected UIRect Panel { get; private set; } = null!;

    /// <summary>What it shows may be missing.</summary>
    protected virtual bool CanOpen => CoreRefs.RunState is not null;

    public void Present()
    {
        if (ModalOpen || !CanOpen)
            return;

        ModalOpen = true;
        m_Halt.Begin();
        ShowView(ShowSeconds);
        Refresh();
        CorePunch.On(Panel).Punch(0.04f, 0.2f);
        Cue.UiSound("sfx.ui_open");
    }

    public void Close()
    {
        if (!ModalOpen)
            return;

        Leave();
        Cue.UiSound("sfx.ui_close");
        HideView(HideSeconds);
    }

    public void OnBack() => Close();

    /// <summary>Closes at once and without a sound.</summary>
    public override void PutAway()
    {
        Leave();
        HideImmediate();
    }

    protected override void OnDisabled() => Leave();

    /// <summary>Brings everything up to date, whenever it opens.</summary>
    protected abstract void Refresh();

    /// <summary>A panel in the middle of the darkened screen, with its title and a button that closes it.</summary>
    protected void BuildPanel(Vector2 size, string titleKey, float darkness)
    {
        CoreWidgets.Dimmer(Rt, darkness, Close);
        Panel = UIKit.Panel(UIKit.SafeArea(Rt)).Rect;
        Panel.Place(Anchor.Middle, size);
        UIKit.Frame(Panel, UITheme.Ember.WithAlpha(0.45f)).Rect.Stretch(-1f);

        var title = UIKit.Localize(CoreWidgets.Header(Panel, null, 16f, UITheme.Ember, "Title"), titleKey);
        title.Alignment = TextAlignment.Left;
        title.Rect.Place(Anchor.TopLeft, new(150f, 20f), new(14f, -10f));
        UIKit.FitLine(title, min: 10f);
        UIKit.Divider(Panel, UITheme.Line).Rect.Place(Anchor.Top, new(size.X - 30f, 3f), new(0f, -35f));
        CoreWidgets.CloseButton(Panel, Close);
    }

    private void Leave()
    {
        ModalOpen = false;
        Ui.RemoveModal(this);
        m_Halt.End();
    }
}
