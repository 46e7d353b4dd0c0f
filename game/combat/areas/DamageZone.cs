/*
 * Runs a damaging pool that can be used over and over: OnCreated builds its renderers and
 * particles, Begin sets the state for one use and switches the object on, and End only switches it
 * off. While it is on, each tick ages the pool and ends it when its time is up; otherwise it deals
 * damage through AreaDamageService when the interval is due, and redraws. The team of the stored
 * hit decides which layers are hit and how the rim looks.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>A glowing pool on the floor that hurts whatever stands in it, again and again. When it is over it waits to be begun anew.</summary>
public sealed class DamageZone : Component
{
    private const float GrowSeconds = 0.2f;
    private const float FadeSeconds = 0.4f;
    private const float LatestFirstTick = 0.25f;

    private const float HeroFill = 0.38f;
    private const float HostileFill = 0.5f;

    // Outside the fill, in units.
    private const float HostileEdge = 2.2f / Sprite.ArtPixelsPerUnit;

    private const int HostileRimOrder = 4;
    private const int FillOrder = 5;
    private const int HeroRimOrder = 6;

    // What flies is out of a hero's reach here, though not out of a blast's.
    private static readonly int s_HeroesZoneMask = Layers.Mask(Layers.Enemy, Layers.Destructible);

    private SpriteRenderer m_Fill = null!;
    private SpriteRenderer m_Rim = null!;
    private ParticleSystem m_Motes = null!;
    private DamageInfo m_Hit;
    private float m_Radius;
    private float m_Duration;
    private float m_Age;
    private Interval m_Tick;

    /// <summary>
    /// Has to be set before Spares is asked about an enemy pool; for other teams the service isn't
    /// touched.
    /// </summary>
    public AreaDamageService Areas { private get; set; } = null!;

    public Team Team => m_Hit.SourceTeam;

    public void Begin(DamageInfo hit, Vector2 center, float radius, float duration, float interval, Color color)
    {
        m_Hit = hit;
        m_Radius = MathF.Max(0.2f, radius);
        m_Duration = MathF.Max(0.1f, duration);
        m_Age = 0f;
        m_Tick = new Interval(MathF.Max(0.1f, interval));
        // The first hit comes early, but leaves a moment to step out: an interval of 1 gives 0.25
        // seconds, one of 0.3 gives 0.15.
        m_Tick.DueIn(MathF.Min(LatestFirstTick, m_Tick.Period / 2f));

        Transform.Position = center;
        m_Fill.Transform.LocalRotation = m_Rim.Transform.LocalRotation = SharedRandom.Range(0f, 360f);
        m_Fill.Color = color;
        ColourRim(hit.SourceTeam == Team.Player, color);
        m_Motes.Shape = EmitterShape.Disc(0.85f * m_Radius);
        // Grows with the area, within limits: radius 1 gives 9, radius 0.5 would give 2.25 and is
        // raised to 4, radius 2 would give 36 and is cut to 30.
        m_Motes.Rate = Maths.Clamp(9f * m_Radius * m_Radius, 4f, 30f);
        m_Motes.StartColor = new(color, Color.Lerp(color, Color.White, 0.4f));
        m_Motes.Clear();
        m_Motes.Play();
        SceneObject.Active = true;
        // Sets size and alpha for age 0 at once, so that the pool doesn't show the values of its
        // last use until the next tick.
        Draw();
    }

    public void End() => SceneObject.Active = false;

    /// <summary>It hurts nobody any more, and dries up.</summary>
    public void Fade()
    {
        m_Hit.Amount = 0f;
        // Jumps ahead to the start of the fade-out but never back: with a duration of 3, an age of
        // 1 becomes 2.6 and an age of 2.8 stays.
        m_Age = MathF.Max(m_Age, m_Duration - FadeSeconds);
    }

    public bool Spares(IDamageable target) => Team == Team.Enemy && Areas.Spares(target, m_Hit.Source, this, m_Tick.Period);

    protected override void OnCreated()
    {
        SceneObject.Add<SeatOwned>();
        m_Fill = CombatMaterials.NewRenderer(
            SceneObject, "Fill", ProceduralSprites.Pool, CombatMaterials.Unlit, DrawLayers.FloorDecal, FillOrder);
        m_Rim = CombatMaterials.NewRenderer(
            SceneObject, "Rim", ProceduralSprites.Shore, CombatMaterials.Additive, DrawLayers.FloorDecal, HeroRimOrder);
        m_Fill.Enabled = m_Rim.Enabled = true;

        m_Motes = CombatMaterials.NewMotes(SceneObject, "Particles", DrawLayers.FloorDecal, order: 7, most: 48);
        m_Motes.Enabled = CombatMaterials.HasAdditive;
        m_Motes.StartLife = new(0.7f, 1.3f);
        m_Motes.StartSpeed = new(0.05f, 0.25f);
        m_Motes.StartSize = new(0.08f, 0.16f);
        m_Motes.Gravity = -0.12f;
        m_Motes.AlphaOverLife.AddRange([new(0f, 0f), new(0.2f, 1f), new(1f, 0f)]);
    }

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        m_Age += deltaTime;
        // Checked before the damage, so a hit that falls due in the final tick is not dealt.
        if (m_Age >= m_Duration)
        {
            End();
            return;
        }

        if (m_Tick.TickEvenly(deltaTime))
            AreaDamageService.Hit(Transform.Position, m_Radius, MaskOf(m_Hit.SourceTeam), m_Hit, isBlast: false, pool: this);
        Draw();
    }

    private static int MaskOf(Team team) => team switch
    {
        Team.Player => s_HeroesZoneMask,
        Team.Enemy  => Layers.HittableByEnemy,
        _           => CombatUtil.GroundUnitsMask,
    };

    /// <summary>A hostile pool lies over the red edges of its neighbours, so that many together still show one outline.</summary>
    private void ColourRim(bool isHeros, Color color)
    {
        m_Rim.Color = isHeros ? color : Danger.Red;
        m_Rim.Material = isHeros ? CombatMaterials.Additive : CombatMaterials.Unlit;
        m_Rim.SortingOrder = isHeros ? HeroRimOrder : HostileRimOrder;
    }

    private void Draw()
    {
        float grown = Maths.Clamp01(m_Age / GrowSeconds);
        // Growing in and fading out multiply, so a pool too short to grow fully still fades. With
        // a duration of 1, alpha is 0.5 at age 0.1 and again at age 0.8.
        float alpha = grown * Maths.Clamp01((m_Duration - m_Age) / FadeSeconds);
        var size = Vector2.One * (2f * m_Radius * (0.6f + 0.4f * CombatUtil.EaseOutCubic(grown)));
        m_Fill.Transform.LocalScale = size;
        if (m_Hit.SourceTeam == Team.Player)
        {
            m_Rim.Transform.LocalScale = size;
            m_Fill.Color = m_Fill.Color.WithAlpha(HeroFill * alpha);
            m_Rim.Color = m_Rim.Color.WithAlpha(alpha * (0.22f + 0.1f * MathF.Sin(6f * m_Age)));
        }
        else
        {
            // Adds a fixed width on both sides instead of a factor, so the rim reaches equally far
            // past the fill whatever the radius.
            m_Rim.Transform.LocalScale = size + Vector2.One * (2f * HostileEdge);
            m_Fill.Color = m_Fill.Color.WithAlpha(HostileFill * alpha);
            m_Rim.Color = m_Rim.Color.WithAlpha(alpha * (0.85f + 0.15f * MathF.Sin(6f * m_Age)));
        }
    }
}
