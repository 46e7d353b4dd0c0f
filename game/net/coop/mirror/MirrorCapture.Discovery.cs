/*
 * Turns components of the scene into nodes. Update calls Discover, which looks at the objects
 * given to Notice and then, when a search is due, at the renderers, lights and texts of the scene.
 * Both ways lead through See, which checks a known component against its node and puts unknown or
 * regrouped ones into s_New; SeeNew sorts that list and has Add make the nodes. Add enters a node
 * in m_ByKey, where it is looked up by component, and in m_Nodes, which Tick walks. The static
 * lists are scratch space, so whoever fills one clears it before returning.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Net.Mirror;

// Finds what is drawn: all of it four times a second, and what game code announces at once.
public sealed partial class MirrorCapture
{
    private const double ScanEvery = 0.25;
    /// <summary>
    /// An object beyond this number is not lost: the next search of the scene finds it.
    /// </summary>
    private const int MostNoticed = 512;

    // Shared: they are full only within one call.
    private static readonly List<Renderer> s_Renderers = [];
    private static readonly List<SpriteRenderer> s_Sprites = [];
    private static readonly List<Light> s_Lights = [];
    private static readonly List<WorldText> s_Texts = [];
    private static readonly List<Component> s_New = [];

    private readonly List<SceneObject> m_Noticed = [];
    private double m_NextScan;
    /// <summary>
    /// Reset leaves it alone, so a number never comes back for another node. The first is 1, which
    /// keeps 0 free for "no node".
    /// </summary>
    private int m_LastNode;

    /// <summary>Has a new object looked at in the next update instead of the next search of the whole scene.</summary>
    public void Notice(SceneObject? made)
    {
        if (made.Exists() && m_Noticed.Count < MostNoticed)
            m_Noticed.Add(made);
    }

    /// <summary>0 while the guest has no node that draws the object.</summary>
    public int NodeIdOf(SceneObject? root) => NodeIdOf(root, out _);

    /// <param name="drawn">What the guest sees move.</param>
    public int NodeIdOf(SceneObject? root, out Transform? drawn)
    {
        drawn = null;
        if (!root.Exists())
            return 0;

        // The group is asked first, then each sprite, then a text or light on the root itself. The
        // first with a spawned node wins; the others give 0 and the search goes on.
        int id = SpawnedId(root.GetInChildren<SortingGroup>(), ref drawn);
        if (id == 0)
        {
            root.GetAllInChildren(s_Sprites);
            for (int i = 0; id == 0 && i < s_Sprites.Count; i++)
                id = SpawnedId(s_Sprites[i], ref drawn);
            s_Sprites.Clear();
        }

        if (id == 0)
            id = SpawnedId(root.Get<WorldText>(), ref drawn);
        return id == 0 ? SpawnedId(root.Get<Light>(), ref drawn) : id;
    }

    private int SpawnedId(Component? key, ref Transform? drawn)
    {
        // On 0 the caller's drawn stays as it was, so a failed try cannot overwrite anything.
        if (!key.Exists() || !m_ByKey.TryGetValue(key, out var node) || !node.IsSpawned)
            return 0;

        drawn = key.Transform;
        return node.Id;
    }

    private void Discover(double now)
    {
        // These come before the search: their components are in m_ByKey by then, so the search
        // makes no second node for them.
        foreach (var made in m_Noticed)
            SeeNoticed(made);
        m_Noticed.Clear();

        if (now >= m_NextScan)
        {
            // Counted from now, so a long pause leads to one search and not to several in a row.
            // Reset puts it to 0 to have the next one at once.
            m_NextScan = now + ScanEvery;
            Scan();
        }
    }

    private void SeeNoticed(SceneObject made)
    {
        // What was hidden or destroyed since Notice is passed over. Meshes, lines and tile layers
        // are not gathered below and wait for the search.
        if (!made.Exists() || !made.IsActiveInScene)
            return;

        made.GetAllInChildren(s_Sprites);
        foreach (var sprite in s_Sprites)
            SeeAgain(sprite);
        made.GetAllInChildren(s_Lights);
        foreach (var light in s_Lights)
            SeeAgain(light);
        made.GetAllInChildren(s_Texts);
        foreach (var text in s_Texts)
            SeeAgain(text);

        s_Sprites.Clear();
        s_Lights.Clear();
        s_Texts.Clear();
        SeeNew();
    }

    private void Scan()
    {
        Renderer.FindAll(s_Renderers);
        foreach (var renderer in s_Renderers)
            See(renderer);
        foreach (var light in Light.All)
            See(light);
        WorldText.FindAll(s_Texts);
        foreach (var text in s_Texts)
            See(text);

        s_Renderers.Clear();
        s_Texts.Clear();
        SeeNew();
    }

    /// <summary>A pooled object that is shown again may have got a marker since it was first seen.</summary>
    private void SeeAgain(Component thing)
    {
        if (m_ByKey.TryGetValue(thing, out var node))
            node.FindOwners();
        See(thing);
    }

    private void See(Component thing)
    {
        if (!m_ByKey.TryGetValue(thing, out var node))
        {
            // A component that SeeNew turns down gets no node and so comes here again at each
            // search. A MeshRenderer that receives its mesh later is taken up that way.
            s_New.Add(thing);
            return;
        }

        // Lights and tile layers are made without a parent, so the comparison of groups below
        // would replace one inside a group at every search. Tick watches the parent of lights.
        if (node.Kind is not (NodeKind.Sprite or NodeKind.Text or NodeKind.Mesh))
            return;

        if (SortingGroup.Around(thing.SceneObject) != node.Parent?.Key)
        {
            // The guest cannot move a node to another group, so it gets a new one.
            node.IsDead = true;
            // The dead node stays in m_Nodes until Tick drops it and tells the guest. Drop removes
            // a key only if it still leads to that same node, so the successor's entry survives.
            m_ByKey.Remove(thing);
            s_New.Add(thing);
        }
        else if (thing.SceneObject.Parent != node.LastParent)
        {
            node.FindOwners();
        }
    }

    /// <summary>Oldest first, since age decides which of two things at the same place covers the other.</summary>
    private void SeeNew()
    {
        s_New.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        var camera = Camera.Main.OrNone()?.SceneObject;
        foreach (var thing in CollectionsMarshal.AsSpan(s_New))
        {
            if (KindOf(thing) is { } kind && !IsSkipped(thing.SceneObject, camera))
                Add(kind, thing, kind is NodeKind.Light or NodeKind.Tilemap ? null : GroupAround(thing.SceneObject));
        }

        s_New.Clear();
    }

    private static NodeKind? KindOf(Component thing) => thing switch
    {
        SpriteRenderer                                    => NodeKind.Sprite,
        Light { Type: not LightType.Global }              => NodeKind.Light,
        WorldText                                         => NodeKind.Text,
        TileLayer                                         => NodeKind.Tilemap,
        MeshRenderer renderer when renderer.Mesh.Exists() => NodeKind.Mesh,
        LineRenderer                                      => NodeKind.Mesh,
        _                                                 => null,
    };

    private bool IsSkipped(SceneObject thing, SceneObject? camera) =>
        (camera.Exists() && thing.IsAtOrBelow(camera)) || (Exclude.Exists() && thing.IsAtOrBelow(Exclude));

    /// <summary>
    /// Works from the outside in, since the argument is evaluated before Add runs. For a new sprite
    /// in group B within group A, A gets number 1, B 2 and the sprite 3. A group that sorts at the
    /// root ends the walk.
    /// </summary>
    private Node? GroupAround(SceneObject? inside)
    {
        var group = SortingGroup.Around(inside);
        if (!group.Exists())
            return null;

        return m_ByKey.TryGetValue(group, out var known) ? known
            : Add(NodeKind.Group, group, group.SortsAtRoot ? null : GroupAround(group.SceneObject.Parent));
    }

    private Node Add(NodeKind kind, Component key, Node? parent)
    {
        var node = new Node(++m_LastNode, kind, key, parent);
        node.FindOwners();
        m_ByKey[key] = node;
        m_Nodes.Add(node);
        return node;
    }
}
