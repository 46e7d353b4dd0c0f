using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>What rooms are furnished with, and how they are paid for and pay out.</summary>
public static partial class RoomKit
{
    public static readonly Color NameColor = new(1f, 0.88f, 0.68f);

    private const float LabelDistance = 6f;

    /// <summary>A name stands higher by this, over the prompt that tells what its bearer can be used for.</summary>
    private const float RoomForPrompt = 0.45f;

    private const float SurroundingAlpha = 0.8f;
    private const int SurroundingOrder = 2;

    public static SceneObject Place(RoomController room, Station station, out SpriteRenderer? renderer)
    {
        var sprite = Art.FirstSprite(station.Pictures);
        if (sprite.Exists())
            return Place(room, station, sprite, lightHeight: 1f, out renderer);

        renderer = null;
        return Finish(new SceneObject(station.Name, room.SceneObject, station.Feet), station, lightHeight: 1f);
    }

    /// <summary>Shows this sprite instead of the station's pictures.</summary>
    public static SceneObject Place(RoomController room, Station station, Sprite sprite, float lightHeight, out SpriteRenderer renderer)
    {
        renderer = PropFactory.Standing(room.SceneObject, station.Name, sprite, station.Feet, station.Tint, shadowWidth: 1f);
        return Finish(PropFactory.RootOf(renderer)!, station, lightHeight);
    }

    /// <summary>A station that moves, if its picture is a clip.</summary>
    public static SceneObject PlaceMoving(RoomController room, Station station, out SpriteRenderer renderer)
    {
        string key = Array.Find(station.Pictures, Art.HasSprite) ?? station.Pictures[0];
        renderer = PropFactory
            .StandingAnim(room.SceneObject, station.Name, key, Art.TrySprite(key), station.Feet, station.Tint, shadowWidth: 0.9f).Renderer!;
        if (station.FacesHero)
            NpcFacing.Add(renderer);
        return Finish(PropFactory.RootOf(renderer)!, station, lightHeight: 0.9f);
    }

    /// <summary>An altar in a room of its own. Without its art it is still there, only unseen.</summary>
    public static SceneObject Altar(RoomController room, string name, Vector2 feet, Color tint, out SpriteRenderer? renderer)
    {
        var sprite = Art.FirstSprite("prop.shrine", "prop.statue", "prop.column");
        renderer = sprite.Exists() ? PropFactory.Standing(room.SceneObject, name, sprite, feet, tint, shadowWidth: 1.1f) : null;
        var altar = PropFactory.RootOf(renderer).OrNone() ?? new SceneObject(name, room.SceneObject, feet);
        PropFactory.Blocker(altar, new Vector2(1f, 0.6f), new Vector2(0f, 0.3f));
        return altar;
    }

    /// <summary>Large figures over a station that runs against time; empty at first.</summary>
    public static WorldText Clock(SceneObject station, float height, Color ink, Color outline)
    {
        var holder = new SceneObject("Countdown", station);
        holder.Transform.LocalPosition = new Vector2(0f, height);
        var clock = holder.Add<WorldText>();
        clock.Font = FontLibrary.Numbers;
        clock.Size = 5f;
        clock.Alignment = TextAlignment.Center;
        clock.Wraps = false;
        clock.Color = ink;
        clock.OutlineWidth = 0.25f;
        clock.OutlineColor = outline;
        WorldLayering.LiftToWorldUI(holder, order: 6);
        return clock;
    }

    /// <summary>The name of a station, and the role of who stands there.</summary>
    public static void Label(SceneObject? root, string nameKey, string? roleKey, float height)
    {
        if (root.Exists())
            Nameplate.Create(root, nameKey, new Vector2(0f, height + RoomForPrompt), NameColor, size: 2.2f, roleKey, LabelDistance);
    }

    /// <summary>What lies on the floor round a station, and tells what goes on there. It is too dim to be taken for something to pick up.</summary>
    public static void Surround(RoomController room, Vector2 station, string key)
    {
        var tint = Color.Lerp(room.Floor.Theme.FloorTint, Color.White, 0.5f).WithAlpha(SurroundingAlpha);
        if (Art.TrySprite(key) is var sprite && sprite.Exists())
            PropFactory.Flat(room.SceneObject, "Surrounding", sprite, station, tint, DrawLayers.Floor, SurroundingOrder);
    }

    /// <summary>A sigil on the floor.</summary>
    public static EventSigil Circle(RoomController room, Vector2 at, Color color, float width) =>
        EventSigil.Create(room.SceneObject, at, color, Maths.Clamp(width / 1.6f, 0.75f, 1.25f));

    /// <summary>How tall a figure stands, to put something above it.</summary>
    public static float TopOf(SpriteRenderer? figure, float fallback) => figure.Exists() && figure.Sprite.Exists()
        ? figure.Sprite.Bounds.Size.Y * MathF.Abs(figure.Transform.Scale.Y)
        : fallback;

    /// <summary>Shows a figure in its own colours, where the light of its station would wash them out.</summary>
    public static void Unlight(SpriteRenderer? figure)
    {
        if (figure.Exists() && PropFactory.Unlit.Exists())
            figure.Material = PropFactory.Unlit;
    }

    private static SceneObject Finish(SceneObject root, Station station, float lightHeight)
    {
        PropFactory.FootprintBlocker(root, root.GetInChildren<SpriteRenderer>().OrNone()?.Sprite, narrowMax: 0.9f);
        if (station.Light.A > 0f)
            FloorDecorator.AddLight(root, new Vector2(0f, lightHeight), station.Light, intensity: 0.9f, radius: 3.8f);

        var use = WorldInteractable.Add(
            root, promptKey: "", station.OnUse, radius: 1.15f, new Vector2(0f, -0.2f), UsePriority.Altar, station.IsForGood);
        use.PromptFn = station.Prompt;
        use.CanInteractFn = station.CanUse;
        return root;
    }
}
