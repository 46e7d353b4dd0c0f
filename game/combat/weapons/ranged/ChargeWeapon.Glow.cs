/*
 * Shows the charge on the held weapon: it slides back, a glow and a light grow at its tip, and at
 * full charge it trembles and pulses. ShowCharge runs at the end of each tick and on unequipping,
 * and reads m_IsDrawn and Charge01 from the firing half of the class. The glow and light are made
 * at the first draw and afterwards only switched on and off.
 */
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <content>The weapon is pulled back, and light gathers at its tip.</content>
public sealed partial class ChargeWeapon
{
    private const int GlowOrder = 30;
    private const float PullBack = 0.16f;

    private SpriteRenderer? m_Glow;
    private Light? m_Light;

    /// <summary>The distance from the middle of the weapon's sprite to its tip.</summary>
    private float DistanceToTip
    {
        get
        {
            var half = Held.OrNone()?.Sprite.OrNone()?.Bounds.Size / 2f;
            if (half is not var (x, y))
                return 0.3f;

            // A turned sprite is taken to lie along its diagonal, hence 0.7 of the summed halves.
            // Halves of 0.5 and 0.5 give 0.7, and 0.63 after the factor 0.9.
            bool isTurned = MathF.Abs(Held!.Transform.LocalRotation) > 1f;
            return 0.9f * Maths.Clamp(isTurned ? 0.7f * (x + y) : MathF.Max(x, y), 0.1f, 0.9f);
        }
    }

    protected override void OnDisposed()
    {
        m_Glow.OrNone()?.SceneObject.Destroy();
        m_Light.OrNone()?.SceneObject.Destroy();
    }

    private void ShowCharge()
    {
        if (!m_IsDrawn || !Held.Exists())
        {
            Switch(on: false);
            return;
        }

        float charge = Charge01;
        bool isFull = charge >= 1f;
        // The pull eases out: half a charge already moves it 0.14 of the 0.16 units.
        AddWeaponOffset(-PullBack * CombatUtil.EaseOutCubic(charge));
        if (isFull)
            AddPivotRotation(1.8f * MathF.Sin(70f * Clock.Time));

        MakeGlow(Held);
        Switch(on: true);
        float pulse = isFull ? 1f + 0.18f * MathF.Sin(18f * Clock.Time) : 1f;
        var color = isFull ? Color.Lerp(Glow, Color.White, 0.35f) : Glow;
        // Turning by the negative local rotation cancels the sprite's own turn, so the tip lies
        // along the pivot's right axis.
        var tip = Vector2.Right.Rotated(-Held.Transform.LocalRotation) * DistanceToTip;
        m_Glow!.Transform.LocalPosition = m_Light!.Transform.LocalPosition = tip;
        m_Glow.Transform.LocalScale = Vector2.One * ((0.2f + 0.65f * charge) * pulse);
        m_Glow.Color = color.WithAlpha(0.25f + 0.65f * charge);
        CombatLights.Configure(m_Light, color, (0.15f + 0.95f * charge) * pulse, outerRadius: 0.6f + 1.2f * charge);
    }

    private void MakeGlow(SpriteRenderer held)
    {
        if (m_Glow.Exists() && m_Light.Exists())
            return;

        m_Glow = CombatMaterials.NewRenderer(
            held.SceneObject, "ChargeGlow", ProceduralSprites.Glow, CombatMaterials.Additive, held.SortingLayer, GlowOrder);
        m_Light = CombatLights.CreatePoint(held.SceneObject, "ChargeLight");
    }

    private void Switch(bool on)
    {
        if (m_Glow.Exists())
            m_Glow.Enabled = on;
        if (m_Light.Exists())
            m_Light.Enabled = on;
    }
}
