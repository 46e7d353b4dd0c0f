/*
 * Scatters purely visual effects around the standing heroes: shooting stars and glints in the
 * astral rift, golden glints and showers in other biomes. OnTick runs the timers, which all heroes
 * share, then moves the stars and lets those that reach a goal strike the floor. Each timer that
 * comes due is given a new random wait before its effect is tried, so an effect that finds no
 * place is skipped rather than retried at once. Stars come from a small pool that is filled on
 * demand and reused.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>The stars or the gold that fall around the hero in a lifeline rift.</summary>
public sealed class LifelineFlair : Component
{
    private const int Salt = 0x51ED;
    private const int MostStars = 6;
    private const int SpotTries = 8;
    private const int ShowerSparks = 6;

    private static readonly Color s_StarGlow = new(0.62f, 0.8f, 1f, 0.95f);
    private static readonly Color s_Gold = new(1f, 0.84f, 0.38f, 0.95f);
    private static readonly Color s_PaleGold = new(1f, 0.94f, 0.7f, 0.9f);

    private readonly List<ShootingStar> m_Stars = new(MostStars);
    private FloorInstance m_Floor = null!;
    private ShowRng m_Rng = null!;
    private bool m_IsAstral;
    /// <summary>
    /// The period is 0 because the waits are random: whoever sees a timer come due sets the next
    /// one with DueIn.
    /// </summary>
    private Interval m_NextStar = new(period: 0f, firstAfter: 1.2f);
    private Interval m_NextGlint = new(period: 0f, firstAfter: 0.4f);
    private Interval m_NextShower = new(period: 0f, firstAfter: 4f);

    public static LifelineFlair? Attach(FloorInstance? floor)
    {
        if (floor is not { Biome: { } biome } || !floor.Root.Exists())
            return null;

        var flair = new SceneObject(nameof(LifelineFlair), floor.Root).Add<LifelineFlair>();
        flair.m_Floor = floor;
        flair.m_Rng = new ShowRng(floor.Seed ^ Salt);
        flair.m_IsAstral = biome.Id == "rift_astral";
        return flair;
    }

    protected override void OnTick(float deltaTime)
    {
        // Nothing is started or moved while time stands still.
        if (deltaTime <= 0f)
            return;

        foreach (var hero in Party.Standing)
        {
            if (m_IsAstral)
                ShowStars(hero.Position, deltaTime);
            else
                ShowGold(hero.Position, deltaTime);
        }

        foreach (var star in m_Stars)
        {
            // Fly must come first, as it moves the star. It returns true once per flight, so a
            // star strikes once; those without a goal end silently.
            if (star.Fly(deltaTime) && star.Goal is { } spot)
                Strike(spot);
        }
    }

    private static void Strike(Vector2 at)
    {
        Cue.Fx("fx.sparkle", at, scale: 1.1f, tint: s_StarGlow);
        Cue.Fx("fx.deflect", at, scale: 1.3f, tint: s_StarGlow);
        Cue.LightFlash(at, s_StarGlow, intensity: 1.4f, radius: 3.2f, seconds: 0.4f);
    }

    private void ShowStars(Vector2 hero, float deltaTime)
    {
        if (m_NextStar.Tick(deltaTime))
        {
            m_NextStar.DueIn(m_Rng.Range(0.8f, 2f));
            // About a third of the stars try to land.
            LaunchStar(hero, lands: m_Rng.Next() < 0.33f);
        }

        if (m_NextGlint.Tick(deltaTime))
        {
            m_NextGlint.DueIn(m_Rng.Range(0.3f, 0.65f));
            if (FindSpot(hero, 2f, 8f) is { } spot)
                Cue.Fx("fx.sparkle", spot, scale: m_Rng.Range(0.35f, 0.6f), tint: s_StarGlow);
        }
    }

    private void ShowGold(Vector2 hero, float deltaTime)
    {
        if (m_NextGlint.Tick(deltaTime))
        {
            m_NextGlint.DueIn(m_Rng.Range(0.16f, 0.36f));
            if (FindSpot(hero, 1.5f, 8f) is { } spot)
                Cue.Fx("fx.sparkle", spot, scale: m_Rng.Range(0.3f, 0.55f), tint: m_Rng.Next() < 0.3f ? s_PaleGold : s_Gold);
        }

        if (m_NextShower.Tick(deltaTime))
        {
            m_NextShower.DueIn(m_Rng.Range(5f, 9f));
            if (FindSpot(hero, 2.5f, 6f) is { } spot)
                StartRoutine(Shower(spot));
        }
    }

    /// <summary>Shooting stars always fly to the left and down.</summary>
    private void LaunchStar(Vector2 hero, bool lands)
    {
        // Between about 24 and 37 degrees below the horizontal. Normalized, so that speed alone
        // sets how fast the star flies.
        var direction = new Vector2(-1f, -m_Rng.Range(0.45f, 0.75f)).Normalized;
        float speed = m_Rng.Range(17f, 24f);
        // With all stars of the pool in flight, this launch is dropped.
        if (FreeStar() is not { } star)
            return;

        float length = m_Rng.Range(1.8f, 2.8f), width = m_Rng.Range(0.09f, 0.14f);
        // When no spot is found, the star crosses the view instead.
        if (lands && FindSpot(hero, 2.5f, 6.5f) is { } goal)
        {
            float way = m_Rng.Range(9f, 12f);
            // Starts back along the path so that it arrives just as its life ends: 10 units at
            // speed 20 take 0.5 seconds.
            star.Launch(goal - direction * way, direction * speed, way / speed, length, width, goal);
            return;
        }

        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        var view = camera.View;
        // Begins above the upper edge and mostly to the right, because it flies left. In a view 20
        // wide, the start lies between 2 left of the centre and 11 right of it.
        var from = new Vector2(view.Center.X + view.Width / 2f * m_Rng.Range(-0.2f, 1.1f), view.YMax + 1f);
        star.Launch(from, direction * speed, m_Rng.Range(0.55f, 0.8f), length, width, goal: null);
    }

    private ShootingStar? FreeStar()
    {
        foreach (var star in m_Stars)
        {
            if (!star.IsFlying)
                return star;
        }

        // The pool stops growing here, so the list never exceeds the capacity it was made with.
        if (m_Stars.Count == MostStars)
            return null;

        m_Stars.Add(new ShootingStar(SceneObject));
        return m_Stars[^1];
    }

    private Vector2? FindSpot(Vector2 hero, float nearest, float farthest) =>
        m_Rng.FindSpot(m_Floor.Grid, hero, nearest, farthest, SpotTries);

    /// <summary>Sparks trickle down onto the spot and end in a flash.</summary>
    private IEnumerator<Wait> Shower(Vector2 at)
    {
        for (int i = 0; i < ShowerSparks; i++)
        {
            // The six sparks start 2.2 above the spot and sink by 0.4 each, the last one at 0.2.
            // The closing flash follows after about 0.42 seconds.
            var offset = new Vector2(m_Rng.Range(-0.35f, 0.35f), 2.2f - 0.4f * i);
            Cue.Fx("fx.sparkle", at + offset, scale: m_Rng.Range(0.4f, 0.65f), tint: i % 2 == 1 ? s_PaleGold : s_Gold);
            yield return Wait.Seconds(0.07f);
        }

        Cue.Fx("fx.sparkle", at, tint: s_Gold);
        Cue.LightFlash(at, s_Gold, intensity: 1.2f, radius: 2.8f, seconds: 0.45f);
    }
}
