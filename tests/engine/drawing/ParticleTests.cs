/*
 * Exercises a particle system from emission to the finished picture. The constructor makes one
 * system with plain settings, and each test changes what it needs, starts it with Play or places
 * particles by hand through Emit, and moves time on with Step, sixty steps to the second. Results
 * are read either from the live particles or from the drawn quads and vertices, which can be asked
 * for without another step. Expected numbers follow from rate times simulated time, so changing
 * the constructor's settings shifts many of them.
 */
namespace Veyldrift.Engine.Tests;

public sealed class ParticleTests : DrawingTest
{
    private const int Second = 60;

    private readonly ParticleSystem m_System;

    public ParticleTests()
    {
        // The life of 100 seconds outlasts the longest run here, 10.25 simulated seconds, so
        // nothing dies unless a test shortens it. At ten a second a particle is due every sixth
        // step.
        m_System = new SceneObject("Sparks").Add<ParticleSystem>();
        (m_System.Rate, m_System.StartLife, m_System.MaxParticles) = (10f, 100f, 1000);
    }

    private int Count => m_System.Particles.Length;

    /// <summary>
    /// Fails unless exactly one particle is alive, so reading it also proves that nothing else was
    /// emitted.
    /// </summary>
    private Particle Only => Assert.Single(m_System.Particles.ToArray());

    /// <summary>
    /// The cases are plain emission, a faster simulation, a rate below one a second, a full system,
    /// and a single cycle that ends by itself after 1.25 seconds with 12 of 12.5 particles.
    /// </summary>
    [Theory]
    [InlineData(10f, 1f, 1000, true, 20)]
    [InlineData(10f, 5f, 1000, true, 102)]
    [InlineData(0.6f, 1f, 1000, true, 1)]
    [InlineData(900f, 1f, 50, true, 50)]
    [InlineData(10f, 1f, 1000, false, 12)]
    public void EmitsAtItsRateOncePlayed(float rate, float speed, int limit, bool loops, int expected)
    {
        (m_System.Rate, m_System.SimulationSpeed, m_System.MaxParticles) = (rate, speed, limit);
        (m_System.Loops, m_System.Duration) = (loops, 1.25f);
        Step(Second);
        Assert.False(m_System.IsAlive());

        m_System.Play();
        // 123 steps are 2.05 seconds: 20.5 particles at speed 1 and 102.5 at speed 5, of which the
        // whole ones exist. The three extra steps keep the products away from whole numbers, where
        // rounding could tip the count.
        Step(2 * Second + 3);
        Assert.Equal(expected, Count);
        Assert.Equal(loops, m_System.IsPlaying());
    }

    [Fact]
    public void StoppedParticlesFinishTheirLives()
    {
        m_System.StartLife = 1f;
        m_System.Play();
        Step(Second);
        m_System.Stop();
        Step(Second / 2);
        // After 1.5 seconds the first half second's particles have outlived their one second,
        // which leaves about five of ten. The range allows for a step's difference at either end.
        Assert.InRange(Count, 4, 6);
        Assert.True(m_System.IsAlive() && !m_System.IsPlaying());

        Step(Second);
        Assert.False(m_System.IsAlive());
    }

    [Fact]
    public void ChildrenAreToldAndAskedOnlyWhenIncluded()
    {
        var child = new SceneObject("Smoke", m_System.SceneObject).Add<ParticleSystem>();
        child.Rate = 60f;
        m_System.Play(withChildren: true);
        Step(10);
        // Without the flag both calls leave the child alone, so the parent alone reports nothing
        // while the question that includes children still finds the child playing.
        m_System.Stop();
        m_System.Clear();
        Assert.False(m_System.IsAlive() || m_System.IsPlaying());
        Assert.True(m_System.IsAlive(withChildren: true) && m_System.IsPlaying(withChildren: true));

        m_System.Stop(withChildren: true);
        m_System.Clear(withChildren: true);
        Assert.False(child.IsAlive());
    }

    /// <summary>
    /// With time standing still, whatever is visible must come from prewarming, and a later second
    /// must leave the particles exactly equal.
    /// </summary>
    [Fact]
    public void APrewarmedSystemIsFullInItsFirstPictureWhereItThenStands()
    {
        (m_System.Prewarms, m_System.RunsOffScreen, Clock.TimeScale) = (true, true, 0f);
        m_System.Play();
        // Moving after Play but before the first step shows that prewarming waits for that step:
        // the particles must surround x = 50, not the place where Play was called.
        m_System.Transform.Position = new Vector2(50f, 0f);
        Step();

        var particles = m_System.Particles.ToArray();
        // One prewarmed cycle of five seconds at ten a second gives about 50 particles, the oldest
        // nearly five seconds old.
        Assert.InRange(particles.Length, 49, 50);
        Assert.All(particles, particle => Assert.InRange(particle.Position.X, 49.5f, 50.5f));
        Assert.InRange(particles.Max(particle => particle.Age), 4.7f, 5f);

        Step(Second);
        Assert.Equal(particles, m_System.Particles.ToArray());
    }

    /// <summary>
    /// A resting system emits nothing while away, then makes up at most its Duration: 2 seconds at
    /// ten a second are 20 particles, not the 100 of the ten seconds missed.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 20)]
    [InlineData(true, 100, 100)]
    public void OffScreenItRestsAndCatchesUpByOneCycleAtMost(bool runsOffScreen, int whileAway, int afterwards)
    {
        (m_System.RunsOffScreen, m_System.Duration) = (runsOffScreen, 2f);
        m_System.Transform.Position = Vector2.Up * (Camera.Size + 3f);
        m_System.Play();
        Step(10 * Second + 1);
        Assert.Equal(whileAway, Count);

        // One unit of camera movement is enough to wake the system, although the emitter still
        // lies two units beyond Camera.Size.
        Camera.Transform.Position = Vector2.Up;
        Step();
        Assert.Equal(afterwards, Count);
    }

    /// <summary>
    /// One step at this rate emits 200 particles, enough to come close to the ends of the box.
    /// Moving the object afterwards must not carry them along.
    /// </summary>
    [Fact]
    public void ShapeSizeAndSpeedFollowTheObjectButLivingParticlesDoNot()
    {
        (m_System.Rate, m_System.Shape, m_System.StartSpeed, m_System.StartSize) = (12000f, EmitterShape.Box(new(4f, 0f)), 1f, new(1f, 2f));
        (m_System.Transform.Rotation, m_System.Transform.LocalScale) = (90f, Vector2.One * 3f);
        m_System.Play();
        Step();
        m_System.Transform.Position = Vector2.One * 100f;

        var particles = m_System.Particles.ToArray();
        // The box is 4 wide, tripled to 12 and turned upright, so it reaches 6 units up and down.
        // Sizes of 1 to 2 become 3 to 6.
        Assert.InRange(particles.Max(particle => MathF.Abs(particle.Position.Y)), 5.5f, 6f);
        Assert.All(particles, particle => Assert.True(MathF.Abs(particle.Position.X) < 1e-3f && particle.Size is >= 3f and <= 6f));
        // The start speed points along the object's up axis, which a turn of 90 degrees lays
        // toward negative x; the scale makes it 3.
        Assert.All(particles, particle => Assert.Equal(-3f, particle.Velocity.X, 1e-3f));
    }

    [Fact]
    public void ADiscSendsItsParticlesOutwardInAllColoursBetweenTwo()
    {
        (m_System.Rate, m_System.Shape, m_System.StartSpeed) = (6000f, EmitterShape.Disc(2f), 5f);
        m_System.StartColor = new(new(1f, 0f, 0f), new(0f, 0f, 1f));
        m_System.Play();
        Step();

        var particles = m_System.Particles.ToArray();
        Assert.InRange(particles.Max(particle => particle.Position.Length), 1.8f, 2f);
        Assert.All(particles, particle => Assert.Equal(5f, Vector2.Dot(particle.Velocity, particle.Position.Normalized), 1e-3f));
        // Red and blue add up to one only if both channels are mixed by the same fraction, not
        // picked separately.
        Assert.All(particles, particle => Assert.Equal(1f, particle.Color.R + particle.Color.B, 1e-3f));
        Assert.Contains(particles, particle => particle.Color.B > 0.8f);
        Assert.Contains(particles, particle => particle.Color.B < 0.2f);
    }

    /// <summary>
    /// After one second gravity gives 1.6 * -9.81 = -15.696, and damping gives 8 * 0.9^30 = 0.339,
    /// a tenth lost per thirtieth of a second. Drift moves the particle by one unit but never shows
    /// in Velocity.
    /// </summary>
    [Theory]
    [InlineData(0f, 0f, 8f, 0f)]
    [InlineData(1.6f, 0f, 8f, -15.696f)]
    [InlineData(0f, 0.1f, 0.339f, 0f)]
    public void GravityAndDampingChangeOnlyTheOwnVelocity(float gravity, float damping, float x, float y)
    {
        (m_System.Gravity, m_System.Damping, m_System.Drift, m_System.RunsOffScreen) = (gravity, damping, Vector2.Up, true);
        // Particles placed by hand live and move although the system was never played.
        Emit(Vector2.Zero, Vector2.Right * 8f);
        Step(Second);
        Assert.Equal(0f, Vector2.Distance(new(x, y), Only.Velocity), 1e-2f);
        if (gravity == 0f)
            Assert.Equal(1f, Only.Position.Y, 1e-3f);
    }

    [Fact]
    public void NoiseWandersWithinItsStrength()
    {
        m_System.Noise = new ParticleNoise(Strength: 0.5f, Frequency: 0.4f, ScrollSpeed: 1f);
        Emit(Vector2.Half, Vector2.Zero);
        List<Vector2> speeds = [];
        for (int i = 0; i < 10 * Second; i++)
        {
            var before = Only.Position;
            Step();
            speeds.Add((Only.Position - before) * Second);
        }

        // Turns the measured speeds into four reaches, one per direction. Each must exceed 0.15,
        // so the noise really wanders both ways on both axes, and stay within the strength of 0.5
        // plus rounding.
        var range = Bounds.Around([.. speeds]);
        Assert.All([-range.Min.X, -range.Min.Y, range.Max.X, range.Max.Y], reach => Assert.InRange(reach, 0.15f, 0.501f));
    }

    /// <summary>
    /// At distance 1 of range 2 the pull is halved, giving -0.25 in one step; a strength of 0.5 and
    /// reversed gravity give 0.125. Drag leaves exp(-12 * 0.5 / 60) = 0.905 of the speed.
    /// </summary>
    [Theory]
    [InlineData(1f, 1f, 0f, 1f, true, -0.25f, 1f)]
    [InlineData(1f, -1f, 0f, 0.5f, true, 0.125f, 1f)]
    [InlineData(1f, 0f, 12f, 1f, true, 0f, 0.905f)]
    [InlineData(2.5f, 1f, 12f, 1f, true, 0f, 1f)]
    [InlineData(1f, 1f, 12f, 1f, false, 0f, 1f)]
    public void AFieldActsLessTowardItsRange(float distance, float gravity, float drag, float strength, bool isOn, float x, float y)
    {
        var (field, gone) = (new SceneObject("Field").Add<ForceField>(), new SceneObject("Gone").Add<ForceField>());
        (field.Range, field.Gravity, field.Drag, field.Enabled) = (2f, gravity, drag, isOn);
        (m_System.FeelsFields, m_System.FieldStrength) = (true, strength);
        m_System.Fields.AddRange(gone, field);
        // The destroyed field stays first in the list, so the system has to pass over it and still
        // reach the living one.
        gone.Destroy();
        Emit(Vector2.Right * distance, Vector2.Up);
        Step();
        Assert.Equal(0f, Vector2.Distance(new(x, y), Only.Velocity), 1e-3f);
    }

    [Fact]
    public void SizeAndAlphaFollowTheLife()
    {
        m_System.SizeOverLife = (1f, 3f);
        m_System.AlphaOverLife.AddRange(new(0f, 0f), new(0.25f, 1f), new(0.75f, 0.5f), new(1f, 0f));
        m_System.Emit(Vector2.Zero, Vector2.Zero, size: 1f, life: 1f, new Color32(255, 0, 0, 204));
        Step(Second / 2);
        Assert.Equal(2f, Assert.Single(Quads()).Size.X, 0.02f);
        // Halfway between the keys at 0.25 and 0.75 the alpha is 0.75, multiplied by the
        // particle's own 204 / 255 = 0.8.
        Assert.Equal(0.8f * 0.75f, Vertices()[0].Color.A, 1e-3f);
    }

    [Fact]
    public void StreaksLieAlongTheVelocityAndSquaresFillHalfTheViewAtMost()
    {
        (m_System.Stretch, m_System.Drift) = (new ParticleStretch(VelocityScale: 0.2f, LengthScale: 2f), Vector2.Down * 10f);
        Emit(Vector2.Zero, Vector2.Zero, size: 0.75f);
        // The length is size times LengthScale plus speed times VelocityScale: 0.75 * 2 + 10 * 0.2
        // = 3.5. The particle's own velocity is zero, so drift has to count here.
        Assert.Equal(0f, Vector2.Distance(new(0.75f, 3.5f), Assert.Single(Quads()).Size), 0.03f);

        m_System.Clear();
        m_System.Stretch = null;
        Emit(Vector2.Zero, Vector2.Zero, size: 100f);
        Assert.Equal(Camera.Size, Assert.Single(Quads()).Size.Y, 0.03f);
    }

    [Fact]
    public void ItSortsAsOneThingAndShowsParticlesFarFromItsEmitter()
    {
        m_System.Transform.Position = new Vector2(500f, 1f);
        Put("Behind", y: 2f);
        Put("Before", y: 0f);
        Assert.Equal("Behind Before", Drawn);

        // One particle above and one below both neighbours: the system is still drawn once, at its
        // emitter's height of 1, and is not culled by the emitter's distant x.
        Emit(Vector2.Up * 5f, Vector2.Zero);
        Emit(Vector2.Down * 5f, Vector2.Zero);
        Assert.Equal("Behind Sparks Before", Drawn);
    }

    [Fact]
    public void ACopyHasTheTemplatesValuesAndItsOwnFieldsButNoParticles()
    {
        (m_System.PlaysWhenEnabled, m_System.Stretch, m_System.SortingOrder) = (true, new ParticleStretch(1f, 2f), 7);
        m_System.AlphaOverLife.Add(new AlphaKey(0f, 0.5f));
        m_System.Fields.Add(m_System.SceneObject.Add<ForceField>());
        Emit(Vector2.Zero, Vector2.Zero);

        var copy = m_System.SceneObject.Copy(null, Vector2.Zero).Get<ParticleSystem>()!;
        // Emptying the template's list after copying proves that the copy holds a list of its own.
        m_System.AlphaOverLife.Clear();
        Assert.Equal((10f, m_System.StartLife, m_System.Stretch, 7), (copy.Rate, copy.StartLife, copy.Stretch, copy.SortingOrder));
        Assert.Single(copy.AlphaOverLife);
        // The field sat on the template's own object, so the copied reference must point to the
        // matching field on the copy.
        Assert.Same(copy.SceneObject, Assert.Single(copy.Fields).SceneObject);
        Assert.True(copy.IsPlaying() && copy.Particles.IsEmpty);
    }

    private void Emit(Vector2 position, Vector2 velocity, float size = 0.1f) =>
        m_System.Emit(position, velocity, size, life: 100f, Color.White);
}
