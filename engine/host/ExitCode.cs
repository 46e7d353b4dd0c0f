namespace Veyldrift.Engine;

/// <summary>What the process tells whoever started it.</summary>
public enum ExitCode
{
    Success = 0,
    CannotStart = 1,
    BadOptions = 2,
    DataFolderInUse = 3,
}
