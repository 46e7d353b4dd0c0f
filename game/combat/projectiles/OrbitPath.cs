namespace Veyldrift.CombatSystems;

/// <summary>The circles that a shot draws around whoever fired it before it flies off.</summary>
internal struct OrbitPath(float seconds, float fromAngle)
{
    private const float DegreesPerSecond = 330f;
    private const float RadiusAtLaunch = 0.5f;
    private const float FullRadius = 1.45f;
    private const float WidensSeconds = 0.25f;
    private const float SecondsBetweenHits = 0.35f;

    private Countdown m_Left = new(seconds);
    private Interval m_NextHits = new(SecondsBetweenHits);
    private float m_Angle = fromAngle;

    public readonly bool GoesOn => m_Left.IsRunning;

    /// <summary>From the middle of the circle to the shot.</summary>
    public readonly Vector2 Outward => Vector2.FromAngle(m_Angle);

    /// <summary>Where the shot is now, seen from the middle.</summary>
    /// <param name="age">The seconds since its launch; at first the circle widens.</param>
    public Vector2 Step(float deltaTime, float age)
    {
        m_Left.Tick(deltaTime);
        m_Angle += DegreesPerSecond * deltaTime;
        return Outward * Maths.Lerp(RadiusAtLaunch, FullRadius, Maths.SmoothStep(age / WidensSeconds));
    }

    /// <summary>True when it may hit again those whom it has hit before.</summary>
    public bool HitsAnew(float deltaTime) => m_NextHits.Tick(deltaTime);
}
