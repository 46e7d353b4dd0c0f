using Veyldrift.Combat;

namespace Veyldrift.Contracts;

public interface ICombatComponents
{
    /// <summary>Lets the object carry statuses; one that already can keeps its receiver.</summary>
    IStatusReceiver? AttachStatus(SceneObject? body);
}
