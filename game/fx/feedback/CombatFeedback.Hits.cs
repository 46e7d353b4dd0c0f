/*
 * Turns a DamageTakenEvent into numbers, flashes, sounds, debris, shake and hit-stop.
 * OnDamageTaken sorts out what needs no show, posts the number, then hands on to one answer:
 * AnswerHeroHurt for a hero, FlashOverTime for a foe's lasting damage, AnswerBlow for other blows
 * on a foe. Effects passed to Queue, and the shake and hit-stop, are only gathered here and leave
 * with the next Flush; text, flashes, debris and sounds go out at once.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using static Veyldrift.FX.ExplicitFxLog;

namespace Veyldrift.FX;

internal sealed partial class CombatFeedback
{
    private const DamageFlags LightBlows = DamageFlags.Contact | DamageFlags.Thorns | DamageFlags.Hazard;

    // A sound of a blow that started this recently speaks for this one too.
    private const float SameBlowSeconds = 0.03f;

    // So much of the screen need not turn all white.
    private const float BossFlash = 0.55f;

    /// <summary>
    /// Added to the figure's top, so that the words stand clear of the damage number shown there.
    /// </summary>
    private static readonly Vector2 s_OverNumber = new(0f, 0.95f);

    private void OnDamageTaken(DamageTakenEvent blow)
    {
        var (target, hit, result) = blow;
        if (!target.Exists() || result.Ignored)
            return;

        var figure = m_Bodies.Resolve(target);
        // Tested before the total, because a dodge that did no damage must still show its word.
        if (result.Dodged)
        {
            ShowDodge(figure);
            return;
        }

        // What the game itself removes, such as a foe that belongs to a room left behind, goes without a show.
        bool isRemoval = result.Killed && hit.SourceTeam == Team.Neutral && hit.Has(DamageFlags.TrueDamage);
        // A hero is answered even out of view, since the player must still feel the wound.
        if (result.Total <= 0f || isRemoval || !(figure.IsHero || figure.IsVisible))
            return;

        bool isOverTime = hit.Has(DamageFlags.DamageOverTime);
        // The blow took some shield and none is left. MaxShield keeps out targets that have no
        // shield to break.
        bool breaksShield = result.ShieldDamage > 0f && target.Shield <= 0f && target.MaxShield > 0f;
        hit.IsCrit &= !isOverTime;
        fx.Text.Number(KindOf(figure, hit, result), figure.Top, result.Total, hit.Element, target);
        // The hero comes first, so lasting damage on a hero also passes through Hurt and reaches
        // the right player.
        if (figure.IsHero)
            AnswerHeroHurt(figure, hit, result, breaksShield);
        else if (isOverTime)
            FlashOverTime(figure, hit.Element);
        else
            AnswerBlow(figure, hit);

        if (breaksShield)
            BreakShield(figure);
    }

    /// <summary>
    /// The hero's kinds win over lasting damage and crits. A hero losing 10 shield and no health
    /// gets HeroShield; 10 shield and 5 health gives HeroHurt.
    /// </summary>
    private static FloatingKind KindOf(in Figure figure, in DamageInfo hit, DamageResult result)
    {
        if (figure.IsHero)
            return result is { ShieldDamage: > 0f, HealthDamage: <= 0f } ? FloatingKind.HeroShield : FloatingKind.HeroHurt;
        if (hit.Has(DamageFlags.DamageOverTime))
            return FloatingKind.OverTime;
        return hit.IsCrit ? FloatingKind.Crit : FloatingKind.Hit;
    }

    /// <summary>The side of the body from which the blow came.</summary>
    private static Vector2 PointOfImpact(in Figure figure, Vector2 way)
    {
        // So short a vector has no usable direction, and normalizing zero would give no valid
        // point.
        if (way.LengthSquared < 0.0001f)
            return figure.Center;

        var extents = figure.Box.Extents;
        // The minus sign leads back against the blow. With extents of 0.5 and 0.8 and a blow going
        // right, the offset is (-0.3, 0). Using the smaller extent keeps the point inside the box
        // from any side.
        var aside = -0.6f * MathF.Min(extents.X, extents.Y) * way.Normalized;
        return figure.Body.Exists() ? BodyBox.PointOn(figure.Body, figure.Center, aside) : figure.Center + aside;
    }

    /// <summary>
    /// The first flag that fits decides, so the order matters: a melee blow that is also an
    /// explosion weighs 0.03 and 0.4, crit or not. A hit-stop of 0 asks for none, as Flush passes
    /// on only values above zero.
    /// </summary>
    private static (float HitStop, float Trauma) WeightOf(in DamageInfo hit) =>
        hit.Has(DamageFlags.Explosion)  ? (0.03f, 0.4f) :
        hit.Has(DamageFlags.Melee)      ? hit.IsCrit ? (0.07f, 0.25f) : (0.04f, 0.15f) :
        hit.Has(DamageFlags.Projectile) ? hit.IsCrit ? (0.025f, 0.12f) : (0f, 0.05f) :
        hit.Has(LightBlows)             ? (0f, 0.04f) :
        hit.Has(DamageFlags.Skill)      ? hit.IsCrit ? (0.05f, 0.2f) : (0.025f, 0.1f) :
        hit.IsCrit                      ? (0.025f, 0.12f) : (0f, 0.05f);

    private static void PlayBlow(in DamageInfo hit, Vector2 at)
    {
        // Only an IPitchedAudio can tell when the last such sound began; with any other service
        // the blow is always heard.
        if (GameServices.Get<IAudioService>() is IPitchedAudio audio && Clock.PreciseRealTime - audio.LastHitFamilyTime <= SameBlowSeconds)
            return;

        float volume = hit.Has(DamageFlags.Projectile) ? 0.75f : hit.Has(LightBlows) ? 0.55f : 1f;
        Cue.Sfx(hit.IsCrit ? "sfx.hit_crit" : "sfx.hit", at, volume, hit.IsCrit ? 0.05f : 0.1f);
    }

    /// <summary>
    /// The word needs a body in view and the sound needs a hero, so a foe's dodge is silent and a
    /// hero's is heard even out of view.
    /// </summary>
    private void ShowDodge(in Figure figure)
    {
        if (figure.IsVisible)
            Say(figure, default, "ui.fx.dodge", FeelTable.DodgeText, 0.85f);
        if (figure.IsHero)
            Cue.Sfx("sfx.dash", figure.Center, 0.45f, 0.1f);
    }

    /// <summary>
    /// Serves foes directly and heroes through FlashWound. Physical damage takes a red of its own
    /// in place of an element colour.
    /// </summary>
    private void FlashOverTime(in Figure figure, Element element)
    {
        var color = element != Element.Physical ? ElementColors.Of(element).WithAlpha(0.55f)
            : figure.IsHero ? FeelTable.PlayerHurtNumber.WithAlpha(0.55f)
            : new Color(1f, 0.4f, 0.4f, 0.5f);
        fx.Sprites.FlashFromBlow(figure.Body, color, 0.05f);
    }

    /// <summary>
    /// The order of the cases matters: lasting damage that only touches the shield counts as
    /// OverTime, not as Held. Only a blow that gets past both early returns stops time, draws blood
    /// and lights the hero.
    /// </summary>
    private void AnswerHeroHurt(in Figure hero, in DamageInfo hit, DamageResult result, bool breaksShield)
    {
        if (hit.Has(DamageFlags.DamageOverTime))
        {
            Hurt(hero, new(WoundKind.OverTime, Element: hit.Element, BreaksShield: breaksShield));
            return;
        }

        if (result is { ShieldDamage: > 0f, HealthDamage: <= 0f })
        {
            Hurt(hero, new(WoundKind.Held, BreaksShield: breaksShield));
            Cue.Sfx("sfx.hit_armor", hero.Center, 0.9f, 0.06f);
            return;
        }

        // A quarter of the hero's health is as bad as it gets.
        float share = hero.Health.Max > 0f ? Maths.Clamp01(4f * result.HealthDamage / hero.Health.Max) : 0.4f;
        // Runs from 0.5 to 1, so that even a scratch is felt. Losing 10 of 100 health gives a
        // share of 0.4 and a strength of 0.7, which makes the hit-stop below 0.06 * 1.28, about
        // 0.077 seconds.
        float strength = 0.5f + 0.5f * share;
        // Goes round the spacing rule of HitStop: a hero's wound stops time even just after
        // another stop.
        if (!hit.Has(DamageFlags.NoHitStop))
            HitStopAnyway(0.06f * Maths.Lerp(1f, 1.4f, strength));
        Hurt(hero, new(WoundKind.Blow, strength, BreaksShield: breaksShield));
        fx.Flashes.Flash(hero.Center, FeelTable.PlayerHurtLight, 1.5f, 2.4f, 0.22f);
        Cue.Sfx("sfx.player_hurt", hero.Center, 1f, 0.05f);
        Cue.Sfx("sfx.hit", hero.Center, 0.55f, 0.1f);

        var at = PointOfImpact(hero, hit.Direction);
        float angle = AngleOf(hit.Direction);
        var paler = Color.Lerp(FeelTable.PlayerHurtNumber, Color.White, 0.3f);
        Queue(new FxRequest("fx.hit", at, angle, 0.9f + 0.25f * strength, paler), Group.Hit);
        // Queued under another group than the hit, so a hit that gameplay has shown nearby leaves
        // out the spark above but not the blood.
        Queue(new FxRequest("fx.blood", at, angle, 0.7f + 0.4f * strength, FeelTable.PlayerHurtNumber), Group.Other);
    }

    private void AnswerBlow(in Figure target, in DamageInfo hit)
    {
        var at = PointOfImpact(target, hit.Direction);
        bool isPhysical = hit.Element == Element.Physical;
        var elementColor = ElementColors.Of(hit.Element);
        fx.Sprites.FlashFromBlow(target.Body, Color.White.WithAlpha(target.Health.IsBoss ? BossFlash : 1f), 0.06f);

        // An explosion gets no spark here, but the debris, sound and shake below still follow.
        if (!hit.Has(DamageFlags.Explosion))
        {
            float scale = hit.IsCrit ? 1.25f : hit.Has(LightBlows) ? 0.7f : 1f;
            var tint = isPhysical && hit.IsCrit ? FeelTable.CritNumber : elementColor;
            Queue(new FxRequest(hit.IsCrit ? "fx.hit_crit" : "fx.hit", at, AngleOf(hit.Direction), scale, tint), Group.Hit);
        }

        ThrowDebris(target, hit, at);
        PlayBlow(hit, at);
        if (hit.IsCrit)
            fx.Flashes.Flash(at, isPhysical ? FeelTable.WarmLight : elementColor, 1.2f, 1.7f, 0.12f);

        var (hitStop, trauma) = WeightOf(hit);
        // A melee crit on a boss stops time for 0.0525 seconds instead of 0.07. NoHitStop drops
        // only the stop; the shake stays.
        if (!hit.Has(DamageFlags.NoHitStop))
            HitStop(target.Health.IsBoss ? 0.75f * hitStop : hitStop);
        Shake(trauma);
    }

    private void ThrowDebris(in Figure target, in DamageInfo hit, Vector2 at)
    {
        if (!target.Body.Exists() || MaterialLook.Find(target.Health) is not { } look)
            return;

        bool isExplosion = hit.Has(DamageFlags.Explosion), isMelee = hit.Has(DamageFlags.Melee);
        // The first case that fits wins, so a crit throws 7 pieces even when it is an explosion.
        int count = hit.IsCrit ? 7 : isExplosion ? 5 : isMelee ? 4 : hit.Has(LightBlows) ? 2 : 3;
        float floor = target.Foot.Y;
        // Debris keeps floor point and height apart. An impact at (3, 1.6) with the feet at 1
        // starts over (3, 1) at a height of 0.6; the lower limit of 0.1 covers an impact level
        // with the feet or below them.
        fx.Debris.Burst(new(
            new Vector2(at.X, floor), MathF.Max(0.1f, at.Y - floor), hit.Direction, count, look.A, look.B, look.Glow,
            Power: hit.IsCrit ? 1.25f : 1f, Spread: isExplosion ? 360f : 80f));
        if (isMelee)
            fx.Debris.Streak(at, hit.Direction, ElementColors.Of(hit.Element), hit.IsCrit ? 1.3f : 1f);
    }

    /// <summary>
    /// Comes on top of the answer to the damage itself, whichever kind that was. Only a hero gets
    /// the words.
    /// </summary>
    private void BreakShield(in Figure figure)
    {
        Queue(new FxRequest("fx.shield_break", figure.Center, Scale: figure.IsHero ? 1f : 0.85f, Tint: FeelTable.ShieldSpark), Group.Shield);
        Cue.Sfx("sfx.shield_break", figure.Center, 0.9f, 0.05f);
        fx.Flashes.Flash(figure.Center, FeelTable.ShieldSpark, 1.4f, 2f, 0.2f);
        if (figure.IsHero)
            Say(figure, s_OverNumber, "ui.fx.shield_broken", FeelTable.ShieldSpark, 0.75f);
    }
}
