using Veyldrift.Data;

namespace Veyldrift.FX;

/// <summary>The beam of light that stands on a find and tells how rare it is.</summary>
internal sealed class LootBeamFx : Component
{
    public static LootBeamFx? Create(SceneObject? template, SceneObject parent, Rarity rarity, bool isSet) => null;
}
