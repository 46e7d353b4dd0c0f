namespace Veyldrift.Gfx;

/// <summary>Art that is drawn when first asked for and then kept; should somebody destroy it, it is drawn again.</summary>
internal sealed class Drawn<T>(Func<T> draw) where T : Asset
{
    private T? m_Kept;

    public T Value => m_Kept.Exists() ? m_Kept : m_Kept = draw();
}
