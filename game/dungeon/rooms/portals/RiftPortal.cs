using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>The way into a rift, torn open by a fight.</summary>
internal static class RiftPortal
{
    public static Portal? Open(CombatContent? room) => null;

    /// <summary>White, drawn towards the light of the place behind it.</summary>
    public static Color FrameTint(BiomeDef biome) => Color.Lerp(Color.White, biome.BloomTint, biome.Lifeline ? 0.9f : 0.55f);

    /// <summary>None takes the usual frame.</summary>
    public static string? FrameKey(BiomeDef biome) => biome.Lifeline ? "prop.portal_pale" : null;
}
