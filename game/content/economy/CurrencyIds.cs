namespace Veyldrift.Data;

/// <summary>The ids under which the profile keeps the balances.</summary>
public static class CurrencyIds
{
    public static string Of(CurrencyType currency) => currency switch
    {
        CurrencyType.Gems => "gems",
        CurrencyType.Shards => "shards",
        CurrencyType.Embers => "embers",
        CurrencyType.Sigils => "sigils",
        _ => "gold",
    };
}
