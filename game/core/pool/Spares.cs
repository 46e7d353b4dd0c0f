namespace Veyldrift.Core;

/// <summary>Components that wait, with their objects switched off, to be used again.</summary>
internal sealed class Spares<T>(Func<T> make) where T : Component
{
    private readonly Stack<T> m_Waiting = [];

    /// <summary>The one that came back last, else a new one.</summary>
    public T Take()
    {
        T? spare;
        while (m_Waiting.TryPop(out spare) && !spare.Exists()) { }
        spare = spare.OrNone() ?? make();
        spare.SceneObject.Active = true;
        return spare;
    }

    public void Return(T part)
    {
        part.SceneObject.Active = false;
        m_Waiting.Push(part);
    }

    public void Clear() => m_Waiting.Clear();
}
