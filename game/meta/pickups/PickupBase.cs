using Veyldrift.Contracts;

namespace Veyldrift.Meta;

/// <summary>Loot on the floor: it flies out of its source, bounces, and waits for the hero whom it belongs to.</summary>
public abstract partial class PickupBase : Component, IPoolable
{
    /// <summary>In play: spawned, and neither collected nor swept away.</summary>
    public bool Live { get; private set; }

    /// <summary>The point of the floor that it lies on or flies over.</summary>
    public Vector2 FloorPosition => Ground;

    protected LootService Service { get; private set; } = null!;

    /// <summary>Seconds since the launch. Nothing can be taken in the instant in which it appears.</summary>
    protected float Age { get; private set; }

    void IPoolable.OnSpawned() => Live = true;

    void IPoolable.OnDespawned()
    {
        if (!Live)
            return;

        Live = false;
        ShowToEveryone();
        ReturnBeam();
        OnRelease(destroying: false);
        Service.Unregister(this);
        IsFriends = false;
    }

    protected sealed override void OnTick(float deltaTime)
    {
        if (Live && deltaTime > 0f)
            Tick(deltaTime);
    }

    protected sealed override void OnDestroyed()
    {
        if (!Live)
            return;

        Live = false;
        OnRelease(destroying: true);
        Service.Unregister(this);
    }

    /// <summary>Every frame while it is live and game time passes.</summary>
    protected virtual void Tick(float deltaTime) => TickMotion(deltaTime);

    /// <summary>It leaves the floor: the place to forget what it held.</summary>
    protected virtual void OnRelease(bool destroying) { }

    protected virtual void OnLanded() { }
}
