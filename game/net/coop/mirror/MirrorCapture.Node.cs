using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Net.Mirror;

public sealed partial class MirrorCapture
{
    /// <summary>One thing that the host draws, with what the guest was last told of it.</summary>
    private sealed class Node(int id, NodeKind kind, Component key, Node? parent)
    {
        public int Id => id;

        public NodeKind Kind => kind;

        /// <summary>The component that draws, or the sorting group.</summary>
        public Component Key => key;

        /// <summary>The sorting group around it.</summary>
        public Node? Parent => parent;

        /// <summary>Holds its sorting and its material; none for groups and lights.</summary>
        public Renderer? Renderer { get; } = key is WorldText text ? text.Renderer : key as Renderer;

        /// <summary>The guest has been told to make it.</summary>
        public bool IsSpawned { get; set; }

        public bool WasInInterest { get; set; }

        /// <summary>Stands in another sorting group now, under a new number.</summary>
        public bool IsDead { get; set; }

        public SceneObject? LastParent { get; set; }

        public SeatOwned? Seat { get; private set; }

        public Projectile? Shot { get; private set; }

        public HeroBound? Bound { get; private set; }

        /// <summary>For its own hero, the guest's game draws it by itself.</summary>
        public bool IsBody { get; private set; }

        // Whether the bound hero is the guest takes a walk through the scene, so it is decided anew only when one of the two changes.
        public Transform? JudgedHero { get; set; }

        public SceneObject? JudgedGuest { get; set; }

        public bool IsAtGuest { get; set; }

        /// <summary>What has changed on each of the last three ticks.</summary>
        public (NodeFields First, NodeFields Second, NodeFields Third) Recent { get; set; }

        /// <summary>The tick from which the guest surely knows of the last change.</summary>
        public uint SettledAt { get; set; }

        /// <summary>The tick from which a mesh may be told anew.</summary>
        public uint MayReshapeAt { get; set; }

        /// <summary>The cells of a tile layer that changed since the last tick.</summary>
        public HashSet<Vector2Int>? ChangedCells { get; set; }

        // What the guest was last told.
        public Vector2 Position;
        public float Z;
        public float Rotation;
        public Vector2 Scale;
        public Sprite? Sprite;
        public uint SpriteRef;
        public int TextHash;
        public Color32 Color;
        public int LevelHash;
        public NodeFlags Flags;
        public int Layer;
        public int Order;
        public int MaterialId;
        public uint BlockHash;
        public int ShapeHash;
        public bool HasColor;

        /// <summary>By how much its colours are sent too dark.</summary>
        public float Gain = 1f;

        public void FindOwners()
        {
            var thing = Key.SceneObject;
            LastParent = thing.Parent;
            Seat = thing.GetInParents<SeatOwned>();
            Shot = thing.GetInParents<Projectile>();
            Bound = thing.GetInParents<HeroBound>();
            IsBody = thing.GetInParents<OwnBody>().OrNone() is { } body && (body.IsWhole || body.SceneObject == thing);
            JudgedHero = null;
        }
    }
}
