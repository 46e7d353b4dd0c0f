using Veyldrift.Contracts;

namespace Veyldrift.Net.Mirror;

// What of the scene is meant for the guest, and what of it moves with the guest's own hero.
public sealed partial class MirrorCapture
{
    private const int LongestChain = 3;

    private bool IsInInterest(Node node)
    {
        if (Interest.Width <= 0f)
            return true;

        return node.Kind switch
        {
            NodeKind.Tilemap => true,
            NodeKind.Group   => Interest.Contains(node.Key.Transform.Position),
            NodeKind.Light   => Touches(new Bounds(node.Key.Transform.Position, 2f * ((Light)node.Key).OuterRadius * Vector2.One)),
            _                => Touches(node.Renderer!.Bounds),
        };
    }

    /// <summary>
    /// It has gone where the guest does not see, but the guest would still see it where it was last. Whoever walks away from a partner
    /// must not find a statue of them there.
    /// </summary>
    private bool IsLeftBehind(Node node) =>
        Interest.Contains(node.Position) && (node.Flags & NodeFlags.AtGuest) == 0 &&
        node.Kind is NodeKind.Group or NodeKind.Sprite or NodeKind.Light or NodeKind.Text;

    private bool Touches(Bounds box) => new Bounds(Interest.Center, Interest.Size).Intersects(box);

    private bool IsVisible(Node node)
    {
        if (node.IsBody && IsOnGuest(node))
            return false;
        if (node.Shot.OrNone() is { GuestDrawn: true } && IsGuestShot(node))
            return false;

        if (node.Seat.Exists())
        {
            if (node.Seat.HostOnly && !IsAtGuest(node))
                return false;
            if (node.Seat.GuestOnly && node.Kind == NodeKind.Light)
                return node.Key.SceneObject.IsActiveInScene;
        }

        return node.Kind switch
        {
            NodeKind.Group  => node.Key.SceneObject.IsActiveInScene,
            NodeKind.Sprite => node.Key.IsActiveAndEnabled && ((SpriteRenderer)node.Key).Sprite.Exists(),
            _               => node.Key.IsActiveAndEnabled,
        };
    }

    private bool IsGuestShot(Node node) =>
        node.Shot.Exists() && node.Shot.Alive && GuestHero.Exists() && node.Shot.Source == GuestHero;

    private bool IsAtGuest(Node node)
    {
        var hero = node.Bound.OrNone()?.Hero;
        if (!hero.Exists())
            return false;

        if (hero != node.JudgedHero || GuestHero != node.JudgedGuest)
        {
            node.JudgedHero = hero;
            node.JudgedGuest = GuestHero;
            node.IsAtGuest = LeadsToGuest(node.Bound!);
        }

        return node.IsAtGuest;
    }

    /// <summary>An effect may follow another effect, which follows the hero.</summary>
    private bool LeadsToGuest(HeroBound binding)
    {
        for (int link = 0; link < LongestChain; link++)
        {
            var hero = binding.Hero;
            if (!hero.Exists() || !GuestHero.Exists())
                return false;
            if (hero.SceneObject.IsAtOrBelow(GuestHero))
                return true;

            var next = hero.SceneObject.GetInParents<HeroBound>();
            if (!next.Exists() || next == binding)
                return false;
            binding = next;
        }

        return false;
    }

    /// <summary>It hangs on the guest's hero, or follows it.</summary>
    private bool MovesWithGuest(Node node) => IsAtGuest(node) || IsOnGuest(node);

    private bool IsOnGuest(Node node) => GuestHero.Exists() && node.Key.SceneObject.IsAtOrBelow(GuestHero);

    private Vector2 OriginOf(Node node) => GuestHero.Exists() && MovesWithGuest(node) ? GuestHero.Transform.Position : Vector2.Zero;
}
