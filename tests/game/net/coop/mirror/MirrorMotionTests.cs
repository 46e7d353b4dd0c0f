/*
 * Moves a walker at a steady speed in the host's half of a MirrorTrip and watches, frame by frame,
 * where its copy stands in the guest's half. Walk places the walker by the clock and then steps
 * the game, so a look at Copy afterwards shows what the view made of it. The trip's Jitter and
 * Loss make arrivals uneven or silence the host.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Game.Tests;

/// <summary>How evenly the guest sees things move that move evenly on the host.</summary>
public sealed class MirrorMotionTests : GameTest
{
    private const float Speed = 3f;
    private const float FrameSeconds = 1f / 60f;

    private readonly MirrorTrip m_Trip;
    private readonly Transform m_Walker;
    private readonly SpriteRenderer m_Body;

    public MirrorMotionTests()
    {
        m_Trip = MirrorTrip.Begin();
        m_Walker = new SceneObject("Walker").Add<SortingGroup>().Transform;
        m_Body = new SceneObject("Body", m_Walker.SceneObject, new Vector2(0.3f, 0.7f)).Add<SpriteRenderer>();
        m_Body.Sprite = new Sprite(Texture.White);
    }

    private Transform Copy => m_Trip.CopyOf(m_Body)!;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.04, 0.05)]
    [InlineData(0.15, 0.05)]
    public void AWalkIsEvenOverABadNetwork(double jitter, double loss)
    {
        (m_Trip.Jitter, m_Trip.Loss) = (jitter, loss);
        Walk(frames: 300);
        for (int frame = 0; frame < 600; frame++)
        {
            float before = Copy.Position.X;
            Walk(frames: 1);
            // An even step is 3 / 60 = 0.05 a frame, so the copy may move between 0.04 and 0.0625:
            // it may neither stall nor jump.
            Assert.InRange(Copy.Position.X - before, 0.8f * Speed * FrameSeconds, 1.25f * Speed * FrameSeconds);

            // What moves as one does not tremble against itself.
            Assert.Equal(0.3f, Copy.Position.X - m_Trip.CopyOf(m_Walker)!.Position.X, 0.008f);
        }
    }

    [Fact]
    public void WhenTheHostFallsSilentAWalkerRunsOnForAMomentAndStands()
    {
        Walk(frames: 300);
        m_Trip.Loss = 1;
        Walk(frames: 20);
        // Where the body would be if the copy had walked on up to the render time: 3 units a
        // second, plus the offset between the halves and the body's own 0.3.
        float told = (float)(Speed * m_Trip.View.RenderTime) + MirrorTrip.Offset.X + 0.3f, stands = Copy.Position.X;
        Walk(frames: 60);
        Assert.Equal(stands, Copy.Position.X);
        Assert.InRange(told - stands, 0.1f, 1f);

        m_Trip.Loss = 0;
        Walk(frames: 60);
        Assert.True(Copy.Position.X > stands + 2f);
    }

    [Fact]
    public void ALeapIsSeenAsALeap()
    {
        Walk(frames: 60);
        m_Walker.Position += new Vector2(0f, 50f);
        var seen = new HashSet<float>();
        for (int frame = 0; frame < 30; frame++)
        {
            // Step and not Walk, which would put the walker back to height 0. The body sits 0.7
            // above it, so only 0.7 and 50.7 may be seen, rounded to 1 and 51.
            Step();
            seen.Add(MathF.Round(Copy.Position.Y));
        }

        Assert.Equal([1f, 51f], seen.Order());
    }

    [Fact]
    public void AnEffectThatIsUsedAgainDoesNotSlideToItsNewPlace()
    {
        var flash = new SceneObject("Flash").Add<SpriteRenderer>();
        flash.Sprite = new Sprite(Texture.White);
        Step(60);
        flash.SceneObject.Active = false;
        Step(20);
        flash.Transform.Position = new Vector2(0f, 2f);
        flash.SceneObject.Active = true;
        var copy = m_Trip.CopyOf(flash)!;
        for (int frame = 0; frame < 30; frame++)
        {
            Step();
            // Where the hidden copy is does not matter; whenever it is drawn it must be at the new
            // place.
            if (copy.SceneObject.Get<SpriteRenderer>()!.Enabled)
                Assert.Equal(2f, copy.Position.Y);
        }
    }

    private void Walk(int frames)
    {
        for (int frame = 0; frame < frames; frame++)
        {
            m_Walker.Position = new Vector2(Speed * Clock.RealTime, 0f);
            Step();
        }
    }
}
