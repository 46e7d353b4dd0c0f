/*
 * Marks slots that hold an exclusive item or weapon. Both definition overloads end in the one that
 * takes a bool, with null counting as not exclusive. The badge is looked up by name under the
 * slot's root, created when first needed and then only switched on or off, so a slot can be
 * refilled repeatedly without gathering badges.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>The small violet diamond on the upper edge of a slot, for what is found only in a rift.</summary>
public static class CoreRiftBadge
{
    private const string Name = "RiftBadge";
    private const float WideSlot = 30f;
    private const float WideGem = 7f;
    private const float NarrowGem = 5f;
    private const float Outline = 1f;

    private static readonly Color s_OutlineColor = new(0.08f, 0.04f, 0.12f, 0.95f);
    private static readonly Color s_ShineColor = new(1f, 0.9f, 1f, 0.85f);

    public static void Set(UIKit.Slot slot, ItemDef? item) => Set(slot, item is { IsExclusive: true });

    public static void Set(UIKit.Slot slot, WeaponDef? weapon) => Set(slot, weapon is { IsExclusive: true });

    public static void Set(UIKit.Slot slot, bool show)
    {
        var badge = slot.Root.SceneObject.FindChild(Name);
        if (!badge.Exists())
        {
            if (show)
                Create(slot.Root);
            return;
        }

        badge.Active = show;
        // Keeps the badge drawn over siblings added since it was created.
        if (show)
            badge.MoveToLast();
    }

    private static void Create(UIRect parent)
    {
        float gem = parent.Width >= WideSlot ? WideGem : NarrowGem;
        float side = gem + 2f * Outline;
        var badge = parent.AddChild(Name);
        // Placed by its centre, so its tip stands 1 unit above the slot's edge: a 7 unit gem gives
        // side 9 and offset -3.5.
        badge.Place(new(0.5f, 1f), new(side, side), new(0f, 1f - side / 2f), Vector2.Half);

        AddDiamond(s_OutlineColor, "Outline");
        AddDiamond(CoreText.RiftColor, "Gem").Stretch(Outline);
        AddDiamond(s_ShineColor, "Shine").Place(Vector2.Half, Vector2.One * MathF.Max(1f, gem - 4f), Vector2.Up);

        UIRect AddDiamond(Color color, string name) =>
            CoreWidgets.SpriteImage(badge, CoreSprites.Diamond, color, name, preserveAspect: false).Rect;
    }
}
