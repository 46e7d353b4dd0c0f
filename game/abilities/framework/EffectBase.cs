using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>
/// One passive power of one hero: a class passive, keystone, set bonus, unique item, relic or boon. A concrete effect says in
/// <see cref="OnActivate"/> what it listens to and changes. All of that is undone by itself when the effect ends, the latest first.
/// </summary>
internal abstract partial class EffectBase : IDisposable, ITickable
{
    private readonly List<Action> m_Cleanup = new(6);

    /// <summary>Taken from the hero, who may be gone when the effect ends.</summary>
    private StatSheet m_Stats = null!;

    public string Key { get; private set; } = "";

    public bool IsDisposed { get; private set; }

    public bool OwnerGone => !Player.Exists();

    protected IPlayer Player { get; private set; } = null!;

    protected Health PlayerHealth { get; private set; } = null!;

    /// <summary>1 or more.</summary>
    protected int Stacks { get; private set; } = 1;

    /// <summary>The effect has not ended, and its hero exists.</summary>
    protected bool Valid => !IsDisposed && Player.Exists();

    /// <summary>The hero can act: it is neither gone nor dead.</summary>
    protected bool Alive => !IsDisposed && PlayerUtil.Alive(Player);

    protected Vector2 Center => PlayerUtil.Center(Player);

    /// <summary>The usual base of an effect's damage: it follows the hero's weapon and the depth of the run.</summary>
    protected float WeaponDamage => Power.Weapon(Player);

    /// <summary>Every further stack adds three quarters of the first.</summary>
    protected float StackScale => Power.StackScale(Stacks);

    /// <summary>What makes an effect come more often: stacks do, but never more than twice as often.</summary>
    protected float HasteScale => MathF.Min(StackScale, 2f);

    protected float MaxHealth => PlayerHealth.Max;

    protected float HealthFraction => PlayerHealth.Normalized;

    /// <summary>The hero is the online guest's, whose own game draws this effect as well.</summary>
    private bool IsGuestDrawn => Party.Friend.IsOnline && Party.IsFriend(Player) && EffectRegistry.IsPredicted(Key);

    public void Activate(string key, IPlayer player, int stacks)
    {
        Key = key;
        Player = player;
        PlayerHealth = player.Health;
        m_Stats = player.Stats;
        Stacks = Math.Max(1, stacks);
        OnActivate();
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;

        IsDisposed = true;
        Delivery.Deliver(static effect => effect.OnDispose(), this);
        for (int index = m_Cleanup.Count - 1; index >= 0; index--)
            m_Cleanup[index].Deliver();
        m_Cleanup.Clear();
        ClearBuff();
        GoDark();
    }

    void ITickable.Tick(float deltaTime)
    {
        if (!Valid)
            return;

        using var scope = Predicted();
        OnTick(deltaTime);
    }

    protected abstract void OnActivate();

    /// <summary>Every frame of game time after <see cref="EnableTick"/>, also while the hero is dead.</summary>
    protected virtual void OnTick(float deltaTime) { }

    /// <summary>Runs before the hooks are undone; for what no hook takes care of, such as a light that follows the hero.</summary>
    protected virtual void OnDispose() { }

    /// <inheritdoc cref="PlayerUtil.Muzzle"/>
    protected Vector2 Muzzle(Vector2 way) => PlayerUtil.Muzzle(Player, way);

    /// <summary>
    /// Open around what the effect shows or plays, unless in <see cref="OnTick"/> or <see cref="OnOwnDash"/>, where it is open already:
    /// the guest is then not sent what it draws itself.
    /// </summary>
    protected NetHooks.TurnScope Predicted() => NetHooks.Predicted(IsGuestDrawn);
}
