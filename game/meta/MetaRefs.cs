using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Meta;

/// <summary>How loot and progression reach the running game, on behalf of the acting seat. Whatever is missing reads as none.</summary>
public static class MetaRefs
{
    public static IRunService? RunService => GameServices.Get<IRunService>();
    public static IProgressionService? Progression => GameServices.Get<IProgressionService>();
    public static IInventoryService? Inventory => GameServices.Get<IInventoryService>();
    public static IPotionService? Potions => GameServices.Get<IPotionService>();
    public static IEffectRegistry? Effects => GameServices.Get<IEffectRegistry>();
    public static IUIService? UI => GameServices.Get<IUIService>();

    /// <summary>The run that keeps the keys that the acting hero finds and uses.</summary>
    public static RunState? RunOfKeys => Party.Keeper.Run;

    /// <summary>The gear that the acting hero has found in this run. At its end it goes into the bag of that hero.</summary>
    public static List<ItemInstance>? LootBag => Party.Acting.Run?.LootBag;

    /// <summary>The parent of what lies in the world.</summary>
    public static SceneObject? WorldRoot => GameServices.Get<IGameFlow>()?.WorldRoot.OrNone();

    public static Rng LootRng => RunService is { InRun: true } service ? service.LootRng : Rng.Shared;

    /// <summary>The run's difficulty; 0 between runs.</summary>
    public static int GloomTier => Math.Max(0, Party.Run?.GloomTier ?? 0);

    /// <summary>The class of the run, else of the hero, else the selected one.</summary>
    public static string? CurrentClassId =>
        Named(Party.Acting.Run?.Config.ClassId)
        ?? Named(Party.Acting.Hero.OrNone()?.ClassId)
        ?? Named(Progression?.SelectedClass)
        ?? Profile.Data.SelectedClass;

    /// <summary>
    /// The class into whose bag comes what the acting player is given: in a run that of the hero, whichever was chosen in the town since. In the
    /// town it is the chosen one, but a friend at this device has a hero of their own there, too.
    /// </summary>
    public static string BagClassId =>
        Named(Party.Acting.Run?.Config.ClassId)
        ?? (TownSeat.IsFriends ? Named(Party.Friend.Hero.OrNone()?.ClassId) : null)
        ?? Profile.Data.SelectedClass;

    internal static Guard Guard { get; } = new("Meta");

    /// <summary>Reports something that the player did.</summary>
    public static void Track(string eventName, params (string Key, object? Value)[] values) => Guard.Tell(
        GameServices.Get<IAnalyticsService>(), (eventName, values),
        static (analytics, it) => analytics.Event(it.eventName, it.values.ToDictionary(pair => pair.Key, pair => pair.Value)), "analytics");

    private static string? Named(string? id) => string.IsNullOrEmpty(id) ? null : id;
}
