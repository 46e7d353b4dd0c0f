/*
 * Carries the plane's arithmetic as a value type whose operators and methods return new vectors.
 * Angles are in degrees, and turns run counter-clockwise from +x throughout. MoveTowards and
 * SmoothDamp take one step per call, so the caller keeps the position, and for SmoothDamp also the
 * velocity, from one call to the next.
 */
namespace Veyldrift.Engine;

/// <summary>A point or direction in the plane, y up; equality is exact.</summary>
public record struct Vector2(float X, float Y)
{
    /// <summary>
    /// A field in place of the property that the record would otherwise make, so it can be passed
    /// by ref; the initialiser is what stores the constructor's argument.
    /// </summary>
    public float X = X;
    public float Y = Y;

    public static Vector2 Zero => default;
    public static Vector2 One => new(1f, 1f);
    public static Vector2 Half => new(0.5f, 0.5f);
    public static Vector2 Right => new(1f, 0f);
    public static Vector2 Left => new(-1f, 0f);
    public static Vector2 Up => new(0f, 1f);
    public static Vector2 Down => new(0f, -1f);

    public readonly float LengthSquared => X * X + Y * Y;
    public readonly float Length => MathF.Sqrt(LengthSquared);
    public readonly bool IsFinite => float.IsFinite(X) && float.IsFinite(Y);

    /// <summary>Length 1, or zero for a vector too short to have a direction.</summary>
    public readonly Vector2 Normalized => Length is > 1e-5f and var length ? this / length : Zero;

    /// <summary>Turned a quarter counter-clockwise.</summary>
    public readonly Vector2 Perpendicular => new(-Y, X);

    /// <summary>The direction in degrees, in (-180, 180].</summary>
    public readonly float Angle => MathF.Atan2(Y, X) * Maths.RadiansToDegrees is > -180f and var angle ? angle : 180f;

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.X + b.X, a.Y + b.Y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.X - b.X, a.Y - b.Y);
    public static Vector2 operator -(Vector2 a) => new(-a.X, -a.Y);
    public static Vector2 operator *(Vector2 a, Vector2 b) => new(a.X * b.X, a.Y * b.Y);
    public static Vector2 operator *(Vector2 a, float factor) => new(a.X * factor, a.Y * factor);
    public static Vector2 operator *(float factor, Vector2 a) => a * factor;
    public static Vector2 operator /(Vector2 a, Vector2 b) => new(a.X / b.X, a.Y / b.Y);
    public static Vector2 operator /(Vector2 a, float divisor) => new(a.X / divisor, a.Y / divisor);

    public static Vector2 FromAngle(float degrees)
    {
        // SinCosPi counts in half turns, so quarter turns come out exact: 90 degrees becomes 0.5
        // and gives (0, 1).
        var (sin, cos) = float.SinCosPi(degrees / 180f);
        return new(cos, sin);
    }

    public static float Dot(Vector2 a, Vector2 b) => a.X * b.X + a.Y * b.Y;
    /// <summary>
    /// Positive when b points counter-clockwise of a: Right with Up gives 1, Up with Right gives
    /// -1.
    /// </summary>
    public static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
    public static float Distance(Vector2 a, Vector2 b) => (a - b).Length;
    public static Vector2 Min(Vector2 a, Vector2 b) => new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y));
    public static Vector2 Max(Vector2 a, Vector2 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y));
    public static Vector2 Abs(Vector2 a) => new(MathF.Abs(a.X), MathF.Abs(a.Y));
    public static Vector2 Lerp(Vector2 from, Vector2 to, float t) => from + (to - from) * Maths.Clamp01(t);
    public static Vector2 LerpUnclamped(Vector2 from, Vector2 to, float t) => from + (to - from) * t;

    public static Vector2 MoveTowards(Vector2 current, Vector2 goal, float maxStep)
    {
        float distance = Distance(current, goal);
        // The test for 0 keeps a negative step, which moves away from the goal, from dividing 0 by
        // 0. From (0, 0) to (3, 4) with a step of 2, the distance of 5 gives (1.2, 1.6).
        return distance == 0f || distance <= maxStep ? goal : current + (goal - current) / distance * maxStep;
    }

    /// <summary>One step of a critically damped spring that never overshoots.</summary>
    public static Vector2 SmoothDamp(
        Vector2 current, Vector2 goal, ref Vector2 velocity, float smoothTime, float deltaTime, float maxSpeed = float.PositiveInfinity)
    {
        // Keeps omega finite when the smooth time is zero or less.
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2f / smoothTime;
        float x = omega * deltaTime;
        // Approximates e^-x; a deltaTime of 0 makes it 1, which leaves the velocity unchanged.
        float decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        // Cutting the offset caps the speed: current - offset then serves as a nearer goal on the
        // same line.
        var offset = (current - goal).Limited(maxSpeed * smoothTime);
        var pull = (velocity + omega * offset) * deltaTime;
        velocity = (velocity - omega * pull) * decay;
        var next = current - offset + (offset + pull) * decay;
        // Up to 0 the step has not passed the goal; beyond it, the spring stops there. Starting on
        // the goal also gives 0, so leftover velocity may still carry the point off it.
        if (Dot(goal - current, next - goal) <= 0f)
            return next;

        velocity = Zero;
        return goal;
    }

    /// <summary>Shortened to the given length if it is longer.</summary>
    public readonly Vector2 Limited(float maxLength) => LengthSquared > maxLength * maxLength ? this / Length * maxLength : this;

    public readonly Vector2 Rotated(float degrees)
    {
        var turn = FromAngle(degrees);
        return new(X * turn.X - Y * turn.Y, X * turn.Y + Y * turn.X);
    }

    public override readonly string ToString() => FormattableString.Invariant($"({X}, {Y})");
}
