/*
 * Brings the run's own hero back to life after a death that Die forgives. Revive first makes sure
 * that a hero with Health is bound, building one if need be, then heals it, marks the revival as
 * used and sets Phase back to Playing. Feedback and the event follow, and last of all the end of
 * an act that the death cut short is taken up again.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    private const float ReviveHealth = 0.5f;
    private const float ReviveSafeSeconds = 2f;
    private const float ReviveWaveRadius = 4.5f;
    private const float ReviveWaveKnockback = 9f;

    private static readonly Color s_HearthColor = new(1f, 0.62f, 0.28f);
    private static readonly Color s_ReviveFlash = new(1f, 0.78f, 0.45f, 0.5f);

    /// <summary>Brings the hero back where it fell, once a run.</summary>
    private void Revive(string toast)
    {
        var run = HostRun!;
        // The bound Health can be gone while the party's hero still stands. Bind then takes even
        // the same hero again, because its Health and the hero no longer agree on existing.
        if (!m_Hero.Health.Exists() && Party.Own.Hero.Exists())
            m_Hero.Bind(Party.Own.Hero);
        if (!m_Hero.Health.Exists())
        {
            // No hero is left to bind, so a new one is asked for in the middle of the current
            // room, with half health and a full shield noted in the run beforehand.
            m_HasHero = false;
            (run.HpFraction, run.ShieldFraction) = (ReviveHealth, 1f);
            EnsurePlayer(run, CurrentRoomCenter());
        }

        if (m_Hero.Player.OrNone() is not { } hero)
        {
            Log.Error("[Run] Revive impossible: no hero Health.");
            FinishRun(won: false);
            return;
        }

        hero.Health.Revive(ReviveHealth, ReviveSafeSeconds);
        // From here on IsDeathForgiven is false, so the next death ends the run.
        run.ReviveUsed = true;
        RestoreFloorSnapshot(reviveUsed: true);
        Phase = RunPhase.Playing;
        FollowHero(snap: false);
        PlayReviveFeedback(hero);
        EventBus.Publish(new PlayerRevivedEvent(hero));
        Cue.Toast(toast);
        ResumeInterruptedFlow();
    }

    private static Vector2 CurrentRoomCenter() =>
        RunRefs.Ask<IDungeonService, Vector2?>(dungeon => dungeon.CurrentRoom?.Center, "CurrentRoom", neutral: null) ?? Vector2.Zero;

    /// <summary>Clears the air around the hero, and throws the foes back.</summary>
    private static void PlayReviveFeedback(IPlayer hero)
    {
        var position = hero.Position;
        var wave = new DamageInfo
        {
            Amount = 1f,
            Element = Element.Holy,
            Knockback = ReviveWaveKnockback,
            SourceTeam = Team.Player,
            Source = hero.SceneObject,
            Flags = DamageFlags.Explosion | DamageFlags.NoHitStop,
        };
        RunRefs.Tell<IProjectileService>(projectiles => projectiles.ClearTeam(Team.Enemy, withFx: true), "Projectiles.ClearTeam");
        RunRefs.Tell<IAreaDamage>(area => area.Explode(position, ReviveWaveRadius, wave, "fx.holy"), "Revive shockwave");

        Cue.Fx("fx.levelup", position, scale: 1.5f, tint: s_HearthColor, follow: hero.Transform);
        Cue.LightFlash(position, s_HearthColor, intensity: 3.5f, radius: 7f, seconds: 0.6f);
        Cue.ScreenFlash(s_ReviveFlash, 0.3f);
        Cue.Shake(0.4f);
        Cue.Vibrate(0.6f, 0.12f);
        Cue.Sfx("sfx.revive", position);
    }
}
