/*
 * Draws the cut of a swing, the streak of a cleave and the bits that fly off a struck foe.
 * StartSwing calls ShowSlash last, because it reads the stroke's length, aim, reach and arc;
 * ShowCleave and ShowExtra run while hits are dealt. Both cuts try a picture sheet first and fall
 * back to CombatFx.Slash if there is no fitting sheet or it could not be spawned.
 */
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

public sealed partial class SwingWeapon
{
    private const float PixelsPerUnit = Sprite.ArtPixelsPerUnit;
    private const string SpinKey = "fx.qo.whirl";
    private const float SpinRadiusPixels = 26f;

    private readonly SlashLook m_Look = SlashLooks.Of(def);

    private void ShowSlash()
    {
        bool isShown = m_IsSpin
            ? SpawnSheet(
                SpinKey, HandPos, m_SwingAim.Angle, ScaleOf(0.85f * m_Reach, SpinRadiusPixels, most: 4f),
                m_Look.Trail(Glow).WithAlpha(0.85f), mirror: Turn < 0f)
            : SlashSheet.TryGet(m_Look.Key, out var sheet) && ShowSheet(sheet);
        if (!isShown)
        {
            // The arc is capped, so even a full turn falls back to 0.55 * 160 = 88 degrees. The
            // cut lasts 1.7 strokes, a little longer than the 1.55 after which the weapon rests.
            CombatFx.Slash(
                HandPos, m_SwingAim.Angle, 0.95f * m_Reach, 0.55f * MathF.Min(m_Arc, 160f), m_Look.Trail(Glow).WithAlpha(0.85f),
                1.7f * m_Stroke.Seconds, flip: Turn < 0f);
        }
    }

    private bool ShowSheet(in SlashSheet sheet)
    {
        // Multiplied in after ScaleOf has clamped, so a finisher may go beyond the cap given
        // there.
        float size = m_Look.Size * (m_IsFinisher ? 1.12f : 1f);
        var tint = m_Look.Tint(Glow);
        // A sheet with a sweep radius is centred on the hand and turned against the swing by its
        // middle angle; the others are placed ahead of the hand.
        if (sheet.SweepRadius > 0f)
        {
            return SpawnSheet(
                m_Look.Key, HandPos, m_SwingAim.Angle + sheet.Facing - Turn * sheet.SweepMiddle,
                size * ScaleOf(0.5f * m_Reach, sheet.SweepRadius, most: 4f), tint.WithAlpha(m_IsFinisher ? 0.92f : 0.72f), mirror: Turn < 0f);
        }

        float scale = size * ScaleOf(1.25f * m_Reach, sheet.Across, most: 3f);

        // The picture begins at the hand: then the cut's inner edge lies at the weapon's tip.
        float ahead = MathF.Max(sheet.LeastAhead * m_Reach, 0.5f * sheet.Along / PixelsPerUnit * scale);
        // Mirroring also reverses the picture's own facing: an aim of 90 and a facing of 30 give
        // 120, or 60 when mirrored.
        bool mirror = sheet.IsHanded && Turn < 0f;
        return SpawnSheet(
            m_Look.Key, HandPos + m_SwingAim * ahead, m_SwingAim.Angle + (mirror ? -sheet.Facing : sheet.Facing), scale,
            tint.WithAlpha(m_IsFinisher ? 0.92f : 0.8f), mirror);
    }

    /// <summary>
    /// The scale at which that many art pixels cover that many world units, held between 0.5 and
    /// the given cap.
    /// </summary>
    private static float ScaleOf(float units, float pixels, float most) => Maths.Clamp(units * PixelsPerUnit / pixels, 0.5f, most);

    private void ShowCleave(Vector2 from, Vector2 to, Vector2 way)
    {
        using var turn = NetHooks.Turn(isGuests: false);
        var color = Color.Lerp(Glow, Rending.WoundColor, 0.5f);
        CombatFx.Streak(from, to, color.WithAlpha(0.85f), width: 0.2f, duration: 0.14f);
        // Sheets that sweep round a hand are passed over, since this cut sits on the foe. The
        // floor of 0.25 lets it get smaller than ScaleOf would.
        bool isShown = SlashSheet.TryGet(m_Look.Key, out var sheet) && sheet.SweepRadius <= 0f && SpawnSheet(
            m_Look.Key, to, way.Angle + sheet.Facing, Maths.Clamp(1.1f * PixelsPerUnit / sheet.Across, 0.25f, 1f), color.WithAlpha(0.85f));
        if (!isShown)
            CombatFx.Slash(to, way.Angle, radius: 0.7f, sweepDeg: 70f, color.WithAlpha(0.8f), duration: 0.16f);
    }

    /// <summary>What flies off at the first target that a swing hits.</summary>
    private void ShowExtra(Vector2 at)
    {
        using var turn = NetHooks.Turn(isGuests: false);
        float more = m_IsFinisher ? 1.3f : 1f;
        var color = m_Look.Trail(Glow);
        // There is no default, so a look with some other extra shows nothing.
        switch (m_Look.Extra)
        {
            case HitExtra.Embers:  Burst(new Color(1f, 0.6f, 0.25f),     count: 4, speed: 2.6f, 0.38f, coneDeg: 80f); break;
            case HitExtra.Hex:     Burst(new Color(0.72f, 0.42f, 1f),    count: 4, speed: 2.1f, 0.42f, coneDeg: 110f); break;
            case HitExtra.Blood:   Burst(new Color(0.75f, 0.1f, 0.14f),  count: 3, speed: 2.3f, 0.3f,  coneDeg: 70f); break;
            case HitExtra.Chips:   Burst(new Color(0.88f, 0.82f, 0.7f),  count: 3, speed: 2.2f, 0.3f,  coneDeg: 90f); break;
            case HitExtra.Sparkle: Cue.Fx("fx.sparkle", at, scale: 0.6f * more, tint: color.WithAlpha(0.9f)); break;
            case HitExtra.Thunder: Cue.Fx("fx.lightning", at, scale: 0.5f * more, tint: color.WithAlpha(0.85f)); break;
            case HitExtra.Dust:
                Cue.Fx("fx.dust", at + new Vector2(0f, -0.2f), scale: 0.55f * (m_IsFinisher ? 1.35f : 1f), tint: new Color(0.78f, 0.72f, 0.62f, 0.55f));
                break;
        }

        // The sparks fan out around the swing's aim, and a finisher doubles them: 4 embers become
        // 8.
        void Burst(Color sparks, int count, float speed, float duration, float coneDeg) =>
            CombatFx.Sparks(at, sparks, m_IsFinisher ? 2 * count : count, speed, duration, coneDeg, m_SwingAim.Angle);
    }
}
