using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Two games in two processes, as two players on one network or on the internet have them: one hosts, the other finds the game.</summary>
internal static class CoopPlay
{
    private const string HostRole = "host";
    public const string GuestRole = "guest";
    private const long PictureGapMilliseconds = 3000;

    // A closed game leaves questions to the server behind, and its place in the open games for a moment.
    private static readonly string[] s_LeftByClosing = ["A Task's exception(s) were not observed", "There is no place behind this"];

    /// <summary>Starts both players and tells what they have found.</summary>
    public static int PlayBoth(PlayOptions options, string[] words)
    {
        using var server = options.NeedsServer ? new PrivateServer() : null;
        if (server is not null)
            words = [.. words, "--online", server.Address];

        string hostName = $"Host {Environment.ProcessId}";
        string guestFolder = Directory.CreateTempSubdirectory("veyldrift-playtest-").FullName;
        var pay = new ConcurrentQueue<(string Role, string Amount)>();
        var deeds = new ConcurrentQueue<(string Role, string Account)>();
        var story = new SameStory();
        Process Start(string role, string[] words) => CoopPlay.Start(role, hostName, words, line =>
        {
            if (line.StartsWith(FriendWatch.Mark, StringComparison.Ordinal))
            {
                story.Hear(line[FriendWatch.Mark.Length..], isHosts: role == HostRole);
                return false;
            }

            if (line.StartsWith(GuestPay.Mark, StringComparison.Ordinal))
                pay.Enqueue((role, line));
            else if (line.StartsWith(GuestDeeds.Mark, StringComparison.Ordinal))
                deeds.Enqueue((role, line));
            return true;
        });

        using var host = Start(HostRole, words);
        Process StartGuest() => Start(GuestRole, [.. words, "--data", guestFolder]);
        var guest = StartGuest();
        var lifetime = options.KillSeconds is { } seconds ? TimeSpan.FromSeconds(seconds) : Timeout.InfiniteTimeSpan;
        while (!guest.WaitForExit(lifetime) && !host.HasExited)
        {
            Console.WriteLine("The guest is killed, and comes back.");
            guest.Kill();
            guest.WaitForExit();
            guest.Dispose();
            guest = StartGuest();
        }

        host.WaitForExit();
        guest.WaitForExit();
        int findings = Math.Max(Math.Max(host.ExitCode, guest.ExitCode), Math.Min(1, story.Findings));
        guest.Dispose();
        Directory.Delete(guestFolder, recursive: true);

        // What a floor has brought that is begun anew is in only one of the two accounts.
        if (options.CloseSeconds is not null)
            return findings;

        // A guest who was killed counts from the start each time.
        bool isKilled = options.KillSeconds is not null;
        return IsPaid(pay, isKilled) & (isKilled || IsCounted(deeds)) ? findings : 1;
    }

    /// <summary>The guest hears of every floor but the first, on which the run begins.</summary>
    private static bool IsCounted(IReadOnlyCollection<(string Role, string Account)> deeds)
    {
        var done = deeds.Where(static line => line.Role == HostRole).Select(static line => line.Account).ToList();
        var counted = deeds.Where(static line => line.Role == GuestRole).Select(static line => line.Account).ToList();
        var missing = done.Except(counted).Where(static line => !line.StartsWith(GuestDeeds.Mark + "1:", StringComparison.Ordinal)).ToList();
        foreach (string line in missing)
            Console.WriteLine($"FOUND: {line}\n    but the guest's missions count [{string.Join("; ", counted)}]");
        return missing.Count == 0;
    }

    /// <summary>Whoever is still in the run when the host closes its game gets what leaving lets it keep, of which the host knows nothing.</summary>
    private static bool IsPaid(IReadOnlyCollection<(string Role, string Amounts)> pay, bool isKilled)
    {
        var (owed, got) = (Sum(HostRole), Sum(GuestRole));

        // Whoever was paid for a part of the run and spends the rest of its gold keeps what it was paid. How much experience was this run's, a
        // game that was killed no longer knows.
        bool isPaid = owed.Length == 0 || (isKilled ? got[0] >= owed[0] && got[1..3].SequenceEqual(owed[1..3]) : got.SequenceEqual(owed));
        if (!isPaid)
            Console.WriteLine($"FOUND: The guest was owed [{string.Join("; ", owed)}] and got [{string.Join("; ", got)}] gold, shards, gems and experience");
        return isPaid;

        long[] Sum(string role) => pay.Where(line => line.Role == role).Select(static line => AmountsIn(line.Amounts))
            .Aggregate(Array.Empty<long>(), static (sum, part) => sum.Length == 0 ? part : [.. sum.Zip(part, static (a, b) => a + b)]);
    }

    private static long[] AmountsIn(string line) => [.. line.Split(' ').Where(static word => word.All(char.IsDigit)).Select(long.Parse)];

    public static string Play(Session session, PlayOptions options)
    {
        if (options is { Online: not null, CloseSeconds: not null })
            session.Findings.Expected = s_LeftByClosing;
        SetUp(options);
        session.Started += () => SetUp(options);
        return options.Role == HostRole ? new CoopHostPlay(session, options).Play() : new CoopGuestPlay(session, options).Play();
    }

    /// <summary>True for both players at the same moments, so that their pictures can be held side by side.</summary>
    public static bool IsPictureDue(ref long lastMoment)
    {
        long moment = Environment.TickCount64 / PictureGapMilliseconds;
        (bool isDue, lastMoment) = (moment != lastMoment, moment);
        return isDue;
    }

    /// <summary>A game that is started again knows nothing of it.</summary>
    private static void SetUp(PlayOptions options)
    {
        PacketTransport.Simulation = options.Latency <= 0f && options.Loss <= 0f ? null : new NetSim
        {
            Latency = options.Latency / 1000,
            Jitter = options.Latency / 3000,
            HoldChance = 0,
            Loss = options.Loss / 100,
        };

        // The tutorial is for one. Each player reads the game in a language of their own.
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        Profile.Data.Settings.Language = (int)(options.Role == HostRole ? Language.English : Language.Spanish);
        SettingsApplier.ApplyAll();
        if (options.Online is not null)
            OnlineServer.Use(options.Online);
    }

    private static Process Start(string role, string hostName, string[] words, Func<string, bool> isToBeTold)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Add(typeof(CoopPlay).Assembly.Location);
        foreach (string word in words.Concat(["--role", role, "--host-name", hostName]))
            start.ArgumentList.Add(word);

        var process = Process.Start(start)!;
        process.OutputDataReceived += (_, line) =>
        {
            if (line.Data is { Length: > 0 } text && isToBeTold(text))
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{role,-5} | {text}"));
        };
        process.BeginOutputReadLine();
        return process;
    }
}
