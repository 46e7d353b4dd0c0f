/*
 * Deals damage to areas: at once, after a marked delay, or through a pool that lasts. Explode
 * strikes through Hit and then shows the blast; DelayedBlast only queues an entry, which OnTick
 * passes to Explode when its time has come. SpawnZone starts a DamageZone, taken from a list of
 * reusable ones, and Spares keeps a record across pools so that those of one foe do not add up. A
 * change of game state or a cleared floor drops queue and record and ends the zones, while
 * ClearTeam withdraws the blasts and zones of one side.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

public sealed class AreaDamageService : Component, IAreaDamage
{
    private const float SmallestRadius = 0.1f;
    private const float ShortestDelay = 0.05f;
    private const float EffectRadius = 1.25f;
    private const float ShakePerRadius = 0.25f;
    private const float FullShakeDistance = 4f;
    private const float ShakeFadeDistance = 10f;
    private const float FaintestShake = 0.02f;
    private const float LoudRadius = 1.4f;
    private const float WhiteFrom = 2.7f;

    private static readonly Color s_PlainBlast = new(1f, 0.62f, 0.3f);
    private static readonly Color s_PlainZone = new(0.8f, 0.3f, 0.3f);

    private readonly List<DamageZone> m_Zones = new(16);
    private readonly List<DueBlast> m_Blasts = new(32);

    // Which of a foe's pools has last hurt somebody, and when.
    private readonly Dictionary<(IDamageable Target, SceneObject? Foe), (DamageZone Pool, double Time)> m_Soaked = [];

    private readonly Subscriptions m_Heard = new();

    public int Explode(Vector2 center, float radius, DamageInfo damage, string? fxKey = null, Color tint = default, bool falloff = false)
    {
        // Hit divides by the radius when damage falls off towards the rim, so it must not be zero.
        radius = MathF.Max(SmallestRadius, radius);
        damage.Flags |= DamageFlags.Explosion;
        int landed = Hit(center, radius, CombatUtil.HostileMask(damage.SourceTeam), damage, isBlast: true, falloff);
        ShowBlast(center, radius, damage.Element, fxKey, tint);
        return landed;
    }

    public SceneObject? SpawnZone(
        Vector2 center, float radius, float duration, DamageInfo tickDamage, float tickInterval, Color color, string? fxKey = null)
    {
        tickDamage.Flags |= DamageFlags.DamageOverTime | DamageFlags.NoHitStop | DamageFlags.NoKnockback;
        tickDamage.Knockback = 0f;
        // A colour that was not given becomes that of the element, or the plain zone's for
        // physical damage.
        color = color.OrDefault(tickDamage.Element == Element.Physical ? s_PlainZone : ElementColors.Of(tickDamage.Element));

        var zone = FreeZone();
        zone.Begin(tickDamage, center, radius, duration, tickInterval, color);
        NetHooks.TagGuestEffect(zone.SceneObject);
        // The effect has its own size at a radius of 1.25, so a pool of 2.5 shows it at double
        // scale.
        Cue.Fx(fxKey, center, scale: Maths.Clamp(radius / EffectRadius, 0.4f, 3f), tint: color);
        return zone.SceneObject;
    }

    public void DelayedBlast(Vector2 center, float radius, float delay, DamageInfo damage, Color color, string? fxKey = null)
    {
        color = color.OrDefault(Danger.Red);
        // Even a blast without delay waits 0.05 seconds and goes off in OnTick, not within this
        // call.
        delay = MathF.Max(ShortestDelay, delay);
        // Only the heroes' marks keep the colour as given; those of other teams pass through
        // Danger.Of.
        var mark = Cue.TelegraphCircle(center, radius, delay, damage.SourceTeam == Team.Player ? color : Danger.Of(color));
        CombatAudio.Play("sfx.telegraph", center, volume: 0.7f, minInterval: 0.12f);
        m_Blasts.Add(new DueBlast(Clock.PreciseTime + delay, center, radius, damage, color, fxKey, mark));
    }

    public void ClearTeam(Team team)
    {
        // The marks are hidden first, since the entries that lead to them are removed right after.
        foreach (var blast in m_Blasts)
        {
            if (blast.Damage.SourceTeam == team)
                blast.Mark.OrNone()?.Active = false;
        }

        m_Blasts.RemoveAll(blast => blast.Damage.SourceTeam == team);
        foreach (var zone in m_Zones)
        {
            if (zone.Team == team)
                zone.Fade();
        }
    }

    /// <summary>Hits everything of the other side in the circle once. Returns on how many it landed.</summary>
    /// <param name="isBlast">The hit pushes away from the middle.</param>
    /// <param name="pool">It comes from a pool, which spares whom another one has hurt just now.</param>
    internal static int Hit(
        Vector2 center, float radius, int mask, in DamageInfo damage, bool isBlast, bool falloff = false, DamageZone? pool = null)
    {
        // Foes are gathered before the first is struck. One with several colliders is thus hit
        // once, and whatever a hit sets off cannot disturb the search.
        using var targets = Borrowed<IDamageable>.Empty();
        var buffer = new ColliderBuffer();
        foreach (var collider in buffer.InCircle(center, radius, mask))
        {
            if (CombatUtil.IsFoe(collider, damage.SourceTeam, out var foe) && !targets.Items.Contains(foe))
                targets.Items.Add(foe);
        }

        int landed = 0;
        foreach (var target in targets.Items)
        {
            // Checked again here, because an earlier hit in this loop may have removed a later
            // target.
            if (!target.Exists() || (pool.Exists() && pool.Spares(target)))
                continue;

            var at = target.Transform.Position;
            var hit = damage with { Direction = Vector2.Zero };
            // A foe right on the centre has no direction away from it and is pushed a random way.
            if (isBlast)
                hit.Direction = CombatUtil.SafeDir(at - center, Vector2.FromAngle(SharedRandom.Range(0f, 360f)));
            if (falloff)
            {
                // Half the damage and 0.4 of the knockback are left at the rim. Halfway out, 100
                // damage becomes 75 and a knockback of 10 becomes 7. Distance is taken to the
                // foe's position, which may lie beyond the rim when only its collider reaches in,
                // hence the clamp.
                float outwards = Maths.Clamp01(Vector2.Distance(center, at) / radius);
                hit.Amount *= 1f - 0.5f * outwards;
                hit.Knockback *= 1f - 0.6f * outwards;
            }
            if (HitApplier.Apply(hit, target, applyTargetMultipliers: true, at, spawnFx: false).Landed)
                landed++;
        }
        return landed;
    }

    /// <summary>A foe's pools that lie upon each other look like one, and hurt like one.</summary>
    internal bool Spares(IDamageable target, SceneObject? foe, DamageZone pool, float interval)
    {
        // Only another pool of the same foe is held back; the pool that hurt the target last
        // passes and renews its time. With an interval of 0.5, a hit by one pool at 10.0 holds a
        // second back at 10.3, but not at 10.6 unless the first has hit again.
        if (m_Soaked.TryGetValue((target, foe), out var last) && last.Pool != pool && Clock.PreciseTime - last.Time < interval)
            return true;

        // Noted before the damage is applied, so the pool holds its claim even if the hit then
        // fails to land.
        m_Soaked[(target, foe)] = (pool, Clock.PreciseTime);
        return false;
    }

    protected override void OnEnabled()
    {
        m_Heard.Listen<GameStateChangedEvent>(_ => ClearAll());
        m_Heard.Listen<FloorClearedEvent>(_ => ClearAll());
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        // The index moves on only past a blast that is not due, since a removal slides the next
        // one into its place. Count is read afresh each round, so a hit that clears the queue also
        // ends the loop.
        for (int i = 0; i < m_Blasts.Count;)
        {
            var blast = m_Blasts[i];
            if (blast.At > Clock.PreciseTime)
            {
                i++;
                continue;
            }

            // Gone before it goes off: what it hits may light the next one, or end the fight.
            m_Blasts.RemoveAt(i);
            Explode(blast.Center, blast.Radius, blast.Damage, blast.FxKey, blast.Color);
        }
    }

    private static void ShowBlast(Vector2 center, float radius, Element element, string? fxKey, Color tint)
    {
        var usual = element == Element.Physical ? s_PlainBlast : ElementColors.Of(element);
        var color = tint.OrDefault(usual);
        // A nearly white tint gives way to the element's colour: 1, 0.9 and 0.9 add up to 2.8,
        // which is over the limit.
        if (color.R + color.G + color.B > WhiteFrom)
            color = usual;

        Cue.Fx(fxKey, center, scale: Maths.Clamp(radius / EffectRadius, 0.35f, 4f));
        Cue.LightFlash(center, color, intensity: 1.6f, radius: 2.6f * radius, seconds: 0.2f);
        Shake(center, radius);
        CombatFx.Shockwave(center, radius, color.WithAlpha(0.8f), duration: 0.28f);
        if (GameServices.Get<IFxService>() is null)
            CombatFx.Pop(center, color, fromSize: 0.6f * radius, toSize: 2.4f * radius, duration: 0.25f);
        CombatAudio.Play(radius >= LoudRadius ? "sfx.explosion" : "sfx.explosion_small", center, volume: 1f, minInterval: 0.06f);
    }

    /// <summary>Each screen shakes by how near the blast is to whoever plays there.</summary>
    private static void Shake(Vector2 center, float radius)
    {
        // A radius of 1 gives 0.25. Radii below 0.48 stay at 0.12, and those above 2 at 0.5.
        float trauma = Maths.Clamp(ShakePerRadius * radius, 0.12f, 0.5f);
        // Without a hero of one's own the blast counts as near, while a missing friend adds
        // nothing.
        float here = Party.Own.Hero.OrNone() is { } own ? Nearness(own, center) : 1f;
        float friends = Party.Friend.Hero.OrNone() is { } friend ? Nearness(friend, center) : 0f;
        // With no friend online this is the only screen to shake, so the nearer of the two heroes
        // decides.
        if (!Party.Friend.IsOnline)
        {
            ShakeHere(trauma * MathF.Max(here, friends));
            return;
        }

        if (trauma * friends > FaintestShake)
            NetHooks.Raise(new ShakeCue(trauma * friends));
        // The friend has been sent a cue of its own strength, so this screen's shake must not go
        // out as well.
        using (NetHooks.Silence())
            ShakeHere(trauma * here);
    }

    private static void ShakeHere(float trauma)
    {
        if (trauma > FaintestShake)
            Cue.Shake(trauma);
    }

    /// <summary>
    /// Full up to 4 units away, half at 9, and nothing from 14 on.
    /// </summary>
    private static float Nearness(IPlayer hero, Vector2 center) =>
        Maths.Clamp01(1f - (Vector2.Distance(hero.Position, center) - FullShakeDistance) / ShakeFadeDistance);

    /// <summary>
    /// An inactive zone is free for reuse, so a new one is made only when every zone in the list is
    /// active.
    /// </summary>
    private DamageZone FreeZone()
    {
        foreach (var zone in m_Zones)
        {
            if (!zone.SceneObject.Active)
                return zone;
        }

        var added = new SceneObject("DamageZone", SceneObject).Add<DamageZone>();
        added.Areas = this;
        m_Zones.Add(added);
        return added;
    }

    private void ClearAll()
    {
        m_Blasts.Clear();
        // Left in place, the record would hold on to targets and foes of a fight that is over.
        m_Soaked.Clear();
        foreach (var zone in m_Zones)
            zone.End();
        CombatFx.ClearAll();
    }

    /// <summary>
    /// At is a moment on Clock.PreciseTime, not a time left to run.
    /// </summary>
    private readonly record struct DueBlast(double At, Vector2 Center, float Radius, DamageInfo Damage, Color Color, string? FxKey, SceneObject? Mark);
}
