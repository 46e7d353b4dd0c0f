using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>A bolt that leaps from enemy to enemy, always to the nearest that it has not struck yet.</summary>
internal static class ChainLightning
{
    private const float SecondsBetweenLeaps = 0.05f;

    /// <param name="alreadyHit">The one from whom the bolt comes; it does not leap back there.</param>
    public static void Cast(IPlayer? player, Vector2 origin, Health? first, in Spec spec, Health? alreadyHit = null)
    {
        if (player.Exists() && first.Exists())
            AbilityRunner.Begin(Run(player, origin, first, spec, alreadyHit));
    }

    private static IEnumerator<Wait> Run(IPlayer player, Vector2 from, Health? target, Spec spec, Health? alreadyHit)
    {
        // An effect casts it from inside a hit, which is to be over first.
        if (spec.Proc)
            yield return Wait.NextFrame;

        var struck = new List<Health>(spec.Targets + 1);
        if (alreadyHit.Exists())
            struck.Add(alreadyHit);

        float damage = spec.Damage;
        for (int leap = 0; leap < spec.Targets && player.Exists(); leap++)
        {
            // Whoever was to be struck may have fallen meanwhile, often by the very blow that has set off the bolt.
            if (!Targets.IsHostile(target))
                target = Targets.Nearest(from, spec.BounceRange, exclude: struck);
            if (!target.Exists())
                yield break;

            var to = Targets.Point(target);
            Show(from, to, spec, leap);
            Strike(player, target, to - from, damage, spec);
            struck.Add(target);

            from = to;
            damage *= spec.Falloff > 0f ? spec.Falloff : 1f;
            target = null;
            yield return Wait.Seconds(SecondsBetweenLeaps);
        }
    }

    private static void Show(Vector2 from, Vector2 to, in Spec spec, int leap)
    {
        bool isStrong = leap == 0 && !spec.Proc;
        var color = Palette.Of(spec.Element == Element.Physical ? Element.Lightning : spec.Element);
        LightningArc.Show(from, to, color, life: 0.2f, width: isStrong ? 0.18f : 0.12f);
        Cue.Fx(spec.FxKey, to, SharedRandom.Range(0f, 360f), scale: 0.8f, tint: color);
        Cue.LightFlash(to, color, intensity: 1.4f, radius: 2.4f, seconds: 0.12f);
        if (leap % 2 == 0)
            CombatAudio.Play("sfx.lightning", to, spec.Proc ? 0.55f : 0.85f, minInterval: 0.05f);
        if (leap > 0)
            return;

        Cue.HitStop(isStrong ? 0.045f : 0.02f);
        Cue.Shake(isStrong ? 0.22f : 0.1f);
    }

    private static void Strike(IPlayer player, Health target, Vector2 direction, float damage, in Spec spec)
    {
        var flags = spec.Proc ? spec.Flags | AbilityFlags.Proc : spec.Flags;
        Hit.Single(player, target, damage, spec.Element, flags, direction, knockback: 1f, spec.Status);
    }

    /// <param name="Targets">The most that it strikes, the first included.</param>
    public readonly record struct Spec(float Damage, int Targets)
    {
        /// <summary>How far it leaps, from body to body.</summary>
        public float BounceRange { get; init; } = 4.5f;

        /// <summary>What each leap leaves of the damage; 0 leaves it all.</summary>
        public float Falloff { get; init; }

        public Element Element { get; init; } = Element.Lightning;

        public StatusSpec Status { get; init; }

        public DamageFlags Flags { get; init; }

        public string FxKey { get; init; } = "fx.lightning";

        /// <summary>An effect casts it, not a skill: it is felt less, and sets off no other effects.</summary>
        public bool Proc { get; init; }
    }
}
