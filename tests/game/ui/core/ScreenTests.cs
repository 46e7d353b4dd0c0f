/*
 * Checks the life of views and panels, from building through opening and fading to closing, and
 * the eases, tweens and waits that run on time. The nested View and Panel write what happens to
 * them into m_Heard, so a test can compare the calls and their order with one list. The clock's
 * scale is zero throughout, so whatever moves here does so on unscaled time.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ScreenTests : KitTest
{
    private readonly List<string> m_Heard = [];

    // Everything here must run on while the game stands still.
    public ScreenTests() => Clock.TimeScale = 0f;

    /// <summary>
    /// Half of a fade of 0.2 seconds gives an alpha of 0.5, and a quarter of one of 0.4 seconds
    /// takes it from 1 to 0.75. Visibility and hits end when the hide begins, the callbacks come
    /// when it is over.
    /// </summary>
    [Fact]
    public void AViewFadesInAtTheFrontAndLetsGoOfThePointerAsSoonAsItHides()
    {
        var view = NewView();
        // A second view on top, so that the first has to move from index 0 to 1 when shown.
        NewView();
        view.ShowView(0.2f);
        Step(seconds: 0.1);
        Assert.Equal((0.5f, 1, true), (view.Alpha, view.SceneObject.SiblingIndex, IsHit()));

        Step(seconds: 0.1);
        view.HideView(0.4f, Note("after"));
        Step(seconds: 0.1);
        Assert.Equal((0.75f, false, false), (view.Alpha, view.IsVisible, IsHit()));
        Assert.Empty(m_Heard);

        Step(4, 0.1);
        Assert.Equal(["hidden", "after"], m_Heard);
        Assert.False(view.Rect.Active);
    }

    /// <summary>
    /// A hide of a view that was not shown calls back at once, without OnHidden. Showing again
    /// drops the waiting callback, and a second hide replaces that of the first. HideImmediate then
    /// completes the hide, and repeating it adds nothing.
    /// </summary>
    [Fact]
    public void OnlyTheCallbackOfTheHideThatCompletesIsCalled()
    {
        var view = NewView();
        view.HideView(after: Note("never shown"));
        view.ShowView(0f);
        view.HideView(after: Note("called off"));
        view.ShowView();
        Settle();
        view.HideView(after: Note("replaced"));
        view.HideView(after: Note("last"));
        view.HideImmediate();
        view.HideImmediate();

        Assert.Equal(["never shown", "hidden", "last"], m_Heard);
    }

    [Fact]
    public void AViewThatIsHiddenBeforeItWasEverSeenStillCallsBack()
    {
        var view = NewView();
        view.ShowView();
        // The callback shows the view again from within the hide, so the hide must have finished
        // its own changes by then or it would undo the show.
        view.HideView(after: () => view.ShowView(0f));
        Step();

        Assert.Equal(["hidden"], m_Heard);
        Assert.Equal((true, 1f), (view.IsVisible, view.Alpha));
    }

    [Fact]
    public void ABannerLetsThePointerThrough()
    {
        NewView(view => view.Blocks = false).ShowView(0f);

        Assert.False(IsHit());
    }

    /// <summary>
    /// Build, Tick, OnHidden and the callback all throw, yet the view ends up hidden. Three steps
    /// leave a single warning about Tick, while the other three failures are logged as errors in
    /// the order in which they happen.
    /// </summary>
    [Fact]
    public void ABrokenViewStopsNothing()
    {
        var view = NewView(view => view.IsBroken = true);
        view.ShowView();
        Step(3);
        view.HideView(0f, () => throw new InvalidOperationException());

        Assert.False(view.Rect.Active);
        Assert.StartsWith("[UI] View.Tick failed: ", Assert.Single(Warnings));
        Assert.Collection(Errors,
            error => Assert.StartsWith("[UI] Building View failed: ", error),
            error => Assert.Contains("broken", error),
            error => Assert.StartsWith("[UI] Callback 'View.afterHide' threw: ", error));
    }

    [Fact]
    public void APanelIsBuiltOnceGrowsOpenAndClosesAtOnce()
    {
        var panel = Box().Add<Panel>();
        panel.Heard = m_Heard;
        panel.Init(Root);
        panel.Init(Root);
        panel.Open();
        Step(seconds: 0.0625);
        AssertNear(new(0.5f, 0.99f), new(panel.SceneObject.Get<FadeGroup>()!.Alpha, panel.Transform.LocalScale.X));

        Settle();
        // Closing takes no step and puts the scale back to one. The second call finds the panel
        // closed and is not heard.
        panel.Close();
        panel.Close();
        Assert.Equal((false, Vector2.One), (panel.IsOpen, panel.Transform.LocalScale));
        Assert.Equal(["build", "open", "close"], m_Heard);
    }

    /// <summary>
    /// OutQuad at 0.5 is 1 - 0.5 * 0.5 = 0.75. The two Back eases leave the range on the way, but a
    /// time outside 0 to 1 is clamped to the exact ends.
    /// </summary>
    [Theory]
    [InlineData(CoreEase.Linear, 0.3f, 0.3f)]
    [InlineData(CoreEase.OutQuad, 0.5f, 0.75f)]
    [InlineData(CoreEase.OutCubic, 0.5f, 0.875f)]
    [InlineData(CoreEase.InCubic, 0.5f, 0.125f)]
    [InlineData(CoreEase.InOutSine, 0.25f, 0.1464f)]
    [InlineData(CoreEase.OutBack, 0.8f, 1.0465f)]
    [InlineData(CoreEase.InBack, 0.2f, -0.0465f)]
    public void AnEaseGoesFromExactlyZeroToExactlyOne(CoreEase ease, float t, float eased)
    {
        Assert.Equal(eased, CoreTween.Evaluate(ease, t), Near);
        Assert.Equal((0f, 1f), (CoreTween.Evaluate(ease, -1f), CoreTween.Evaluate(ease, 2f)));
    }

    /// <summary>
    /// Steps of 0.1 in 0.25 seconds give 0, 0.4 and 0.8; the next would be 1.2 and is cut to 1,
    /// after which no call follows. With no duration the one call is already 1.
    /// </summary>
    [Theory]
    [InlineData(0.25f, new[] { 0f, 0.4f, 0.8f, 1f })]
    [InlineData(0f, new[] { 1f })]
    public void ATweenBeginsAtOnceAndEndsOnOne(float seconds, float[] steps)
    {
        var seen = new List<float>();
        Root.StartRoutine(CoreTween.Run(seconds, t => seen.Add(MathF.Round(t, 4)), CoreEase.Linear));
        Assert.Single(seen);
        Step(5, 0.1);

        Assert.Equal(steps, seen);
    }

    [Fact]
    public void AWaitEndsOnTimeOrWhenSkipped()
    {
        bool skips = false;
        var (plain, skipped) = (Root.StartRoutine(CoreTween.WaitOrSkip(0.25f, skip: null))!, Root.StartRoutine(CoreTween.WaitOrSkip(9f, () => skips))!);
        Step(2, 0.1);
        Assert.Equal((true, true), (plain.IsRunning, skipped.IsRunning));

        skips = true;
        Step(seconds: 0.1);
        Assert.Equal((false, false), (plain.IsRunning, skipped.IsRunning));
        // A wait of zero is over within StartRoutine, without a step.
        Assert.False(Root.StartRoutine(CoreTween.WaitOrSkip(0f, skip: null))!.IsRunning);
    }

    private bool IsHit() => EventSystem.HitAt(Root.ScreenRect.Center).Exists();

    private Action Note(string what) => () => m_Heard.Add(what);

    /// <summary>
    /// Runs prepare before Setup, so that the first Build already sees the settings.
    /// </summary>
    private View NewView(Action<View>? prepare = null)
    {
        var view = UIKit.Rect(Root, "View").Add<View>();
        view.Hidden = Note("hidden");
        prepare?.Invoke(view);
        view.Setup(null!);
        return view;
    }

    private sealed class View : CoreView
    {
        public bool Blocks { get; set; } = true;
        public bool IsBroken { get; set; }
        public Action? Hidden { get; set; }
        public float Alpha => Group.Alpha;

        protected override bool BlocksRaycasts => Blocks;

        protected override void Build() => Do(() => UIKit.Panel(Rt));

        protected override void Tick(float deltaTime) => Do(null);

        protected override void OnHidden() => Do(Hidden);

        /// <summary>
        /// The throw comes before the null check, so a broken view fails even in Tick, which passes
        /// no work.
        /// </summary>
        private void Do(Action? work) => (IsBroken ? throw new InvalidOperationException("broken") : work)?.Invoke();
    }

    private sealed class Panel : UIScreen
    {
        public List<string> Heard { get; set; } = [];

        protected override void Build() => Heard.Add("build");

        protected override void OnOpen() => Heard.Add("open");

        protected override void OnClose() => Heard.Add("close");
    }
}
