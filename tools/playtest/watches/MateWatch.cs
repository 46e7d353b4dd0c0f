using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Playtest;

/// <summary>On the host of an online game: the guest's own hero has gone where its copy here cannot follow, and will be thrown back.</summary>
internal sealed class MateWatch(Session session) : Watch(session)
{
    private const float FarApart = 1.8f;

    // Of the game's time: while it stands still or a frame takes long, the copy cannot follow.
    private const double MomentSeconds = 0.5;

    private double m_TogetherAt;

    public override void Look()
    {
        bool isApart = CoopState.CompanionOnline && CoopService.Companion.OrNone() is { HostDriven: false, PoseGap: > FarApart }
            && GameServices.Get<ITimeService>() is { IsPaused: false };
        if (!isApart)
            m_TogetherAt = Clock.PreciseTime;
        else if (Clock.PreciseTime - m_TogetherAt > MomentSeconds)
            Report($"The guest's hero has gone where its copy cannot follow: {Describe(CoopService.Companion!)}");
    }

    private static string Describe(PlayerController mate)
    {
        var near = new List<Collider>();
        Physics.FindInCircle(Ways.BodyOf(mate.Position), 0.5f, new QueryFilter(~0, SeesTriggers: false), near);
        var obstacles = near.Where(collider => collider.AttachedBody.OrNone() != mate.SceneObject.Get<PhysicsBody>());
        return $"at {mate.Position}, {mate.PoseGap:0.0} apart, beside [{string.Join(", ", obstacles)}]";
    }
}
