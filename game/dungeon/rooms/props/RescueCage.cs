using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>The captives of the dungeon, who move into the hub once a hero has freed them.</summary>
public static class RescueCage
{
    private const string RescuedFlag = "npc.";

    private static readonly Color s_NameColor = new(0.9f, 0.85f, 0.75f);
    private static readonly Color s_ToastColor = new(1f, 0.9f, 0.7f);

    public static bool IsRescued(string npcId) => Profile.IsLoaded && Profile.Data.HasFlag(RescuedFlag + npcId);

    /// <summary>The captive that is due in such a room, if any. A second treasure room of the same floor has none.</summary>
    public static string? ForTreasure(FloorInstance floor)
    {
        if (floor is not { Act: 1, HoldsAlchemist: false } || !IsDue("alchemist"))
            return null;

        floor.HoldsAlchemist = true;
        return "alchemist";
    }

    /// <inheritdoc cref="ForTreasure"/>
    public static string? ForBoss(int act) => act == 1 && IsDue("bishop") ? "bishop" : null;

    /// <inheritdoc cref="ForTreasure"/>
    public static string? ForMiniBoss(int act) => act == 2 && IsDue("merchant") ? "merchant" : null;

    /// <inheritdoc cref="ForTreasure"/>
    public static string? ForSecret(int act) => act is 2 or 3 && IsDue("magic_shopkeeper") ? "magic_shopkeeper" : null;

    public static void Spawn(SceneObject room, BiomeTheme? theme, Vector2 at, string npcId)
    {
        var (clip, still) = (NpcLook.AnimKey(npcId), NpcLook.Still(npcId));
        var captive = PropFactory.StandingAnim(room, "Caged_" + npcId, clip, still, at, Color.White, shadowWidth: 0.8f).Renderer;
        var root = PropFactory.RootOf(captive)!;
        if (!captive.Exists() || !captive.Sprite.Exists())
        {
            root.Destroy();
            return;
        }

        var cage = MakeCage(root, at, theme is null ? Color.White : Color.Lerp(Color.White, theme.WallTint, 0.4f));
        PropFactory.Blocker(root, new Vector2(1.6f, 0.5f), new Vector2(0f, 0.2f));
        Nameplate.Create(root, NpcLook.NameKey(npcId), new Vector2(0f, 2f), s_NameColor, size: 2.2f, showDistance: 4f);
        WorldInteractable
            .Add(root, "ui.dungeon.prompt.free", _ => Free(captive, cage, npcId), radius: 1f, Vector2.Zero, UsePriority.Captive, isForGood: false)
            .CanInteractFn = () => cage.Exists();
    }

    private static bool IsDue(string npcId) =>
        !IsRescued(npcId) && !DRefs.Guard.Ask(DRefs.Run, static run => run.InRift, "run.rift", neutral: false);

    /// <summary>The cage has a back and a front, with the captive between them.</summary>
    private static SceneObject MakeCage(SceneObject captive, Vector2 at, Color tint)
    {
        var cage = new SceneObject("Cage", captive);
        var foot = at + new Vector2(0f, -0.15f);
        PropFactory.Flat(cage, "Back", Art.Sprite("prop.cage_back"), foot, tint, DrawLayers.Entities, order: -1);
        PropFactory.Flat(cage, "Front", Art.Sprite("prop.cage"), foot, tint, DrawLayers.Entities, order: 1);
        return cage;
    }

    private static void Free(SpriteRenderer captive, SceneObject cage, string npcId)
    {
        DRefs.Remember(RescuedFlag + npcId);
        var root = PropFactory.RootOf(captive)!;
        var at = root.Transform.Position;
        Cue.Fx("fx.smoke", at + new Vector2(0f, 0.6f), scale: 1.2f);
        Cue.Fx("fx.holy", at + new Vector2(0f, 0.8f));
        Cue.Sfx("sfx.secret", at);
        Cue.Toast(Loc.T("msg.dungeon.npc_rescued", Loc.T(NpcLook.NameKey(npcId))), captive.Sprite, s_ToastColor);

        // After it, or the gems that it brings would read like the captive's price.
        EventBus.Publish(new SecretFoundEvent(RescuedFlag + npcId));
        cage.Destroy();
        root.Add<FadeAndDestroy>().Begin(delay: 1.2f, duration: 0.6f);
    }
}
