namespace Veyldrift.Engine;

/// <summary>The base of every interface that components implement, so that <see cref="Existence.Exists"/> is offered on it.</summary>
public interface ISceneThing : IDestroyable
{
    SceneObject SceneObject { get; }

    Transform Transform { get; }
}
