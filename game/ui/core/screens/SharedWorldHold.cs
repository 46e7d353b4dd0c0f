using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// Takes the hero out of the fight behind a screen that would pause the game, while it cannot pause because an online partner plays on:
/// the hero stands still until the last such screen closes, and is safe for a while.
/// </summary>
public static class SharedWorldHold
{
    private static readonly HashSet<object> s_Owners = [];
    private static IPlayer? s_Held;
    private static bool s_LockedByUs;

    /// <summary>An online partner is in the world.</summary>
    public static bool Shared => Party.Friend.IsOnline && Party.IsPair;

    /// <summary>Takes the hold for a screen, or gives it back.</summary>
    public static void Hold(object owner, bool on)
    {
        if (on)
            s_Owners.Add(owner);
        else
            s_Owners.Remove(owner);

        if (s_Owners.Count == 0)
            Release();
        else if (!s_Held.Exists() && Party.Own.Hero.OrNone() is { IsAlive: true } hero)
            Grab(hero);
    }

    internal static void ResetStatics()
    {
        s_Owners.Clear();
        s_Held = null;
        s_LockedByUs = false;
    }

    /// <summary>All or nothing: nobody would ever free a hero who was left half held.</summary>
    private static void Grab(IPlayer hero)
    {
        if (CoreRefs.Guard.Try(hero, LockAndProtect, "SharedWorldHold.Grab"))
            s_Held = hero;
        else
            CoreRefs.Guard.Try(hero, Unlock, "SharedWorldHold.Release");
    }

    private static void Release()
    {
        var hero = s_Held;
        s_Held = null;
        if (!hero.Exists())
            return;

        CoreRefs.Guard.Try(hero, Unlock, "SharedWorldHold.Release");
        CoreRefs.Guard.Try(hero, static hero => BusyHero.Set(hero, false), "SharedWorldHold.Release");
    }

    private static void LockAndProtect(IPlayer hero)
    {
        s_LockedByUs = !hero.ControlsLocked;
        hero.ControlsLocked = true;
        BusyHero.Set(hero, true);
    }

    /// <summary>Leaves a hero locked whom somebody else had locked before.</summary>
    private static void Unlock(IPlayer hero)
    {
        if (s_LockedByUs)
            hero.ControlsLocked = false;
        s_LockedByUs = false;
    }
}
