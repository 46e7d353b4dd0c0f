using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>On the host of an online game: the guest's own hero has gone where its copy here cannot follow, and will be thrown back.</summary>
internal sealed class CopyWatch(Session session) : Watch(session)
{
    private const float MomentSeconds = 0.5f;

    public override void Look()
    {
        if (Party.Friend.IsOnline && CoopService.Friend.OrNone() is { HostDriven: false, ApartFor: > MomentSeconds } friend)
            Report($"The guest's hero has gone where its copy cannot follow: {Describe(friend)}");
    }

    private static string Describe(PlayerController friend)
    {
        var near = new List<Collider>();
        Physics.FindInCircle(Ways.BodyOf(friend.Position), 0.5f, new QueryFilter(~0, SeesTriggers: false), near);
        var obstacles = near.Where(collider => collider.AttachedBody.OrNone() != friend.SceneObject.Get<PhysicsBody>());
        return $"at {friend.Position}, {friend.PoseGap:0.0} apart, beside [{string.Join(", ", obstacles)}]";
    }
}
