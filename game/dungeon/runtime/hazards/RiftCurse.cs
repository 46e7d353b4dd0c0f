/*
 * Runs two timers on a floor: one for a short screen disturbance, one for waves of enemies that
 * appear near a living hero. Attach puts the component under the floor's root and sets it up,
 * since a tick needs both the floor and its random generator. Each tick first clears out dead or
 * expired shades, then looks for a hero, and only then checks the timers. When the floor closes,
 * the shades still listed are despawned.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>What haunts the floors of a rift: the picture tears for a moment, and shades come for the heroes while no room fights.</summary>
public sealed class RiftCurse : Component
{
    private const string ShadeId = "rift_torment";
    private const float ShadeSeconds = 24f;
    private const int MostShades = 3;
    private const int SpotTries = 16;

    private static readonly Color s_Flash = new(0.55f, 0.2f, 0.9f, 0.18f);
    private static readonly Color s_Arriving = new(0.7f, 0.5f, 1f, 0.9f);
    private static readonly Color s_Leaving = new(0.75f, 0.55f, 1f, 0.9f);

    private readonly List<(IEnemy Enemy, double BornAt)> m_Shades = new(MostShades);
    private FloorInstance m_Floor = null!;
    private ShowRng m_Rng = null!;
    private GlitchBands? m_Bands;
    private double m_NextGlitch;
    private double m_NextWave;
    private int m_ShadesSent;

    public static RiftCurse? Attach(FloorInstance? floor)
    {
        if (floor is null || !floor.Root.Exists())
            return null;

        var curse = new SceneObject(nameof(RiftCurse), floor.Root).Add<RiftCurse>();
        curse.m_Floor = floor;
        curse.m_Rng = new ShowRng(floor.Seed);
        curse.m_NextGlitch = Clock.PreciseTime + 4;
        curse.m_NextWave = Clock.PreciseTime + 9;
        floor.Closing += curse.DismissAll;
        return curse;
    }

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        DismissOld();
        // Without a living hero both timers stand still in effect: their due times pass, and what
        // is overdue happens in the first tick that finds a hero again.
        if (NextPrey().OrNone() is not { } hero)
            return;

        if (Clock.PreciseTime >= m_NextGlitch)
        {
            Glitch(hero.Position);
            m_NextGlitch = Clock.PreciseTime + m_Rng.Range(7f, 13f);
        }

        if (Clock.PreciseTime >= m_NextWave)
        {
            // The next time is set before the conditions are checked, so a wave that meets a fight
            // or a full list is skipped, not put off until the way is free.
            m_NextWave = Clock.PreciseTime + m_Rng.Range(13f, 21f);
            if (m_Shades.Count < MostShades && !m_Floor.Rooms.Exists(static room => room.Exists() && room.InCombat))
                SendShades(count: m_Rng.Next() < 0.4f ? 2 : 1);
        }
    }

    private void Glitch(Vector2 hero)
    {
        Cue.ChromaticPulse(1f, seconds: 0.3f);
        Cue.ScreenFlash(s_Flash, seconds: 0.08f);
        Cue.Shake(0.12f);
        Cue.Sfx("sfx.rift_glitch", hero, volume: 0.8f);
        if (!m_Bands.Exists())
            m_Bands = GlitchBands.Create(SceneObject, m_Rng);
        m_Bands.Flicker();
    }

    /// <summary>They come for one hero after the other.</summary>
    private IPlayer? NextPrey()
    {
        // The number sent picks the seat, so the seats take turns. If that seat has no living
        // hero, whoever Party.Nearest gives is taken instead.
        var prey = Party.Members[m_ShadesSent % Party.MostMembers].LivingHero;
        return prey.Exists() ? prey : Party.Nearest(default);
    }

    private void SendShades(int count)
    {
        var options = new EnemySpawnOptions { PlaySpawnFx = true };
        // Everything is checked anew for each shade, as the last one has changed both the list and
        // whose turn it is. Failing to find a spot ends the wave early.
        while (count-- > 0 && m_Shades.Count < MostShades && NextPrey().OrNone() is { } hero
            && m_Rng.FindSpot(m_Floor.Grid, hero.Position, 3.5f, 6.5f, SpotTries) is { } found)
        {
            // Counted before the spawn, so a spawn that fails still passes the turn on to the next
            // seat.
            m_ShadesSent++;
            var spot = CellGrid.CellCenter(CellGrid.WorldToCell(found));
            var enemy = DRefs.Enemies?.Spawn(ContentDB.Enemies.Get(ShadeId), spot, options);
            if (!enemy.Exists())
                continue;

            m_Shades.Add((enemy, Clock.PreciseTime));
            Cue.Fx("fx.shadow", spot, scale: 1.4f, tint: s_Arriving);
            Cue.Sfx("sfx.ev.spirit.spawn", spot, volume: 0.9f);
        }
    }

    private void DismissOld()
    {
        // Runs backwards because RemoveAt moves the later entries down, and a forward loop would
        // skip one.
        for (int i = m_Shades.Count - 1; i >= 0; i--)
        {
            var (shade, bornAt) = m_Shades[i];
            bool isHere = shade.Exists() && shade.IsAlive;
            if (isHere && Clock.PreciseTime - bornAt <= ShadeSeconds)
                continue;

            // A shade that died or vanished is only struck off the list; one that is alive after
            // 24 seconds leaves with an effect and is despawned.
            if (isHere)
            {
                Cue.Fx("fx.shadow", shade.Transform.Position, scale: 1.2f, tint: s_Leaving);
                DRefs.Enemies?.Despawn(shade);
            }

            m_Shades.RemoveAt(i);
        }
    }

    private void DismissAll()
    {
        foreach (var (shade, _) in m_Shades)
            DRefs.Enemies?.Despawn(shade);
        m_Shades.Clear();
    }
}
