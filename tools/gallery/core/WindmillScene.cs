/*
 * Puts three windmills side by side to compare ways of reaching the same pose. BuildMill makes the
 * first from nested blocks, the second is a copy of it with its x scale negated, and the third is
 * a flat set of parts without parents. Each Sails turns its hub in OnTick, and each Follower
 * copies the world pose of one part of the second mill in OnLateTick, after the turning is done.
 */
namespace Veyldrift.Gallery;

internal static class WindmillScene
{
    private const float Spacing = 9.5f;
    private const float ArmLength = 3.25f;
    private const float DegreesPerSecond = 40f;

    [Scene("windmills", "a windmill, its mirrored copy, and a third rebuilt from the second's world readings", Time = 0.6f)]
    private static void Build()
    {
        new SceneObject("camera").Add<Camera>().ClearColor = Color.FromRgb(0x1B1830);

        var mill = BuildMill(new Vector2(-Spacing, 0.5f));
        var mirrored = mill.Copy(null, new Vector2(0f, 0.5f));
        mirrored.Transform.LocalScale = new Vector2(-1f, 1f);

        var parts = new List<SpriteRenderer>();
        mirrored.GetAllInChildren(parts);
        // Each part is copied alone and without a parent, so the third mill has no hierarchy.
        // Where the copy starts does not matter, since its Follower overwrites position, rotation
        // and scale.
        foreach (var part in parts)
            part.SceneObject.Copy(null, Vector2.Zero).Add<Follower>().Model = part.Transform;
    }

    private static SceneObject BuildMill(Vector2 position)
    {
        var mill = new SceneObject("mill", null, position);
        Block(mill, new Rect(-1f, -6f, 2f, 6.5f), 0x6B6480, order: 0);
        // Lies to the right of the axis alone, so the mirrored mill can be told from the first.
        Block(mill, new Rect(0f, -6f, 0.7f, 1.4f), 0x2E2438, order: 1);

        var hub = new SceneObject("hub", mill);
        var sails = hub.Add<Sails>();
        Block(hub, new Rect(-0.35f, -0.35f, 0.7f, 0.7f), 0xF2C14E, order: 4);
        for (int i = 0; i < 4; i++)
        {
            var arm = new SceneObject("arm", hub);
            arm.Transform.LocalRotation = 90f * i;
            Block(arm, new Rect(0f, -0.1f, ArmLength, 0.2f), 0x9A6A3F, order: 3);
            // The cloth runs from 0.9 to 3.05 along the arm, which ends at 3.25, and sits on one
            // side of it.
            Block(arm, new Rect(0.9f, 0.1f, ArmLength - 1.1f, 0.7f), 0xE8DFC8, order: 2);

            var flag = new SceneObject("flag", arm);
            flag.Transform.LocalPosition = new Vector2(ArmLength, 0f);
            Block(flag, new Rect(-0.05f, 0f, 0.1f, 1.1f), 0xC9C4D8, order: 5);
            Block(flag, new Rect(0.05f, 0.65f, 0.7f, 0.45f), 0xD9434F, order: 5);
            sails.Flags.Add(flag.Transform);
        }

        return mill;
    }

    /// <summary>
    /// Stretches a white sprite over the area, given in the parent's space: a Rect of (-1, -6, 2,
    /// 6.5) becomes centre (0, -2.75) and scale (2, 6.5). This relies on the sprite being one unit
    /// square around its pivot.
    /// </summary>
    private static void Block(SceneObject parent, Rect area, uint rgb, int order)
    {
        var block = new SceneObject("block", parent).Add<SpriteRenderer>();
        (block.Transform.LocalPosition, block.Transform.LocalScale) = (area.Center, area.Size);
        (block.Sprite, block.Color, block.SortingOrder) = (new Sprite(Texture.White, pixelsPerUnit: 1f), Color.FromRgb(rgb), order);
    }

    private sealed class Sails : Component
    {
        [TemplateValue]
        public List<Transform> Flags { get; set; } = [];

        protected override void OnTick(float deltaTime)
        {
            // The hub turns first, because that swings the flags along with their arms; the loop
            // then sets their world rotation back to upright.
            Transform.LocalRotation += DegreesPerSecond * deltaTime;
            foreach (var flag in Flags)
                flag.Rotation = 0f;
        }
    }

    /// <summary>Stands without a parent, as a node on a co-op guest does, and knows only what can be read of its model.</summary>
    private sealed class Follower : Component
    {
        public Transform Model { get; set; } = null!;

        protected override void OnLateTick(float deltaTime)
        {
            Transform.Position = Model.Position + Vector2.Right * Spacing;
            Transform.Rotation = Model.Rotation;
            // World scale can go into the local one because this object has no parent; the
            // negative sign of the mirrored model comes across with it.
            Transform.LocalScale = Model.Scale;
        }
    }
}
