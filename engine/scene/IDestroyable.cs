namespace Veyldrift.Engine;

/// <summary>Something that can be destroyed while others still hold it; ask <see cref="Existence.Exists"/> before using it.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}
