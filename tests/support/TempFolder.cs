namespace Veyldrift.Tests;

/// <summary>A folder that outlives a host, and is deleted with the test.</summary>
public sealed class TempFolder : IDisposable
{
    public string Location { get; } = Directory.CreateTempSubdirectory().FullName;

    public string PathOf(string name) => Path.Combine(Location, name);

    public string Put(string name, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(PathOf(name))!);
        File.WriteAllText(PathOf(name), text);
        return PathOf(name);
    }

    public void Dispose() => Directory.Delete(Location, recursive: true);
}
