/*
 * Drives a computer-controlled helper that trails a party member's hero, picks a foe and strikes
 * it at intervals. Spawn builds one for the acting seat and fills in its fields. TickFamiliar
 * looks about once a second for a seat with the blessing and hatches the familiar if none exists.
 * From then on OnTick works alone: it finds a target, moves, and attacks when rested. The two
 * kinds share this path but differ in their Nature, in how they choose a place and in whether they
 * must be close to strike.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// A small ally that follows the hero who has hired or hatched it, and fights: a hired sword for one floor, or a hatchling for the rest
/// of the run.
/// </summary>
public sealed class RunCompanion : Component
{
    private const string FamiliarBlessing = "ev_familiar";
    private const float FamiliarCheckEvery = 1f;
    private const float RetargetEvery = 0.3f;
    private const float MeleeReach = 1f;

    /// <summary>A target further than this from the hero is let go.</summary>
    private const float Leash = 8.5f;

    private const float ZapRange = 6.5f;
    private const float LongestLag = 14f;
    private const float Arrived = 0.15f;
    private const float TurnsBeyond = 0.05f;

    private static readonly Vector2 s_FeetToBody = new(0f, 0.4f);
    private static readonly Vector2 s_BehindHero = new(-0.9f, -0.2f);

    private static readonly Nature s_Mercenary = new(
        "Mercenary", ["npc.knight", "npc.elite_knight", "npc.archer"], new(1f, 0.85f, 0.55f))
    {
        Damage = 7f, DamagePerFloor = 1.6f, Knockback = 2.5f, AttackEvery = 0.8f, Speed = 5.2f, ShadowWidth = 0.8f,
    };

    private static readonly Nature s_Hatchling = new(
        "Hatchling", ["pet.parrot_red", "pet.parrot_blue", "pet.cat_black"], new(1f, 0.55f, 0.35f))
    {
        Damage = 4f, DamagePerFloor = 1.1f, Knockback = 0f, AttackEvery = 1.25f, Speed = 6.5f, ShadowWidth = 0.45f,
    };

    /// <summary>
    /// Shared by all seats, which is how a second familiar is prevented. The reference can outlast
    /// its object, so it has to be tested with Exists.
    /// </summary>
    private static RunCompanion? s_Familiar;
    private static Interval s_FamiliarCheck = new(FamiliarCheckEvery);

    private Member m_Owner = Party.Own;
    private Kind m_Kind;
    private Nature m_Nature = s_Mercenary;
    private float m_Damage;
    private SpriteAnimator m_Animator = null!;
    private AnimClip? m_Idle;
    private AnimClip? m_Run;
    private Health? m_Target;
    private Interval m_Retarget = new(RetargetEvery);
    private Countdown m_Rest;
    private float m_Orbit;

    public enum Kind { Mercenary, Familiar }

    private bool IsFamiliar => m_Kind == Kind.Familiar;

    /// <summary>One of the party has it, and there is never a second.</summary>
    public static bool HasFamiliar => s_Familiar.Exists() || IsKeptBy(Party.Own) || IsKeptBy(Party.Friend);

    /// <summary>It belongs to the seat that acts.</summary>
    public static RunCompanion? Spawn(SceneObject parent, Kind kind, Vector2 at, int globalFloor)
    {
        var nature = kind == Kind.Familiar ? s_Hatchling : s_Mercenary;
        // Takes the first set that has an idle animation or a single picture, and the first of the
        // list if none has.
        string set = Array.Find(nature.ArtSets, set => Art.HasAnim(set + ".idle") || Art.HasSprite(set)) ?? nature.ArtSets[0];
        var still = Art.TrySprite(set);
        var animator = PropFactory.StandingAnim(parent, nature.Name, set + ".idle", still, at, Color.White, nature.ShadowWidth);

        var companion = PropFactory.RootOf(animator)!.Add<RunCompanion>();
        // The owner is whoever acts at this moment, so the caller must have made the right seat
        // act before the call.
        companion.m_Owner = Party.Acting;
        companion.m_Kind = kind;
        companion.m_Nature = nature;
        // Damage is fixed at the spawn and does not grow later. On global floor 3 a mercenary
        // deals 7 + 1.6 * 3 = 11.8 and a hatchling 4 + 1.1 * 3 = 7.3.
        companion.m_Damage = nature.Damage + nature.DamagePerFloor * globalFloor;
        companion.m_Animator = animator;
        companion.m_Idle = Art.Anim(set + ".idle");
        companion.m_Run = Art.AnimOr(set + ".run", set + ".idle");
        if (kind == Kind.Familiar)
            companion.Glow();
        Cue.Fx("fx.sparkle", at + Vector2.Up / 2f, tint: nature.Color);
        return companion;
    }

    /// <summary>Brings the familiar to the floor, unless it is there already.</summary>
    public static void HatchAt(FloorInstance? floor, Vector2 at)
    {
        // The existence check makes repeated calls harmless. Without a run the floor counts as 0,
        // which leaves the base damage of 4.
        if (!s_Familiar.Exists() && floor is not null && floor.Root.Exists())
            s_Familiar = Spawn(floor.Root, Kind.Familiar, at, Party.Run?.GlobalFloor ?? 0);
    }

    /// <summary>To be called in every frame. It brings the run's familiar to a new floor.</summary>
    public static void TickFamiliar(FloorInstance? floor, float deltaTime)
    {
        if (!s_FamiliarCheck.Tick(deltaTime))
            return;

        // The own seat comes first. If both seats keep a familiar, the call for the second does
        // nothing, since the first has just been hatched.
        foreach (var seat in (ReadOnlySpan<Member>)[Party.Own, Party.Friend])
        {
            if (!IsKeptBy(seat) || seat.Hero.OrNone() is not { } hero)
                continue;

            // Spawn reads the owner from Party.Acting, so the seat has to act while the familiar
            // is hatched.
            using (Party.Act(seat))
                HatchAt(floor, hero.Position + new Vector2(0.8f, 0.2f));
        }
    }

    internal static void ResetStatics()
    {
        // Both statics outlive a floor and a run, so a fresh start has to clear them here.
        s_Familiar = null;
        s_FamiliarCheck = new Interval(FamiliarCheckEvery);
    }

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        var hero = m_Owner.Hero;
        if (!hero.Exists())
        {
            // A familiar goes away with its hero, which lets TickFamiliar hatch a new one later. A
            // mercenary only stands still until its owner has a hero again.
            if (IsFamiliar)
                SceneObject.Destroy();
            return;
        }

        m_Rest.Tick(deltaTime);
        bool isLost = !m_Target.Exists() || !m_Target.IsAlive;
        // While there is no living target the search runs in every tick; otherwise it runs every
        // 0.3 seconds, so that a nearer foe can take over.
        if (m_Retarget.Tick(deltaTime) || isLost)
            FindTarget(hero.Position);

        Move(IsFamiliar ? OrbitAround(hero.Position, deltaTime) : PlaceInFight(hero.Position), deltaTime);
        // The familiar strikes from wherever it is, because its targets are already chosen by
        // their distance to the hero. The mercenary has to come within 1 unit first.
        if (m_Rest.IsOver && m_Target.Exists() && (IsFamiliar || DistanceTo(m_Target) <= MeleeReach))
            Attack(m_Target, hero);
    }

    /// <summary>A lord or guardian counts, too: whoever is hired for the floor does not stand idle in its hardest fight.</summary>
    private static Health? Nearest(Vector2 from, float range)
    {
        var foe = DRefs.Enemies?.Nearest(from, range).OrNone()?.Health;
        if (DRefs.Bosses?.Active.OrNone() is not { IsAlive: true, IsIntroPlaying: false } lord)
            return foe;

        // With no foe found, the range itself is the distance to beat, so a lord outside it is
        // never chosen. With a foe at 3 and a lord at 5, the foe is taken.
        float nearest = foe.Exists() ? Vector2.Distance(foe.Transform.Position, from) : range;
        return Vector2.Distance(lord.Transform.Position, from) < nearest ? lord.Health : foe;
    }

    private static bool IsKeptBy(Member seat)
    {
        // The comparison makes sure that the blessings read are those of this seat, in case it
        // could not be made to act. Without a run the count is null, and null > 0 is false.
        using (Party.Act(seat))
            return Party.Acting == seat && Party.Acting.Run?.Blessings.GetValueOrDefault(FamiliarBlessing) > 0;
    }

    private void Glow()
    {
        var glow = new SceneObject("Glow", SceneObject);
        glow.Transform.LocalPosition = Vector2.Up / 2f;
        DungeonLights.Attach(glow, m_Nature.Color, intensity: 0.5f, radius: 2.2f, flicker: true);
    }

    private float DistanceTo(Health foe) => Vector2.Distance(Transform.Position, foe.Transform.Position);

    private void FindTarget(Vector2 hero)
    {
        // The familiar looks around the hero, the mercenary around itself. So a mercenary 5 units
        // from the hero may find a foe 8 units further out, 13 from the hero, and the leash check
        // below drops it again.
        var (from, range) = IsFamiliar ? (hero, ZapRange) : (Transform.Position, Leash);
        // Restarts the wait, so a search forced by a lost target is not followed at once by the
        // regular one.
        m_Retarget.DueIn(RetargetEvery);
        m_Target = DRefs.Guard.Ask((from, range), static look => Nearest(look.from, look.range), "companion.nearest", null);
        if (m_Target.Exists() && Vector2.Distance(m_Target.Transform.Position, hero) > Leash)
            m_Target = null;
    }

    private Vector2 OrbitAround(Vector2 hero, float deltaTime)
    {
        m_Orbit += deltaTime;
        // Sways up to 1.1 to either side and between 0.15 and 0.85 above the hero's position. The
        // two rates differ, so the path is no plain ellipse.
        return hero + new Vector2(1.1f * MathF.Cos(0.9f * m_Orbit), 0.5f + 0.35f * MathF.Sin(1.3f * m_Orbit));
    }

    private Vector2 PlaceInFight(Vector2 hero)
    {
        if (!m_Target.Exists())
            return hero + s_BehindHero;

        var foe = m_Target.Transform.Position;
        // Stops 0.7 short of the foe, on the side it comes from. Move is content within 0.15 of
        // the goal, so it halts at most 0.85 away, still inside the melee reach of 1. Raising
        // either number can leave it standing too far off to strike.
        return foe - 0.7f * (foe - Transform.Position).Normalized;
    }

    private void Move(Vector2 goal, float deltaTime)
    {
        var from = Transform.Position;
        float distance = Vector2.Distance(from, goal);
        // Beyond 14 units it jumps straight to its goal instead of walking, for instance after the
        // hero was teleported. The position is set directly, not through a physics body.
        if (distance > Arrived)
            Transform.Position = distance > LongestLag ? goal : Vector2.MoveTowards(from, goal, m_Nature.Speed * deltaTime);
        // Goals almost straight above or below leave the facing as it is, or tiny changes would
        // flip the picture back and forth.
        if (MathF.Abs(goal.X - from.X) > TurnsBeyond)
            Face(goal.X - from.X);
        m_Animator.Play(distance > Arrived ? m_Run : m_Idle);
    }

    private void Face(float x) => m_Animator.Renderer!.FlipX = x < 0f;

    private void Attack(Health foe, IPlayer hero)
    {
        m_Rest.Start(m_Nature.AttackEvery);
        var (here, there) = (Transform.Position, foe.Transform.Position);
        // Two bodies on nearly the same spot give no usable direction, so right is taken instead.
        var direction = Vector2.Distance(here, there) < 0.01f ? Vector2.Right : (there - here).Normalized;
        Face(direction.X);
        // The hero is passed as the source of the damage, not the companion.
        foe.TakeDamage(DamageInfo.Simple(m_Damage, Team.Player, hero.SceneObject, direction) with
        {
            Knockback = m_Nature.Knockback,
            Flags = DamageFlags.NoHitStop,
        });

        if (IsFamiliar)
        {
            Cue.Fx("fx.hit", there + s_FeetToBody, scale: 0.8f, tint: m_Nature.Color);
            Cue.LightFlash(there, m_Nature.Color, intensity: 0.7f, radius: 1.6f, seconds: 0.15f);
            Cue.Sfx("sfx.enemy_shoot", here, volume: 0.35f);
        }
        else
        {
            Cue.Fx("fx.slash", here + 0.6f * direction + s_FeetToBody, direction.Angle, scale: 0.8f, tint: m_Nature.Color);
            Cue.Sfx("sfx.swing", here, volume: 0.5f);
        }
    }

    /// <param name="ArtSets">The first set of pictures that exists is shown.</param>
    private sealed record Nature(string Name, string[] ArtSets, Color Color)
    {
        public float Damage { get; init; }
        public float DamagePerFloor { get; init; }
        public float Knockback { get; init; }
        public float AttackEvery { get; init; }
        public float Speed { get; init; }
        public float ShadowWidth { get; init; }
    }
}
