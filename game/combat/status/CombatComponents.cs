/*
 * Gives a body its status receiver, reusing one that is there or adding a StatusController, and
 * binds only a StatusController to the body's Health.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.CombatSystems;

public sealed class CombatComponents : ICombatComponents
{
    public IStatusReceiver? AttachStatus(SceneObject? body)
    {
        if (!body.Exists())
            return null;

        var receiver = body.Get<IStatusReceiver>().OrNone() ?? body.Add<StatusController>();
        if (receiver is StatusController && body.Get<Health>().OrNone() is { } health)
            health.BindStatus(receiver);
        return receiver;
    }
}
