using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>
/// What all of a hero's weapons share: the fire button, the cooldown and the energy, the weapon's pose in the hand and the making of its
/// hits. The slots call it, and they catch what it throws.
/// </summary>
/// <param name="pivot">The hero's hand.</param>
/// <param name="renderer">Draws the weapon under the pivot.</param>
public abstract partial class WeaponController(WeaponDef def, IPlayer owner, Transform? pivot, SpriteRenderer? renderer) : IWeaponController
{
    private const float PressLastsSeconds = 0.12f;
    private const float DrawSeconds = 0.15f;
    private const float MostLatenessMadeUpSeconds = 0.05f;
    private const float OutOfEnergySeconds = 0.3f;

    // Below 0 it tells for how long the weapon has been ready.
    private float m_Cooldown;
    private Countdown m_Press;
    private bool m_IsEquipped;
    private bool m_IsDisposed;

    /// <summary>From 0 to 1, for the weapons that are charged.</summary>
    public virtual float Charge01 => 0f;

    protected WeaponDef Def { get; } = def;

    protected WeaponSignature Signature => Def.Signature;

    protected IPlayer Owner { get; } = owner;

    protected SceneObject? OwnerObject => Owner.OrNone()?.SceneObject;

    protected bool OwnerAlive => Owner.Exists() && Owner.IsAlive;

    protected bool OwnerLocked => !Owner.Exists() || Owner.ControlsLocked;

    /// <summary>Of length 1.</summary>
    protected Vector2 Aim { get; private set; } = Vector2.Right;

    protected bool Ready => m_Cooldown <= 0f;

    /// <summary>Seconds from one attack to the next.</summary>
    protected float Interval => 1f / DamageCalc.FireRate(Def, Owner);

    public void Tick(bool fireHeld, bool firePressed, Vector2 aimDirection, float deltaTime)
    {
        if (m_IsDisposed)
            return;

        if (aimDirection.Normalized is var aim && aim != Vector2.Zero)
            Aim = aim;
        m_Cooldown = MathF.Max(-1f, m_Cooldown - deltaTime);
        if (firePressed)
            m_Press.Start(PressLastsSeconds);
        else
            m_Press.Tick(deltaTime);

        bool canAct = OwnerAlive;
        OnTick(canAct && fireHeld, canAct && firePressed, canAct && (fireHeld || m_Press.IsRunning), deltaTime);
    }

    public void OnEquip()
    {
        if (m_IsDisposed)
            return;

        m_IsEquipped = true;
        ConsumeBuffer();
        Hold(DrawSeconds);
        OnEquipped();
    }

    public void OnUnequip()
    {
        if (!m_IsEquipped)
            return;

        m_IsEquipped = false;
        SetWeaponScale(1f);
        OnUnequipped();
    }

    public void Dispose()
    {
        if (m_IsDisposed)
            return;

        OnUnequip();
        m_IsDisposed = true;
        OnDisposed();
        GC.SuppressFinalize(this);
    }

    /// <param name="wantsFire">The button is held, or was pressed a moment ago while the weapon was not ready.</param>
    protected abstract void OnTick(bool held, bool pressed, bool wantsFire, float dt);

    protected virtual void OnEquipped() { }

    /// <summary>Ends a running attack.</summary>
    protected virtual void OnUnequipped() { }

    protected virtual void OnDisposed() { }

    /// <summary>A press starts only one attack: every weapon calls this when it begins one.</summary>
    protected void ConsumeBuffer() => m_Press.Stop();

    /// <summary>An attack that came a little late shortens the next wait, so that the rhythm holds at any frame rate.</summary>
    protected void BeginCooldown(float seconds) =>
        m_Cooldown = (seconds > 0f ? seconds : Interval) + MathF.Max(m_Cooldown, -MostLatenessMadeUpSeconds);

    /// <summary>What every blow begins with. Returns the seconds until the next one.</summary>
    protected float BeginBlow(out bool isDrawCut)
    {
        ConsumeBuffer();
        float seconds = SignatureInterval(Interval);
        BeginCooldown(seconds);
        isDrawCut = TakeDrawCut();
        return seconds;
    }

    /// <summary>False, with a click and a rest, when the hero has too little energy.</summary>
    protected bool TryPayEnergy(float multiplier = 1f)
    {
        float cost = multiplier * DamageCalc.EnergyCost(Def, Owner);
        if (cost <= 0f || (Owner.Exists() && Owner.TrySpendEnergy(cost)))
            return true;

        WeaponFeedback.NoEnergy(HandPos);
        ConsumeBuffer();
        Hold(OutOfEnergySeconds);
        return false;
    }

    private void Hold(float seconds) => m_Cooldown = MathF.Max(m_Cooldown, seconds);
}
