using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>What scene objects, components and assets share: an identity and an end.</summary>
public abstract class EngineObject : IDestroyable
{
    private static int s_LastId;

    private Life m_Life;

    /// <summary>The id of the newest thing. Whatever has a greater one was made after this.</summary>
    public static int LastId => s_LastId;

    private enum Life : byte { Alive, Destroyed, Gone }

    /// <summary>Counted up from 1 and never used again; also the hash code.</summary>
    public int Id { get; } = Interlocked.Increment(ref s_LastId);

    public bool IsDestroyed => m_Life != Life.Alive;

    /// <summary>Guards a setter: false once destroyed, and throws from the frame after the clean-up.</summary>
    internal bool CanWrite => m_Life == Life.Alive || Read(false);

    /// <summary>Gone at once; the hooks follow in the frame's clean-up.</summary>
    public void Destroy()
    {
        if (m_Life == Life.Alive)
            Withdraw();
    }

    /// <summary>Destroys it after the given seconds of game time; 0 is the end of this frame.</summary>
    public void Destroy(float delay) => Scene.DestroyLater(this, delay);

    public sealed override int GetHashCode() => Id;

    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);

    /// <summary>Guards a getter: throws from the frame after the clean-up.</summary>
    internal T Read<T>(T value)
    {
        if (m_Life == Life.Gone)
            ThrowDestroyed();
        return value;
    }

    /// <summary>Leaves the scene at once.</summary>
    internal abstract void Withdraw();

    /// <summary>The first pass of the clean-up, over everything destroyed; <see cref="CleanUp"/> is the second.</summary>
    internal virtual void PrepareCleanUp() { }

    internal virtual void CleanUp() { }

    internal void MarkDestroyed()
    {
        m_Life = Life.Destroyed;
        Scene.QueueCleanUp(this);
    }

    internal virtual void MarkGone() => m_Life = Life.Gone;

    [DoesNotReturn]
    private void ThrowDestroyed() => throw new DestroyedException(this);
}
