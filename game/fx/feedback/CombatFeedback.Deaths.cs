/*
 * Answers deaths with debris, light, shake and sound, in two stages for a boss. OnEntityDied
 * answers the blow itself: a hero goes to Hurt as a fatal wound, while a visible boss or other
 * victim gets an answer scaled by its body. OnKilled answers the later kill event and acts for
 * bosses only. Colours of splats and remains come from a MaterialLook; if Find has none for the
 * victim, the debris is left out and the rest still plays.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Enemies;
using static Veyldrift.FX.ExplicitFxLog;

namespace Veyldrift.FX;

internal sealed partial class CombatFeedback
{
    private const int Remains = 90;
    private const int Pieces = 44;
    /// <summary>
    /// OnKilled measures no body, so its bursts start from this fixed height above the position of
    /// the kill.
    /// </summary>
    private const float HeightOfRemains = 1.1f;

    private static readonly Color s_Ember = new(1f, 0.5f, 0.15f);
    private static readonly Color s_WhitePop = Color.White.WithAlpha(0.5f);

    private void OnEntityDied(EntityDiedEvent death)
    {
        if (!death.Target.Exists())
            return;

        var figure = m_Bodies.Resolve(death.Target);
        // Comes before the check for visibility, so a hero's death is answered even out of view.
        if (figure.IsHero)
        {
            Hurt(figure, new(WoundKind.Fatal));
        }
        else if (figure.IsVisible)
        {
            // The longer side counts, within limits: a victim of 0.3 by 0.4 is treated as 0.6 and
            // one of 5 by 3 as 4.
            float size = Maths.Clamp(MathF.Max(figure.Box.Size.X, figure.Box.Size.Y), 0.6f, 4f);
            if (death.Target.IsBoss)
                AnswerBossDeath(figure, size);
            else
                AnswerDeath(figure, size);
        }
    }

    private void AnswerBossDeath(in Figure boss, float size)
    {
        if (MaterialLook.Find(boss.Health) is { } look)
        {
            var floor = boss.Foot;
            // Thrown from the height of the body's centre above its foot, but at least 0.3, so
            // that a flat or sunken figure still throws from above the floor.
            ThrowAllAround(boss, look, floor, MathF.Max(0.3f, boss.Center.Y - floor.Y), count: 60, power: 1.7f);
            fx.Debris.Pop(boss.Center, 0.9f, s_WhitePop);
            fx.Debris.Splat(floor - new Vector2(0.6f, 0f), look.Splat, 2f, 20f);
            fx.Debris.Splat(floor + new Vector2(0.7f, -0.2f), look.Splat, 2f, 20f);
            fx.Debris.Ring(floor, FeelTable.WarmLight, 4.5f, 0.55f);
        }

        fx.Overlay.Flash(new Color(1f, 0.97f, 0.9f, 0.8f), 0.35f);
        fx.Flashes.Flash(boss.Center, FeelTable.WarmLight, 3f, 8f, 0.6f);
        HitStopAnyway(0.2f);
        Shake(0.7f);
        // A small boss still gets a scale of 1.5; the upper end is the 4 from OnEntityDied.
        Queue(new FxRequest("fx.explosion", boss.Center, Scale: MathF.Max(1.5f, size)), Group.Other);
        Cue.Sfx("sfx.boss_die", boss.Center, pitchVariance: 0f);
        fx.Feel.Vibrate(0.9f, 0.25f);
    }

    /// <summary>The last blast tears a lord apart, some time after the blow that killed it.</summary>
    private void OnKilled(EnemyKilledEvent kill)
    {
        if (kill.Boss is not { } boss)
            return;

        var look = MaterialLook.Of(EnemyVoices.FamilyOf(boss));
        fx.Debris.Scorch(kill.Position);
        // Three bursts share one place: 90 bits, 44 large pieces and 30 glowing embers. Their
        // different powers keep them from flying as one cloud.
        fx.Debris.Burst(new(kill.Position, HeightOfRemains, default, Remains, look.A, look.B, Glows: false, Power: 2.4f));
        fx.Debris.Burst(new(kill.Position, HeightOfRemains, default, Pieces, look.A, look.B, Glows: false, Power: 3f) { IsLarge = true });
        fx.Debris.Burst(new(kill.Position, HeightOfRemains, default, Remains / 3, s_Ember, FeelTable.WarmLight, Glows: true, Power: 2f));
    }

    private void AnswerDeath(in Figure victim, float size)
    {
        bool isElite = victim.Health.IsElite;
        if (isElite)
        {
            HitStopAnyway(0.1f);
            Shake(0.4f);
            fx.Flashes.Flash(victim.Center, FeelTable.WarmLight, 2.2f, 3.2f, 0.28f);
            fx.Feel.Vibrate(0.4f, 0.06f);
        }
        else
        {
            Shake(0.06f);
            fx.Flashes.Flash(victim.Center, FeelTable.WarmLight, 0.9f, 1.6f, 0.15f);
        }

        Queue(new FxRequest("fx.death_puff", victim.Center, Scale: isElite ? 1.25f * size : size), Group.Other);
        // Whatever is not of the enemy team sounds like a breaking wall and leaves no remains.
        if (victim.Health.Team != Team.Enemy)
        {
            Cue.Sfx("sfx.wall_break", victim.Center, 0.8f, 0.08f);
            return;
        }

        ScatterRemains(victim, size);
        // The common sound is only for victims whose death EnemyVoices does not voice, so that two
        // cries do not overlap.
        if (!EnemyVoices.VoicesDeathOf(victim.Health))
            Cue.Sfx("sfx.enemy_die", victim.Center, 0.9f, 0.06f);
    }

    private void ScatterRemains(in Figure victim, float size)
    {
        if (MaterialLook.Find(victim.Health) is not { } look)
            return;

        bool isElite = victim.Health.IsElite;
        var floor = victim.Foot;
        // Size 1 gives 17 pieces, or 24 for an elite (23.8 rounded); the largest elite, at size 4,
        // gives 53.
        int count = Maths.RoundToInt((7f * size + 10f) * (isElite ? 1.4f : 1f));
        ThrowAllAround(victim, look, floor, MathF.Max(0.15f, victim.Center.Y - floor.Y), count, power: 1f + 0.15f * size);
        fx.Debris.Splat(floor, look.Splat, size, 14f);
        if (!isElite)
            return;

        fx.Debris.Pop(victim.Center, 0.25f + 0.15f * size, s_WhitePop);
        fx.Debris.Ring(floor, FeelTable.WarmLight, 1.6f + 0.3f * size, 0.35f);
    }

    /// <summary>
    /// Passes the height on as it is, so callers have to keep it above zero, as both do with their
    /// own minimum.
    /// </summary>
    private void ThrowAllAround(in Figure victim, in MaterialLook look, Vector2 floor, float height, int count, float power) =>
        fx.Debris.Burst(new(floor, height, default, count, look.A, look.B, look.Glow, power));
}
