/*
 * Spawns enemies into pooled bodies, keeps the lists of who lives and who can be targeted, and
 * announces spawns and deaths. SpawnInternal activates a body from TakeShell and enters it in
 * m_Live, which the tick loops walk until it is released, and in m_Living, which it leaves at its
 * death. m_Targetable is drawn from m_Living: rebuilt after the bodies have ticked, and adjusted
 * at spawns and deaths in between. OnCreated must run before any spawn, as it makes the pool's
 * root.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

/// <summary>Every enemy of the world: it takes them out of a pool, ticks them and tells who lives.</summary>
public sealed partial class EnemyService : Component, IEnemyService
{
    private const int UsualCount = 64;

    /// <summary>Sets the affixes of a floor apart from all else that its seed decides.</summary>
    private const int AffixSalt = 0x3E11E7;

    private readonly List<EnemyController> m_Living = new(UsualCount);
    private readonly List<IEnemy> m_Targetable = new(UsualCount);
    private readonly Subscriptions m_Heard = new();
    /// <summary>
    /// The shared generator serves until a floor starts; OnFloorStarted then puts a new one in its
    /// place.
    /// </summary>
    private Rng m_AffixRng = Rng.Shared;

    public event Action<IEnemy>? Died;

    public event Action<IEnemy>? Spawned;

    public IReadOnlyList<IEnemy> Alive => m_Targetable;

    /// <summary>Also those that cannot be targeted, in the order of their spawning.</summary>
    public IReadOnlyList<EnemyController> AliveControllers => m_Living;

    public int AliveCountingForRoom { get; private set; }

    public EnemyAfterimages Ghosts { get; private set; } = null!;

    internal static Guard Guard { get; } = new("Enemies");

    /// <summary>Options that nobody has filled in mean an ordinary enemy, which counts for its room and drops loot.</summary>
    public IEnemy? Spawn(EnemyDef? def, Vector2 position, EnemySpawnOptions options)
    {
        // Only wholly empty options are filled in. Whoever sets a single field must also set
        // CountsForRoom and DropsLoot if they are wanted.
        if (options == default)
            options = new EnemySpawnOptions { CountsForRoom = true, DropsLoot = true };
        return SpawnInternal(def, position, options, SpawnVariant.Default);
    }

    public EnemyController? SpawnInternal(EnemyDef? def, Vector2 position, EnemySpawnOptions options, SpawnVariant variant)
    {
        if (def is null)
        {
            Guard.WarnOnce("Spawn called with a null EnemyDef.");
            return null;
        }

        // The variant has the last word: ForceNonElite overrules the options, and the affix is
        // then cleared below.
        options.Elite &= !variant.ForceNonElite;
        if (!options.Elite)
            options.Affix = EliteAffix.None;
        else if (options.Affix == EliteAffix.None)
            options.Affix = (EliteAffix)m_AffixRng.Range((int)EliteAffix.Vampiric, (int)EliteAffix.Arcane + 1);
        // A factor of zero or less counts as 1, so a field left blank does not shrink the body or
        // its health to nothing.
        variant.ScaleMul = variant.ScaleMul > 0f ? variant.ScaleMul : 1f;
        variant.HealthMul = variant.HealthMul > 0f ? variant.HealthMul : 1f;

        var enemy = TakeShell();
        try
        {
            enemy.Activate(def, position, options, variant, options.Parent.OrNone() ?? WorldRoot());
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            // A body that failed halfway through its activation is destroyed rather than pooled.
            // The lists are filled only after Activate, so none of them holds it.
            enemy.SceneObject.Destroy();
            return null;
        }

        m_Live.Add(enemy);
        m_Living.Add(enemy);
        // Entered now, so that Alive shows it before the next rebuild.
        if (enemy.IsTargetable)
            m_Targetable.Add(enemy);
        Recount();
        // Comes last, so that listeners find the lists and the room's count already up to date.
        Spawned.Deliver(enemy);
        return enemy;
    }

    public IEnemy? Nearest(Vector2 position, float maxDistance, bool requireLineOfSight = false)
    {
        // Distances are compared squared, and a limit of zero or less means none. With a limit of
        // 5, best starts at 25, and an enemy exactly 5 away is not found.
        float best = maxDistance > 0f ? maxDistance * maxDistance : float.PositiveInfinity;
        EnemyController? nearest = null;
        foreach (var enemy in m_Living)
        {
            if (!enemy.Exists() || !enemy.IsTargetable)
                continue;

            float distance = (enemy.Center - position).LengthSquared;
            // The line of sight is tested only for an enemy nearer than the best so far. At equal
            // distance the one spawned earlier wins.
            if (distance >= best || (requireLineOfSight && !CombatUtil.LineOfSight(position, enemy.Center)))
                continue;

            best = distance;
            nearest = enemy;
        }

        return nearest;
    }

    public void KillAll(bool silent)
    {
        // Works on a copy, because a death takes its enemy out of m_Living through NotifyDeath
        // while the loop runs.
        using var doomed = Borrowed<EnemyController>.CopyOf(m_Living);
        foreach (var enemy in doomed.Items)
        {
            // Asked again for each one, as an earlier kill may have felled or removed it
            // meanwhile.
            if (enemy.Exists() && enemy.IsLiving)
                Guard.Try((enemy, silent), static it => it.enemy.KillFromService(it.silent), "kill");
        }
    }

    public void Despawn(IEnemy? enemy)
    {
        if (enemy is EnemyController body && body.Exists())
            Guard.Try(body, static body => body.DespawnImmediate(), "despawn");
    }

    public void DespawnAll()
    {
        // Taken from m_Live, so that the dying go too. It is a copy because Release compacts
        // m_Live at once outside a tick.
        using var all = Borrowed<EnemyController>.CopyOf(m_Live);
        foreach (var enemy in all.Items)
            Despawn(enemy);

        Ghosts.Clear();
    }

    /// <summary>The body has died. It stays among the ticked ones for as long as its death is shown.</summary>
    internal void NotifyDeath(EnemyController enemy)
    {
        // Release reports the body again after its death was shown; the second call finds nothing
        // to remove and stops here.
        if (!m_Living.Remove(enemy))
            return;

        m_Targetable.Remove(enemy);
        Recount();
    }

    internal void RaiseDied(EnemyController enemy) => Died.Deliver(enemy);

    protected override void OnCreated()
    {
        m_PoolRoot = new SceneObject("EnemyPool", SceneObject) { Active = false };
        Ghosts = new EnemyAfterimages(new SceneObject("EnemyGhosts", SceneObject));
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<DamageTakenEvent>(OnDamageTaken);
        m_Heard.Listen<FloorStartedEvent>(OnFloorStarted);
        m_Heard.Listen<GameStateChangedEvent>(OnGameStateChanged);
    }

    protected override void OnDisabled() => m_Heard.Clear();

    private static SceneObject? WorldRoot() => GameServices.Get<IGameFlow>()?.WorldRoot.OrNone();

    private static void OnDamageTaken(DamageTakenEvent taken)
    {
        // Only damage that got through to the players' side counts, and only while its source
        // still exists.
        if (taken.Target.Team != Team.Player || taken.Result.Total <= 0f || !taken.Info.Source.Exists())
            return;

        var attacker = taken.Info.Source.Get<EnemyController>();
        // A shot can land after its shooter has died, and then earns it nothing.
        if (attacker.Exists() && attacker.IsLiving)
            attacker.OnDealtDamageToPlayer(taken.Result.Total);
    }

    /// <summary>The same floor gives the same affixes to the same elites.</summary>
    private void OnFloorStarted(FloorStartedEvent started) =>
        m_AffixRng = new Rng(GameServices.Get<IRunService>()?.HostRun is { } run ? run.FloorSeed ^ AffixSalt : Rng.Shared.Range(0, int.MaxValue));

    private void OnGameStateChanged(GameStateChangedEvent changed)
    {
        if (changed.To is GameState.Title or GameState.Hub)
            DespawnAll();
    }

    private void Recount()
    {
        AliveCountingForRoom = 0;
        foreach (var enemy in m_Living)
        {
            // A destroyed body can stay in m_Living until the next tick sweeps it out, so it is
            // passed over here.
            if (enemy.Exists() && enemy.CountsForRoom)
                AliveCountingForRoom++;
        }
    }
}
