using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Short notices at the top of the screen, one after another. They never take a press.</summary>
public sealed partial class CoreToastQueue : UIComponent
{
    private const int MostWaiting = 8;
    private const float InSeconds = 0.18f;
    private const float HoldSeconds = 2.2f;
    private const float HoldSecondsWhileOthersWait = 1.2f;
    private const float OutSeconds = 0.22f;

    // Longer ones stand longer.
    private const float WidthReadAtOnce = 170f;

    private const float RestY = -50f;
    private const float TownY = -6f;
    private const float HeaderY = -16f;
    private const float SlideDistance = 12f;
    private const float WidestText = 300f;

    // The purse and its buttons stand beside it.
    private const float WidestTownText = 236f;
    private const float IconWidth = 12f;

    // In a run: the plate around the words, and what lasts for a while at the left edge, under the hero's health.
    private const float PlateWidth = 20f;
    private const float StatusReach = 140f;

    // Of the purse in a panel's header, from the right edge of the screen.
    private const float PanelPurseWidth = 247f;

    // Of the town's menu with the name of the gamepad's button before it.
    private const float TownMenuWidth = 222f;
    private const float LeastAlpha = 0.01f;

    // Where one of two heroes stands behind it.
    private const float ClearAlpha = 0.5f;
    private const float ClearPerSecond = 4f;
    private static readonly Vector2 s_HeroSize = new(1f, 1.5f);

    private readonly List<Request> m_Waiting = new(MostWaiting);
    private Phase m_Phase;
    private float m_PhaseSeconds;
    private Request? m_Shown;
    private float m_Length = 1f;
    private float m_Clear;

    private FadeGroup m_Plate = null!;
    private Image m_Icon = null!;
    private CanvasText m_Text = null!;

    private enum Phase { Idle, In, Hold, Out }

    /// <summary>What lies under the notices. What was said about the world waits until it can be seen again, and so hides nothing of a screen.</summary>
    public ToastGround Ground { get; set; }

    public bool SeesWorld => Ground is ToastGround.Run or ToastGround.Town;

    /// <summary>The name of the place or a new level stands on the screen, and lessons wait until it has been read.</summary>
    public bool HasHeadline { get; set; }

    /// <summary>In a run, how far the purse beside the notices reaches from the right edge of the screen.</summary>
    public float PurseReach { get; set; }

    /// <summary>Whoever lies on the ground can do nothing that a lesson asks for.</summary>
    public bool IsHeroDown { get; set; }

    /// <summary>Where something is told, on the screen. The prompt of a thing gives way to it, as lessons do to the prompt.</summary>
    public Rect Told => m_Shown is { Lesson: null } ? m_Plate.Rect.ScreenRect : default;

    /// <summary>Screens and panels tell in notices what came of a press. All else speaks of the world, also during a scene.</summary>
    private bool SpeaksForScreen => Ground is ToastGround.Screen or ToastGround.Card or ToastGround.Panel;

    /// <summary>Who was looking has read it.</summary>
    private bool HasStood =>
        m_Phase == Phase.Hold && m_PhaseSeconds + m_Shown?.SeenSeconds >= HoldSecondsWhileOthersWait * m_Length;

    private float HoldFor => m_Length * (m_Waiting.Count > 0 ? HoldSecondsWhileOthersWait : HoldSeconds);

    private float Y => Ground switch
    {
        ToastGround.Town or ToastGround.Card => TownY,
        ToastGround.Panel => HeaderY,
        _                 => RestY,
    };

    private float X => Ground switch
    {
        ToastGround.Panel                        => EndBefore(PanelPurseWidth),
        ToastGround.Run                          => EndBefore(PurseReach),
        ToastGround.Town when CoreKeys.PadActive => EndBefore(TownMenuWidth),
        _                                        => 0f,
    };

    public static CoreToastQueue Create(UIRect parent)
    {
        var queue = UIKit.Rect(parent, "ToastQueue").Add<CoreToastQueue>();
        queue.Build();
        return queue;
    }

    /// <summary>A notice that is on the screen or waits already is not queued again.</summary>
    public void Enqueue(string? text, Sprite? icon, Color color)
    {
        if (string.IsNullOrEmpty(text))
            return;

        if (m_Shown?.Text == text && m_Waiting.Count == 0 && m_Phase is Phase.In or Phase.Hold)
            m_PhaseSeconds = m_Phase == Phase.Hold ? 0f : m_PhaseSeconds;
        else if (!m_Waiting.Exists(waiting => waiting.Text == text))
            Add(new Request(text, icon, color, IsOfWorld: !SpeaksForScreen));
    }

    public void TakeBack(string? text)
    {
        m_Waiting.RemoveAll(notice => notice.Text == text);
        if (m_Shown is { } shown && shown.Text == text)
            ShowNext();
    }

    /// <summary>What could be read of the place that is left does not come again in the next one, nor in another language.</summary>
    public void LeavePlace() => m_Waiting.RemoveAll(static notice => notice.SeenSeconds > 0f);

    public void Clear()
    {
        m_Waiting.Clear();
        m_Deed = null;
        ShowNext();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Phase == Phase.Idle && (m_Waiting.Count > 0 || m_Deed is not null))
            ShowNext();
        if (m_Phase is Phase.In or Phase.Hold && m_Shown is { } shown)
            Watch(shown);

        m_PhaseSeconds += Clock.RealDeltaTime;
        m_Clear = Maths.MoveTowards(m_Clear, HidesHero() ? 1f : 0f, ClearPerSecond * Clock.RealDeltaTime);
        switch (m_Phase)
        {
            case Phase.In:
                // Its letters have the player's size only since it can be seen.
                Fit();
                Appear(m_PhaseSeconds / InSeconds);
                if (m_PhaseSeconds >= InSeconds)
                    Enter(Phase.Hold);
                break;

            case Phase.Hold:
                // The purse beside it may have grown, or a hero come behind it.
                Appear(1f);
                if (m_Shown?.Lesson is not { IsDeed: true } && m_PhaseSeconds >= HoldFor)
                    Enter(Phase.Out);
                break;

            case Phase.Out:
                Appear(1f - m_PhaseSeconds / OutSeconds);
                if (m_PhaseSeconds >= OutSeconds)
                    ShowNext();
                break;
        }
    }

    protected override void OnDisabled() => Clear();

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
        UIKit.Layout(m_Icon, prefW: IconWidth, prefH: IconWidth);
        m_Text.Overflow = TextOverflow.Show;
        CoreTextFx.DropShadow(m_Text, Color.Black.WithAlpha(0.85f));

        var row = UIKit.HLayout(plate, controlWidth: true);
        (row.Padding, row.ExpandsHeight) = (new Padding(7f, 8f, 3f, 3f), false);
        var fitter = plate.Add<ContentFitter>();
        (fitter.FitsWidth, fitter.FitsHeight) = (true, true);
        plate.Active = false;
    }

    private void Add(in Request request)
    {
        if (m_Waiting.Count == MostWaiting)
            m_Waiting.RemoveAt(0);
        m_Waiting.Add(request);
        if (m_Phase == Phase.Idle)
            ShowNext();
    }

    private void ShowNext()
    {
        m_Shown = TakeNext();
        Enter(Phase.Idle);
        m_Plate.Rect.Active = m_Shown is not null;
        if (m_Shown is not { } request)
            return;

        m_Text.Color = request.Color.A <= LeastAlpha ? UITheme.Text : request.Color;
        CoreWidgets.SetIcon(m_Icon, request.Icon);
        m_Icon.Rect.Active = request.Icon.Exists();
        Write(request.Lesson is { } lesson ? WordsOf(lesson) : request.Text);

        Enter(Phase.In);
        Appear(0f);
        if (request.Lesson is null || request.Lesson != m_Heard)
            Cue.UiSound("sfx.ui_toast");
        m_Heard = request.Lesson ?? m_Heard;
    }

    /// <summary>What the player is asked to do comes when nothing else is to be told.</summary>
    private Request? TakeNext()
    {
        m_Waiting.RemoveAll(static waiting => waiting.Lesson?.IsOver() == true);
        for (int i = 0; i < m_Waiting.Count; i++)
        {
            var next = m_Waiting[i];
            if (MustWait(next))
                continue;

            m_Waiting.RemoveAt(i);
            return next;
        }

        return NextDeed();
    }

    private bool MustWait(in Request request) =>
        request.IsOfWorld && (!SeesWorld || (request.Lesson is not null && (HasHeadline || IsHeroDown || HidesPrompt())));

    /// <summary>Takes it away before its time, if it must not stand there.</summary>
    private void Watch(in Request shown)
    {
        if (shown.Lesson is { } lesson)
            Watch(lesson);
        if (SeesWorld || !shown.IsOfWorld)
            return;

        if (shown.Lesson is not { IsDeed: true } && !HasStood)
            m_Waiting.Insert(0, shown with { SeenSeconds = shown.SeenSeconds + m_PhaseSeconds });
        ShowNext();
    }

    /// <summary>Only a wide one leaves the middle for what stands at the right edge.</summary>
    private float EndBefore(float width) => MathF.Min(0f, (Rect.Size.X - m_Plate.Rect.Size.X) / 2f - width);

    private void Write(string text)
    {
        m_Text.Text = text;
        Fit();
    }

    private void Fit()
    {
        float widest = Ground switch
        {
            ToastGround.Run  => MathF.Min(WidestText, Rect.Size.X - StatusReach - PurseReach - PlateWidth),
            ToastGround.Town => WidestTownText,
            _                => WidestText,
        };
        if (m_Icon.Rect.Active && widest < WidestText)
            widest -= IconWidth;
        m_Length = MathF.Max(1f, m_Text.NaturalWidth / WidthReadAtOnce);
        UIKit.Layout(m_Text, prefW: MathF.Min(m_Text.NaturalWidth + 2f, widest)).MinHeight = 12f;
    }

    private void Enter(Phase phase) => (m_Phase, m_PhaseSeconds) = (phase, 0f);

    /// <summary>Slides down into place while fading in, and back up while fading out.</summary>
    private void Appear(float progress)
    {
        float shown = CoreTween.Evaluate(CoreEase.OutCubic, progress);
        m_Plate.Alpha = shown * Maths.Lerp(1f, ClearAlpha, m_Clear);
        m_Plate.Rect.AnchoredPosition = new(MathF.Round(X), MathF.Round(Y + SlideDistance * (1f - shown)));
    }

    /// <summary>Who plays alone stands in the middle of the picture. Two at one screen may be anywhere in it.</summary>
    private bool HidesHero()
    {
        if (m_Shown is null || !SeesWorld || !Party.IsPair || Party.Friend.IsOnline || CoreRefs.WorldCamera.OrNone() is not { } camera)
            return false;

        foreach (var hero in Party.Standing)
        {
            var corner = hero.Position - new Vector2(s_HeroSize.X / 2f, 0f);
            var from = camera.WorldToScreen(corner);
            if (new Rect(from, camera.WorldToScreen(corner + s_HeroSize) - from).Overlaps(m_Plate.Rect.ScreenRect))
                return true;
        }

        return false;
    }

    private readonly record struct Request(string Text, Sprite? Icon, Color Color, bool IsOfWorld, Lesson? Lesson = null, float SeenSeconds = 0f);
}
