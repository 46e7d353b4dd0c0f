/*
 * Drives the glow around a rare sprite. Set looks up how the rarity looks, finds or adds the
 * component on the host's object and calls Configure, which builds the light and the pool of motes
 * on first need. From then on OnLateTick does the work: it hides the glow while the host is
 * missing, hidden or nearly transparent, and otherwise works out one colour for both light and
 * motes. Clear is Set with a look that needs no aura, which leaves an existing component disabled
 * but ready for the next Set.
 */
using Veyldrift.Data;

namespace Veyldrift.Gfx;

/// <summary>The pulsing light and the rising motes around Legendary and Mythic things.</summary>
public sealed class RarityAura : Component
{
    public const int MaxMotes = 5;

    private const float MinRadius = 0.1f;
    private const float MinSecondsBetweenMotes = 0.18f;
    private const float MaxSecondsBetweenMotes = 0.45f;
    private const float MinHostAlpha = 0.2f;
    private const float HueTurnsPerSecond = 0.3f;
    private const float HueSaturation = 0.7f;
    private const float LightRadius = 1.3f;
    private const float LightFalloff = 0.75f;
    private const float PulseDepth = 0.15f;
    private const float PulseRadiansPerSecond = 3.1f;
    private const float MaxSeed = 10f;

    // Keeps neighbours out of step in pulse and hue.
    private readonly float m_Seed = SharedRandom.Range(0f, MaxSeed);

    private SpriteRenderer? m_Host;
    private RarityLook m_Look;
    private float m_Radius;
    private RarityMote[] m_Motes = [];
    private float m_SecondsToNextMote;
    private Light? m_Light;

    private bool HasLight => m_Look.Light > 0f;

    /// <summary>Adds or changes a sprite's aura; motes start within the radius. None if it neither has nor needs one.</summary>
    public static RarityAura? Set(SpriteRenderer? host, Rarity rarity, float radius)
    {
        if (!host.Exists())
            return null;

        var look = RarityFx.LookOf(rarity);
        var aura = NeedsAura(look) ? host.SceneObject.GetOrAdd<RarityAura>() : host.SceneObject.Get<RarityAura>();
        if (aura.Exists())
            aura.Configure(host, look, radius);
        return aura;
    }

    public static void Clear(SpriteRenderer? host) => Set(host, Rarity.Common, MinRadius);

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Host.Exists() || !m_Host.Enabled || !m_Host.Sprite.Exists() || m_Host.Color.A <= MinHostAlpha)
        {
            StopMotes();
            SwitchLight(false);
            return;
        }

        // At 0.3 turns a second the hue comes round in about 3.3 seconds; Repeat keeps time plus
        // seed within one turn.
        var color = m_Look.Cycle
            ? Color.FromHsv(Maths.Repeat(Clock.Time * HueTurnsPerSecond + m_Seed, 1f), HueSaturation, 1f)
            : RarityFx.MoteColor(m_Look);
        SwitchLight(HasLight);
        PulseLight(color);
        RaiseMotes(deltaTime, m_Host.Bounds.Center, color);
    }

    protected override void OnDisabled() => StopMotes();

    private static bool NeedsAura(RarityLook look) => look.Light > 0f || look.Motes > 0;

    private void Configure(SpriteRenderer host, RarityLook look, float radius)
    {
        (m_Host, m_Look, m_Radius) = (host, look, Math.Max(radius, MinRadius));
        if (look.Motes > 0 && m_Motes is [])
            m_Motes = [.. Enumerable.Range(0, MaxMotes).Select(_ => new RarityMote(SceneObject))];
        // RaiseMotes only moves as many motes as the look asks for, so a change from Mythic's five
        // to Legendary's three would leave two sparks hanging in the air.
        StopMotes();

        if (HasLight && !m_Light.Exists())
        {
            m_Light = new SceneObject("RarityLight", SceneObject).Add<Light>();
            (m_Light.OuterRadius, m_Light.Falloff) = (LightRadius, LightFalloff);
        }

        if (m_Light.Exists())
            (m_Light.Color, m_Light.Intensity) = (RarityFx.MoteColor(look), look.Light);
        SwitchLight(HasLight);
        Enabled = NeedsAura(look);
    }

    private void SwitchLight(bool on)
    {
        if (m_Light.Exists())
            m_Light.Enabled = on;
    }

    private void PulseLight(Color color)
    {
        if (!m_Light.Exists())
            return;

        m_Light.Color = color;
        // The factor swings between 0.7 and 1, so a Mythic light of 0.55 dims to 0.385 and never
        // exceeds its look.
        m_Light.Intensity = m_Look.Light * (1f - PulseDepth + PulseDepth * MathF.Sin(Clock.Time * PulseRadiansPerSecond + m_Seed));
    }

    private void RaiseMotes(float deltaTime, Vector2 center, Color color)
    {
        m_SecondsToNextMote -= deltaTime;
        float scale = Math.Abs(Transform.Scale.X);
        foreach (var mote in m_Motes.AsSpan(0, Math.Min(m_Look.Motes, m_Motes.Length)))
        {
            // A start puts the countdown back to at least 0.18, so one frame starts one mote at
            // most. While no mote is idle it runs on below zero, and the next to fall idle
            // restarts without a wait.
            if (mote.IsIdle && m_SecondsToNextMote <= 0f)
            {
                m_SecondsToNextMote = SharedRandom.Range(MinSecondsBetweenMotes, MaxSecondsBetweenMotes);
                mote.Start(center + SharedRandom.InsideUnitDisc * m_Radius);
            }

            // Not an else: a mote started just now must be placed and coloured in this same frame,
            // or it would show where its last life ended.
            if (!mote.IsIdle)
                mote.Rise(deltaTime, color, scale);
        }
    }

    private void StopMotes()
    {
        foreach (var mote in m_Motes)
            mote.Stop();
    }
}
