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

    /// <summary>
    /// Something that stands in the room and, given a use, can be used. Without any of its sprites it is still there, only unseen.
    /// </summary>
    /// <param name="spriteKeys">The first sprite that exists is shown.</param>
    /// <param name="light">Its alpha is the strength of the light; at 0 there is none.</param>
    public static SceneObject Station(
        RoomController room, string name, string[] spriteKeys, Vector2 feet, Color tint, Color light,
        Func<string>? prompt, Action<IPlayer>? onUse, Func<bool>? canUse, out SpriteRenderer? renderer, float scale = 1f)
    {
        var sprite = Art.FirstSprite(spriteKeys);
        if (sprite.Exists())
        {
            renderer = PropFactory.Standing(room.SceneObject, name, sprite, feet, tint, shadowWidth: 1f);
            return Finish(Scaled(renderer, scale), light, lightHeight: 1f, prompt, onUse, canUse);
        }

        renderer = null;
        return Finish(new SceneObject(name, room.SceneObject, feet), light, lightHeight: 1f, prompt, onUse, canUse);
    }

    /// <summary>A station with a ready sprite.</summary>
    public static SceneObject Station(
        RoomController room, string name, Sprite? sprite, Vector2 feet, Color tint, Color light,
        Func<string>? prompt, Action<IPlayer>? onUse, Func<bool>? canUse, out SpriteRenderer renderer)
    {
        renderer = PropFactory.Standing(room.SceneObject, name, sprite, feet, tint, shadowWidth: 1f);
        return Finish(PropFactory.RootOf(renderer)!, light, lightHeight: 1.2f, prompt, onUse, canUse);
    }

    /// <summary>A station that moves.</summary>
    /// <param name="animKeys">The first that exists is shown, as a clip or as a still.</param>
    /// <param name="faceHero">It turns to whoever comes near.</param>
    public static SceneObject AnimStation(
        RoomController room, string name, string[] animKeys, Vector2 feet, Color tint, Color light,
        Func<string>? prompt, Action<IPlayer>? onUse, Func<bool>? canUse, out SpriteRenderer? renderer,
        bool faceHero = false, float scale = 1f)
    {
        string key = Array.Find(animKeys, Art.HasSprite) ?? animKeys[0];
        renderer = PropFactory.StandingAnim(room.SceneObject, name, key, Art.TrySprite(key), feet, tint, shadowWidth: 0.9f).Renderer;
        if (faceHero)
            NpcFacing.Add(renderer);
        return Finish(Scaled(renderer!, scale), light, lightHeight: 0.9f, prompt, onUse, canUse);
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

    private static SceneObject Scaled(SpriteRenderer figure, float scale)
    {
        var root = PropFactory.RootOf(figure)!;
        root.Transform.LocalScale = Vector2.One * scale;
        return root;
    }

    private static SceneObject Finish(
        SceneObject root, Color light, float lightHeight, Func<string>? prompt, Action<IPlayer>? onUse, Func<bool>? canUse)
    {
        PropFactory.FootprintBlocker(root, root.GetInChildren<SpriteRenderer>().OrNone()?.Sprite, narrowMax: 0.9f);
        if (light.A > 0f)
            FloorDecorator.AddLight(root, new Vector2(0f, lightHeight), light, intensity: 0.9f, radius: 3.8f);
        if (onUse is null)
            return root;

        var use = WorldInteractable.Add(root, promptKey: "", onUse, radius: 1.15f, new Vector2(0f, -0.2f), UsePriority.Altar);
        use.PromptFn = prompt;
        use.CanInteractFn = canUse;
        return root;
    }
}
