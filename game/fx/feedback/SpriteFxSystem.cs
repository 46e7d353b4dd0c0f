/*
 * Starts flashes and dissolves on sprites and drives them until they end. Each request goes
 * through Find, which gets or adds the SpriteFx on the sprite's object and lists it once as
 * running; Tick then advances the list and drops what has finished or been destroyed. A request
 * that Find turns down has no effect.
 */
namespace Veyldrift.FX;

/// <summary>Makes any sprite of the game flash or burn away.</summary>
internal sealed class SpriteFxSystem
{
    private readonly List<SpriteFx> m_Running = new(64);

    public void Flash(SpriteRenderer? renderer, Color color, float seconds) => Find(renderer).OrNone()?.Flash(color, seconds);

    public void FlashFromBlow(SpriteRenderer? renderer, Color color, float seconds) =>
        Find(renderer).OrNone()?.FlashFromBlow(color, seconds);

    public void Dissolve(SpriteRenderer? renderer, float seconds, Color edge) => Find(renderer).OrNone()?.Dissolve(seconds, edge);

    public void Tick(float deltaTime)
    {
        for (int index = m_Running.Count - 1; index >= 0; index--)
        {
            var fx = m_Running[index];
            if (fx.Exists())
                fx.Tick(deltaTime);
            if (fx.Exists() && fx.IsRunning)
                continue;

            // The last entry fills the gap, which skips nobody: the loop runs backwards, so that
            // entry has had its tick.
            m_Running[index] = m_Running[^1];
            m_Running.RemoveAt(m_Running.Count - 1);
        }
    }

    public void ClearFlashes()
    {
        // Entries stay listed here; the next Tick drops those that no longer run.
        foreach (var fx in m_Running)
        {
            if (fx.Exists())
                fx.EndFlash();
        }
    }

    /// <summary>None for a sprite that nobody can see, or whose object is busy with another one.</summary>
    private SpriteFx? Find(SpriteRenderer? renderer)
    {
        if (!renderer.Exists() || !renderer.SceneObject.IsActiveInScene)
            return null;

        var fx = renderer.SceneObject.GetOrAdd<SpriteFx>();
        if (!fx.TryServe(renderer))
            return null;

        if (!m_Running.Contains(fx))
            m_Running.Add(fx);
        return fx;
    }
}
