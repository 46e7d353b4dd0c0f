using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.FX;

// The light, the look and the air of a place, and how encounters and weather darken them.
public sealed partial class FxService
{
    public float EncounterGloom { get; private set; }

    public void SetAmbient(AmbientKind kind, Color tint, bool enabled) { }

    public void SetBiomeLighting(BiomeDef? biome) { }

    public void SetHubLighting() { }

    public void SetEncounterGloom(float amount01, float seconds) { }

    public void SetWeatherDarkness(float amount01, float seconds) { }

    public void SetWeatherBoost(AmbientKind kind, float rate, float speed) { }
}
