/*
 * Runs a modal box that one panel reuses for confirmations, plain texts and lists. Each Show
 * method stores its texts and callbacks through Ask, arranges the shared widgets and calls Open,
 * which activates the box and registers it with the UI service. The buttons, the blocker, the back
 * action and the rows all end in CloseWith, which forgets the callbacks, hides the box and only
 * then runs the chosen one. Hide alone ends it silently.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A panel's own box for a question, a text or a choice. Whatever the player does, at most one callback runs.</summary>
public sealed partial class HubOverlay : UIComponent, ICoreModal
{
    private const float ContentTop = 32f;
    private const float BodyBottom = 72f;
    /// <summary>
    /// Two units under BodyBottom, so a list starts just below its body text.
    /// </summary>
    private const float TopWithBody = 74f;
    /// <summary>
    /// Room for the button strip, which is 22 high and stands 8 above the lower edge, and 4 units
    /// more.
    /// </summary>
    private const float Foot = 34f;
    private const float ButtonHeight = 20f;
    private const float SingleButtonWidth = 120f;

    private static readonly Vector2 s_BoxSize = new(300f, 236f);

    private UIRect m_Box = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Body = null!;
    private Button m_Cancel = null!;
    private Button m_Confirm = null!;
    private Action? m_OnConfirm;
    private Action? m_OnCancel;
    private Action<int>? m_OnPick;

    public bool IsOpen => SceneObject.Active;

    public bool ModalOpen => IsOpen;

    /// <summary>A yes would do something. Lists and texts only show.</summary>
    public bool AsksToConfirm => IsOpen && m_OnConfirm is not null;

    /// <summary>
    /// Null when no service is registered or it is of another type; the box then still opens and
    /// closes, but is not registered as a modal.
    /// </summary>
    private static UIService? Service => GameServices.Get<IUIService>() as UIService;

    public static HubOverlay Create(UIRect parent)
    {
        var overlay = UIKit.Rect(parent, "Overlay").Add<HubOverlay>();
        overlay.Build();
        overlay.SceneObject.Active = false;
        return overlay;
    }

    public void ShowConfirm(
        string? title, string? body, string? confirmText, Action? onConfirm, bool danger = false, Action? onCancel = null)
    {
        Ask(title, body, onConfirm, onPick: null, onCancel);
        UIKit.SetStyle(m_Confirm, danger ? ButtonStyle.Danger : ButtonStyle.Primary);
        HubUI.SetLabel(m_Confirm, string.IsNullOrEmpty(confirmText) ? Loc.T("ui.hub.confirm") : confirmText);
        FillBox(TextAlignment.Top, withCancel: true);
        Open();
    }

    public void ShowInfo(string? title, string? body, string? okText, float width)
    {
        // This already opens the box in the standard layout; the lines after it only rearrange it.
        // With no onConfirm, the button just closes.
        ShowConfirm(title, body, okText, onConfirm: null);
        FillBox(TextAlignment.TopLeft, withCancel: false);
        m_Box.Size = s_BoxSize with { X = width };
        // Fitted a second time, because FillBox measured the text at the standard width. The
        // smaller minimum lets long texts shrink further.
        UIKit.FitBlock(m_Body, min: 6f, max: 10f);
    }

    /// <summary>Closes it without any callback.</summary>
    public void Hide()
    {
        // A panel that closes calls this whether or not a question is open, so a hidden box must
        // pass through without effect.
        if (!IsOpen)
            return;

        ScreenChanges.Note();
        SceneObject.Active = false;
        Service.OrNone()?.RemoveModal(this);
    }

    /// <summary>The service plays the sound of going back.</summary>
    public void OnBack() => Dismiss(withSound: false);

    private void Build()
    {
        // A press outside the box counts as cancelling, even for a text that shows no cancel
        // button.
        UIKit.Blocker(Rect, Cancel);
        m_Box = UIKit.Panel(Rect, "Box").Rect.Place(Vector2.Half, s_BoxSize, Vector2.Zero);
        m_Title = UIKit.FitLine(UIKit.Title(m_Box, "", size: 16f), min: 8f)!;
        m_Title.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(12f, 12f, Top: 10f, Bottom: -29f));
        m_Body = UIKit.Text(m_Box, "", 10f, UITheme.Text, TextAlignment.Top, "Body");
        BuildList();

        var buttons = HubUI.BottomStrip(m_Box, "Buttons", height: 22f, fromBottom: 8f, sidePad: 12f);
        UIKit.HLayout(buttons, spacing: 8f, padding: 0f, TextAnchor.MiddleCenter, controlWidth: true);
        m_Cancel = HubUI.Button(buttons, "", Cancel, ButtonStyle.Ghost, 10f, width: -1f, ButtonHeight, "Cancel");
        m_Confirm = HubUI.Button(buttons, "", Confirm, ButtonStyle.Primary, 10f, width: -1f, ButtonHeight, "Confirm");
    }

    /// <summary>
    /// Replaces all three callbacks at once. If a question is still open, its callbacks are dropped
    /// without being run.
    /// </summary>
    private void Ask(string? title, string? body, Action? onConfirm, Action<int>? onPick, Action? onCancel)
    {
        m_OnConfirm = onConfirm;
        m_OnPick = onPick;
        m_OnCancel = onCancel;
        m_Title.Text = title ?? "";
        m_Body.Text = body ?? "";
        HubUI.SetLabel(m_Cancel, Loc.T("ui.hub.cancel"));
    }

    private void FillBox(TextAlignment align, bool withCancel)
    {
        // Undoes what a list or a wide text may have changed: size, visibility, and the body's
        // place and alignment.
        m_Box.Size = s_BoxSize;
        m_List.Active = false;
        m_Body.Rect.Active = m_Confirm.Rect.Active = true;
        m_Cancel.Rect.Active = withCancel;
        // Beside a cancel button the two share the width; alone, this one keeps a fixed 120.
        UIKit.Layout(m_Confirm, withCancel ? LayoutElement.Unset : SingleButtonWidth, ButtonHeight, flexW: withCancel ? 1f : 0f);
        m_Body.Alignment = align;
        m_Body.Rect.Stretch(new Padding(14f, 14f, Top: ContentTop, Bottom: 36f));
        UIKit.FitBlock(m_Body, min: 8f, max: 10f);
    }

    private void Open()
    {
        CorePadNav.BeginAnew(Rect);
        SceneObject.Active = true;
        // Puts the box after its siblings, so that content the panel has added since does not
        // cover it.
        SceneObject.MoveToLast();
        CorePunch.On(m_Box).Punch(0.06f, HubUI.PunchSeconds);
        Cue.UiSound("sfx.ui_open");
        Service.OrNone()?.PushModal(this);
    }

    private void Cancel() => Dismiss(withSound: true);

    private void Dismiss(bool withSound)
    {
        if (!IsOpen)
            return;

        if (withSound)
            Cue.UiSound("sfx.ui_back");
        CloseWith(m_OnCancel);
    }

    private void Confirm() => CloseWith(m_OnConfirm);

    private void Pick(int index)
    {
        // Copied first, because CloseWith clears the field before the answer runs; a lambda that
        // read the field would find null.
        var onPick = m_OnPick;
        CloseWith(onPick is null ? null : () => onPick(index));
    }

    /// <summary>Hidden first, since the answer may open it again.</summary>
    private void CloseWith(Action? answer)
    {
        // Cleared before the answer, not after: an answer that asks the next question stores new
        // callbacks, and clearing later would wipe them.
        m_OnConfirm = m_OnCancel = null;
        m_OnPick = null;
        Hide();
        answer?.Invoke();
    }
}
