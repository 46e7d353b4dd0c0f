/*
 * Creates folders and files that, outside Windows, only their owner can open; on Windows they take
 * the rights of the folder above.
 */
namespace Veyldrift.Server;

/// <summary>Files that hold keys, and that other users of the machine must not read.</summary>
internal static class PrivateFiles
{
    public static DirectoryInfo MakeFolder(string path) => OperatingSystem.IsWindows()
        ? Directory.CreateDirectory(path)
        : Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);

    public static void Write(string path, byte[] content)
    {
        // CreateNew throws an IOException if the file exists, so a key is never overwritten.
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var file = new FileStream(path, options);
        file.Write(content);
    }
}
