/*
 * Names the currencies; CurrencyIds.Of turns each into its profile id, and a member without a case
 * there would fall through to "gold".
 */
namespace Veyldrift.Data;

public enum CurrencyType
{
    Gold = 0,
    Gems = 1,
    Shards = 2,
    Embers = 3,
    Sigils = 4,
}
