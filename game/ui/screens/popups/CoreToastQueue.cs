namespace Veyldrift.UI;

/// <summary>Short notices at the top of the screen, one after another. They never take a press.</summary>
public sealed class CoreToastQueue : UIComponent
{
    private const int MostWaiting = 8;
    private const float InSeconds = 0.18f;
    private const float HoldSeconds = 2.2f;
    private const float HoldSecondsWhileOthersWait = 1.2f;
    private const float OutSeconds = 0.22f;

    private const float RestY = -50f;
    private const float TownY = -6f;
    private const float HeaderY = -16f;
    private const float SlideDistance = 12f;
    private const float WidestText = 300f;
    private const float LeastAlpha = 0.01f;

    private readonly List<Request> m_Waiting = new(MostWaiting);
    private Phase m_Phase;
    private float m_PhaseSeconds;
    private Request? m_Shown;

    private FadeGroup m_Plate = null!;
    private Image m_Icon = null!;
    private CanvasText m_Text = null!;

    private enum Phase { Idle, In, Hold, Out }

    public static CoreToastQueue Create(UIRect parent)
    {
        var queue = UIKit.Rect(parent, "ToastQueue").Add<CoreToastQueue>();
        queue.Build();
        return queue;
    }

    /// <summary>What lies under the notices. What was said about the world waits until it can be seen again, and so hides nothing of a screen.</summary>
    public ToastGround Ground { get; set; }

    public bool SeesWorld => Ground is ToastGround.Run or ToastGround.Town;

    /// <summary>Screens and panels tell in notices what came of a press. All else speaks of the world, also during a scene.</summary>
    private bool SpeaksForScreen => Ground is ToastGround.Screen or ToastGround.Panel;

    private float Y => Ground switch
    {
        ToastGround.Town  => TownY,
        ToastGround.Panel => HeaderY,
        _                 => RestY,
    };

    /// <summary>The name of the place stands on the screen, and lessons wait until it has been read.</summary>
    public bool IsPlaceNamed { get; set; }

    /// <summary>A notice that is on the screen or waits already is not queued again.</summary>
    /// <param name="isDone">A lesson stays until then.</param>
    public void Enqueue(string? text, Sprite? icon, Color color, Func<bool>? isDone = null)
    {
        if (string.IsNullOrEmpty(text))
            return;

        if (m_Shown?.Text == text && m_Waiting.Count == 0 && m_Phase is Phase.In or Phase.Hold)
        {
            m_PhaseSeconds = m_Phase == Phase.Hold ? 0f : m_PhaseSeconds;
            return;
        }

        if (m_Waiting.Exists(waiting => waiting.Text == text))
            return;

        if (m_Waiting.Count == MostWaiting)
            m_Waiting.RemoveAt(0);
        m_Waiting.Add(new Request(text, icon, color, IsOfWorld: isDone is not null || !SpeaksForScreen, isDone));
        if (m_Phase == Phase.Idle)
            ShowNext();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Phase == Phase.Idle && m_Waiting.Count > 0)
            ShowNext();
        if (m_Shown is { IsDone: not null } lesson && m_Phase == Phase.Hold)
            Teach(lesson);
        if (!SeesWorld && m_Phase is Phase.In or Phase.Hold && m_Shown is { IsOfWorld: true } early)
        {
            m_Waiting.Insert(0, early);
            ShowNext();
        }

        m_PhaseSeconds += Clock.RealDeltaTime;
        switch (m_Phase)
        {
            case Phase.In:
                Appear(m_PhaseSeconds / InSeconds);
                if (m_PhaseSeconds >= InSeconds)
                    Enter(Phase.Hold);
                break;

            case Phase.Hold:
                if (m_Shown?.IsDone is null && m_PhaseSeconds >= (m_Waiting.Count > 0 ? HoldSecondsWhileOthersWait : HoldSeconds))
                    Enter(Phase.Out);
                break;

            case Phase.Out:
                Appear(1f - m_PhaseSeconds / OutSeconds);
                if (m_PhaseSeconds >= OutSeconds)
                    ShowNext();
                break;
        }
    }

    protected override void OnDisabled()
    {
        m_Waiting.Clear();
        ShowNext();
    }

    private void Build()
    {
        var plate = UIKit.Image(Rect, "ui.panel_dark", Color.White.WithAlpha(0.94f), sliced: true, "Plate").Rect;
        var accent = CoreWidgets.Solid(plate, UITheme.Ember.WithAlpha(0.6f), "Accent");
        m_Icon = CoreWidgets.SpriteImage(plate, null, Color.White, "Icon");
        m_Text = UIKit.Text(plate, null, 10f);
        m_Plate = plate.Add<FadeGroup>();
        m_Plate.BlocksHits = false;

        plate.Place(new(0.5f, 1f), new(40f, 18f), new(0f, RestY));
        accent.Rect.Stretch(new(0.1f, 0f), new(0.9f, 0f), new Padding(Top: -3f, Bottom: 2f));
        UIKit.Layout(accent).IgnoresLayout = true;
        UIKit.Layout(m_Icon, prefW: 12f, prefH: 12f);
        m_Text.Overflow = TextOverflow.Show;
        CoreTextFx.DropShadow(m_Text, Color.Black.WithAlpha(0.85f));

        var row = UIKit.HLayout(plate, controlWidth: true);
        (row.Padding, row.ExpandsHeight) = (new Padding(7f, 8f, 3f, 3f), false);
        var fitter = plate.Add<ContentFitter>();
        (fitter.FitsWidth, fitter.FitsHeight) = (true, true);
        plate.Active = false;
    }

    private void ShowNext()
    {
        m_Shown = null;
        Enter(Phase.Idle);
        int next = 0;
        while (next < m_Waiting.Count && MustWait(m_Waiting[next]))
            next++;
        m_Plate.Rect.Active = next < m_Waiting.Count;
        if (next == m_Waiting.Count)
            return;

        var request = m_Waiting[next];
        var (text, icon, color, _, _) = request;
        m_Waiting.RemoveAt(next);
        m_Shown = request;
        m_Text.Text = text;
        m_Text.Color = color.A <= LeastAlpha ? UITheme.Text : color;
        UIKit.Layout(m_Text, prefW: MathF.Min(m_Text.NaturalWidth + 2f, WidestText)).MinHeight = 12f;
        CoreWidgets.SetIcon(m_Icon, icon);
        m_Icon.Rect.Active = icon.Exists();

        Enter(Phase.In);
        Appear(0f);
        Cue.UiSound("sfx.ui_toast");
    }

    private bool MustWait(in Request request) => request.IsOfWorld && (!SeesWorld || (IsPlaceNamed && request.IsDone is not null));

    /// <summary>It goes when it is done, and stands back for others, to come again after them.</summary>
    private void Teach(in Request lesson)
    {
        bool isDone = lesson.IsDone!();
        bool standsBack = m_PhaseSeconds >= HoldSecondsWhileOthersWait && m_Waiting.Exists(static waiting => waiting.IsDone is null);
        if (!isDone && !standsBack)
            return;

        if (!isDone)
            m_Waiting.Add(lesson);
        Enter(Phase.Out);
    }

    private void Enter(Phase phase) => (m_Phase, m_PhaseSeconds) = (phase, 0f);

    /// <summary>Slides down into place while fading in, and back up while fading out.</summary>
    private void Appear(float progress)
    {
        m_Plate.Alpha = CoreTween.Evaluate(CoreEase.OutCubic, progress);
        m_Plate.Rect.AnchoredPosition = new(0f, MathF.Round(Y + SlideDistance * (1f - m_Plate.Alpha)));
    }

    private readonly record struct Request(string Text, Sprite? Icon, Color Color, bool IsOfWorld, Func<bool>? IsDone);
}
