using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>What makes one boss unlike all others: its controller and its attacks call these hooks at fixed moments of the fight.</summary>
internal abstract class BossFlair
{
    private const int MostSummons = 8;

    protected BossController Boss { get; private set; } = null!;

    /// <summary>A factor on the pause between two attacks, kept within 0.3 and 3.</summary>
    public virtual float IntervalMultiplier => 1f;

    /// <summary>A factor on its speed; at 0 it stands still.</summary>
    public virtual float MoveMultiplier => 1f;

    protected float MaxHealth => Boss.Health.Max;

    protected float HealthFraction => Boss.Health.Normalized;

    /// <summary>It neither attacks nor reels, and so is free for something of its own.</summary>
    protected bool Calm => Boss.State is BossState.Idle or BossState.Recovering;

    protected bool Fighting => Boss.State is not (BossState.Inactive or BossState.Intro or BossState.Dead);

    public void Bind(BossController boss) => Boss = boss;

    /// <summary>Before its introduction.</summary>
    public virtual void OnSpawned() { }

    /// <summary>The introduction is over.</summary>
    public virtual void OnFightStarted() { }

    /// <summary>Never called for phase 0, with which the fight starts.</summary>
    public virtual void OnPhaseEntered(int phase) { }

    public virtual void OnEnraged() { }

    /// <summary>Every frame of the fight, except while it changes its phase.</summary>
    public virtual void Tick(float deltaTime) { }

    public virtual void OnDeath() { }

    /// <summary>It leaves without a death.</summary>
    public virtual void OnDespawn() { }

    /// <summary>Keeps an attack out of the next choice. One that was queued is not asked about.</summary>
    public virtual bool BlocksAttack(BossAttackDef attack) => false;

    public virtual void OnAttackStarted(BossAttackDef attack) { }

    /// <summary>An attack that is cut short does not report.</summary>
    public virtual void OnAttackFinished(BossAttackDef attack) { }

    /// <summary>Rewrites a hit on the boss.</summary>
    public virtual DamageInfo FilterIncoming(DamageInfo info) => info;

    public virtual void OnDamaged(DamageInfo info, DamageResult result) { }

    /// <summary>Changes a hit that the boss makes; it belongs to no attack if the body or this flair deals it.</summary>
    public virtual void ModifyDamage(BossAttackDef? attack, ref DamageInfo info) { }

    /// <summary>The boss has hurt the hero whom it hunts.</summary>
    public virtual void OnPlayerHit(DamageInfo info, DamageResult result) { }

    /// <summary>Every frame of a charge.</summary>
    public virtual void OnChargeStep(Vector2 position, Vector2 direction) { }

    /// <summary>A charge ended at a wall.</summary>
    public virtual void OnWallImpact(Vector2 point, Vector2 direction) { }

    public virtual void OnSlam(Vector2 center, float radius) { }

    /// <summary>A jump ended.</summary>
    public virtual void OnLanded(Vector2 center, float radius) { }

    public virtual void OnTeleported(Vector2 from, Vector2 to) { }

    /// <summary>A drop of a rain was announced.</summary>
    public virtual void OnRainDrop(Vector2 center, float radius, float delay) { }

    public virtual void OnHazardSpawned(SceneObject? zone, Vector2 center, float radius, float duration) { }

    /// <summary>The shield that an attack raised broke.</summary>
    public virtual void OnShieldBroken() { }

    /// <summary>The shield of its own health is used up.</summary>
    public virtual void OnArmorBroken() { }

    /// <summary>Calls up to that many minions around a point, and tells how many came.</summary>
    /// <param name="summonId">None for those that the boss usually calls.</param>
    protected int SpawnAdds(int count, Vector2 around, float spread, string? summonId = null)
    {
        if (BossSummons.Pick(Boss, summonId) is not { } kind)
            return 0;

        int spawned = 0;
        for (int left = Math.Min(count, MostSummons - Boss.AliveSummons); left > 0; left--)
        {
            var point = Boss.FindFreePoint(around + Boss.Rng.InsideUnitCircle() * spread, 0.35f, spread);
            if (Boss.Summon(kind, point).Exists())
                spawned++;
        }

        return spawned;
    }

    /// <summary>Leaves a patch that hurts whoever stands in it.</summary>
    protected void Pool(Vector2 center, float radius, float seconds, float raw, Element element, Color color, string fxKey) =>
        Pool(center, radius, seconds, PoolHit(raw, element), color, fxKey);

    protected void Pool(Vector2 center, float radius, float seconds, DamageInfo tick, Color color, string fxKey) =>
        Boss.SpawnZone(center, radius, seconds, tick, tickInterval: 0.5f, color, fxKey);

    protected DamageInfo PoolHit(float raw, Element element)
    {
        const DamageFlags Lingering = DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.Hazard;
        return Boss.MakeDamage(raw, element, Lingering, Vector2.Down, knockback: 0f, attack: null, applyProfileStatus: true);
    }

    /// <summary>Announces an explosion.</summary>
    protected void Blast(
        Vector2 center, float radius, float delay, float raw, Element element, float knockback, Color color, string fxKey,
        bool profileStatus)
    {
        var hit = Boss.MakeDamage(raw, element, DamageFlags.Explosion, Vector2.Down, knockback, attack: null, profileStatus);
        Boss.DelayedBlast(center, radius, delay, hit, color, fxKey);
    }

    /// <summary>Three shots, the middle one at the hero.</summary>
    protected void Fan(
        float degrees, float speed, string spriteKey, Color color, float raw, float homing = 0f, float lifetime = 4f, float scale = 1f)
    {
        float middle = Boss.DirToPlayer.Angle;
        for (int side = -1; side <= 1; side++)
        {
            var direction = Vector2.FromAngle(middle + side * degrees);
            Boss.Fire(Boss.ShotOrigin, direction, speed, spriteKey, color, raw, homing, lifetime, scale, light: side == 0);
        }
    }

    /// <summary>The value for the first phase, the second, or all later ones.</summary>
    protected float ByPhase(float first, float second, float later) => Boss.Phase switch
    {
        <= 0 => first,
        1    => second,
        _    => later,
    };

    /// <summary>A random point at most that far from the hero, and away from the arena's edge by the margin.</summary>
    protected Vector2 SpotNearHero(float spread, float margin) =>
        Boss.ClampToArena(Boss.PlayerPosition + Boss.Rng.InsideUnitCircle() * spread, margin);

    /// <summary>For a special that comes round again and again: it waits until the boss is calm and its hero lives.</summary>
    protected bool IsDue(ref Countdown timer, float deltaTime)
    {
        timer.Tick(deltaTime);
        return timer.IsOver && Calm && Boss.PlayerAlive;
    }

    /// <summary>Colours the body, the more the larger the share.</summary>
    protected void Glow(Color color, float share) => Boss.Figure.SetTintTarget(Color.Lerp(Boss.Figure.BaseTint, color, share));

    /// <summary>The current phase's first attack of the kind comes next, if it has one.</summary>
    protected void QueueFirst(BossAttackKind kind) => Boss.Brain.QueueAttack(Boss.Brain.FindAttack(kind));
}
