namespace Veyldrift.Data;

/// <summary>By these keys rows ask for a class with an effect: passives, keystones, sets, uniques and boons.</summary>
public static class EffectKeys
{
    private const string RiftPrefix = "rift.";

    /// <summary>Every key that some row names.</summary>
    public static IEnumerable<string> Asked =>
        ContentDB.Classes.All.Select(static hero => hero.PassiveKey)
            .Concat(ContentDB.Nodes.All.Select(static node => node.KeystoneKey))
            .Concat(ContentDB.Sets.All.SelectMany(static set => set.Bonuses).Select(static bonus => bonus.EffectKey))
            .Concat(ContentDB.Items.All.Select(static item => item.UniqueKey))
            .Concat(ContentDB.Blessings.All.Select(static boon => boon.EffectKey))
            .OfType<string>()
            .Distinct();

    /// <summary>Only the gear of rifts may carry it.</summary>
    public static bool IsOfRifts(string? effectKey) => effectKey?.StartsWith(RiftPrefix, StringComparison.Ordinal) == true;

    public static string DescKey(string effectKey) => $"effect.{effectKey}.desc";
}
