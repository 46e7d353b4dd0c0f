/*
 * Shows queued lines of speech one at a time in a box that slides in from the edge. Enqueue starts
 * a line at once if none is shown; Tick then types it, and OnBack first completes it and at the
 * next press hands it to Advance. Advance runs the line's callback and turns to the queue. When
 * that is empty, m_Current is null and the box lingers for a moment before it fades, so that a
 * callback can go on without a flicker.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Speech at the foot of the screen or at its top, typed out letter by letter. Lines that come meanwhile wait their turn.</summary>
public sealed class CoreDialoguePopup : CoreView, ICoreModal
{
    private const float CharactersPerSecond = 48f;
    private const float FadeInSeconds = 0.15f;
    private const float FadeOutSeconds = 0.16f;

    // A press that was meant for the line before must not skip this one.
    private const float TapAfterSeconds = 0.12f;

    // The speaker may go on in the callback, and the box then stays up.
    private const float LingerSeconds = 0.12f;

    // From the edge at which it opens. At the top, the name stands between the two.
    private const float BoxMargin = 8f;
    private const float HiddenBoxMargin = -20f;
    private const float NameHeight = 10f;
    /// <summary>
    /// The way from -20 to 8 is 28 units, which takes about 0.13 s.
    /// </summary>
    private const float SlidePerSecond = 220f;
    private const float TextLeft = 14f;
    private const float TextLeftOfPortrait = 82f;

    private static readonly Vector2 s_BoxSize = new(520f, 82f);

    private readonly Queue<Line> m_Queue = [];
    private Line? m_Current;
    private Countdown m_Linger;
    private double m_ShownAt;
    /// <summary>
    /// Letters typed so far, with the fraction kept: at 60 frames a second each frame adds only 0.8
    /// of a letter.
    /// </summary>
    private float m_Typed;
    private bool m_IsComplete;
    /// <summary>
    /// Kept from line to line, so a box that is already up does not slide in again.
    /// </summary>
    private float m_BoxMargin;
    private bool m_IsAtTop;

    private UIRect m_Shade = null!;
    private UIRect m_Box = null!;
    private UIRect m_PortraitFrame = null!;
    private Image m_Portrait = null!;
    private Image m_NamePlate = null!;
    private CanvasText m_Name = null!;
    private CanvasText m_Text = null!;
    private Image m_Next = null!;

    /// <summary>
    /// False while the box lingers, so it no longer covers the game though it can still be seen.
    /// </summary>
    public bool ModalOpen => m_Current is not null;

    public override Cover Cover => ModalOpen ? Cover.Menu : Cover.None;

    public override Asked Asks => m_Current?.Asks ?? Asked.Everyone;

    public void Enqueue(string? speaker, string? text, Sprite? portrait, Action? onDone, bool atTop = false)
    {
        // Who is asked is read now and not when the line is shown, as the focus may have changed
        // by then.
        m_Queue.Enqueue(new Line(speaker, text, portrait, onDone, atTop, InputFocus.AsksNext));
        if (m_Current is null)
            ShowNext();
    }

    /// <summary>Finishes a line that is being typed, and else moves on.</summary>
    public void OnBack()
    {
        if (m_Current is null || Clock.PreciseRealTime - m_ShownAt < TapAfterSeconds)
            return;

        if (m_IsComplete)
            Advance(m_Current);
        else
            Complete();
    }

    /// <summary>Closes at once, as if the player had read every line that was shown or waited.</summary>
    public void ForceClose()
    {
        // The lines are copied and the state is cleared before any callback runs. A line that a
        // callback enqueues then opens as a new one and is not dropped with the rest.
        Line[] dropped = m_Current is null ? [.. m_Queue] : [m_Current, .. m_Queue];
        m_Current = null;
        m_Queue.Clear();
        m_Linger.Stop();
        Ui.RemoveModal(this);
        HideImmediate();
        foreach (var line in dropped)
            CoreRefs.Invoke(line.OnDone, "Dialogue.onDone");
    }

    protected override void Build()
    {
        UIKit.PlainButton(CoreWidgets.HitArea(Rt, "TapCatcher")).Clicked += OnBack;
        m_Shade = CoreWidgets.SpriteImage(Rt, CoreSprites.Gradient, Color.Black.WithAlpha(0.65f), "Shade", preserveAspect: false).Rect;
        // The box is no pointer target, so that a press on it reaches the tap catcher.
        var box = UIKit.Panel(UIKit.SafeArea(Rt), "Box");
        (m_Box, box.IsPointerTarget) = (box.Rect, false);
        var frame = UIKit.Frame(m_Box, UITheme.Ember.WithAlpha(0.45f));
        m_Text = UIKit.Text(m_Box, null, 12f, align: TextAlignment.TopLeft);
        m_Next = CoreWidgets.SpriteImage(m_Box, CoreSprites.Triangle, UITheme.Ember, "Next");
        BuildPortrait();
        BuildNamePlate();

        // Needs m_Shade and m_Box, which it places, so it comes after both are made.
        PlaceAt(top: false);
        frame.Rect.Stretch(-1f);
        m_Next.Rect.Place(new(1f, 0f), new(7f, 7f), new(-16f, 14f), Vector2.Half).Rotation = 180f;

        m_Text.LineSpacing = 4f;
        UIKit.FitBlock(m_Text, min: 8f);
        CorePulse.Add(m_Next, speed: 1.6f, alphaMin: 0.35f, alphaMax: 1f);
    }

    protected override void Tick(float deltaTime)
    {
        SlideIn(deltaTime);
        if (m_Current is null)
        {
            // Reached only if no new line has come in the meantime, because ShowNext stops the
            // countdown.
            if (m_Linger.Tick(deltaTime))
                HideView(FadeOutSeconds);
        }
        else if (CoreKeys.Confirms(this, alsoUse: true))
        {
            OnBack();
        }
        else if (!m_IsComplete)
        {
            Type(deltaTime);
        }
    }

    private void BuildPortrait()
    {
        m_PortraitFrame = UIKit.Image(m_Box, "ui.slot", sliced: true, name: "PortraitFrame").Rect;
        CoreWidgets.Glow(m_PortraitFrame, new Color(1f, 0.6f, 0.3f, 0.35f), new(70f, 70f));
        var mask = UIKit.Rect(m_PortraitFrame, "Mask");
        m_Portrait = CoreWidgets.SpriteImage(mask, null, Color.White, "Portrait");
        UIKit.Frame(m_PortraitFrame, UITheme.Ember, "Border");

        m_PortraitFrame.Place(new(0f, 0.5f), new(58f, 58f), new(12f, 0f));
        mask.Stretch(3f).Add<RectClip>();
        m_Portrait.Rect.Stretch(2f);
    }

    /// <summary>It is as wide as the name, and sits on the box's upper edge.</summary>
    private void BuildNamePlate()
    {
        m_NamePlate = UIKit.Image(m_Box, "ui.panel_dark", sliced: true, name: "NamePlate");
        m_Name = CoreWidgets.Label(m_NamePlate.Rect, null, 12f, UITheme.Ember, name: "Name");
        m_Name.Font = UIKit.TitleFont;
        UIKit.Layout(m_Name, prefH: 14f);

        m_NamePlate.Rect.Place(Vector2.Up, new(60f, 18f), pivot: new(0f, 0.5f));
        UIKit.HLayout(m_NamePlate.Rect, controlWidth: true).Padding = Padding.Symmetric(8f, 2f);
        var fitter = m_NamePlate.Rect.Add<ContentFitter>();
        (fitter.FitsWidth, fitter.FitsHeight) = (true, true);
    }

    private void ShowNext()
    {
        // An empty queue sets m_Current to null. The modal is given up at once, but the view stays
        // until Tick has run the linger down.
        if (!m_Queue.TryDequeue(out m_Current))
        {
            Ui.RemoveModal(this);
            m_Linger.Start(LingerSeconds);
            return;
        }

        m_Linger.Stop();
        // Only a box that was away starts beyond the edge and makes the opening sound. One that
        // lingers just takes the next text.
        if (!IsVisible)
        {
            m_BoxMargin = HiddenBoxMargin;
            Cue.UiSound("sfx.ui_open");
        }

        ShowView(FadeInSeconds);
        Fill(m_Current);
        m_ShownAt = Clock.PreciseRealTime;
        Ui.PushModal(this);
    }

    private void Fill(Line line)
    {
        PlaceAt(line.AtTop);
        bool hasPortrait = line.Portrait.Exists();
        float left = hasPortrait ? TextLeftOfPortrait : TextLeft;
        m_PortraitFrame.Active = hasPortrait;
        CoreWidgets.SetIcon(m_Portrait, line.Portrait);

        m_NamePlate.Rect.Active = !string.IsNullOrEmpty(line.Speaker);
        // With a portrait the plate begins at 82 - 6 = 76. Without one, 14 - 6 = 8 would be too
        // far left, so it stays at 14.
        m_NamePlate.Rect.AnchoredPosition = new(MathF.Max(left - 6f, TextLeft), 0f);
        m_Name.Text = line.Speaker;

        m_Text.Rect.Stretch(new Padding(left, Right: 20f, Top: 14f, Bottom: 14f));
        m_Text.Text = line.Text;
        m_Typed = 0f;
        ShowTyped();
    }

    private void Type(float deltaTime)
    {
        m_Typed += CharactersPerSecond * deltaTime;
        ShowTyped();
    }

    private void Complete()
    {
        // Exactly the count that ShowTyped compares with, so the line is complete at once.
        m_Typed = m_Text.CharacterCount;
        ShowTyped();
    }

    private void ShowTyped()
    {
        // The cast cuts the fraction off: 12.8 shows 12 letters.
        m_Text.MaxVisibleCharacters = (int)m_Typed;
        // An empty text is complete as soon as it is filled in, since 0 >= 0, and the next press
        // moves on.
        m_IsComplete = m_Typed >= m_Text.CharacterCount;
        m_Next.Rect.Active = m_IsComplete;
    }

    private void Advance(Line line)
    {
        // Cleared before the callback, so that an Enqueue in it shows a line at once. That is the
        // oldest one waiting: if B waits and the callback adds C, B is shown and C stays behind
        // it.
        m_Current = null;
        Cue.UiSound("sfx.ui_click");
        CoreRefs.Invoke(line.OnDone, "Dialogue.onDone");

        // The answer may have led to another line, which is on the screen by now.
        if (m_Current is null)
            ShowNext();
    }

    private void PlaceAt(bool top)
    {
        m_IsAtTop = top;
        // Covers the 45 percent of the screen next to the box's edge. At the top it is turned
        // round, so that the gradient runs the other way.
        m_Shade.Stretch(top ? new(0f, 0.55f) : Vector2.Zero, top ? Vector2.One : new(1f, 0.45f)).Rotation = top ? 180f : 0f;
        m_Box.Place(new(0.5f, top ? 1f : 0f), s_BoxSize);
        // No time passes here; this only applies the present margin to the edge just chosen.
        SlideIn(0f);
    }

    private void SlideIn(float deltaTime)
    {
        m_BoxMargin = Maths.MoveTowards(m_BoxMargin, BoxMargin, SlidePerSecond * deltaTime);
        float margin = MathF.Round(m_BoxMargin);
        // At rest the box lies 8 units above the lower edge, or 8 + 10 = 18 below the upper one,
        // which leaves room for the name plate on top of it.
        m_Box.AnchoredPosition = new(0f, m_IsAtTop ? -margin - NameHeight : margin);
    }

    private sealed record Line(string? Speaker, string? Text, Sprite? Portrait, Action? OnDone, bool AtTop, Asked Asks);
}
