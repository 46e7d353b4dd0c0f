namespace Veyldrift.Tests;

/// <summary>For tests that need a process of their own.</summary>
public static class Programs
{
    /// <summary>The path of a program that the build has put beside the tests.</summary>
    public static string Beside(string name) => Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? name + ".exe" : name);
}
