/*
 * Runs a pooled floor trap from its placing to its fading. Place makes room, takes a spare and
 * lets Begin register it; OnTick then waits for an enemy near enough. Snap hits the surroundings,
 * while Vanish ends a trap that is too old, has lost its owner or must make room. Both call Unset
 * and start m_Fade, and once that runs OnTick does nothing but FadeOut, which returns the object
 * to the spares.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A trap on the floor. It snaps shut under the first enemy that comes close, and hits everyone around.</summary>
internal sealed class SnareTrap : Component, IAbilityWorldObject
{
    private const float ArmSeconds = 0.3f;
    private const float SecondsBetweenLooks = 0.08f;
    private const float TriggerShare = 0.75f;
    private const float SecondsToFade = 0.45f;
    private const float SecondsToVanish = 0.25f;
    private const float SnappedSize = 1.25f;

    private static readonly Vector2 s_Jaws = new(0f, 0.2f);
    private static readonly Spares<SnareTrap> s_Spares =
        new(static () => new SceneObject(nameof(SnareTrap), AbilityRunner.Root).Add<SnareTrap>());

    private SpriteRenderer m_Picture = null!;
    private PooledVisual? m_Ring;
    private IPlayer m_Owner = null!;
    private TrapSpec m_Spec;
    private Countdown m_Life;
    private Countdown m_Fade;
    private Interval m_Look = new(SecondsBetweenLooks);

    /// <summary>When there are too many already, the oldest goes.</summary>
    public static void Place(IPlayer? owner, Vector2 feet, in TrapSpec spec)
    {
        if (!owner.Exists())
            return;

        // A loop, because the limit may be lower than at the last placing and several traps may
        // have to go. Vanish unregisters at once, so the count falls each time although the
        // picture is still fading. A limit below 1 counts as 1.
        while (AbilityWorld.CountOf<SnareTrap>() >= Math.Max(1, spec.MaxTraps))
            AbilityWorld.Oldest<SnareTrap>()!.Vanish();
        s_Spares.Take().Begin(owner, feet, spec);
    }

    /// <summary>
    /// Takes the trap away at once, without dust or fading.
    /// </summary>
    public void ClearNow()
    {
        Unset();
        s_Spares.Return(this);
    }

    internal static void ResetStatics() => s_Spares.Clear();

    protected override void OnCreated() => m_Picture = PropFactory.Flat(
        SceneObject, "Jaws", Art.Sprite("prop.bear_trap"), default, Color.White, DrawLayers.FloorDecal, order: 8);

    protected override void OnTick(float deltaTime)
    {
        // The fade comes first, so a trap that has snapped or is vanishing neither ages nor looks
        // for enemies.
        if (m_Fade.IsRunning)
            FadeOut(deltaTime);
        else if (!m_Owner.Exists() || m_Life.Tick(deltaTime))
            Vanish();
        else if (m_Look.Tick(deltaTime) && Targets.AnyHostileWithin(Transform.Position, TriggerShare * m_Spec.Radius))
            Snap();
    }

    protected override void OnDestroyed() => AbilityWorld.Unregister(this);

    private void Begin(IPlayer owner, Vector2 feet, in TrapSpec spec)
    {
        m_Owner = owner;
        m_Spec = spec;
        m_Life.Start(spec.Lifetime);
        // A spare comes back with the faded colour and perhaps the larger size of its last use, so
        // all of that is reset here.
        m_Fade.Stop();
        // The first look comes after 0.3 seconds, later ones every 0.08, so a trap never snaps the
        // moment it lands.
        m_Look.DueIn(ArmSeconds);
        Transform.Position = feet;
        m_Picture.Color = Color.White;
        m_Picture.Transform.LocalScale = Vector2.One;
        // The ring's width is twice the hit radius, so it shows the area that is hit. The trap
        // triggers at three quarters of that: with a radius of 1.4, an enemy has to come within
        // 1.05.
        m_Ring = PooledVisual
            .Spawn("ui.circle", feet, Palette.Gold.WithAlpha(0.16f), 2f * spec.Radius, DrawLayers.FloorDecal, order: 1)
            .Pulse(0.06f, 4f);
        AbilityWorld.Register(this);
        Cue.Fx("fx.dust", feet, scale: 0.8f);
        Cue.Sfx("sfx.hit_armor", feet, volume: 0.45f);
    }

    private void Snap()
    {
        var center = Transform.Position;
        float radius = m_Spec.Radius;
        // Unregistering and starting the fade come before any damage, so whatever the hits set off
        // no longer finds this trap in AbilityWorld.
        Unset();
        m_Fade.Start(SecondsToFade);
        m_Picture.Transform.LocalScale = SnappedSize * Vector2.One;

        Shockwave.Ring(center, radius, Palette.Gold, alpha: 0.35f);
        Cue.Fx("fx.hit_crit", center + s_Jaws, scale: 1.1f);
        Cue.LightFlash(center, Palette.Gold, intensity: 1.4f, 2f * radius, seconds: 0.15f);
        Cue.Sfx("sfx.hit_armor", center, volume: 0.9f);
        Cue.Shake(0.15f);
        Cue.HitStop(0.04f);

        Hit.Area(
            m_Owner, center, radius, m_Spec.Damage, Element.Physical, m_Spec.Flags | DamageFlags.NoKnockback, status: m_Spec.Status);
        // The explosion is a second hit on top of the first, and its radius is never smaller than
        // that of the snap.
        if (m_Spec.ExplodeDamage > 0f)
            Explode(center, MathF.Max(radius, m_Spec.ExplodeRadius));
    }

    private void Explode(Vector2 center, float radius)
    {
        Cue.Fx("fx.explosion", center, scale: radius / 1.25f, tint: Palette.Ember);
        Cue.LightFlash(center, Palette.Ember, intensity: 2f, 2.2f * radius, seconds: 0.25f);
        Cue.Sfx("sfx.explosion", center, volume: 0.8f);
        Cue.Shake(0.3f);
        // Marked as a proc, unlike the snap itself.
        var flags = m_Spec.Flags | DamageFlags.Explosion | AbilityFlags.Proc;
        Hit.Area(m_Owner, center, radius, m_Spec.ExplodeDamage, Element.Fire, flags, knockback: 4f);
    }

    private void Vanish()
    {
        Cue.Fx("fx.dust", Transform.Position, scale: 0.6f);
        Unset();
        m_Fade.Start(SecondsToVanish);
    }

    /// <summary>From here on it catches nobody, and no longer counts.</summary>
    private void Unset()
    {
        AbilityWorld.Unregister(this);
        // With the field emptied, a second call, such as ClearNow after Begin's ring is already
        // gone, has nothing left to release.
        m_Ring.OrNone()?.Release();
        m_Ring = null;
    }

    private void FadeOut(float deltaTime)
    {
        // The object becomes a spare only when the fade is over. It was unregistered when the fade
        // began, so it took up no place among the counted traps meanwhile.
        if (m_Fade.Tick(deltaTime))
            s_Spares.Return(this);
        else
            m_Picture.Color = Color.White.WithAlpha(m_Fade.Left / SecondsToFade);
    }
}
