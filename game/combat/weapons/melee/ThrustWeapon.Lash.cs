/*
 * Deals and draws the whip's blow, in place of the hits of a plain thrust. DealLash finds the tip,
 * has ShowLash draw the thong whether or not anything is hit, and then strikes the foes in a box
 * along the aim. How far along that line a foe stands decides between crack and sting.
 */
using Veyldrift.Combat;
using Veyldrift.Net;

namespace Veyldrift.CombatSystems;

/// <content>The whip: its tip cracks, while close by it only stings.</content>
public sealed partial class ThrustWeapon
{
    private const float TipFrom = 0.6f;
    private const float ShortestLash = 0.5f;

    private static readonly Color s_LashColor = new(0.88f, 0.8f, 0.64f, 0.95f);

    private void DealLash()
    {
        var hand = HandPos;
        var tip = CombatUtil.ClampToWalls(hand, hand + m_ThrustAim * m_Length, skin: 0.15f);
        // A wall shortens the lash and moves the cracking zone closer with it. The floor keeps the
        // length above the 0.2 at which the drawn thong begins.
        float length = MathF.Max(ShortestLash, Vector2.Distance(hand, tip));
        ShowLash(hand, tip, length);

        using var targets = Borrowed<MeleeHits.Hit>.CopyOf(
            MeleeHits.Box(hand, m_ThrustAim, length + 0.1f, m_Width, Team.Player, OwnerObject));
        int landed = 0;
        bool hasCracked = false;
        foreach (var hit in targets.Items)
        {
            // With a length of 2, foes from 1.2 onwards count as at the tip; distance to the side
            // plays no part.
            bool isTip = Vector2.Dot(m_ThrustAim, hit.Center - hand) >= TipFrom * length;
            bool lands = isTip
                ? SignatureMeleeHit(hit, m_ThrustAim, damageMultiplier: 1.25f, knockbackMultiplier: 1f, m_IsDrawCut, forceCrit: true)
                : SignatureMeleeHit(hit, m_ThrustAim, damageMultiplier: 0.55f, knockbackMultiplier: 0.4f, m_IsDrawCut);
            landed += lands ? 1 : 0;
            // The crack is shown for the first tip hit that lands, while the bonus damage goes to
            // later ones too.
            if (!lands || !isTip || hasCracked)
                continue;

            hasCracked = true;
            using var turn = NetHooks.Turn(isGuests: false);
            CombatFx.Pop(hit.Center, new Color(1f, 0.95f, 0.75f, 0.85f), fromSize: 0.1f, toSize: 0.7f, duration: 0.1f);
            Cue.Shake(0.06f);
        }
        NoteLanded(landed);
    }

    /// <summary>A thong of eight pieces that bends to the side and thins out towards the tip.</summary>
    private void ShowLash(Vector2 hand, Vector2 tip, float length)
    {
        const int Pieces = 8;
        var bend = m_ThrustAim.Perpendicular * (0.32f * FacingSign);
        var from = hand + m_ThrustAim * 0.2f;
        for (int piece = 1; piece <= Pieces; piece++)
        {
            float share = (float)piece / Pieces;
            // The sine vanishes at the far end, so the bend leaves the last point on the aim line.
            // Halfway it bulges by 0.32 * 0.7 = 0.224.
            var to = hand + m_ThrustAim * Maths.Lerp(0.2f, length, share) + bend * (MathF.Sin(MathF.PI * share) * (1f - 0.6f * share));
            CombatFx.Streak(from, to, s_LashColor, width: 0.1f - 0.055f * share, duration: 0.12f);
            from = to;
        }

        CombatFx.Pop(tip, new Color(1f, 0.97f, 0.88f, 0.9f), fromSize: 0.08f, toSize: 0.55f, duration: 0.08f);
        CombatFx.Sparks(tip, Color.White, count: 5, speed: 3f, duration: 0.16f);
        CombatAudio.Play("sfx.deflect", tip, volume: 0.5f, minInterval: 0.12f);
    }
}
