using System.Diagnostics;

namespace Veyldrift.Playtest;

/// <summary>
/// The online guest's game, in a process of its own. It takes a frame whenever the host's has taken one, so that both see the same seconds
/// however fast they pass.
/// </summary>
internal sealed class PartnerGame : IDisposable
{
    private readonly Process m_Process;

    public PartnerGame(PlayOptions options)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, RedirectStandardInput = true };
        if (Path.GetFileNameWithoutExtension(start.FileName) == "dotnet")
            start.ArgumentList.Add(typeof(PartnerGame).Assembly.Location);
        foreach (string word in (string[])["parity", "--seat", ParityGuest.Seat, "--seed", options.Seed.ToString()])
            start.ArgumentList.Add(word);
        m_Process = Process.Start(start)!;
        Listen();
    }

    /// <summary>Hands it an order of <see cref="ParityGuest"/>, and returns the lines of its answer.</summary>
    public string[] Tell(string order)
    {
        m_Process.StandardInput.WriteLine(order);
        m_Process.StandardInput.Flush();
        return Listen();
    }

    public void Dispose()
    {
        m_Process.StandardInput.Close();
        m_Process.WaitForExit();
        m_Process.Dispose();
    }

    private string[] Listen()
    {
        var lines = new List<string>();
        while (m_Process.StandardOutput.ReadLine() is { } line)
        {
            if (line == ParityGuest.End)
                return [.. lines];
            lines.Add(line);
        }

        throw new InvalidOperationException($"The guest's game has ended: {string.Join('\n', lines)}");
    }
}
