/*
 * Takes stock of the profile so that two moments can be compared across a closing of the game.
 * Read makes the snapshot, With and WithEndOf derive from one what a later snapshot is owed, and
 * DifferencesFrom, called on the later one, words each breach. MoreGear links them: at 0, gear and
 * currencies must match exactly, and above it the check loosens, since new finds may arrive as
 * pieces or as shards.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>What a profile and its saved run own together.</summary>
internal sealed record Books
{
    /// <summary>Set between a death and its results, and no mark of the player's.</summary>
    public const string DyingFlag = "run.dying";

    /// <summary>By uid.</summary>
    public required Dictionary<long, string> Gear { get; init; }

    /// <summary>
    /// Hero, slot and item in one string, so a piece moved to another slot or hero counts as a
    /// difference.
    /// </summary>
    public required HashSet<string> Worn { get; init; }

    public required Dictionary<string, long> Currencies { get; init; }

    public required HashSet<string> Marks { get; init; }

    /// <summary>Gear that has come from elsewhere, or that a full bag may have turned into shards.</summary>
    public int MoreGear { get; init; }

    /// <summary>
    /// MoreGear stays 0 here, so a snapshot used as it is demands an exact match.
    /// </summary>
    public static Books Read()
    {
        var data = Profile.Data;
        var gear = new Dictionary<long, string>();
        foreach (var (id, hero) in data.Classes)
        {
            foreach (var item in hero.Items)
            {
                // Levels that the run's smith has added are taken off: a piece at +5 with 2 of
                // them is written as +3. A uid must be unique over all classes, or the snapshot
                // fails.
                if (!gear.TryAdd(item.Uid, $"{item.DefId} +{item.Upgrade - data.RunSmithLevels.GetValueOrDefault(item.Uid)} of the {id}"))
                    throw new InvalidOperationException($"Two pieces have the uid {item.Uid}: {gear[item.Uid]} and {item.DefId} of the {id}.");
            }
        }

        return new Books
        {
            Gear = gear,
            Worn = [.. data.Classes.SelectMany(static hero => hero.Value.Equipped.Select(worn => $"{hero.Key} {worn.Key} {worn.Value}"))],
            Currencies = new(data.Currencies),
            Marks = [.. data.Flags.Where(static flag => flag != DyingFlag)],
        };
    }

    /// <summary>With what was earned since and stays, whatever becomes of the floor.</summary>
    public Books With(IReadOnlyDictionary<string, long> earned, bool isGearGiven)
    {
        // Works on a copy, so the snapshot it starts from keeps its own amounts.
        var currencies = new Dictionary<string, long>(Currencies);
        foreach (var (currency, amount) in earned)
            currencies[currency] = currencies.GetValueOrDefault(currency) + amount;
        // Once gear was given, its number is unknown here, so the limit is lifted altogether.
        return this with { Currencies = currencies, MoreGear = isGearGiven ? int.MaxValue : 0 };
    }

    /// <summary>With what is paid for a run that has been lost.</summary>
    public Books WithEndOf(RunState run)
    {
        // Half the gold in whole numbers, so 101 pays 50. Shards and gems are paid in full.
        var paid = new Dictionary<string, long>
        {
            [CurrencyIds.Of(CurrencyType.Gold)] = run.Gold / 2,
            [CurrencyIds.Of(CurrencyType.Shards)] = run.Shards,
            [CurrencyIds.Of(CurrencyType.Gems)] = run.Gems,
        };
        // With sets MoreGear to 0, so it is set again afterwards: one for each find in the loot
        // bags that has no uid yet.
        return With(paid, isGearGiven: false) with { MoreGear = run.RunsOfDevice.Sum(static seat => seat.LootBag.Count(static find => find.Uid == 0)) };
    }

    /// <summary>
    /// Runs lazily: nothing is compared until the result is enumerated.
    /// </summary>
    public IEnumerable<string> DifferencesFrom(Books owed)
    {
        foreach (var (uid, piece) in owed.Gear)
        {
            // Covers both lost and altered pieces, and is waived as soon as more gear may have
            // come.
            if (Gear.GetValueOrDefault(uid) != piece && owed.MoreGear == 0)
                yield return $"{piece} became {Gear.GetValueOrDefault(uid) ?? "nothing"}";
        }

        int more = Gear.Keys.Count(uid => !owed.Gear.ContainsKey(uid));
        if (more > owed.MoreGear)
            yield return $"{more} pieces of gear are new: {string.Join(", ", Gear.Where(piece => !owed.Gear.ContainsKey(piece.Key)).Select(static piece => piece.Value))}";
        if (!Worn.SetEquals(owed.Worn))
            yield return $"the heroes wear {string.Join(", ", Worn)} and wore {string.Join(", ", owed.Worn)}";

        // A full bag turns finds into shards.
        foreach (string currency in Currencies.Keys.Union(owed.Currencies.Keys))
        {
            long now = Currencies.GetValueOrDefault(currency), before = owed.Currencies.GetValueOrDefault(currency);
            // A loss is reported in either case, a gain just when no gear can explain it. With 100
            // owed, 80 is always a difference, but 120 passes if MoreGear is 1.
            if (now < before || (now > before && owed.MoreGear == 0))
                yield return $"{before} {currency} became {now}";
        }

        // One way only: marks that are new since then are accepted.
        foreach (string mark in owed.Marks.Except(Marks))
            yield return $"the mark {mark} is gone";
    }
}
