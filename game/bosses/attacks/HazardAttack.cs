/*
 * Marks a set of circles, waits for the warning to pass and then places a damaging zone on each of
 * them. The centers are chosen once, before the warning, and used again for the zones, so the
 * damage appears just where the floor was marked. One DamageInfo from MakeTick serves all zones of
 * the attack.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Covers marked circles, the first of them under the hero, with something that goes on hurting for a while.</summary>
internal sealed class HazardAttack : BossAttack
{
    private const int MostZones = 8;
    private const float Spread = 4.5f;
    private const float WindupSeconds = 0.3f;
    private const float ShortestWarning = 0.5f;
    private const float TickSeconds = 0.5f;
    private const float AfterSeconds = 0.25f;
    private const float SmallestStatusChance = 0.6f;

    public override bool CanUse(BossController boss, BossAttackDef attack) => BossSvc.Area is not null;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        float radius = Maths.Clamp(attack.Radius, 0.8f, 4f);
        float warning = MathF.Max(ShortestWarning, attack.Telegraph);
        yield return boss.Windup(WindupSeconds, sound: true);

        boss.Sfx(KeyOr(attack.SfxKey, SoundOf(boss.Profile.Element)), 0.8f);
        // A count of zero or less still gives one zone, the one under the hero.
        var centers = new Vector2[Math.Clamp(attack.Count, 1, MostZones)];
        var marks = new FloorMark[centers.Length];
        for (int i = 0; i < centers.Length; i++)
        {
            // The others are scattered within 4.5 units of the hero's position, and they may
            // overlap.
            var offset = i == 0 ? Vector2.Zero : Spread * boss.Rng.InsideUnitCircle();
            centers[i] = boss.ClampToArena(boss.PlayerPosition + offset, 0.6f * radius);
            marks[i] = FloorMark.Circle(centers[i], radius);
        }

        // All circles show at the same time, and nothing hurts until this wait is over.
        yield return boss.Announce(warning, marks);

        boss.Figure.Strike();
        var tick = MakeTick(boss, attack);
        float seconds = boss.Profile.HazardDuration;
        foreach (var center in centers)
        {
            var zone = boss.SpawnZone(
                center, radius, seconds, tick, TickSeconds, boss.AttackColor, KeyOr(attack.FxKey, boss.Profile.HazardFx ?? ""));
            boss.Flair.OnHazardSpawned(zone, center, radius, seconds);
        }

        boss.Figure.Punch(1.1f, 0.9f);
        Cue.Shake(0.15f);
        yield return boss.Wait(AfterSeconds);
    }

    /// <summary>
    /// Lightning and Arcane are caught before the lookup; the shadow sound also stands in for an
    /// element without one.
    /// </summary>
    private static string SoundOf(Element element) =>
        element is Element.Lightning or Element.Arcane ? "sfx.shadow" : ElementSounds.Of(element) ?? "sfx.shadow";

    /// <summary>
    /// The tick pushes nobody, as its knockback is zero, and its flags mark it as damage over time.
    /// </summary>
    private static DamageInfo MakeTick(BossController boss, BossAttackDef attack)
    {
        const DamageFlags Lingering = DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.Hazard;
        var tick = boss.MakeDamage(
            attack.Damage, boss.Profile.Element, Lingering, Vector2.Down, knockback: 0f, attack, applyProfileStatus: true);
        // Raises a low chance only where there is a status to apply: 0.2 becomes 0.6, while 0.8
        // stays.
        if (tick.Status != StatusType.None)
            tick.StatusChance = MathF.Max(SmallestStatusChance, tick.StatusChance);
        return tick;
    }
}
