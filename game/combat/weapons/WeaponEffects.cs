/*
 * Deals the damage that outlasts or outgrows a single hit: harmful ground, a ring around a point,
 * and lightning that leaps between foes. Zone hands its work to the area damage service, while
 * Shockwave and Chain send each hit through HitApplier themselves and then draw and sound it.
 * Chain asks FindNearest for one target per leap and keeps a list of those it has passed, so it
 * cannot bounce back. The class holds no state between calls; what must be remembered across
 * several chains lives in the caller's exclude list.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <summary>The damaging effects that several weapons share.</summary>
public static class WeaponEffects
{
    /// <summary>
    /// A zone or shockwave must be larger than this to happen at all, and a zone must also last
    /// longer than this many seconds.
    /// </summary>
    private const float ShortestLength = 0.05f;
    private const float ZoneTickSeconds = 0.5f;
    private const float DustBelowRadius = 1f;
    private const float ThudFromRadius = 1.2f;
    /// <summary>
    /// Caps the leaps of one chain whatever the caller asks for: 20 hops become 15.
    /// </summary>
    private const int MostHops = 15;

    private static readonly Color s_LightningColor = new(1f, 0.95f, 0.55f);
    private static readonly Color s_DustColor = new(0.85f, 0.78f, 0.65f);
    private static readonly Color s_GritColor = new(0.86f, 0.8f, 0.7f, 0.55f);

    /// <summary>Leaves harmful ground behind, which looks like the element of its hit.</summary>
    public static void Zone(Vector2 at, float radius, float duration, DamageInfo tick, Color color)
    {
        if (radius > ShortestLength && duration > ShortestLength)
            GameServices.Get<IAreaDamage>()?.SpawnZone(at, radius, duration, tick, ZoneTickSeconds, color, GroundFx(tick.Element));
    }

    /// <summary>Hurts everything around a point and pushes it away. Every target has a crit roll of its own.</summary>
    public static void Shockwave(Vector2 center, float radius, IPlayer owner, in PlayerHitSpec hit, Color color, string? hitFxKey = null)
    {
        if (radius <= ShortestLength)
            return;

        // The loop walks a borrowed copy, so a hit that sets off another circle query cannot
        // change the list under it. The copy is given back when the method ends.
        using var targets = Borrowed<MeleeHits.Hit>.CopyOf(MeleeHits.Circle(center, radius, Team.Player, owner.OrNone()?.SceneObject));
        foreach (var (target, point, middle) in targets.Items)
        {
            // The push points from the centre to the target's middle, or to the right when the two
            // coincide and give no direction.
            var info = DamageCalc.FromPlayer(owner, hit with { Direction = CombatUtil.SafeDir(middle - center, Vector2.Right) });
            HitApplier.Apply(info, target, applyTargetMultipliers: true, point, hitFxKey);
        }
        ShowShockwave(center, radius, color);
    }

    /// <summary>
    /// Lets a hit leap from a target, which has already taken it, to the next ones in sight, as an arc of lightning.
    /// Returns on how many it landed.
    /// </summary>
    /// <param name="exclude">These are passed over, and whoever is hit joins them.</param>
    public static int Chain(
        IDamageable? first, DamageInfo info, int hops, float range, Color color, string? hitFxKey = null, List<IDamageable>? exclude = null)
    {
        if (hops < 1 || !first.Exists())
            return 0;

        // Held until the method returns, so it spans the hits, the arcs and the closing sound.
        using var turn = NetHooks.Turn(isGuests: false);
        using var passed = Borrowed<IDamageable>.Empty();
        if (exclude is not null)
            passed.Items.AddRange(exclude);
        // The first target goes into the borrowed list only. The caller's exclude list gets just
        // those that the chain reaches from it.
        passed.Items.Add(first);
        var arcColor = ChainColor(color, info.Element);
        var from = CombatUtil.CenterOf(first);
        int landed = 0;
        for (int left = Math.Min(hops, MostHops); left > 0; left--)
        {
            var target = FindNearest(from, range, info.SourceTeam, passed.Items, out var point);
            if (!target.Exists())
                break;

            // Only the direction changes from leap to leap; the damage is not lowered here. If two
            // targets share a middle, the direction of the leap before is kept.
            info.Direction = CombatUtil.SafeDir(point - from, info.Direction);
            if (HitApplier.Apply(info, target, applyTargetMultipliers: true, point, hitFxKey).Landed)
                landed++;
            // Done whether or not the hit landed. A target that shrugs it off is not counted, yet
            // the arc still leaps on from it and will not try it again.
            passed.Items.Add(target);
            exclude?.Add(target);
            CombatFx.Zap(from, point, arcColor, width: 0.12f, duration: 0.18f);
            CombatFx.Sparks(point, arcColor, count: 3, speed: 2.5f, duration: 0.2f);
            from = point;
        }

        // By now the start point has moved to the last target reached, so the one sound of the
        // chain is heard there.
        if (landed > 0)
            CombatAudio.Play("sfx.lightning", from, volume: 0.45f, minInterval: 0.12f);
        return landed;
    }

    /// <summary>The weapon's own colour, paler; lightning always looks like lightning.</summary>
    public static Color ChainColor(Color weaponColor, Element element) => element is Element.Lightning or Element.Physical
        ? Color.Lerp(weaponColor, s_LightningColor, 0.6f)
        : Color.Lerp(weaponColor, Color.White, 0.25f);

    /// <summary>
    /// Compares the middles of the colliders, not their edges, and looks at no more than 32 of
    /// them. With no foe in sight it returns null and a default point, so callers must check the
    /// result before they use the point.
    /// </summary>
    private static IDamageable? FindNearest(Vector2 center, float range, Team team, List<IDamageable> passed, out Vector2 point)
    {
        IDamageable? nearest = null;
        point = default;
        float shortest = float.PositiveInfinity;
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(center, range, CombatUtil.HostileMask(team), most: 32))
        {
            var middle = collider.Bounds.Center;
            float distance = Vector2.Distance(center, middle);
            // The order matters: IsFoe sets the foe that Contains looks up, and the line of sight
            // is tested last, only for a candidate that would win. At equal distance the one found
            // first stays.
            if (distance >= shortest || !CombatUtil.IsFoe(collider, team, out var foe) || passed.Contains(foe) || !CombatUtil.LineOfSight(center, middle))
                continue;

            (nearest, point, shortest) = (foe, middle, distance);
        }
        return nearest;
    }

    private static string GroundFx(Element element) => element switch
    {
        Element.Fire      => "fx.fire",
        Element.Ice       => "fx.ice",
        Element.Lightning => "fx.lightning",
        Element.Poison    => "fx.poison",
        Element.Holy      => "fx.holy",
        Element.Shadow    => "fx.shadow",
        _                 => "fx.smoke",
    };

    private static void ShowShockwave(Vector2 center, float radius, Color color)
    {
        var dusty = Color.Lerp(color, s_DustColor, 0.4f);
        CombatFx.Shockwave(center, radius, dusty.WithAlpha(0.85f), duration: 0.28f);
        CombatFx.Shockwave(center, 0.6f * radius, color.WithAlpha(0.6f), duration: 0.2f);
        CombatFx.Sparks(center, dusty, count: 6, speed: 3.4f, duration: 0.3f);
        // Small rings get one dust picture: radius 0.4 gives 0.5, raised to 0.6, and radius 0.9
        // gives 1.125, cut to 1. From 1 upwards grit takes its place, and flies faster the wider
        // the ring.
        if (radius < DustBelowRadius)
            Cue.Fx("fx.dust", center, scale: Maths.Clamp(radius / 0.8f, 0.6f, 1f), tint: color.WithAlpha(0.9f));
        else
            CombatFx.Sparks(center, s_GritColor, count: 16, speed: 3.2f * radius, duration: 0.45f);

        // Grows with the ring up to a limit: radius 2 shakes by 0.11, and from about 3.7 on it
        // stays at 0.16.
        Cue.Shake(Maths.Clamp(0.05f + 0.03f * radius, 0.05f, 0.16f));
        if (radius >= ThudFromRadius)
            CombatAudio.Play("sfx.boss_slam", center, volume: 0.32f, minInterval: 0.12f);
        else
            CombatAudio.Play("sfx.explosion_small", center, volume: 0.22f, minInterval: 0.15f);
    }
}
