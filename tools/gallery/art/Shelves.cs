namespace Veyldrift.Gallery;

internal static class Shelves
{
    /// <summary>Lays the things side by side in their order, and begins a new shelf where the next one finds no room.</summary>
    public static List<List<T>> Fill<T>(IEnumerable<T> things, float length, Func<T, float> sizeOf)
    {
        var shelves = new List<List<T>>();
        float room = 0f;
        foreach (var thing in things)
        {
            if (sizeOf(thing) > room)
            {
                shelves.Add([]);
                room = length;
            }

            shelves[^1].Add(thing);
            room -= sizeOf(thing);
        }

        return shelves;
    }
}
