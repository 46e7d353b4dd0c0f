using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>Asks the player to confirm or cancel. Questions that come meanwhile wait their turn.</summary>
public sealed class CoreConfirmPopup : CoreView, ICoreModal
{
    private const float FadeSeconds = 0.14f;

    // A press that was meant for what lay here before must not answer.
    private const float ConfirmAfterSeconds = 0.15f;

    // As long as its heading takes to be read, when even no costs something.
    private const float StrictAfterSeconds = 0.8f;

    private const float ButtonMiddle = 62f;
    private const float ButtonBottom = 12f;

    private static readonly Vector2 s_PanelSize = new(300f, 170f);
    private static readonly Vector2 s_ButtonSize = new(110f, 26f);

    private readonly Queue<Request> m_Queue = [];
    private Request? m_Current;
    private double m_OpenedAt;

    /// <summary>An answer has led to this question, whose buttons lie where the last ones lay.</summary>
    private bool m_IsNext;
    private int? m_AnsweredFrame;

    private UIRect m_Panel = null!;
    private UIRect m_Whose = null!;
    private CanvasText m_WhoseName = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Body = null!;
    private Button m_Confirm = null!;
    private Button m_Cancel = null!;
    private UIPadOpenChoice m_OpenChoice = null!;

    public bool ModalOpen => m_Current is not null;

    /// <summary>Going back says no.</summary>
    public bool CanGoBack => m_Current is { IsStrict: false };

    public override Cover Cover => ModalOpen ? Cover.Menu : Cover.None;

    public override Asked Asks => m_Current?.Asks ?? Asked.Everyone;

    public override bool IsPersonal => m_Current is { IsPersonal: true };

    private float OpenSeconds => (float)(Clock.PreciseRealTime - m_OpenedAt);

    private bool IsDeaf => m_Current is { IsStrict: true } && OpenSeconds < StrictAfterSeconds;

    private bool MayConfirm => !IsDeaf && (!m_IsNext || OpenSeconds >= InputFocus.HabitSeconds);

    /// <summary>
    /// The gamepad's button that has used a thing in the world is pressed again out of habit. In a question it would say no, or press what has
    /// the focus.
    /// </summary>
    private bool IsHabit =>
        m_Current is { IsOfWorld: true } && OpenSeconds < InputFocus.HabitSeconds && PlayerDevices.WasPressed(Asks, Deed.Interact);

    /// <param name="strict">Only the two buttons answer it, after a moment, and none of them has a gamepad's focus.</param>
    /// <param name="mirrored">They have changed places.</param>
    public void Enqueue(
        string? title, string? body, string? confirmText, Action? onConfirm, Action? onCancel,
        bool strict, string? cancelText = null, bool mirrored = false)
    {
        // What a hero or a panel asks is for one player to say. Leaving the run or the game, as menus and settings offer, is not.
        bool isPersonal = Party.IsAnyoneActing || (InputFocus.Cover == Cover.Panel && InputFocus.Top is not SettingsPanel);
        m_Queue.Enqueue(new Request(
            title, body, confirmText, cancelText, onConfirm, onCancel, strict, mirrored, InputFocus.AsksNext, isPersonal, InputFocus.IsInWorld));
        if (m_Current is null)
            ShowNext();
    }

    public void OnBack()
    {
        if (CanGoBack)
            Decline();
    }

    /// <summary>Closes at once, and cancels every question that was shown or waited.</summary>
    public void ForceClose()
    {
        Request[] dropped = m_Current is null ? [.. m_Queue] : [m_Current, .. m_Queue];
        m_Current = null;
        m_Queue.Clear();
        Ui.RemoveModal(this);
        HideImmediate();
        foreach (var request in dropped)
            CoreRefs.Invoke(request.OnCancel, "Confirm.onCancel");
    }

    /// <summary>Cancels what the friend at this device was asked, or was still to be asked.</summary>
    public void CancelFriends()
    {
        Request[] waiting = [.. m_Queue];
        m_Queue.Clear();
        foreach (var request in waiting.Where(static request => request.Asks != Asked.Friend))
            m_Queue.Enqueue(request);
        foreach (var request in waiting.Where(static request => request.Asks == Asked.Friend))
            CoreRefs.Invoke(request.OnCancel, "Confirm.onCancel");
        if (m_Current is { Asks: Asked.Friend })
            Cancel();
    }

    protected override void Build()
    {
        CoreWidgets.Dimmer(Rt, 0.72f, TapOutside);
        m_Panel = UIKit.Panel(UIKit.SafeArea(Rt)).Rect;
        var frame = UIKit.Frame(m_Panel, UITheme.Ember.WithAlpha(0.55f));
        m_Whose = UIKit.Image(m_Panel, "ui.panel_dark", sliced: true, name: "Whose").Rect;
        m_WhoseName = UIKit.Text(m_Whose, null, 10f);
        m_WhoseName.Rect.Stretch();
        m_Title = CoreWidgets.Header(m_Panel, null, 16f, UITheme.Ember, "Title");
        CoreWidgets.Divider(m_Panel, UITheme.Line, width: 240f, y: 45f);
        m_Body = UIKit.Text(m_Panel, null, 12f, name: "Body");
        m_Cancel = UIKit.Button(m_Panel, null, Decline, ButtonStyle.Ghost, name: "Cancel");
        m_Confirm = UIKit.Button(m_Panel, null, Confirm, ButtonStyle.Primary, name: "Confirm");
        UIKit.LabelOf(m_Cancel)!.Color = UITheme.Text;
        m_Cancel.SceneObject.Add<UIPadDefault>();
        m_OpenChoice = m_Panel.Add<UIPadOpenChoice>();

        m_Panel.Place(Vector2.Half, s_PanelSize);
        frame.Rect.Stretch(-1f);
        m_Whose.Place(new(0.5f, 1f), new(76f, 18f), new(0f, 16f));
        m_Title.Rect.Place(new(0.5f, 1f), new(270f, 26f), new(0f, -11f));
        m_Body.Rect.Place(Vector2.Half, new(268f, 64f), new(0f, 5f));
        UIKit.FitLine(m_Title, min: 10f);
        UIKit.FitBlock(m_Body, min: 9f);
    }

    protected override void Tick(float deltaTime)
    {
        ShowWhatIsHeard();
        if (m_Current is { IsStrict: true } && !IsDeaf && !CorePadNav.Focused.Exists() && PlayerDevices.WasPressed(Asks, Deed.Confirm))
            AskToChoose();
    }

    private void ShowWhatIsHeard()
    {
        m_Cancel.Interactable = !IsDeaf;
        m_Confirm.Interactable = MayConfirm;
    }

    /// <summary>A gamepad begins with neither of the two, and whoever presses all the same must not think that the game hangs.</summary>
    private void AskToChoose()
    {
        CorePunch.On(m_Cancel.Rect).Punch(0.1f, 0.3f);
        CorePunch.On(m_Confirm.Rect).Punch(0.1f, 0.3f);
        Cue.UiSound("sfx.ui_error");
    }

    private void ShowNext()
    {
        if (!m_Queue.TryDequeue(out m_Current))
        {
            Ui.RemoveModal(this);
            HideView(FadeSeconds);
            return;
        }

        ShowWhose(m_Current.Asks);
        m_Title.Text = m_Current.Title;
        m_Body.Text = m_Current.Body;
        float side = m_Current.IsMirrored ? -ButtonMiddle : ButtonMiddle;
        m_Cancel.Rect.Place(new(0.5f, 0f), s_ButtonSize, new(-side, ButtonBottom));
        m_Confirm.Rect.Place(new(0.5f, 0f), s_ButtonSize, new(side, ButtonBottom));
        SetLabel(m_Confirm, m_Current.ConfirmText, "ui.core.confirm");
        SetLabel(m_Cancel, m_Current.CancelText, "ui.core.cancel");

        m_OpenedAt = Clock.PreciseRealTime;
        m_IsNext = Clock.Frame == m_AnsweredFrame;
        ShowWhatIsHeard();
        m_OpenChoice.Enabled = m_Current.IsStrict;
        CorePadNav.BeginAnew(Rt);
        ShowView(FadeSeconds);
        Ui.PushModal(this);
        CorePunch.On(m_Panel).Punch(0.06f, 0.25f);
        Cue.UiSound("sfx.ui_open");
    }

    /// <summary>Two players who share the screen must know which of them is asked.</summary>
    private void ShowWhose(Asked asked)
    {
        var seat = Party.Of(asked);
        m_Whose.Active = asked != Asked.Everyone && CoopService.LocalFriendActive;
        m_WhoseName.Text = Loc.T(seat == Party.Friend ? "ui.coop.p2" : "ui.coop.p1");
        m_WhoseName.Color = seat.Color;
    }

    private static void SetLabel(Button button, string? text, string usualKey) =>
        UIKit.LabelOf(button)!.Text = string.IsNullOrEmpty(text) ? Loc.T(usualKey) : text;

    private void Confirm()
    {
        if (m_Current is { } request && OpenSeconds >= ConfirmAfterSeconds && !IsHabit)
            Answer(request.OnConfirm, "sfx.ui_confirm", "Confirm.onConfirm");
    }

    private void Decline()
    {
        if (!IsHabit)
            Cancel();
    }

    private void Cancel()
    {
        if (m_Current is { } request)
            Answer(request.OnCancel, "sfx.ui_back", "Confirm.onCancel");
    }

    private void TapOutside()
    {
        if (OpenSeconds >= InputFocus.HabitSeconds)
            OnBack();
    }

    private void Answer(Action? callback, string sound, string label)
    {
        m_Current = null;
        m_AnsweredFrame = Clock.Frame;
        Cue.UiSound(sound);
        CoreRefs.Invoke(callback, label);

        // The answer may have led to another question, which is on the screen by now.
        if (m_Current is null)
            ShowNext();
    }

    private sealed record Request(
        string? Title, string? Body, string? ConfirmText, string? CancelText,
        Action? OnConfirm, Action? OnCancel, bool IsStrict, bool IsMirrored, Asked Asks, bool IsPersonal, bool IsOfWorld);
}
