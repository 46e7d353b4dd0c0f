/*
 * Lets three orbs circle the elite and strike standing heroes near them. OnTick turns the orbs
 * through Turn, which stores each offset and runs down each rest; FixedTick then tests the orbs
 * that are not resting, and Pass deals the damage. Each orb rests by itself, so one can pause
 * while the others still strike.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

/// <summary>Orbs circle it, and hit whom they pass, but for who stands behind a wall.</summary>
[Affix(EliteAffix.Arcane)]
internal sealed class ArcaneAffix : EliteAffixBehaviour
{
    private const float DegreesPerSecond = 150f;
    private const float Reach = 0.63f;
    private const float DamageMul = 0.6f;
    private const float Knockback = 3f;
    private const float RestAfterHit = 0.8f;
    private const float RestAfterMiss = 0.2f;

    private readonly Orb[] m_Orbs = new Orb[3];
    private float m_Angle;

    public override string NameKey => "ui.enemies.affix.arcane";

    public override Color Color => new(0.78f, 0.42f, 1f);

    protected override int Orbs => m_Orbs.Length;

    public override void FixedTick(float step)
    {
        if (!IsVisible || E.IsHidden)
            return;

        // By reference, as Orb is a struct: the rest that Pass starts must land in the array, not
        // in a copy.
        foreach (ref var orb in m_Orbs.AsSpan())
        {
            if (orb.Rest.IsRunning)
                continue;

            // The rest is checked before this loop, so one orb can strike several heroes in the
            // same step.
            foreach (var hero in Party.Standing)
                Pass(hero, ref orb);
        }
    }

    private void Pass(IPlayer hero, ref Orb orb)
    {
        Vector2 place = E.Transform.Position + orb.Offset, feet = E.Senses.PlaceOf(hero);
        var way = feet - place;
        // Sight is measured from the elite, not from the orb, so an orb that swings past a wall
        // does not hit behind it.
        if (way.Length > Reach || !CombatUtil.LineOfSight(E.Transform.Position, feet))
            return;

        var hit = E.MakeDamage(DamageMul * E.HeavyDamage, CombatUtil.SafeDir(way, Vector2.Up), Knockback, DamageFlags.Contact);
        hit.Element = Element.Arcane;
        var result = EnemyController.Hit(hero, hit);
        orb.Rest.Start(result.Met ? RestAfterHit : RestAfterMiss);
        if (result.Landed)
            Cue.Fx("fx.hit", place, scale: 0.8f, tint: Color);
    }

    protected override void OnBegin()
    {
        m_Angle = SharedRandom.Range(0f, 360f);
        // Places the orbs before the first FixedTick; until then their offsets are zero, at the
        // elite's own position.
        Turn(0f);
    }

    protected override void OnTick(float deltaTime) => Turn(deltaTime);

    /// <summary>Chill slows them down, but never to a halt.</summary>
    private void Turn(float deltaTime)
    {
        // A full circle takes 360 / 150 = 2.4 seconds at normal speed. The floor of 0.3 leaves 45
        // degrees a second.
        m_Angle = Maths.Repeat(m_Angle + DegreesPerSecond * MathF.Max(0.3f, E.StatusSpeed) * deltaTime, 360f);
        float radius = MathF.Max(1.3f, 3.5f * E.Radius);
        var middle = new Vector2(0f, 0.45f * E.BodyHeight);
        float pulse = MathF.Sin(6f * Clock.Time);
        for (int index = 0; index < m_Orbs.Length; index++)
        {
            ref var orb = ref m_Orbs[index];
            // Spreads the orbs evenly, at 30, 150 and 270 degrees for an angle of 30, on an
            // ellipse three quarters as high as wide.
            orb.Offset = middle + radius * new Vector2(1f, 0.75f) * Vector2.FromAngle(m_Angle + index * 360f / m_Orbs.Length);
            orb.Rest.Tick(deltaTime);
            Marks.PlaceOrb(index, orb.Offset, pulse);
        }
    }

    private struct Orb
    {
        public Vector2 Offset;
        public Countdown Rest;
    }
}
