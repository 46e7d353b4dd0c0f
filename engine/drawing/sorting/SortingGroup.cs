namespace Veyldrift.Engine;

/// <summary>Lets all renderers below its object sort among themselves and then count as one thing at the object's place.</summary>
[TemplateSettings]
public sealed class SortingGroup : Component
{
    public SortingLayer SortingLayer { get => Read(field); set => field = CanWrite ? value : field; }

    public int SortingOrder { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Ignores all groups above this one.</summary>
    public bool SortsAtRoot { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Its number while <see cref="DrawOrder"/> sorts, else 0.</summary>
    internal int Number { get; set; }

    /// <summary>The nearest group on the object or above it, passing over those that are switched off.</summary>
    public static SortingGroup? Around(SceneObject? sceneObject)
    {
        for (; sceneObject is not null; sceneObject = sceneObject.Parent)
        {
            if (sceneObject.SortingGroup is { IsDestroyed: false, Enabled: true } group)
                return group;
        }

        return null;
    }

    internal override void OnAttached() => Owner.SortingGroup ??= this;

    internal override void OnDetached() => Owner.SortingGroup = Owner.Get<SortingGroup>();
}
