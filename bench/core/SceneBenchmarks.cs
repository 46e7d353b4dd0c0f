/*
 * Times the scene graph through a host without a window: frames, moves, activation, copying,
 * creation, destruction and routines. A benchmark makes its host first, fills the scene, often
 * with Trees, and then hands Measure.Rounds the work as a round. State that a round uses up or
 * leaves behind is put back by a prepare callback, so what stands in prepare and what stands in
 * the round decides what the number means. The nested components exist to give the scene something
 * to tick, copy or run routines on.
 */
namespace Veyldrift.Bench;

/// <summary>What objects, components and routines cost, without any drawing.</summary>
internal static class SceneBenchmarks
{
    [Benchmark("empty-frame", "a frame of an empty scene; 36,000 of them in a row")]
    private static void EmptyFrame()
    {
        using var host = NewHost();
        Measure.Rounds("empty-frame", () => host.Step(), goalMs: 0.05);
        Measure.Rounds("empty-frame x 36,000", () => host.Step(36_000), goalMs: 2000, count: 5);
    }

    [Benchmark("ticks", "a frame of 20,000 objects with 3,000 empty ticks and 1,000 empty late ticks")]
    private static void Ticks()
    {
        using var host = NewHost();
        for (int i = 0; i < 20_000; i++)
        {
            var thing = new SceneObject("thing");
            // In a run of 20 objects, remainders 0 to 2 get a Ticker and remainder 3 a LateTicker.
            // Over 20,000 objects that makes 3,000 and 1,000; the other 16,000 carry no component.
            if (i % 20 < 3)
                thing.Add<Ticker>();
            else if (i % 20 == 3)
                thing.Add<LateTicker>();
        }

        Measure.Rounds("ticks", () => host.Step(), goalMs: 0.4);
    }

    [Benchmark("transforms", "1,500 trees of 4 objects moved and turned, all world matrices read")]
    private static void Transforms()
    {
        using var host = NewHost();
        var shots = Trees(1500, objects: 4);
        Measure.Rounds("transforms", goalMs: 1.0, round: () =>
        {
            foreach (var shot in shots)
            {
                // Only the root is moved, yet its three parts move along in the world, so matrices
                // read before this point are out of date. A round reads 1,500 x 4 = 6,000 of them.
                shot.Transform.Position += Vector2.Right;
                shot.Transform.Rotation += 3f;
                Measure.Keep(shot.Transform.WorldMatrix.Origin.X);
                foreach (var part in shot.Children)
                    Measure.Keep(part.Transform.WorldMatrix.Origin.X);
            }
        });
    }

    [Benchmark("activation", "1,000 pooled trees of 5 objects activated, then deactivated")]
    private static void Activation()
    {
        using var host = NewHost();
        var pickups = Trees(1000, objects: 5);
        Array.ForEach(pickups, pickup => pickup.Add<Ticker>());
        // A round ends with the trees inactive, which is the state the next one starts from. The
        // frame in between stands in prepare, so the round holds just the two switches.
        Measure.Rounds("activation", goalMs: 4, prepare: () => host.Step(), round: () =>
        {
            Array.ForEach(pickups, pickup => pickup.Active = true);
            Array.ForEach(pickups, pickup => pickup.Active = false);
        });
    }

    [Benchmark("copies", "100 copies of a template with the loot beam's two sprites, light and motes")]
    private static void Copies()
    {
        using var host = NewHost();
        // The holder is made inactive before the template is put below it, so the template and its
        // parts are not active in the scene while they are being assembled. Copies go below world,
        // which is active.
        var template = new SceneObject("LootBeam", new SceneObject("templates") { Active = false });
        var beam = template.Add<Beam>();
        beam.Glow = new SceneObject("Glow", template).Add<SpriteRenderer>();
        beam.Core = new SceneObject("Core", template).Add<SpriteRenderer>();
        beam.Light = new SceneObject("Light", template).Add<Light>();
        beam.Motes = new SceneObject("Motes", template).Add<ParticleSystem>();

        var world = new SceneObject("world");
        Measure.Rounds("copies", goalMs: 3, prepare: Clear, round: () =>
        {
            for (int i = 0; i < 100; i++)
                template.Copy(world, new Vector2(i, 0f));
        });

        // Removes the copies of the round before. Without it world would gain another 100 trees a
        // round, and later rounds would run in a fuller scene than the first.
        void Clear()
        {
            world.DestroyChildren();
            host.Step();
        }
    }

    [Benchmark("creation", "10,000 objects with a sprite renderer created in one frame")]
    private static void Creation()
    {
        using var host = NewHost();
        var world = new SceneObject("world");
        // With objects at 1 a tree is a lone root. Destroying the last 10,000 and stepping a frame
        // belong to prepare here, since this number is about creation.
        Measure.Rounds("creation", () => Trees(10_000, objects: 1, world), goalMs: 40, count: 30, prepare: () =>
        {
            world.DestroyChildren();
            host.Step();
        });
    }

    [Benchmark("destruction", "15,000 objects destroyed one by one and cleaned up")]
    private static void Destruction()
    {
        using var host = NewHost();
        var world = new SceneObject("world");
        // The mirror image of the creation benchmark: making the objects is preparation, and the
        // frame step moves into the round so that the clean-up after DestroyChildren is part of
        // the number.
        Measure.Rounds("destruction", goalMs: 30, count: 30, prepare: () => Trees(15_000, objects: 1, world), round: () =>
        {
            world.DestroyChildren();
            host.Step();
        });
    }

    [Benchmark("mirror-read", "transform, flags, colour and bounds of 10,000 moved nodes read")]
    private static void MirrorRead()
    {
        using var host = NewHost();
        var trees = Trees(2500, objects: 4);
        var nodes = new List<SpriteRenderer>();
        Renderer.FindAll(nodes);
        // The nodes are collected once, ahead of the rounds, so the search for them is not
        // measured. Turning the 2,500 roots in prepare also moves their parts, so places and
        // bounds have changed before they are read.
        Measure.Rounds("mirror-read", goalMs: 3, prepare: TurnAll, round: () =>
        {
            foreach (var node in nodes)
            {
                var place = node.Transform;
                Measure.Keep(place.Position.X + place.Z + place.Rotation + place.Scale.X + node.Color.A + node.Bounds.Size.X);
                // The && chain stops at the first flag that fails. All five values are read for an
                // enabled, active sprite without flips, so other nodes would make this line
                // cheaper.
                Measure.Keep(node.Enabled && node.SceneObject.IsActiveInScene && !node.FlipX && !node.FlipY ? 1f : 0f);
            }
        });

        void TurnAll() => Array.ForEach(trees, tree => tree.Transform.LocalRotation += 1f);
    }

    [Benchmark("routines", "a frame with 500 waiting routines")]
    private static void WaitingRoutines()
    {
        using var host = NewHost();
        // The lengths 0, 1, 2, 3 and 4 seconds go to 100 routines each, so the wake-ups are spread
        // over the frames. Beam serves here merely as a component that can start a routine.
        for (int i = 0; i < 500; i++)
            new SceneObject("sleeper").Add<Beam>().StartRoutine(Doze(seconds: i % 5));
        Measure.Rounds("routines", () => host.Step(), goalMs: 0.1);

        static IEnumerator<Wait> Doze(float seconds)
        {
            while (true)
                yield return Wait.Seconds(seconds);
        }
    }

    private static Host NewHost() => new(new HostOptions { HasWindow = false });

    /// <summary>Every object shows a sprite.</summary>
    private static SceneObject[] Trees(int count, int objects, SceneObject? parent = null)
    {
        var sprite = new Sprite(Texture.White);
        var roots = new SceneObject[count];
        // The roots stand in rows of 100, one unit apart: tree 250 gets the place (50, 2). The
        // count in objects includes the root, which is why the parts start at 1. One sprite is
        // shared by the whole batch.
        for (int i = 0; i < count; i++)
        {
            roots[i] = new SceneObject("tree", parent, new Vector2(i % 100, i / 100));
            roots[i].Add<SpriteRenderer>().Sprite = sprite;
            for (int part = 1; part < objects; part++)
                new SceneObject("part", roots[i]).Add<SpriteRenderer>().Sprite = sprite;
        }

        return roots;
    }

    private sealed class Ticker : Component
    {
        protected override void OnTick(float deltaTime) { }
    }

    private sealed class LateTicker : Component
    {
        protected override void OnLateTick(float deltaTime) { }
    }

    [TemplateSettings]
    private sealed class Beam : Component
    {
        public SpriteRenderer? Glow { get; set; }
        public SpriteRenderer? Core { get; set; }
        public Light? Light { get; set; }
        public ParticleSystem? Motes { get; set; }
    }
}
