/*
 * Shows up to two portals by the gate as mere scenery. Open puts a rune and a portal under this
 * object and sets off the flash, shake and sound; Close leaves a sparkle where a portal stood and
 * destroys the object. m_IsOpen runs parallel to s_Rifts and keeps Open from doubling a portal.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Two rift portals that flare up before the gate while the lifeline is announced. Nobody can enter them.</summary>
public sealed class LifelineVision : Component
{
    private static readonly (string BiomeId, Vector2 Feet)[] s_Rifts = [("rift_astral", new(-2.2f, 9.1f)), ("rift_gilded", new(3.2f, 9.1f))];

    private readonly bool[] m_IsOpen = new bool[s_Rifts.Length];

    public static LifelineVision Create(SceneObject parent) => new SceneObject(nameof(LifelineVision), parent).Add<LifelineVision>();

    public void Open(int rift)
    {
        rift = Which(rift);
        var (biomeId, feet) = s_Rifts[rift];
        // An unknown biome leaves the flag unset, so a later call can try again and Close passes
        // this place over.
        if (m_IsOpen[rift] || !ContentDB.Biomes.TryGet(biomeId, out var biome))
            return;

        m_IsOpen[rift] = true;
        var bloom = biome.BloomTint;
        var rune = PropFactory.FlatAnim(
            SceneObject, "RiftRune", "fx.fenwy_traps.magictrap_level_1", ProceduralArt.RitualCircle, feet + new Vector2(0f, 0.3f),
            bloom.WithAlpha(0.85f), DrawLayers.FloorDecal, order: 11, PropFactory.Additive);
        rune.Transform.LocalScale = new(1.6f, 1.6f);
        var portal = Portal.Create(
            SceneObject, feet, bloom, "ui.dungeon.prompt.enter_rift", onUse: null, appear: true, biome.NameKey,
            RiftPortal.FrameTint(biome), RiftPortal.FrameKey(biome));
        // With a condition that is always false nobody gets to use the portal, which is why it can
        // do without an onUse.
        portal.SetCondition(static () => false);
        portal.SceneObject.GetInChildren<Nameplate>()!.BelongsToCinematic = true;
        FlareUp(feet, bloom);
    }

    public void Close()
    {
        foreach (var (index, rift) in s_Rifts.Index())
        {
            if (m_IsOpen[index] && ContentDB.Biomes.TryGet(rift.BiomeId, out var biome))
                Cue.Fx("fx.sparkle", rift.Feet + new Vector2(0f, 1f), scale: 1.2f, tint: biome.BloomTint);
        }

        SceneObject.Destroy();
    }

    /// <summary>
    /// Any number becomes a valid index: 1 and 5 give 1, 0 and -3 give 0.
    /// </summary>
    private static int Which(int rift) => rift > 0 ? 1 : 0;

    private static void FlareUp(Vector2 feet, Color bloom)
    {
        Cue.Fx("fx.fenwy_lucifer.wave_big", feet + new Vector2(0f, 0.6f), scale: 1.4f, tint: bloom);
        Cue.Fx("fx.sparkle", feet + new Vector2(0f, 1.2f), scale: 1.3f, tint: bloom);
        Cue.LightFlash(feet + new Vector2(0f, 1f), bloom, intensity: 2f, radius: 6f, seconds: 1.2f);
        Cue.ScreenFlash(bloom.WithAlpha(0.35f), seconds: 0.25f);
        Cue.Shake(0.25f);
        Cue.Sfx("sfx.portal", feet);
    }
}
