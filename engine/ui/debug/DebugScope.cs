namespace Veyldrift.Engine;

/// <summary>An open area, row or scroll view of the <see cref="DebugGui"/>; what is drawn until it is disposed goes into it.</summary>
public readonly struct DebugScope : IDisposable
{
    public void Dispose() => DebugGui.CloseScope();
}
