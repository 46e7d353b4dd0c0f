using Veyldrift.Combat;

namespace Veyldrift.Contracts;

/// <summary>Where there is room for one more thing that heroes use, so that none hides another or takes its press.</summary>
public static class FreeGround
{
    private const float Step = 0.5f;
    private const float Furthest = 5f;
    private const float DegreesApart = 30f;

    // Of all pictures that stand in the world.
    private const float Tallest = 4f;
    private const float Widest = 4f;

    private static readonly int s_Usable = Layers.Mask(Layers.Interactable);
    private static readonly List<Collider> s_Touched = new(8);

    /// <summary>The nearest place to the wished one that is free, or the wished one.</summary>
    /// <param name="body">What the thing takes up and hides, around its feet.</param>
    public static Vector2 Near(Vector2 wish, Rect body)
    {
        if (IsFree(wish, body))
            return wish;

        for (float distance = Step; distance <= Furthest; distance += Step)
        {
            // Towards the viewer first: what stands in front hides nothing.
            for (float degrees = 0f; degrees < 360f; degrees += DegreesApart)
            {
                var place = wish + distance * Vector2.FromAngle(degrees - 90f);
                if (IsFree(place, body))
                    return place;
            }
        }
        return wish;
    }

    public static bool IsFree(Vector2 feet, Rect body)
    {
        if (GameServices.Get<IDungeonService>() is { } dungeon
            && !(dungeon.IsWalkable(feet) && dungeon.IsWalkable(feet + new Vector2(body.XMin, 0f)) && dungeon.IsWalkable(feet + new Vector2(body.XMax, 0f))))
            return false;

        return Physics.FindInRect(new Rect(feet + body.Min, body.Size), s_Usable, s_Touched) == 0 && !IsHidden(feet);
    }

    private static bool IsHidden(Vector2 feet)
    {
        Physics.FindInRect(new Rect(feet.X - Widest / 2f, feet.Y - Tallest, Widest, Tallest), s_Usable, s_Touched);
        foreach (var collider in s_Touched)
        {
            if (collider.SceneObject.GetInParents<IInteractable>().OrNone() is { } thing && thing.HiddenGround.Contains(feet - thing.Transform.Position))
                return true;
        }

        return false;
    }
}
