/*
 * Gives tests an IPlayer whose state they set directly, while damage and healing go through a real
 * Health bound to a real StatSheet. SpawnHost and SpawnFriend also put the hero in its Party seat,
 * where other code looks it up. ModifyOutgoing and NotifyHitLanded pass hits on to whoever
 * subscribed to the two events.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>A hero with real health and stats that stands where it is put and does nothing by itself.</summary>
public sealed class FakeHero : Component, IPlayer
{
    public event Func<DamageInfo, IDamageable?, DamageInfo>? OutgoingDamageModifiers;
    public event Action<DamageInfo, DamageResult, IDamageable?>? HitLanded;

    /// <summary>
    /// Null until OnCreated has added it, and IsAlive and GrantArrivalGrace read it without a
    /// check.
    /// </summary>
    public Health Health { get; private set; } = null!;
    public StatSheet Stats { get; } = new();
    public string ClassId { get; set; } = "knight";
    public ClassDef? Class { get; set; }
    public Vector2 Position => Transform.Position;
    public Vector2 Velocity { get; set; }
    public Vector2 AimDirection { get; set; } = Vector2.Right;
    public Transform? AimTarget { get; set; }
    public Vector2? Cursor { get; set; }
    public float Energy { get; set; }
    public float MaxEnergy { get; set; }
    /// <summary>
    /// Made with Of, so it is not registered as a service. A test casts it to Fake to set answers
    /// or read its calls.
    /// </summary>
    public IWeaponHolder Weapons { get; } = Fake.Of<IWeaponHolder>();
    public ISkillCaster Skill { get; } = Fake.Of<ISkillCaster>();
    public bool IsDashing { get; set; }
    public bool IsCarried { get; set; }
    public int DashCharges { get; set; }
    public float DashCooldown01 { get; set; }
    public int BonusDashCharges { get; set; }
    public bool IsAlive => Health.IsAlive;
    public bool ControlsLocked { get; set; }
    public IInteractable? CurrentInteractable { get; set; }
    public bool IsUseReady { get; set; } = true;
    public SceneObject VisualRoot => SceneObject;
    public SpriteRenderer? BodyRenderer { get; set; }

    public SpriteRenderer? FrontRenderer => BodyRenderer;

    /// <summary>How many listen to its hits or change them.</summary>
    public int HandlerCount => (HitLanded?.GetInvocationList().Length ?? 0) + (OutgoingDamageModifiers?.GetInvocationList().Length ?? 0);

    public static FakeHero SpawnHost(Vector2 at = default)
    {
        var hero = new SceneObject("Host", null, at).Add<FakeHero>();
        Party.Own.Hero = hero;
        return hero;
    }

    public static FakeHero SpawnFriend(Vector2 at = default)
    {
        var hero = new SceneObject("Companion", null, at).Add<FakeHero>();
        Party.Friend.Hero = hero;
        return hero;
    }

    public bool TryGetCursorAimPoint(out Vector2 point)
    {
        point = Cursor ?? default;
        return Cursor.HasValue;
    }

    public bool TrySpendEnergy(float amount)
    {
        // The exact amount can be spent: with 5 left, 5 succeeds and leaves 0, while 6 is refused
        // and takes nothing.
        if (amount > Energy)
            return false;

        Energy -= amount;
        return true;
    }

    /// <summary>
    /// MaxEnergy starts at 0, so a test must raise it first: with Energy 3 and no maximum set,
    /// adding 5 gives 0.
    /// </summary>
    public void AddEnergy(float amount) => Energy = MathF.Min(MaxEnergy, Energy + amount);

    public void AddDashCharges(int delta) => BonusDashCharges += delta;

    public bool RefundDash(int count) => false;

    public void Teleport(Vector2 position) => Transform.Position = position;

    public void GrantArrivalGrace(float seconds) => Health.GrantInvulnerability(seconds);

    public DamageInfo ModifyOutgoing(DamageInfo info, IDamageable? target)
    {
        // Each handler gets what the one before it returned. Invoking the event directly would
        // hand all of them the first info and keep only the last result. Without handlers the info
        // comes back unchanged.
        foreach (var modify in Delegate.EnumerateInvocationList(OutgoingDamageModifiers))
            info = modify(info, target);
        return info;
    }

    public void NotifyHitLanded(DamageInfo info, DamageResult result, IDamageable? target) => HitLanded?.Invoke(info, result, target);

    protected override void OnCreated()
    {
        Health = SceneObject.Add<Health>();
        Health.Team = Team.Player;
        // The base value comes before BindStats, so that Health is bound to a sheet that already
        // holds 100.
        Stats.SetBase(StatType.MaxHealth, 100f);
        Health.BindStats(Stats, invulnerabilityOnHit: 0f);
    }
}
