namespace Veyldrift.Dungeon;

/// <summary>The dice of what a floor shows by itself, such as falling stars. They are its own, so that no other draw depends on them.</summary>
internal sealed class ShowRng(int seed)
{
    private uint m_State = (uint)seed;

    /// <summary>A number from 0 to 1, both included.</summary>
    public float Next()
    {
        m_State = m_State * 1103515245 + 12345;
        return ((m_State >> 8) & 0xFFFF) / 65535f;
    }

    public float Range(float min, float max) => Maths.Lerp(min, max, Next());

    /// <summary>A place on the floor without a hazard, so far from the hero; none if all tries fail.</summary>
    public Vector2? FindSpot(CellGrid grid, Vector2 hero, float nearest, float farthest, int tries)
    {
        while (tries-- > 0)
        {
            var direction = Vector2.FromAngle(360f * Next());
            var spot = hero + direction * Range(nearest, farthest);
            var (x, y) = CellGrid.WorldToCell(spot);
            if (grid.IsFloor(x, y) && !grid.Has(x, y, CellFlags.AnyHazard))
                return spot;
        }

        return null;
    }
}
