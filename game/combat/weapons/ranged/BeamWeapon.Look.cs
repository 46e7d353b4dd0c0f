/*
 * Draws the ray as two stretched sprites, with a flare at each end and a light at the far one.
 * OnTick calls Show last, after Trace has set m_From and m_To for a burning beam. Once the beam is
 * off, those ends stay put and the strength fades to nothing in place. The parts are hidden
 * between beams rather than destroyed, and MakeParts must run before Draw.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

public sealed partial class BeamWeapon
{
    private const float FadeSeconds = 0.1f;

    // In a pause it still fades, at half speed.
    private const float RealTimeShare = 0.5f;

    private const float SparkChance = 0.25f;

    private SceneObject? m_Root;
    private SpriteRenderer m_Outer = null!;
    private SpriteRenderer m_Core = null!;
    private SpriteRenderer m_StartFlare = null!;
    private SpriteRenderer m_EndFlare = null!;
    private Light? m_Light;
    private float m_Strength;

    /// <summary>
    /// The root hangs under the world's root and not under the weapon, so it has to be removed
    /// here.
    /// </summary>
    protected override void OnDisposed() => m_Root.OrNone()?.Destroy();

    private void Show(float dt)
    {
        if (m_IsOn)
        {
            m_Strength = 1f;
            AddPivotRotation(1.2f * MathF.Sin(55f * Clock.Time));
            AddWeaponOffset(-0.04f);
        }
        else if (m_Strength > 0f)
        {
            // A frame of 0.016 s takes off 0.16. In a pause dt is 0 and the same real frame takes
            // off 0.08, so the fade needs 0.2 s.
            m_Strength -= MathF.Max(RealTimeShare * Clock.RealDeltaTime, dt) / FadeSeconds;
        }

        if (m_Strength <= 0f)
        {
            Hide();
            return;
        }

        MakeParts();
        m_Root!.Active = true;
        Draw();
        // Drawn by lot on each call, which at 60 ticks a second makes about 15 sparks, thrown back
        // against the aim.
        if (m_IsOn && SharedRandom.Value < SparkChance)
            CombatFx.Sparks(m_To, Glow, count: 1, speed: 2.2f, duration: 0.2f, coneDeg: 120f, (-Aim).Angle);
    }

    private void Hide()
    {
        // Cleared so that a later Show does not take up an old fade again.
        m_Strength = 0f;
        if (m_Root.Exists())
            m_Root.Active = false;
    }

    private void Draw()
    {
        float time = Clock.Time;
        // Stays between 0.8 and 1.2; the two unequal rates keep the pulse from looking regular.
        float flicker = 1f + 0.12f * MathF.Sin(47f * time) + 0.08f * MathF.Sin(83f * time);
        // At half strength the ray still has 0.3 + 0.35 = 0.65 of its width, so it thins while its
        // colour fades.
        float width = m_Width * flicker * (0.3f + 0.7f * m_Strength);
        var way = m_To - m_From;
        // The floor keeps the sprites from shrinking to nothing when both ends meet.
        float length = MathF.Max(ShortestLength, way.Length);

        DrawPart(m_Outer, m_From + way / 2f, new(length, 2.4f * width), Glow.WithAlpha(0.55f * m_Strength), way.Angle);
        DrawPart(m_Core, m_From + way / 2f, new(length, 0.75f * width), Paler(0.7f).WithAlpha(0.95f * m_Strength), way.Angle);
        DrawPart(m_StartFlare, m_From, Vector2.One * (3.2f * width), Glow.WithAlpha(0.8f * m_Strength));
        float flare = (3.6f + 0.6f * MathF.Sin(31f * time)) * width;
        DrawPart(m_EndFlare, m_To, Vector2.One * flare, Paler(0.3f).WithAlpha(0.9f * m_Strength));
        m_Light!.Transform.Position = m_To;
        CombatLights.Configure(m_Light, Glow, 1.1f * flicker * m_Strength, outerRadius: 1.6f);
    }

    private Color Paler(float amount) => Color.Lerp(Glow, Color.White, amount);

    private static void DrawPart(SpriteRenderer part, Vector2 at, Vector2 size, Color color, float angle = 0f)
    {
        part.Transform.Position = at;
        part.Transform.LocalRotation = angle;
        part.Transform.LocalScale = size;
        part.Color = color;
    }

    private void MakeParts()
    {
        // Built on first use, and built anew as a whole if the root no longer exists.
        if (m_Root.Exists())
            return;

        m_Root = new SceneObject("Beam_" + Def.Id, GameServices.Get<IGameFlow>()?.WorldRoot);
        NetHooks.TagGuestEffect(m_Root);
        m_Outer = MakePart("Outer", ProceduralSprites.BeamCore, order: 3);
        m_Core = MakePart("Core", ProceduralSprites.BeamCore, order: 4);
        m_StartFlare = MakePart("Start", ProceduralSprites.Glow, order: 5);
        m_EndFlare = MakePart("End", ProceduralSprites.Glow, order: 5);
        m_Light = CombatLights.CreatePoint(m_Root, "Light")!;
        m_Light.Enabled = true;
    }

    private SpriteRenderer MakePart(string name, Sprite sprite, int order)
    {
        var part = CombatMaterials.NewRenderer(m_Root!, name, sprite, CombatMaterials.Additive, DrawLayers.FX, order);
        part.Enabled = true;
        return part;
    }
}
