/*
 * Rates the gear of the host and the friend by rarity and turns the better total into a share from
 * 0 to 1. Install hands Share to Difficulty as its source. Share counts through BestPoints at most
 * about once a second and answers from s_Share in between, so a change of gear can show up to a
 * second late.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Player;

/// <summary>How strong the better equipped hero's gear is, from 0 to 1: all foes grow bolder with it.</summary>
public static class GearPressure
{
    private const float PointsOfFullPressure = 9f;
    private const double SecondsBetweenCounts = 1.0;

    private static float? s_Share;
    private static double s_CountedAt;

    public static float Share()
    {
        if (s_Share is { } known && Clock.PreciseRealTime - s_CountedAt < SecondsBetweenCounts)
            return known;

        s_CountedAt = Clock.PreciseRealTime;
        float points = PlayerServices.Ask("", static _ => BestPoints(), "gear.pressure", 0f);
        // Nine points or more give 1: six legendary items make 6 × 1.5 = 9, while three epics and
        // one mythic make 5, a share of about 0.56.
        s_Share = Maths.Clamp01(points / PointsOfFullPressure);
        return s_Share.Value;
    }

    public static float BestPoints()
    {
        float best = CoopService.Host.OrNone() is { } host ? GearPoints(host.ClassId) + WeaponPoints(host) : 0f;
        // The two heroes are compared, not added, so a weaker partner changes nothing. A guest's
        // loadout brings its own gear points; without one they are counted from the inventory by
        // class. Weapons are read from the hero either way.
        return CoopService.Friend.OrNone() is { } friend
            ? MathF.Max(best, (CoopService.GuestLoadout?.GearPoints ?? GearPoints(friend.ClassId)) + WeaponPoints(friend))
            : best;
    }

    /// <summary>The points of all that the class wears.</summary>
    public static float GearPoints(string? classId)
    {
        if (string.IsNullOrEmpty(classId) || GameServices.Get<IInventoryService>() is not { } inventory)
            return 0f;

        float points = 0f;
        foreach (var slot in GearSlots.Equipment)
            points += inventory.Equipped(classId, slot) is { } item ? Of(item.Rarity) : 0f;
        return points;
    }

    public static float WeaponPoints(PlayerController? hero)
    {
        float points = 0f;
        // Without a hero the count is null and the comparison false, so the loop never runs and
        // the sum stays 0.
        for (int slot = 0; slot < hero.OrNone()?.Weapons.SlotCount; slot++)
            points += hero!.Weapons.Get(slot) is { } weapon ? Of(weapon.Rarity) : 0f;
        return points;
    }

    public static float Of(Rarity rarity) => rarity switch
    {
        Rarity.Epic      => 1f,
        Rarity.Legendary => 1.5f,
        Rarity.Mythic    => 2f,
        _                => 0f,
    };

    internal static void Install() => Difficulty.GearShareSource = Share;

    /// <summary>
    /// Clearing the share is enough to force a new count, as s_CountedAt is only looked at when a
    /// share is known.
    /// </summary>
    internal static void ResetStatics() => s_Share = null;
}
