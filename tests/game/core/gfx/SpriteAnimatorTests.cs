/*
 * Drives a SpriteAnimator through simulated ticks and follows it by the frames it announces, the
 * clips it completes and the sprite on its renderer. The constructor registers two clips of three
 * frames and attaches the recording lists; each test then plays a clip, steps the clock and
 * compares the lists. With the rate these clips have by default, a frame lasts 0.1 seconds and a
 * round 0.3.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class SpriteAnimatorTests : GameTest
{
    private readonly AnimClip m_Run = Clip("run", loop: true);
    private readonly AnimClip m_Strike = Clip("strike", loop: false);
    private readonly SpriteRenderer m_Renderer;
    private readonly SpriteAnimator m_Animator;
    private readonly List<int> m_Shown = [];
    private readonly List<AnimClip> m_Completed = [];

    public SpriteAnimatorTests()
    {
        m_Renderer = new SceneObject("Figure").Add<SpriteRenderer>();
        Resources.AddSource(ArtRegistry.ResourceName, () => new ArtRegistry { Anims = { m_Run, m_Strike } });
        m_Animator = m_Renderer.SceneObject.Add<SpriteAnimator>();
        m_Animator.FrameChanged += m_Shown.Add;
        m_Animator.Completed += m_Completed.Add;
    }

    /// <summary>
    /// At speed 2 the tick counts as 0.66 seconds, which is six changes after frame 0. At half time
    /// scale it counts as 0.165, one change. Speeds of zero and below hold frame 0, and unscaled
    /// time runs on at time scale 0.
    /// </summary>
    [Theory]
    [InlineData(1f, 1f, false, new[] { 0, 1, 2, 0 })]
    [InlineData(2f, 1f, false, new[] { 0, 1, 2, 0, 1, 2, 0 })]
    [InlineData(0f, 1f, false, new[] { 0 })]
    [InlineData(-1f, 1f, false, new[] { 0 })]
    [InlineData(1f, 0.5f, false, new[] { 0, 1 })]
    [InlineData(1f, 0f, true, new[] { 0, 1, 2, 0 })]
    public void EveryFramePassedInATickIsAnnounced(float speed, float timeScale, bool unscaled, int[] shown)
    {
        (m_Animator.Speed, m_Animator.UnscaledTime, Clock.TimeScale) = (speed, unscaled, timeScale);
        m_Animator.Play(m_Run);
        Step(1, 0.33);

        Assert.Equal(shown, m_Shown);
        Assert.Same(m_Run.Frames[shown[^1]], m_Renderer.Sprite);
    }

    [Fact]
    public void PlayingTheCurrentClipChangesNothingUnlessItIsRestarted()
    {
        m_Animator.Play("run");
        Step(1, 0.15);
        Assert.True(m_Animator.Play("run"));
        Step(1, 0.06);
        // 0.21 seconds have passed, so 0.01 of frame 2 is used up. A restart must drop that
        // remainder: with it, the next 0.095 would reach 0.105 and show frame 1.
        m_Animator.Play("run", restart: true);
        Step(1, 0.095);

        Assert.Equal([0, 1, 2, 0], m_Shown);
    }

    [Fact]
    public void AClipThatDoesNotLoopCompletesOnceAfterItsLastFrameHasBeenSeen()
    {
        m_Animator.Play(m_Strike);
        // Just short of the 0.3 at which the last frame has had its full time.
        Step(1, 0.29);
        Assert.Equal((2, true, 0), (m_Animator.Frame, m_Animator.IsPlaying, m_Completed.Count));

        Step(30, 0.02);
        Assert.Equal((2, false), (m_Animator.Frame, m_Animator.IsPlaying));
        Assert.Equal([m_Strike], m_Completed);

        m_Animator.Play(m_Strike, restart: true);
        Step(1, 5);
        Assert.Equal([m_Strike, m_Strike], m_Completed);
    }

    [Fact]
    public void ListenersMayChangeTheClipInTheMiddleOfATick()
    {
        m_Animator.Completed += _ => m_Animator.Play(m_Run);
        m_Animator.Play(m_Strike);
        Step(1, 1);
        // The strike ends after 0.3 of the second, and the remaining 0.7 is not spent on the clip
        // that the listener started.
        Assert.Equal(("run", 0), (m_Animator.CurrentKey, m_Animator.Frame));

        // This listener stops the animator at the first change, so frame 1 is the last one
        // announced although the tick had time for more.
        m_Animator.FrameChanged += _ => m_Animator.SetStatic(Art.Placeholder);
        Step(1, 1);
        Assert.Equal([0, 1, 2, 0, 1], m_Shown);
        Assert.Equal((Art.Placeholder, false), (m_Renderer.Sprite, m_Animator.IsPlaying));
        Assert.Empty(Errors);
    }

    [Fact]
    public void UnknownKeysAndEmptyClipsChangeNothing()
    {
        m_Animator.PlayOr("cast", "strike");
        m_Animator.PlayOr("cast", "dance");
        m_Animator.Play(new AnimClip());

        Assert.False(m_Animator.Play("cast"));
        Assert.Same(m_Strike, m_Animator.Current);
    }

    [Fact]
    public void AClipWithoutARateCrawls()
    {
        m_Run.Fps = 0f;
        m_Animator.Play(m_Run);
        // A rate of 0 is played as 100 seconds a frame, so 110 seconds bring one change.
        Step(11, 10);

        Assert.Equal([0, 1], m_Shown);
        Assert.Equal(300f, m_Run.Duration, 0.01f);
    }

    [Fact]
    public void ACopyStartsItsTemplatesClipOnItsOwnRenderer()
    {
        (m_Animator.StartKey, m_Animator.Speed) = ("run", 2f);
        var copy = m_Renderer.SceneObject.Copy(null, Vector2.Zero);
        // At the copied speed of 2 this is 0.12 seconds, enough for frame 1.
        Step(1, 0.06);

        Assert.Same(m_Run.Frames[1], copy.Get<SpriteRenderer>()!.Sprite);
        Assert.False(m_Renderer.Sprite.Exists());
    }

    /// <summary>
    /// Each frame is a sprite of its own over the same texture, so Assert.Same can tell them apart.
    /// </summary>
    private static AnimClip Clip(string key, bool loop) =>
        new() { Key = key, Loop = loop, Frames = [new(Texture.White), new(Texture.White), new(Texture.White)] };
}
