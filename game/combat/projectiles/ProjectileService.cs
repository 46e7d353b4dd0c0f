/*
 * Keeps the game's shots in a pool and flies them all from one tick. Launch takes a shot from
 * m_Free, or makes one, numbers it and appends it to m_Active; OnTick looks up the targets once
 * and then moves each shot in short steps. A shot that has ended stays in the list until NoteEnded
 * has raised m_HasEnded and Compact runs, which hands it back to m_Free. While OnTick walks the
 * list by index, m_IsStepping holds Compact back, so places stay put. Game events empty the list
 * or fade the enemy's shots through the same path.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <summary>Every shot of the game, in one list and one loop.</summary>
public sealed partial class ProjectileService : Component, IProjectileService
{
    public const int MaxActive = 1500;

    private const int ReadyAtStart = 128;
    private const int MaxLit = 20;
    private const int MostPopsInOneClear = 40;

    // In a slow frame shots would jump over whoever stands in their way, so they fly it in several steps.
    private const float LongestStepSeconds = 0.02f;

    private readonly Subscriptions m_Heard = new();
    private readonly List<Projectile> m_Active = new(512);
    private readonly Stack<Projectile> m_Free = new(512);
    private SceneObject m_Root = null!;
    /// <summary>
    /// Raised before each launch, so the first shot gets 1 and a reused shot gets a new number
    /// every time it flies.
    /// </summary>
    private int m_LastSerial;
    private int m_LitCount;
    private bool m_HasEnded;
    private bool m_IsStepping;

    public static ProjectileService? Instance { get => field.OrNone(); private set; }

    public IReadOnlyList<IProjectile> Active => m_Active;

    internal ProjectileTargets Targets { get; } = new();

    public IProjectile Fire(in ProjectileSpec spec) => Launch(spec);

    /// <summary>A hero's shot can burst into shards and jump on as lightning at its first hit.</summary>
    public Projectile FireEx(in ProjectileSpec spec, int split, int chain)
    {
        var shot = Launch(spec);
        // The team is read from the launched shot, so this has to follow Launch. For any other
        // team, split and chain are ignored.
        if (shot.Team == Team.Player)
            shot.AddExtras(split, chain);
        return shot;
    }

    public void ClearTeam(Team team, bool withFx)
    {
        int pops = 0;
        for (int i = 0, count = m_Active.Count; i < count; i++)
        {
            var shot = m_Active[i];
            if (!shot.Active || shot.Team != team)
                continue;

            if (!withFx)
            {
                shot.Kill();
                continue;
            }

            // The limit is on the pops alone: of 100 shots, all 100 start dying but only the first
            // 40 show one.
            shot.StartDying();
            if (pops++ < MostPopsInOneClear)
                CombatFx.Pop(shot.Position, shot.GlowColor.WithAlpha(0.8f), 0.15f, 0.6f * MathF.Max(0.6f, shot.Spec.Scale), duration: 0.2f);
        }
        Compact();
    }

    public void ClearAll()
    {
        // Kill must not lead to a new launch here, since a List throws when it is changed during
        // foreach.
        foreach (var shot in m_Active)
            shot.Kill();
        Compact();
    }

    internal static void ResetStatics() => Instance = null;

    internal Projectile Launch(in ProjectileSpec spec)
    {
        // During the tick loop the shot that gives way cannot leave the list yet, so the count can
        // pass MaxActive until the loop is over.
        if (m_Active.Count >= MaxActive)
            MakeRoom();

        Projectile? shot;
        // A pooled shot's object may have been destroyed meanwhile, so those are thrown away until
        // one exists. On an empty pool shot ends up null and a new one is made.
        while (m_Free.TryPop(out shot) && !shot.Exists()) { }
        shot = shot.OrNone() ?? NewProjectile();
        shot.Launch(spec, ++m_LastSerial);
        m_Active.Add(shot);
        NetHooks.Notice(shot.SceneObject);
        return shot;
    }

    internal void NoteEnded() => m_HasEnded = true;

    /// <summary>
    /// The twentieth caller gets true, the next one false. Whoever got true owes one ReturnLight,
    /// or the count never comes down again.
    /// </summary>
    internal bool TryTakeLight()
    {
        if (m_LitCount >= MaxLit)
            return false;

        m_LitCount++;
        return true;
    }

    internal void ReturnLight() => m_LitCount--;

    protected override void OnCreated()
    {
        Instance = this;
        m_Root = new SceneObject("[Projectiles]", SceneObject);
    }

    protected override void OnEnabled()
    {
        // Leaving the world or clearing a floor kills both sides' shots without effects. The
        // events that call FadeHostile touch only the enemy's, so a hero's shots fly on.
        m_Heard.Listen<GameStateChangedEvent>(_ => LeaveWorld());
        m_Heard.Listen<FloorStartedEvent>(static _ => CombatUtil.ClearCaches());
        m_Heard.Listen<FloorClearedEvent>(_ => ClearAll());
        m_Heard.Listen<PlayerDiedEvent>(_ => FadeHostile());
        m_Heard.Listen<RoomClearedEvent>(_ => FadeHostile());
        m_Heard.Listen<BossDefeatedEvent>(_ => FadeHostile());
        m_Heard.Listen<PlayerRevivedEvent>(_ => FadeHostile());
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnStart()
    {
        while (m_Free.Count < ReadyAtStart)
            m_Free.Push(NewProjectile());
    }

    /// <summary>Shots that are fired during the loop fly from the next frame on.</summary>
    protected override void OnTick(float deltaTime)
    {
        // Comes before the early return, so shots that ended between ticks are freed even when no
        // time passes.
        Compact();
        if (deltaTime <= 0f || m_Active.Count == 0)
            return;

        Targets.LookUp();
        m_IsStepping = true;
        // Rounded up, so no step is longer than the limit: 0.05 s gives 2.5, so 3 steps of about
        // 0.017 s. Time is above zero here, so there is at least one step.
        int steps = Maths.CeilToInt(deltaTime / LongestStepSeconds);
        for (int i = 0, count = m_Active.Count; i < count; i++)
            Fly(m_Active[i], steps, deltaTime / steps);
        // Has to be lowered before Compact, which would otherwise return at once.
        m_IsStepping = false;
        Compact();
    }

    /// <summary>
    /// An exception costs only the shot that threw it. The others still fly, and OnTick gets to
    /// lower m_IsStepping.
    /// </summary>
    private static void Fly(Projectile shot, int steps, float stepSeconds)
    {
        try
        {
            for (int step = 0; step < steps && shot.Alive; step++)
                shot.Step(stepSeconds);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            shot.Kill();
        }
    }

    private void LeaveWorld()
    {
        ClearAll();
        CombatUtil.ClearCaches();
    }

    private void FadeHostile() => ClearTeam(Team.Enemy, withFx: true);

    private Projectile NewProjectile()
    {
        var shot = new SceneObject("Projectile", m_Root).Add<Projectile>();
        shot.Service = this;
        return shot;
    }

    /// <summary>The oldest hostile shot gives way; a hero's own only when there are no others.</summary>
    private void MakeRoom()
    {
        Compact();
        // Shots are appended at launch and Compact keeps their order, so the first match is the
        // oldest. Alive is asked because ended shots may still be listed during the loop.
        int oldest = m_Active.FindIndex(static shot => shot.Alive && shot.Team != Team.Player);
        if (oldest < 0)
            oldest = m_Active.FindIndex(static shot => shot.Alive);
        if (oldest >= 0)
            m_Active[oldest].Kill();
        Compact();
    }

    /// <summary>Frees those that have ended. The loop goes by place, so while it runs this waits.</summary>
    private void Compact()
    {
        if (!m_HasEnded || m_IsStepping)
            return;

        m_HasEnded = false;
        int kept = 0;
        // Moves the living forward in place. kept never passes i, so nothing unread is
        // overwritten: of A, ended, B, the B moves to place 1 and the last place is cut off. A
        // destroyed shot goes into neither list.
        for (int i = 0; i < m_Active.Count; i++)
        {
            var shot = m_Active[i];
            if (shot.Alive)
                m_Active[kept++] = shot;
            else if (shot.Exists())
                m_Free.Push(shot);
        }
        m_Active.RemoveRange(kept, m_Active.Count - kept);
    }
}
