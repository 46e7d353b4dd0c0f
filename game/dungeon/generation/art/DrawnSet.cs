namespace Veyldrift.Dungeon;

/// <summary>A family of sprites, each kept like a <see cref="Drawn{T}"/> under its own key.</summary>
internal sealed class DrawnSet<TKey>(Func<TKey, Sprite> draw) where TKey : notnull
{
    private readonly Dictionary<TKey, Sprite> m_Kept = [];

    public Sprite this[TKey key] => m_Kept.TryGetValue(key, out var kept) && kept.Exists() ? kept : m_Kept[key] = draw(key);
}
