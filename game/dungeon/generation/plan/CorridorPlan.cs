namespace Veyldrift.Dungeon;

public sealed class CorridorPlan
{
    public int Index;

    /// <summary>The main piece, three cells wide, doorway cells included.</summary>
    public RectInt Rect;

    public int RoomA;
    public int RoomB;
    public bool Horizontal;
    public bool Hidden;
    public CorridorStyle Style;

    /// <summary>The bend and second leg of a dog-leg, or the wide middle of an antechamber.</summary>
    public readonly List<RectInt> Extra = new(2);

    public IEnumerable<RectInt> Pieces => Extra.Prepend(Rect);
}
