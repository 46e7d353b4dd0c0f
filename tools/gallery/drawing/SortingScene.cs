/*
 * Shows how layers, groups and orders decide what covers what. Build lays out a card for each
 * sorting layer, lets two armed figures swing past each other through Mover, and sets up an open
 * and a shut gate with a hero in each. Figure and Gate both put their parts under a Stage.Group,
 * so that a body with its weapon, or a frame with its door, sorts as one thing.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class SortingScene
{
    private const int BehindAllFigures = -29989;

    [Scene("sorting", "the layers as a fan of cards, two armed figures who pass each other, and an open and a shut gate")]
    private static void Build()
    {
        Stage.Camera(Vector2.Zero, 320, 180).ClearColor = Color.FromRgb(0x34304a);

        // The cards are made in random order, so the overlap in the picture comes from their
        // layers and not from the order of creation.
        foreach (var layer in SortingLayers.All.ToArray().OrderBy(_ => SharedRandom.Value))
        {
            var place = new Vector2(-8f + 0.3f * layer.Value, -4f + 0.85f * layer.Value);
            var card = Stage.Put(Art.Sprite("ui.button"), place, layer, -1);
            (card.DrawMode, card.Size) = (SpriteDrawMode.Sliced, new Vector2(3f, 1.5f));
            card.Color = Color.FromHsv(layer.Value / 10f, 0.5f, 1.6f);
            Stage.Label(layer.Name, place + Vector2.Down * 0.25f);
        }

        var (walker, other) = (Figure("hero.knight_m.run", new Vector2(2f, 2f)), Figure("enemy.orc_warrior.run", new Vector2(2f, 2f)));
        other.LocalScale = new Vector2(-1f, 1f);
        Mover.Play(time =>
        {
            // The figures stay mirrored about (3, 2.5). At time 0.1 the swing is (0.45, 0.2), with
            // the walker at (2.55, 2.3) below the other at (3.45, 2.7). When the cosine changes
            // sign the other stands lower, so each gets its turn in front.
            var swing = new Vector2(0.45f + 2f * MathF.Sin(time - 0.1f), 0.2f * MathF.Cos(time - 0.1f));
            (walker.Position, other.Position) = (new Vector2(3f, 2.5f) - swing, new Vector2(3f, 2.5f) + swing);
        });

        Gate(new Vector2(0.5f, -3.5f), isOpen: true);
        Gate(new Vector2(6f, -3.5f), isOpen: false);
    }

    private static Transform Figure(string key, Vector2 place)
    {
        var figure = Stage.Group(key, place).SceneObject;
        Stage.Put(key, place, figure);
        // Order 5 lifts the sword over the body, which has 0, but counts within the group. Without
        // the group, a sword could be drawn over another figure's body.
        Stage.Put("weapon.knight_sword", place + new Vector2(0.75f, 0.5f), figure).SortingOrder = 5;
        return figure.Transform;
    }

    /// <summary>The hero stands in the doorway, a little behind the gate's own place.</summary>
    private static void Gate(Vector2 place, bool isOpen)
    {
        var gate = Stage.Group("Gate", place).SceneObject;
        Stage.Put("prop.doors_frame_left", place + Vector2.Left * 1.5f, gate);
        Stage.Put("prop.doors_frame_right", place + Vector2.Right * 1.5f, gate);
        Stage.Put("prop.doors_frame_top", place + Vector2.Up * 2f, gate);
        // The leaf has a group of its own, enabled just for the open gate: it then sorts at the
        // root, behind the figures, and the hero shows. With the group disabled the leaf stays
        // part of the gate's group and covers the hero, who stands a little higher.
        var leaf = Stage.Put(isOpen ? "prop.doors_leaf_open" : "prop.doors_leaf_closed", place, gate).SceneObject.Add<SortingGroup>();
        (leaf.SortingLayer, leaf.SortingOrder, leaf.SortsAtRoot, leaf.Enabled) = (DrawLayers.Entities, BehindAllFigures, true, isOpen);

        Figure("hero.knight_m.idle", place + new Vector2(-0.25f, 0.25f));
        Stage.Label(isOpen ? "open: the hero shows" : "shut: the hero is hidden", place + Vector2.Down * 0.3f);
    }
}
