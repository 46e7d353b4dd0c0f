using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

/// <summary>A real hero who keeps walking in a circle, and strikes at whoever it is shown.</summary>
internal static class Stroller
{
    private const float RoundSeconds = 6f;

    /// <summary>The second hero's seat takes its wishes from anyone, and so from this scene.</summary>
    /// <param name="foe">Where to aim; none holds the fire.</param>
    public static PlayerController Spawn(Vector2 middle, float radius, Func<Vector2?> foe)
    {
        var hero = new PlayerFactory().SpawnFriend("knight", middle, null, Wish);
        Party.Friend.Hero = null;
        Party.Own.Hero = hero;
        return hero;

        PlayerIntent Wish()
        {
            var here = Party.Own.Hero.OrNone()?.Position ?? middle;
            var way = middle + radius * Vector2.FromAngle(360f / RoundSeconds * Clock.Time) - here;
            var aim = foe() is { } target ? (target - here).Normalized : Vector2.Zero;
            return new PlayerIntent { Move = way.Limited(0.6f), Aim = aim, AimActive = aim != Vector2.Zero, Fire = aim != Vector2.Zero };
        }
    }
}
