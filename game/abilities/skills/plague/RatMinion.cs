/*
 * Runs a small pooled creature that chases and bites enemies for its owner. Spawn takes a rat from
 * the spares and Begin sets it up and registers it in AbilityWorld, which is also how living rats
 * are counted. From then on OnTick ages it, looks for prey and passes control to Hunt or Wander,
 * which both move through Walk. Every regular end goes through ClearNow, which unregisters the rat
 * and returns it for reuse, so Begin has to reset whatever a former life left behind.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A plague rat: it hunts the nearest enemy and bites, or trots around its hero, until its short life is over.</summary>
internal sealed class RatMinion : Component, IAbilityWorldObject
{
    private const int MostAlive = 16;
    private const float SearchRange = 9f;
    private const float SecondsBetweenSearches = 0.35f;
    private const float BiteReach = 0.55f;
    private const float LongestFirstBite = 0.25f;
    private const float CreepShare = 0.25f;
    private const float WanderRadius = 1.4f;
    private const float WandersPerSecond = 0.8f;
    private const float RestDistance = 0.3f;
    private const float ArrivedDistance = 0.02f;
    private const float FadeSeconds = 0.5f;
    private const float StretchPerSecond = 6f;
    private const float BurstRadius = 1.4f;

    private static readonly Vector2 s_Body = new(0f, 0.2f);
    private static readonly Color s_Sickly = new(0.72f, 1f, 0.55f);
    private static readonly Spares<RatMinion> s_Spares =
        new(static () => new SceneObject("PlagueRat", AbilityRunner.Root).Add<RatMinion>());

    private SpriteAnimator m_Animator = null!;
    private SpriteRenderer m_Picture = null!;
    private IPlayer m_Owner = null!;
    private RatSpec m_Spec;
    private Health? m_Prey;
    private Vector2 m_Wander;
    private Countdown m_Life;
    private Interval m_Search = new(SecondsBetweenSearches);
    private Interval m_Bite;
    private float m_Squash;

    /// <summary>When there are too many already, the oldest dies.</summary>
    public static void Spawn(IPlayer? owner, Vector2 at, in RatSpec spec)
    {
        if (!PlayerUtil.Alive(owner))
            return;

        // Die unregisters the oldest at once, so with 16 alive the count drops to 15 before the
        // new rat registers and makes it 16 again.
        if (AbilityWorld.CountOf<RatMinion>() >= MostAlive)
            AbilityWorld.Oldest<RatMinion>()!.Die();
        s_Spares.Take().Begin(owner, at, spec);
    }

    /// <summary>
    /// Goes without smoke or burst; Die and DieOfAge add their own effects around it. Unregistering
    /// keeps a spare rat from being counted as alive.
    /// </summary>
    public void ClearNow()
    {
        AbilityWorld.Unregister(this);
        s_Spares.Return(this);
    }

    internal static void ResetStatics() => s_Spares.Clear();

    /// <summary>
    /// Builds what stays with the object through all its lives. Whatever differs from one life to
    /// the next belongs in Begin.
    /// </summary>
    protected override void OnCreated()
    {
        SceneObject.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        m_Animator = PropFactory.FlatAnim(
            SceneObject, "Body", "enemy.qo.mouse.run", fallback: null, default, s_Sickly, DrawLayers.Entities, order: 0);
        m_Picture = m_Animator.SceneObject.Get<SpriteRenderer>()!;

        // They scurry between legs of all kinds, most of them in the dark.
        var line = new PropertyBlock();
        line.Set(SpriteProperties.OutlineSize, 1f);
        line.Set(SpriteProperties.OutlineColor, ElementColors.Of(Element.Poison));
        m_Picture.WriteBlock(line);
        PropFactory.Shadow(SceneObject, width: 0.5f);
    }

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        // Without a living owner the rat dies plainly, even if its spec asks for a burst at the
        // end.
        if (!PlayerUtil.Alive(m_Owner))
        {
            Die();
            return;
        }

        if (m_Life.Tick(deltaTime))
        {
            DieOfAge();
            return;
        }

        // A bite sets the squash to 1, which makes the picture 1.35 wide and 0.7 high. At 6 a
        // second it is back in shape after about 0.17 seconds.
        m_Squash = MathF.Max(0f, m_Squash - StretchPerSecond * deltaTime);
        m_Picture.Transform.LocalScale = new Vector2(1f + 0.35f * m_Squash, 1f - 0.3f * m_Squash);
        // Opaque until the last half second, then fading: 0.25 seconds left give an alpha of 0.5.
        m_Picture.Color = s_Sickly.WithAlpha(Maths.Clamp01(m_Life.Left / FadeSeconds));

        // Tick stands first so that the interval runs on in every frame. Prey that is dead or gone
        // is replaced at once, without waiting for the next search.
        if (m_Search.Tick(deltaTime) || !Targets.IsHostile(m_Prey))
            m_Prey = Targets.Nearest(Transform.Position, SearchRange);
        if (m_Prey.Exists())
            Hunt(m_Prey, deltaTime);
        else
            Wander(deltaTime);
    }

    /// <summary>
    /// Covers a rat that is destroyed without passing through ClearNow, which would otherwise stay
    /// in the count.
    /// </summary>
    protected override void OnDestroyed() => AbilityWorld.Unregister(this);

    private void Begin(IPlayer owner, Vector2 at, in RatSpec spec)
    {
        m_Owner = owner;
        m_Spec = spec;
        m_Prey = null;
        m_Wander = WanderRadius * SharedRandom.InsideUnitDisc;
        m_Life.Start(MathF.Max(0.5f, spec.Life));
        m_Search.DueIn(0f);
        // The random first delay keeps rats of one swarm from biting in step. The lower limit of
        // 0.15 seconds holds however small the spec's interval is.
        m_Bite = new Interval(MathF.Max(0.15f, spec.BiteInterval), SharedRandom.Range(0f, LongestFirstBite));
        m_Squash = 0f;
        Transform.Position = at;
        AbilityWorld.Register(this);
        Cue.Fx("fx.smoke", at + s_Body, scale: 0.6f, tint: Palette.Poison.WithAlpha(0.8f));
    }

    private void Hunt(Health prey, float deltaTime)
    {
        var goal = prey.Transform.Position;
        bool isInReach = Vector2.Distance(goal, Transform.Position) <= BiteReach;
        // In reach the rat creeps on at a quarter of its pace, so it stays close to prey that
        // moves.
        Walk(goal, isInReach ? CreepShare : 1f, deltaTime);
        // The bite interval runs only while the prey is in reach, so time spent chasing doesn't
        // count towards the next bite.
        if (isInReach && m_Bite.Tick(deltaTime))
            Bite(prey);
    }

    private void Wander(float deltaTime)
    {
        // The chance grows with the frame's length, which gives about 0.8 new goals a second at
        // any usual frame rate.
        if (SharedRandom.Value < WandersPerSecond * deltaTime)
            m_Wander = WanderRadius * SharedRandom.InsideUnitDisc;
        // The offset is kept and the owner's position read anew, so the goal moves along with the
        // hero.
        var goal = m_Owner.Position + m_Wander;
        Walk(goal, Vector2.Distance(goal, Transform.Position) < RestDistance ? 0f : 1f, deltaTime);
    }

    /// <summary>A rat that runs into a wall slides along it.</summary>
    private void Walk(Vector2 goal, float pace, float deltaTime)
    {
        var here = Transform.Position;
        var way = goal - here;
        bool isWalking = pace > 0f && way.Length > ArrivedDistance;
        m_Animator.Speed = isWalking ? 1.4f : 0.4f;
        if (!isWalking)
            return;

        var next = Vector2.MoveTowards(here, goal, pace * MathF.Max(1f, m_Spec.Speed) * deltaTime);
        // Tries the full step, then its horizontal part, then its vertical part, and stays put if
        // all three are blocked.
        Transform.Position =
            IsWalkable(next) ? next
            : IsWalkable(new(next.X, here.Y)) ? new(next.X, here.Y)
            : IsWalkable(new(here.X, next.Y)) ? new(here.X, next.Y)
            : here;
        // On a nearly vertical way the rat keeps the side it faces, or it would flip to and fro
        // over tiny changes in X.
        if (MathF.Abs(way.Normalized.X) > 0.05f)
            m_Picture.FlipX = way.X < 0f;
    }

    /// <summary>
    /// Without a dungeon service the result is null, which is not false, so every place counts as
    /// walkable.
    /// </summary>
    private static bool IsWalkable(Vector2 at) => GameServices.Get<IDungeonService>()?.IsWalkable(at) != false;

    private void Bite(Health prey)
    {
        var element = m_Spec.Status.Type == StatusType.Poison ? Element.Poison : Element.Physical;
        var result = Hit.Single(
            m_Owner, prey, m_Spec.BiteDamage, element, m_Spec.Flags | DamageFlags.NoHitStop | AbilityFlags.Proc,
            prey.Transform.Position - Transform.Position, knockback: 0.5f, m_Spec.Status);
        if (result.Ignored)
            return;

        m_Squash = 1f;
        var at = Targets.Point(prey);
        Cue.Fx("fx.hit", at, SharedRandom.Range(0f, 360f), scale: 0.55f, tint: Palette.Poison);
        CombatAudio.Play("sfx.hit", at, volume: 0.35f, minInterval: 0.08f);
    }

    private void DieOfAge()
    {
        if (!m_Spec.ExplodeOnExpire)
        {
            Die();
            return;
        }

        // The burst may clear the world, and this rat with it, so the rat is gone first.
        var at = Transform.Position + s_Body;
        // A poison status keeps its strength, but its chance rises to certain, such as from 0.35
        // to 1. Any other status gives way to a standard poison.
        var status = m_Spec.Status.Type == StatusType.Poison ? m_Spec.Status with { Chance = 1f } : new(StatusType.Poison, 1f, 2f, 4f);
        ClearNow();
        Cue.Fx("fx.poison", at, tint: Palette.Poison);
        Cue.LightFlash(at, Palette.Poison, intensity: 1f, radius: 2f, seconds: 0.2f);
        CombatAudio.Play("sfx.explosion_small", at, volume: 0.5f, minInterval: 0.06f);
        // The rat is already among the spares here, yet its owner and spec are still read.
        // ClearNow must therefore leave those fields alone.
        Hit.Area(
            m_Owner, at, BurstRadius, 1.5f * m_Spec.BiteDamage, Element.Poison,
            m_Spec.Flags | DamageFlags.Explosion | AbilityFlags.Proc, knockback: 1.5f, status);
    }

    private void Die()
    {
        Cue.Fx("fx.death_puff", Transform.Position + s_Body, scale: 0.5f);
        ClearNow();
    }
}
