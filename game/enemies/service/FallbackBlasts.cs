/*
 * Deals enemy explosions that can hurt only the player, at once through Explode or after a delay
 * through Schedule. Scheduled blasts wait in m_Pending until Tick, which must be called with the
 * time passed, finds their fuse run out; it then deals the damage, shows the blast and plays its
 * sound. Clear drops the waiting ones without setting them off.
 */
using Veyldrift.Combat;

namespace Veyldrift.Enemies;

/// <summary>The enemies' explosions in a game without <see cref="Contracts.IAreaDamage"/>: they can only hit the hero.</summary>
public sealed class FallbackBlasts(EnemyService service)
{
    private const float HeroRadius = 0.35f;
    private const float ShortestDirection = 0.01f;
    private const float RadiusOfThePicture = 1.5f;

    private readonly List<Pending> m_Pending = [];

    public void Explode(Vector2 center, float radius, DamageInfo info)
    {
        var way = service.Frame.PlayerPos - center;
        // The hero counts as a circle: a blast of radius 2 reaches one whose position is up to
        // 2.35 away.
        if (!service.Frame.Player.Exists() || way.Length > radius + HeroRadius)
            return;

        // A hero at the very centre gives no usable direction, so the blow points up.
        info.Direction = way.Length > ShortestDirection ? way.Normalized : Vector2.Up;
        EnemyService.Guard.Tell(service.Frame.Player, info, static (hero, info) => hero.Health.TakeDamage(info), "blast");
    }

    public void Schedule(Vector2 center, float radius, float delay, DamageInfo info, string? fxKey) =>
        m_Pending.Add(new Pending(center, radius, info, fxKey, new Countdown(delay)));

    public void Tick(float deltaTime)
    {
        // Runs backwards, so that RemoveAt shifts only entries already visited.
        for (int i = m_Pending.Count - 1; i >= 0; i--)
        {
            var blast = m_Pending[i];
            blast.Fuse.Tick(deltaTime);
            // The entry is a value type, so the ticked copy must be stored back or the list would
            // keep the old fuse.
            m_Pending[i] = blast;
            if (blast.Fuse.IsRunning)
                continue;

            m_Pending.RemoveAt(i);
            Explode(blast.Center, blast.Radius, blast.Info);
            Show(blast.Center, blast.Radius, blast.FxKey);
            service.Sfx("sfx.explosion", blast.Center, volume: 1f, minInterval: 0.05f);
        }
    }

    public void Clear() => m_Pending.Clear();

    public static void Show(Vector2 center, float radius, string? fxKey)
    {
        // A radius of 3 doubles the picture; one of 0.6 would give 0.4 and is held at 0.5.
        Cue.Fx(string.IsNullOrEmpty(fxKey) ? "fx.explosion" : fxKey, center, scale: MathF.Max(0.5f, radius / RadiusOfThePicture));
        Cue.LightFlash(center, EnemyTuning.Ember, intensity: 2f, radius: 2.2f * radius, seconds: 0.18f);
    }

    private record struct Pending(Vector2 Center, float Radius, DamageInfo Info, string? FxKey, Countdown Fuse)
    {
        public Countdown Fuse = Fuse;
    }
}
