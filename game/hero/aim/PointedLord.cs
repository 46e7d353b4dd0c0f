using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>
/// Whom a player means. A lord is hit in a circle round his feet, but drawn far higher. Whoever points at his chest means him, unless a lesser
/// foe is at that very place, or on the way there.
/// </summary>
internal sealed class PointedLord
{
    private const float LesserFoeReach = 0.7f;

    private SceneObject? m_Lord;
    private SpriteRenderer? m_Body;

    /// <summary>Where he can be hit, if the cursor is on him.</summary>
    public Vector2 PointMeantBy(Vector2 cursor)
    {
        var middle = Find();
        return m_Body.Exists() && BodyBox.Of(m_Body).Contains(cursor) && !IsLesserFoeBetween(cursor, cursor) ? middle : cursor;
    }

    /// <summary>The way to where he can be hit, if a stick points at what is drawn above it.</summary>
    public Vector2 WayMeantBy(Vector2 hand, Vector2 way)
    {
        var toMiddle = Find() - hand;
        if (!m_Body.Exists() || way.X * toMiddle.X <= 0f || Vector2.Dot(way, toMiddle) <= 0f)
            return way;

        // Where it crosses the line from his feet to his head.
        var met = hand + toMiddle.X / way.X * way;
        bool isOnHim = met.Y > hand.Y + toMiddle.Y && met.Y < BodyBox.Of(m_Body).Max.Y;
        return isOnHim && !IsLesserFoeBetween(hand, met) ? toMiddle.Normalized : way;
    }

    private Vector2 Find()
    {
        var (lord, middle) = GuestSeat.Active ? FindHosts() : FindOwn();
        if (lord != m_Lord || !m_Body.Exists())
            (m_Lord, m_Body) = (lord, lord.Exists() ? BodyBox.FindPicture(lord) : null);
        return middle;
    }

    private static (SceneObject? Lord, Vector2 Middle) FindOwn()
    {
        var lord = PlayerServices.Bosses?.Active.OrNone()?.SceneObject;
        return (lord, lord.OrNone()?.Get<Collider>().OrNone()?.Bounds.Center ?? default);
    }

    /// <summary>The host tells its guest of the lord after all other foes.</summary>
    private static (SceneObject? Lord, Vector2 Middle) FindHosts()
    {
        var last = GuestSeat.Boss.Exists() ? GuestSeat.Foes.LastOrDefault() : default;
        return (last.Transform.OrNone()?.SceneObject, last.Centre);
    }

    private bool IsLesserFoeBetween(Vector2 from, Vector2 to)
    {
        var way = to - from;
        using var foes = AimTarget.FindAll();
        foreach (var (foe, middle) in foes.Items)
        {
            float share = way.LengthSquared > 0f ? Vector2.Dot(middle - from, way) / way.LengthSquared : 0f;
            if (foe.SceneObject != m_Lord && share >= 0f && Vector2.Distance(from + MathF.Min(share, 1f) * way, middle) < LesserFoeReach)
                return true;
        }

        return false;
    }
}
