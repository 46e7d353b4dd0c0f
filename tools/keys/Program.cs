/*
 * Starts the game's host without a window, fills the content tables and prints the missing keys in
 * two lists. The order matters: Gap.FindAll reads those tables and asks the running host what it
 * has, so both must be ready first. The exit code is 1 if a needed key is missing, else 0.
 */
using Veyldrift.Core;
using Veyldrift.Data;

namespace Veyldrift.Keys;

/// <summary>Lists the keys that content, code, texts and catalogue ask for in vain, and fails if the game needs one.</summary>
internal static class Program
{
    private const string Solution = "veyldrift.slnx";

    private static int Main()
    {
        using var host = new Host(new HostOptions { HasWindow = false });
        host.Start(new StartStages { Resets = Startup.Stages.Resets });
        ContentDB.EnsureInitialized();

        // A lookup gives an empty sequence for a group that is absent, so a list without gaps
        // prints a count of 0.
        var gaps = Gap.FindAll(FindRepository()).ToLookup(gap => gap.IsFault);
        Print("Missing, but the game does without", [.. gaps[false]]);
        Print("Missing and needed", [.. gaps[true]]);
        return gaps[true].Any() ? 1 : 0;
    }

    private static string FindRepository()
    {
        // Climbs from the program's own folder until one holds the solution file; past the root,
        // Parent is null and the loop ends.
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (File.Exists(Path.Combine(folder.FullName, Solution)))
                return folder.FullName;
        }

        throw new FileNotFoundException("This program reads the game's sources, so it only runs inside the repository.", Solution);
    }

    private static void Print(string title, List<Gap> gaps)
    {
        Console.WriteLine($"{title}: {gaps.Count}");
        gaps.ForEach(gap => Console.WriteLine($"  {gap}"));
    }
}
