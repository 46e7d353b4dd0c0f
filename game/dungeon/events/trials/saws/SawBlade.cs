/*
 * Moves one blade along a fixed rail and cuts heroes who touch it. Run sets the place and the spin
 * from the total running time rather than step by step, and counts down how long each hero is
 * still spared. TryCut tests a single hero against the place that Run has set last, so Run belongs
 * before it in each tick. The owner supplies the time, and blades that share it keep their
 * distance in phase.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A blade that spins to and fro on its rail and is slowest at the ends. Only a dash gets through it unhurt.</summary>
internal sealed class SawBlade
{
    private const float Size = 1.7f;
    private const float SpinDegrees = -720f;
    private const float CutDistance = 0.62f;
    private const float SecondsBetweenCuts = 0.8f;
    private const float Damage = 13f;
    private const float DamagePerAct = 0.12f;
    private const float Push = 8f;

    private static readonly Color s_Steel = new(0.86f, 0.88f, 0.94f);

    // By lamplight alone, steel takes the colour of the floor.
    private static readonly Color s_Gleam = s_Steel.WithAlpha(0.4f);
    private static readonly Color s_Sparks = new(1f, 0.85f, 0.6f);

    private readonly SceneObject m_Room;
    private readonly Transform m_Blade;
    private readonly Vector2 m_From;
    private readonly Vector2 m_To;
    private readonly float m_Phase;
    private readonly float m_RoundsPerSecond;
    /// <summary>
    /// One countdown for each seat of the party, found by the member's index. Every blade has its
    /// own, so being spared by one gives no cover from another.
    /// </summary>
    private readonly Countdown[] m_Spared = new Countdown[Party.MostMembers];

    /// <param name="phase">Where on its way there and back it starts, from 0 to 1.</param>
    public SawBlade(SceneObject room, Vector2 from, Vector2 to, float speed, float phase)
    {
        (m_Room, m_From, m_To, m_Phase) = (room, from, to, phase);
        // A round is the way there and back, hence the factor 2: on a rail of 12, a speed of 3
        // makes 0.125 rounds per second, or 8 seconds a round. The lower bound of 0.5 keeps a rail
        // without length from dividing by zero.
        m_RoundsPerSecond = speed / (2f * MathF.Max(Vector2.Distance(from, to), 0.5f));
        var sprite = Art.FirstSprite("weapon.sw.exotic_04", "proj.throwing_axe");
        m_Blade = PropFactory.Flat(room, "Saw", sprite, from, s_Steel, DrawLayers.Entities, order: 0).Transform;
        PropFactory.Part(m_Blade.SceneObject, "Gleam", sprite, DrawLayers.Entities, order: 0, PropFactory.Unlit).Color = s_Gleam;
        m_Blade.LocalScale = Size * Vector2.One;
        Run(seconds: 0f, deltaTime: 0f);
    }

    /// <param name="seconds">How long the blades of the room have been running.</param>
    public void Run(float seconds, float deltaTime)
    {
        // Repeat drops whole rounds, so a phase above 1 works too. The share of the rail rises
        // from 0 to 1 in the first half and falls back in the second: rounds of 0.25 and 0.75 both
        // give the middle, on opposite ways.
        float round = Maths.Repeat(m_Phase + seconds * m_RoundsPerSecond, 1f);
        m_Blade.Position = Vector2.Lerp(m_From, m_To, Maths.SmoothStep(round < 0.5f ? 2f * round : 2f - 2f * round));
        m_Blade.LocalRotation = Maths.Repeat(SpinDegrees * seconds, 360f);
        // By reference, since Countdown is a struct and a copy would tick in vain.
        foreach (ref var spared in m_Spared.AsSpan())
            spared.Tick(deltaTime);
    }

    public void TryCut(IPlayer hero, int act)
    {
        var way = hero.Position + HeroBody.Middle - m_Blade.Position;
        ref var spared = ref m_Spared[Party.Of(hero).Index];
        // A dash returns before the countdown starts, so it buys no time: a hero whose dash ends
        // within reach can be cut in the next tick.
        if (spared.IsRunning || hero.IsDashing || way.LengthSquared > CutDistance * CutDistance)
            return;

        spared.Start(SecondsBetweenCuts);
        // Act 1 adds nothing and act 3 gives 13 * 1.24 = 16.12, before HazardDamage applies the
        // run's own multiplier.
        float damage = DRefs.HazardDamage(Damage * (1f + DamagePerAct * Math.Max(0, act - 1)));
        hero.Health.TakeDamage(DRefs.HazardHit(damage, m_Room, Element.Physical, StatusType.Bleed, statusPower: 2f, statusDuration: 2f));
        var push = hero.Position - m_Blade.Position;
        // A hero right on the blade's centre has no direction away from it, so up is used instead.
        push = push.LengthSquared < 0.0001f ? Vector2.Up : push.Normalized;
        // The push is applied by hand, because HazardHit marks its damage with NoKnockback.
        hero.SceneObject.Get<IKnockbackable>().OrNone()?.ApplyKnockback(Push * push);
        CombatFx.Sparks(m_Blade.Position, s_Sparks, count: 6, speed: 3.4f, duration: 0.25f);
        Cue.Sfx("sfx.deflect", m_Blade.Position, volume: 0.6f);
    }
}
