namespace Veyldrift.Flow;

/// <summary>The camera's size on its way to another: a quintic curve that takes over the speed it finds and ends at rest.</summary>
internal readonly record struct ZoomTween(float From, float To, float StartSpeed, float Seconds, float Progress = 0f)
{
    private const float MinSeconds = 0.05f;
    private const float MinCoastSeconds = 0.35f;
    private const float SpeedKeptOnTurning = 0.35f;

    public bool IsOver => Progress >= 1f;

    public float SecondsLeft => (1f - Progress) * Seconds;

    public float Size
    {
        get
        {
            float t = Progress;
            float travel = t * t * t * (10f + t * (6f * t - 15f));
            float coast = t + t * t * t * (t * (8f - 3f * t) - 6f);
            return From + travel * (To - From) + coast * Seconds * StartSpeed;
        }
    }

    /// <summary>How fast the size changes, in units a second.</summary>
    public float Speed
    {
        get
        {
            float t = Progress;
            float travel = 30f * t * t * (1f - t) * (1f - t);
            float coast = 1f + t * t * (t * (32f - 15f * t) - 18f);
            return travel * (To - From) / Seconds + coast * StartSpeed;
        }
    }

    public static ZoomTween Start(float from, float to, float speed, float seconds)
    {
        if (speed * (to - from) <= 0f)
            return new(from, to, speed * SpeedKeptOnTurning, MathF.Max(seconds, MinSeconds));

        // Already on its way there: given longer than this, the speed that it brings would carry it past the goal.
        float coastSeconds = 3f * (to - from) / speed;
        return new(from, to, speed, coastSeconds < MinCoastSeconds ? MinCoastSeconds : Maths.Clamp(seconds, MinSeconds, coastSeconds));
    }

    public ZoomTween After(float realSeconds) => this with { Progress = MathF.Min(1f, Progress + realSeconds / Seconds) };
}
