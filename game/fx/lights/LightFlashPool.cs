/*
 * Shows brief light flashes from a small set of reused lights. Flash gets a flare from Take, sets
 * it up and starts its countdown; Tick dims it in real time and switches its object off at the
 * end, while the flare stays listed for a later flash. Without regular ticks a light would keep
 * its first brightness.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.FX;

/// <summary>Short flashes of light, of which only so many shine at once: a further one replaces the dimmest.</summary>
internal sealed class LightFlashPool(SceneObject root)
{
    private const int MostLights = 16;
    private const float ShortestSeconds = 0.02f;
    private const float LongestSeconds = 3f;
    private const float ViewMargin = 1f;

    private readonly List<Flare> m_Flares = new(MostLights);

    /// <summary>
    /// Lowering it cuts off no light that shines; it takes effect at the next Flash. It is at least
    /// 1, so that Take has a dimmest flare to return when the budget is spent.
    /// </summary>
    public int Budget { get; set => field = Maths.Clamp(value, 1, MostLights); } = MostLights;

    public void Flash(Vector2 position, Color color, float intensity, float radius, float seconds)
    {
        // Written as a negated conjunction so that NaN is turned away too, as comparisons with it
        // are false.
        if (!(intensity > 0f && radius > 0f && seconds > 0f) || !FxView.IsVisible(position, radius + ViewMargin))
            return;
        if (Take() is not { } flare)
            return;

        flare.Light.Transform.Position = position;
        flare.Light.Color = color;
        flare.Light.Intensity = intensity;
        LightFactory.SetRadius(flare.Light, radius);
        flare.Peak = intensity;
        flare.Left.Start(Maths.Clamp(seconds, ShortestSeconds, LongestSeconds));
        flare.Light.SceneObject.Active = true;
        NetHooks.TagGuestEffect(flare.Light.SceneObject);
    }

    public void Tick()
    {
        foreach (var flare in m_Flares)
        {
            if (!flare.Left.IsRunning || !flare.Light.Exists())
                continue;

            flare.Left.Tick(Clock.RealDeltaTime);
            flare.Light.Intensity = flare.Brightness;
            if (flare.Left.IsOver)
                flare.Light.SceneObject.Active = false;
        }
    }

    public void Clear()
    {
        foreach (var flare in m_Flares)
        {
            flare.Left.Stop();
            if (flare.Light.Exists())
                flare.Light.SceneObject.Active = false;
        }
    }

    private Flare? Take()
    {
        m_Flares.RemoveAll(static flare => !flare.Light.Exists());
        int shining = 0;
        Flare? idle = null, dimmest = null;
        foreach (var flare in m_Flares)
        {
            if (!flare.Left.IsRunning)
            {
                idle = flare;
                continue;
            }

            shining++;
            if (dimmest is null || flare.Brightness < dimmest.Brightness)
                dimmest = flare;
        }

        if (shining >= Budget)
            return dimmest;
        if (idle is null)
        {
            // Reached with fewer lights shining than the budget and none idle, so the list cannot
            // outgrow MostLights.
            m_Flares.Add(idle = new Flare(LightFactory.CreatePoint("LightFlash", root, Color.White, intensity: 0f, radius: 1f)));
            idle.Light.SceneObject.Add<SeatOwned>();
        }

        return idle;
    }

    private sealed class Flare(Light light)
    {
        /// <summary>
        /// A field, since Countdown is a value type that Start and Tick change in place; through a
        /// property they would change a copy.
        /// </summary>
        public Countdown Left;

        public Light Light { get; } = light;

        public float Peak { get; set; }

        /// <summary>
        /// Falls with the square of the share that is left: a peak of 2 is down to 0.5 at half
        /// time.
        /// </summary>
        public float Brightness => Peak * (1f - Left.Progress) * (1f - Left.Progress);
    }
}
