/*
 * Plays 150 frames of random deeds on a tree of objects and compares the engine's lists with that
 * tree after each one. PlayFrame starts some deeds itself. The hooks that these set off arrive in
 * Hear, which checks their order and may call Act again, so deeds also happen in the middle of
 * other deeds. m_DeedsLeft bounds that nesting, and the one seeded m_Random decides everything, so
 * a seed names its run. At the end all objects are destroyed and must be free for collection.
 */
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine.Tests;

/// <summary>Hooks that make, move, copy, switch and destroy at random, while drawing and physics must stay true to the tree.</summary>
public sealed class ChaosTests : DrawingTest
{
    private const int Frames = 150;
    /// <summary>
    /// A quarter of these deeds are done directly by PlayFrame. The rest are left for hooks to use
    /// up.
    /// </summary>
    private const int DeedsPerFrame = 40;
    /// <summary>
    /// Make is held to this number by Act, while copies are added without regard to it.
    /// </summary>
    private const int MaxObjects = 80;
    private const int Solids = 1;

    private readonly List<SceneObject> m_Objects = [];
    /// <summary>
    /// Weak references, so that the record doesn't itself keep alive what the last check wants to
    /// see collected.
    /// </summary>
    private readonly List<WeakReference> m_Made = [];
    /// <summary>
    /// Holds the last of created, enabled, disabled and destroyed for each probe id. Entries
    /// outlive their probes, so a hook after destroyed is caught as well.
    /// </summary>
    private readonly Dictionary<int, string> m_LastHooks = [];
    private Random m_Random = new();
    private int m_DeedsLeft;

    public ChaosTests()
    {
        Physics.LetCollide(Solids, 1 << Solids);
        Camera.Size = 3f;
        Probe.Heard = Hear;
    }

    public override void Dispose()
    {
        // The listener goes before the base class tears down, so hooks from that point on are
        // neither checked nor answered with new deeds.
        Probe.Heard = null;
        base.Dispose();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void TheEnginesListsFollowTheTreeAndLetGoOfTheDestroyed(int seed)
    {
        m_Random = new Random(seed);
        for (int frame = 0; frame < Frames; frame++)
            PlayFrame();

        DestroyAll();
        GC.Collect();

        Assert.Empty(Errors);
        // A probe that never woke has no entry here. Each one that did must have been told of its
        // end.
        Assert.All(m_LastHooks.Values, hook => Assert.Equal("destroyed", hook));
        Assert.Equal(0, m_Made.Count(made => made.IsAlive));
    }

    private static List<T> Live<T>() where T : Component
    {
        List<T> found = [];
        Scene.FindAll(found);
        return [.. found.Where(component => component.Enabled).OrderBy(component => component.Id)];
    }

    /// <summary>
    /// Kept out of line so that its locals are gone from the stack when the test collects garbage.
    /// Inlined, they could keep destroyed objects alive and spoil the count.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void PlayFrame()
    {
        m_DeedsLeft = DeedsPerFrame;
        for (int i = 0; i < DeedsPerFrame / 4; i++)
            Act();
        Step();

        var view = new Bounds(CameraPainter.DrawnView(Camera).Center, Camera.View.Grown(0.5f).Size);
        var drawn = Graphics.ListDraws(Camera).Select(entry => entry.Renderer).OrderBy(renderer => renderer.Id);
        // Both sides are sorted by id, as membership is what matters here and not the painting
        // order. A renderer that is missing and one that is too many both fail.
        Assert.Equal(Live<Renderer>().Where(renderer => renderer.Bounds.Intersects(view)), drawn);
        Assert.Equal(Live<Light>(), Light.All.ToArray().Where(light => light.Enabled).OrderBy(light => light.Id));

        List<Collider> found = [];
        foreach (var circle in Live<CircleCollider>())
        {
            // Bounds left behind by an earlier move would show here as a centre that differs from
            // the transform.
            Assert.True(Vector2.Distance(circle.Transform.Position, circle.Bounds.Center) < 0.001f);
            Physics.FindInCircle(circle.Transform.Position, 0.01f, Physics.AllLayers, found);
            // A search at the circle's own centre must find it, unless it belongs to a body that
            // is switched off.
            Assert.Equal(!circle.AttachedBody.Exists() || circle.AttachedBody.Enabled, found.Contains(circle));
            Assert.All(found, collider => Assert.True(collider.IsActiveAndEnabled));
        }

        foreach (var probe in Live<Probe>())
            Assert.Equal("enabled", m_LastHooks[probe.Id]);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void DestroyAll()
    {
        // With no deeds left, the hooks that run during the clean-up can't make new objects.
        m_DeedsLeft = 0;
        m_Objects.ForEach(thing => thing.Destroy());
        m_Objects.Clear();
        Step(3);

        // Each part of the engine may remember the last thing that it worked on.
        _ = Scene.Roots;
        Put("survivor");
        Graphics.ListDraws(Camera);
        Physics.AnyInCircle(Vector2.Zero, 1f, Physics.AllLayers);
    }

    private void Hear(Probe probe, string hook)
    {
        string? last = m_LastHooks.GetValueOrDefault(probe.Id);
        // The allowed path is created, enabled, then disabled and enabled in turn, and destroyed
        // last. Destroyed may follow created directly, for a probe that was never enabled. Moved
        // may come anywhere between created and destroyed, and the remaining hooks need an enabled
        // probe.
        Assert.True(
            hook switch
            {
                "created" => last is null,
                "enabled" or "destroyed" => last is "created" or "disabled",
                "moved" => last is not (null or "destroyed"),
                _ => last is "enabled",
            },
            $"'{hook}' came after '{last}'.");
        // Recorded before Act, because a deed can set off further hooks of the same probe, and
        // those must be judged by the new state.
        if (hook is "created" or "enabled" or "disabled" or "destroyed")
            m_LastHooks[probe.Id] = hook;
        if (m_Random.Next(4) == 0)
            Act();
    }

    private void Act()
    {
        // Each call uses up one deed, nested calls too, which is what ends the recursion between
        // Act and Hear.
        if (m_DeedsLeft-- <= 0)
            return;

        m_Objects.RemoveAll(thing => !thing.Exists());
        if (m_Objects.Count < 2 || (m_Objects.Count < MaxObjects && m_Random.Next(4) == 0))
        {
            Make();
            return;
        }

        var (thing, other) = (Pick(m_Objects), Pick(m_Objects));
        var component = thing.Components.IsEmpty ? null : Pick(thing.Components.ToArray());
        // A case whose guard fails falls to the default, which moves and turns the object. The
        // guard of case 4 stops an object from being put under itself or its own descendants.
        switch (m_Random.Next(10))
        {
            case 0: thing.Destroy(); break;
            case 1: thing.Active = false; break;
            case 2 or 3: thing.Active = true; break;
            case 4 when !other.IsAtOrBelow(thing): thing.SetParent(other, keepWorldPlacement: m_Random.Next(2) == 0); break;
            case 5: thing.SetParent(null); break;
            case 6 when component.Exists(): component.Enabled = !component.Enabled; break;
            case 7 when component.Exists(): component.Destroy(); break;
            case 8 when thing.Children.Length < 3: Keep(thing.Copy(other, Somewhere())); break;
            default: (thing.Transform.Position, thing.Transform.LocalRotation) = (Somewhere(), m_Random.Next(360)); break;
        }
    }

    private void Make()
    {
        var parent = m_Objects.Count > 0 && m_Random.Next(2) == 0 ? Pick(m_Objects) : null;
        var thing = Keep(new SceneObject("thing", parent, Somewhere()) { Layer = Solids });
        // One probe comes first and one last. Hooks run inside Add, so the first probe may already
        // move, switch off or destroy the object while its other components are still to be added.
        thing.Add<Probe>();
        thing.Add<SpriteRenderer>().Sprite = Square;
        thing.Add<CircleCollider>();
        thing.Add<Light>();
        if (m_Random.Next(2) == 0)
            thing.Add<PhysicsBody>().Velocity = Somewhere();
        if (m_Random.Next(2) == 0)
            thing.Add<SortingGroup>();
        thing.Add<Probe>();
    }

    private SceneObject Keep(SceneObject thing)
    {
        m_Objects.Add(thing);
        m_Made.Add(new WeakReference(thing));
        return thing;
    }

    private T Pick<T>(IReadOnlyList<T> items) => items[m_Random.Next(items.Count)];

    /// <summary>
    /// Both coordinates lie between -8 and 8. The same range serves as a starting velocity.
    /// </summary>
    private Vector2 Somewhere() => new Vector2(m_Random.NextSingle() - 0.5f, m_Random.NextSingle() - 0.5f) * 16f;
}
