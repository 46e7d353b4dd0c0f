/*
 * Sets out a row of stone heroes on six fixed cells, each with a prompt that leads to ChooseHero.
 * RaiseStatues pairs the classes, sorted by their own order, with the places from left to right
 * and finds a picture for each. RaiseStatue then hangs shadow, plinth, figure, lamp and name on
 * one root at the foot of the cell, so their offsets are local to that root. LayOut must have run
 * before, since Props needs the hub.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// A statue for every class of hero. That of the chosen one is lit.
public sealed partial class HubBuilder
{
    private const int StatueRow = 9;

    /// <summary>Its name stands above the two beside it, which are as wide as the way between two statues.</summary>
    private const int MiddleStatue = 9;

    private static readonly (int X, string FallbackSet)[] s_StatuePlaces =
    [
        (-11, "hero.knight_m"), (-9, "hero.elf_f"), (-7, "hero.wizzard_m"), (7, "hero.lizard_f"), (9, "hero.dwarf_m"), (11, "hero.doc"),
    ];

    /// <summary>
    /// The profile's record answers whenever the guarded question gives null, whether as the
    /// neutral answer or because progression names no class.
    /// </summary>
    internal static string? SelectedClass => DRefs.Guard.Ask(
        DRefs.Progression, static progression => progression.SelectedClass, "hub.selected_class", neutral: null) ?? Profile.Data.SelectedClass;

    internal static bool IsUnlocked(string classId) => DRefs.Guard.Ask(
        DRefs.Progression, progression => progression.IsClassUnlocked(classId), "hub.unlocked", neutral: true);

    private void RaiseStatues()
    {
        var classes = ContentDB.Classes.All.OrderBy(static def => def.SortOrder).ToList();
        foreach (var (index, place) in s_StatuePlaces.Index())
        {
            // Without classes the loop runs on with a null def, and all six places try their
            // fallback figures. With four classes it stops at index 4 and two places stay empty; a
            // seventh class would find no place.
            if (classes.Count > 0 && index >= classes.Count)
                break;

            var def = classes.ElementAtOrDefault(index);
            var sprite = def is { SpriteSet.Length: > 0 }
                ? Art.FirstSprite(def.SpriteSet + ".idle", def.SpriteSet + "_m.idle", def.SpriteSet, place.FallbackSet + ".idle")
                : Art.FirstSprite(place.FallbackSet + ".idle");
            if (sprite.Exists())
                RaiseStatue(new Vector2Int(place.X, StatueRow), sprite, def);
        }

        var plaque = new SceneObject("StatuesPlaque", Props, new Vector2(-9f, 13f));
        Nameplate.Create(plaque, "ui.dungeon.hub.statues", default, new(0.85f, 0.85f, 0.95f), size: 2.2f, showDistance: 7f);
    }

    private void RaiseStatue(Vector2Int cell, Sprite sprite, ClassDef? def)
    {
        var root = new SceneObject($"Statue_{def?.Id ?? "x"}", Props, FeetIn(cell));
        root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        PropFactory.Shadow(root, width: 1.1f, alpha: 0.38f);
        AddPlinth(root);

        var figure = PropFactory.Flat(root, "Stone", sprite, default, new Color(0.72f, 0.7f, 0.76f), DrawLayers.Entities, order: 1);
        StandOn(figure, new(1.2f, 1.2f), height: 0.5f);
        Block(root, cell, new(0.9f, 0.5f), height: 0.25f);

        // A figure without a class gets no lamp or name, yet keeps its prompt, so ChooseHero must
        // take null.
        if (def is not null)
        {
            var light = DungeonLights.CreateLocal(root, new Color(1f, 0.8f, 0.5f), intensity: 0.6f, radius: 2f, flicker: false);
            light.Transform.LocalPosition = new(0f, 1.2f);
            float nameHeight = Math.Abs(cell.X) == MiddleStatue ? 3.15f : 2.6f;
            var name = Nameplate.Create(root, def.NameKey, new(0f, nameHeight), s_NameColor, size: 1.8f, showDistance: 2.6f);
            root.Add<HeroStatue>().Init(def.Id, figure, light, name);
        }

        AddUse(root, "ui.dungeon.prompt.choose_class", () => ChooseHero(def), radius: 1f, height: 0.2f, UsePriority.Statue);
    }

    private void AddPlinth(SceneObject root)
    {
        var face = m_Theme.WallSprite(WallPiece.Face);
        if (!face.Exists())
            return;

        var tint = m_Theme.WallTint * new Color(0.8f, 0.8f, 0.85f);
        StandOn(PropFactory.Flat(root, "Plinth", face, default, tint, DrawLayers.Entities, order: 0), new(1f, 0.5f), height: 0f);
    }

    /// <summary>
    /// Scales a part and shifts it so that its sprite is centred on the root and its lower edge
    /// lies at the given height. A sprite reaching down to -0.5, at scale 1.2 and height 0.5, gets
    /// y = 0.5 + 0.6 = 1.1. The part must have a sprite.
    /// </summary>
    private static void StandOn(SpriteRenderer part, Vector2 scale, float height)
    {
        var bounds = part.Sprite!.Bounds;
        part.Transform.LocalScale = scale;
        part.Transform.LocalPosition = new(-bounds.Center.X * scale.X, height - bounds.Min.Y * scale.Y);
    }

    private static void AddUse(SceneObject thing, string promptKey, Action use, float radius, float height, int priority) =>
        WorldInteractable.Add(thing, promptKey, _ => use(), radius, new(0f, height), priority, isForGood: false).CanInteractFn = IsAtEase;
}
