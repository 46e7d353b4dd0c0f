namespace Veyldrift.Enemies;

/// <summary>The glowing outline of an elite's sprite. It shares the renderer's values with hit flashes and the dissolve, and leaves theirs alone.</summary>
internal sealed class EliteOutline(SpriteRenderer body)
{
    private readonly PropertyBlock m_Values = new();

    public void Set(Color color)
    {
        body.ReadBlock(m_Values);
        m_Values.Set(SpriteProperties.OutlineColor, color);
        m_Values.Set(SpriteProperties.OutlineSize, 1f);
        body.WriteBlock(m_Values);
    }

    /// <summary>Leaves it with the outline that every enemy has.</summary>
    public void Remove()
    {
        body.ReadBlock(m_Values);
        m_Values.Remove(SpriteProperties.OutlineColor);
        m_Values.Remove(SpriteProperties.OutlineSize);
        body.WriteBlock(m_Values);
    }
}
