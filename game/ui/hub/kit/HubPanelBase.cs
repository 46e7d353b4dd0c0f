using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>
/// What all panels of the hub have in common: frame, title, purse and close button, the way they slide in, and how they keep up with
/// the game. A panel builds its content once, and brings it up to date in <see cref="Refresh"/>.
/// </summary>
public abstract partial class HubPanelBase : UIScreen
{
    private const float HeaderHeight = 26f;
    private const float SlideUnits = 18f;
    private const float SlidesPerSecond = 5.5f;

    private static readonly Guard s_Guard = new("UI");

    private readonly Subscriptions m_Heard = new();
    private readonly List<(double At, Action Action)> m_Deferred = new(4);
    private HubCurrencyBar? m_Purse;
    private CanvasText m_Title = null!;
    private UIRect m_Frame = null!;
    private Vector2 m_FrameRest;
    private Interval m_Second = new(period: 1f, firstAfter: 1f);
    private float m_Slide = 1f;
    private bool m_IsDirty;

    /// <summary>While its own box asks something, as the smith does before the embers are gone.</summary>
    public override bool IsPersonal => m_Overlay.OrNone() is { AsksToConfirm: true };

    protected bool IsBuilt { get; private set; }

    /// <summary>The class that the panel is about: that of whoever opened it.</summary>
    protected string ClassId =>
        Asks == Asked.Friend && Party.Friend.Hero.OrNone() is { ClassId.Length: > 0 } friend ? friend.ClassId : HubUI.ClassId;

    protected abstract string TitleKey { get; }

    protected abstract HubPanel PanelId { get; }

    protected virtual bool ShowCurrencies => true;

    protected virtual bool RefreshOnCurrencyChange => false;

    /// <summary>Refreshes in the next frame, however often it is called.</summary>
    public void MarkDirty() => m_IsDirty = true;

    protected abstract void BuildContent(UIRect content);

    protected abstract void Refresh();

    /// <summary>Opened, and not yet refreshed.</summary>
    protected virtual void OnShow() { }

    protected virtual void OnHide() { }

    /// <summary>For the panel's own subscriptions, which last as long as it is open.</summary>
    protected virtual void Subscribe(Subscriptions heard) { }

    protected virtual void OnSecond() { }

    protected virtual void Tick(float deltaTime) { }

    /// <summary>No key means the panel's own title.</summary>
    protected void SetTitle(string? locKey = null) => UIKit.Localize(m_Title, string.IsNullOrEmpty(locKey) ? TitleKey : locKey);

    /// <summary>What a press brings is for the hero of whoever has opened the panel.</summary>
    protected Party.Turn ActForOpener() => Party.Act(Party.Of(Asks));

    protected sealed override void Build()
    {
        UIKit.Blocker(Root);
        m_Frame = UIKit.Panel(Root, "Frame").Rect.Stretch(new Padding(10f, 10f, 8f, 8f));
        m_FrameRest = m_Frame.AnchoredPosition;
        var header = HubUI.TopStrip(m_Frame, "Header", HeaderHeight, fromTop: 4f, sidePad: 8f);

        m_Title = UIKit.FitLine(UIKit.Title(header, "", size: 16f), min: 10f)!;
        m_Title.Alignment = TextAlignment.Left;
        m_Title.Rect.Stretch(Vector2.Zero, new(0.5f, 1f), new Padding(4f, 0f, 5f, 0f));
        SetTitle();
        if (ShowCurrencies)
            AddPurse(header);

        CoreWidgets.CloseButton(m_Frame, CloseSelf);
        UIKit.Divider(m_Frame, UITheme.Line, "HeaderDivider").Rect
            .Stretch(Vector2.Up, Vector2.One, new Padding(10f, 10f, Top: 31f, Bottom: -34f));
        BuildContent(UIKit.Rect(m_Frame, "Content").Stretch(new Padding(10f, 10f, Top: 36f, Bottom: 10f)));
        IsBuilt = true;
    }

    protected override void OnEnabled()
    {
        // It comes into the world enabled, before it is built and hidden.
        if (!IsBuilt)
            return;

        m_Heard.Listen<CurrencyChangedEvent>(OnCurrencyChanged);
        Loc.Changed += MarkDirty;
        m_Heard.AtEnd(() => Loc.Changed -= MarkDirty);
        Guarded(static panel => panel.Subscribe(panel.m_Heard), nameof(Subscribe));
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected sealed override void OnOpen()
    {
        m_Slide = 0f;
        m_Second.DueIn(1f);
        BeginPadAnew();
        m_Purse?.Sync(instant: true);
        Cue.UiSound("sfx.ui_open");
        Guarded(static panel => panel.OnShow(), nameof(OnShow));
        RefreshNow();
    }

    protected sealed override void OnClose()
    {
        m_Overlay.OrNone()?.Hide();
        m_Deferred.Clear();
        m_Frame.AnchoredPosition = m_FrameRest;
        Cue.UiSound("sfx.ui_close");
        Guarded(static panel => panel.OnHide(), nameof(OnHide));
    }

    protected sealed override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (!IsBuilt)
            return;

        SlideIn();
        m_Purse?.Tick(Clock.RealDeltaTime);
        if (m_IsDirty)
            RefreshNow();
        if (m_Second.TickEvenly(Clock.RealDeltaTime))
            Guarded(static panel => panel.OnSecond(), nameof(OnSecond));
        RunDeferred();
        Guarded(static panel => panel.Tick(Clock.RealDeltaTime), nameof(Tick));
    }

    private void AddPurse(UIRect header)
    {
        Action? openShop = PanelId == HubPanel.Shop ? null : static () => HubNav.Go(HubPanel.Shop, replace: false);
        m_Purse = new HubCurrencyBar(header, openShop);
        m_Purse.Root.Stretch(new(0.45f, 0f), Vector2.One, new Padding(0f, 28f, 4f, 4f));
    }

    private void CloseSelf()
    {
        Close();
        Cue.UiSound("sfx.ui_back");
    }

    private void RefreshNow()
    {
        m_IsDirty = false;
        Guarded(static panel => panel.Refresh(), nameof(Refresh));
    }

    private void OnCurrencyChanged(CurrencyChangedEvent change)
    {
        m_Purse?.OnCurrencyChanged(change.Currency, change.Amount);
        m_IsDirty |= RefreshOnCurrencyChange;
    }

    /// <summary>The panel moves in whole units, so that the pixels stay square.</summary>
    private void SlideIn()
    {
        if (m_Slide >= 1f)
            return;

        m_Slide = MathF.Min(1f, m_Slide + SlidesPerSecond * Clock.RealDeltaTime);
        float left = 1f - m_Slide;
        m_Frame.AnchoredPosition = m_FrameRest + new Vector2(0f, MathF.Round(-SlideUnits * left * left * left));
    }

    /// <summary>A step of the panel's own, for whoever has opened it. One that fails is logged, and the panel stays usable.</summary>
    private void Guarded(Action<HubPanelBase> step, string name)
    {
        using var turn = ActForOpener();
        s_Guard.Try((this, step), static it => it.step(it.Item1), name);
    }
}
