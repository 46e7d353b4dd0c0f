/*
 * Names the hazard kinds with explicit numbers, so reordering them changes no value.
 */
namespace Veyldrift.Data;

public enum HazardKind
{
    Spikes = 0,
    Lava = 1,
    Ice = 2,
    Poison = 3,
    Pit = 4,
    Fire = 5,
    Thorns = 6,
    Void = 7,
}
