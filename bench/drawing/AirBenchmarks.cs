/*
 * Times particle systems and art that is drawn by code, both with a host that has no window. The
 * particle part keeps its systems at their particle limit and steps whole frames. The art part
 * tells a first drawing from a repeated one: Once times a single run of work whose result is kept
 * afterwards, while Measure.Rounds needs a prepare step that throws the result away.
 */
using System.Diagnostics;
using Veyldrift.Dungeon;

namespace Veyldrift.Bench;

internal static class AirBenchmarks
{
    [Benchmark("particles", "a downpour of 1,080 drops, 110 flakes in a breeze and 40 shafts of motes around two heroes, without a window")]
    public static void Particles()
    {
        using var host = new Host(new HostOptions { HasWindow = false, Seed = 1 });
        var fields = Enumerable.Range(0, 4).Select(_ => new SceneObject("Field").Add<ForceField>()).ToList();
        fields.ForEach(field => (field.Range, field.Gravity, field.Drag) = (5f, -0.2f, 3.5f));
        // Add switches FeelsFields on for whatever it makes, so the rain has to be taken out of
        // the force fields after the call. The flakes and motes stay in them.
        var rain = Add(limit: 1080, life: 0.7f, breeze: 0f);
        (rain.Stretch, rain.FeelsFields) = (new ParticleStretch(0.03f, 1f), false);
        Add(limit: 110, life: 9f, breeze: 0.3f);
        for (int i = 0; i < 40; i++)
            Add(limit: 14, life: 6f, breeze: 0.12f);
        Measure.Rounds("particles stepped", () => host.Step());

        // Makes a system that stays full: the rate would emit twice the limit within one lifetime,
        // so MaxParticles is what bounds it. The rain, with a limit of 1080 and a life of 0.7 s,
        // asks for about 3,086 drops a second.
        ParticleSystem Add(int limit, float life, float breeze)
        {
            var system = new SceneObject("Particles").Add<ParticleSystem>();
            (system.MaxParticles, system.Rate, system.StartLife, system.Noise) = (limit, 2f * limit / life, life, new(breeze, 0.4f, 0.1f));
            (system.Shape, system.Prewarms, system.FeelsFields) = (EmitterShape.Box(new(36f, 23f)), true, true);
            system.Fields.AddRange(fields);
            system.Play();
            return system;
        }
    }

    [Benchmark("drawn-art", "the fog texture, the 512 tiles of a liquid and a biome's light shafts, each drawn from nothing")]
    public static void DrawnArt()
    {
        using var host = new Host(new HostOptions { HasWindow = false });
        // Has to come before the rounds below, which draw the same texture and would leave nothing
        // for a first time.
        Once("fog texture, first time", () => _ = FogArt.Texture);
        Measure.Rounds("fog texture", () => _ = FogArt.Texture, count: 20, prepare: () => FogArt.Texture.Destroy());
        Once("512 tiles of lava, first time", () =>
        {
            // The rectangle serves as a pair of nested loops: x runs through the masks 0 to 15 and
            // y through the variants 0 to 3, which makes 64 calls.
            foreach (var (mask, variant) in new RectInt(0, 0, 16, 4))
                ProceduralArt.LiquidAnim(LiquidStyle.Lava, mask, variant);
        });
        Once("shafts, pools and rays of a canopy, first time", () =>
        {
            for (int variant = 0; variant < GodrayArt.Variants; variant++)
                _ = (GodrayArt.Shaft(GodrayShape.Canopy, variant), GodrayArt.Pool(GodrayShape.Canopy, variant), GodrayArt.Ray(variant));
        });
    }

    private static void Once(string name, Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        Measure.Print(name, Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");
    }
}
