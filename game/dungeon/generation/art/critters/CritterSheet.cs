namespace Veyldrift.Dungeon;

/// <summary>The frames of one kind of critter. A view is 0 from the side and facing right, 1 heading up, 2 heading down.</summary>
public sealed class CritterSheet
{
    public required CritterKind Kind { get; init; }

    public required bool Flies { get; init; }

    /// <summary>Whether it has frames for heading up and down.</summary>
    public required bool Directional { get; init; }

    public required float Fps { get; init; }

    public required Sprite[] Side { get; init; }

    public Sprite[]? Up { get; init; }

    public Sprite[]? Down { get; init; }

    /// <summary>Only the pixels that shine, to be laid over the body.</summary>
    public Sprite[]? SideGlow { get; init; }

    public Sprite[]? UpGlow { get; init; }

    public Sprite[]? DownGlow { get; init; }

    public Color HaloColor { get; init; }

    public float HaloScale { get; init; }

    /// <summary>Units from the pivot up to the middle of the body.</summary>
    public float CenterY { get; init; }

    public bool HasGlow => SideGlow is not null;

    public bool HasHalo => HaloColor.A > 0f;

    public int FrameCount => Side.Length;

    public Sprite[] Frames(int view) => Choose(view, Side, Up, Down)!;

    public Sprite[]? Glows(int view) => Choose(view, SideGlow, UpGlow, DownGlow);

    private Sprite[]? Choose(int view, Sprite[]? side, Sprite[]? up, Sprite[]? down) =>
        !Directional || view == 0 ? side : view == 1 ? up : down;
}
