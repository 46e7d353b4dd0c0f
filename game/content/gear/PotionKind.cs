/*
 * Tells potion effects apart; explicit numbers keep values stable when reordered.
 */
namespace Veyldrift.Data;

public enum PotionKind
{
    Heal = 0,
    Energy = 1,
    Rage = 2,
    Swiftness = 3,
    Ironskin = 4,
    Antidote = 5,
    Fortune = 6,
    Elixir = 7,
}
