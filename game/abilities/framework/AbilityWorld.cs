namespace Veyldrift.Abilities;

/// <summary>A living thing that an ability has put into the world, such as a rat or a trap.</summary>
internal interface IAbilityWorldObject
{
    void ClearNow();
}

/// <summary>All that abilities have put into the world, oldest first. It is cleared with every floor, game state and fallen hero.</summary>
internal static class AbilityWorld
{
    private static readonly List<IAbilityWorldObject> s_Objects = new(32);

    public static void Register(IAbilityWorldObject thing)
    {
        if (!s_Objects.Contains(thing))
            s_Objects.Add(thing);
    }

    public static void Unregister(IAbilityWorldObject thing) => s_Objects.Remove(thing);

    public static int CountOf<T>() where T : IAbilityWorldObject
    {
        int count = 0;
        foreach (var thing in s_Objects)
            count += thing is T ? 1 : 0;
        return count;
    }

    public static T? Oldest<T>() where T : class, IAbilityWorldObject
    {
        foreach (var thing in s_Objects)
        {
            if (thing is T found)
                return found;
        }
        return null;
    }

    /// <summary>What comes into the world meanwhile stays in it.</summary>
    public static void ClearAll()
    {
        using var cleared = Borrowed<IAbilityWorldObject>.CopyOf(s_Objects);
        s_Objects.Clear();
        foreach (var thing in cleared.Items)
            Delivery.Deliver(static thing => thing.ClearNow(), thing);
    }

    internal static void ResetStatics() => s_Objects.Clear();
}
