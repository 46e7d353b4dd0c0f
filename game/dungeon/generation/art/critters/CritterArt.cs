/*
 * Builds and keeps one sprite sheet for each kind of critter, along with a shadow and a halo that
 * they share. Sheet returns the kept sheet or calls Build, which gets map and paint from Describe,
 * stamps each frame and view on one canvas and cuts sprites from the texture. Walkers get three
 * views: sideways, up and down. The stamping must come before the cutting, since the pivots are
 * read from the painted pixels.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>The sprite sheets of the small life on the dungeon's floors and in its air.</summary>
public static partial class CritterArt
{
    private const int CellPixels = 12;
    private const int HaloPixels = 32;
    private const float HaloUnits = 9f / 16;

    /// <summary>
    /// Goes one pixel below a body pixel, but only onto an empty one and never beyond the bottom of
    /// the cell. Legs and fliers cast none.
    /// </summary>
    private static readonly Color s_DropShadow = Color.Black.WithAlpha(0.3f);

    private static readonly Dictionary<CritterKind, CritterSheet> s_Sheets = [];

    private static readonly Drawn<Sprite> s_Shadow = new(() =>
        new PixelCanvas(6, 3).FillWhite(point => 1f - point.LengthSquared).ToSprite("vd_critter_shadow"));

    /// <summary>
    /// 32 pixels at 32 / (9 / 16), about 57 to the unit, make the halo 9/16 of a unit wide.
    /// </summary>
    private static readonly Drawn<Sprite> s_Halo = new(() => new PixelCanvas(HaloPixels, HaloPixels)
        .FillWhite(point => (1f - point.Length) * Maths.SmoothStep(1f - point.Length))
        .ToSmoothSprite("vd_critter_halo", HaloPixels / HaloUnits));

    /// <summary>White; for the ground under a flier.</summary>
    public static Sprite Shadow => s_Shadow.Value;

    public static Sprite Halo => s_Halo.Value;

    /// <summary>An unknown kind is a beetle.</summary>
    public static CritterSheet Sheet(CritterKind kind)
    {
        kind = Enum.IsDefined(kind) ? kind : CritterKind.Beetle;
        // Builds again when the first sprite no longer exists; one test will do, as a sheet's
        // sprites are made together.
        return s_Sheets.TryGetValue(kind, out var sheet) && sheet.Side[0].Exists() ? sheet : s_Sheets[kind] = Build(kind);
    }

    /// <summary>The texture has a column for each frame, a row for each view, and above those the same again for the glow.</summary>
    private static CritterSheet Build(CritterKind kind)
    {
        var (shape, paint) = Describe(kind);
        int views = shape.Gait == Gait.Walks ? 3 : 1, frames = shape.Frames.Length;
        bool flies = shape.Gait == Gait.Flies;
        // An ember beetle has 2 frames, 3 views and a glow, which makes 24 by 72 pixels.
        var canvas = new PixelCanvas(CellPixels * frames, CellPixels * views * (paint.AccentGlows ? 2 : 1));
        foreach (var (frame, view) in new RectInt(0, 0, frames, views))
            Stamp(canvas, shape.Frames[frame], paint, new Vector2Int(frame, view), views, castsShadow: !flies);

        var texture = canvas.ToTexture($"vd_critter_{kind}");
        // Side can't be null, as view 0 is there for each gait. CenterY is the height from the
        // pivot to the middle of the cell, which is 0 for fliers.
        return new CritterSheet
        {
            Kind = kind, Flies = flies, Directional = views > 1, Fps = shape.Fps,
            Side = Cut(0, glow: false)!, Up = Cut(1, glow: false), Down = Cut(2, glow: false),
            SideGlow = Cut(0, glow: true), UpGlow = Cut(1, glow: true), DownGlow = Cut(2, glow: true),
            HaloColor = paint.Halo, HaloScale = paint.HaloScale,
            CenterY = (CellPixels / 2 - PivotRow(0)) / Sprite.ArtPixelsPerUnit,
        };

        // Fliers turn on the middle of the cell. Others stand on the lowest row painted in any
        // frame of the view, so the frames share a pivot and don't bob.
        int PivotRow(int view) => flies ? CellPixels / 2 : LowestRow(canvas, view);

        Sprite[]? Cut(int view, bool glow)
        {
            if (view >= views || (glow && !paint.AccentGlows))
                return null;

            int row = glow ? views + view : view;
            // A glow sprite uses the pivot of its coloured view, so that the two line up when laid
            // over each other.
            var pivot = new Vector2(0.5f, (float)PivotRow(view) / CellPixels);
            return [.. Enumerable.Range(0, frames).Select(frame =>
                new Sprite(texture, new Rect(CellPixels * frame, CellPixels * row, CellPixels, CellPixels), pivot)
                {
                    Name = $"{texture.Name}{(glow ? "_glow" : "")}_{row}_{frame}",
                })];
        }
    }

    /// <param name="cell">The frame and the view.</param>
    private static void Stamp(PixelCanvas canvas, string[] map, CritterPaint paint, Vector2Int cell, int views, bool castsShadow)
    {
        int width = map[0].Length, height = map.Length;
        // Gives ColorOf 0 on the middle column and 1 on the outermost. A map one column wide would
        // divide 0 by 0.
        float middle = (width - 1) / 2f;
        foreach (var (column, row) in new RectInt(0, 0, width, height))
        {
            char sign = map[row][column];
            if (sign == '.')
                continue;

            // Centres the map and flips it, as maps start at the top and canvas rows at the
            // bottom. In a map 7 rows high, row 0 lands on 8 and row 6 on 2.
            var sideways = new Vector2Int((CellPixels - width) / 2 + column, (CellPixels - height) / 2 + height - 1 - row);
            // Turns only the pixel's place; the shadow is set afterwards, so it falls downward in
            // each view.
            var (x, y) = cell * CellPixels + Turn(sideways, view: cell.Y);
            canvas[x, y] = paint.ColorOf(sign, MathF.Abs(column - middle) / middle, row);
            if (sign == 'A' && paint.AccentGlows)
                canvas[x, y + CellPixels * views] = paint.Accent;

            // Whatever is stamped there later covers the shadow again.
            if (castsShadow && sign != 'L' && y % CellPixels > 0 && canvas[x, y - 1].A <= 0f)
                canvas[x, y - 1] = s_DropShadow;
        }
    }

    /// <summary>
    /// Quarter turns within the cell: the pixel (11, 6) at the right edge goes to (5, 11) at the
    /// top in view 1 and to (6, 0) at the bottom in view 2.
    /// </summary>
    private static Vector2Int Turn(Vector2Int pixel, int view) => view switch
    {
        0 => pixel,
        1 => new(CellPixels - 1 - pixel.Y, pixel.X),
        _ => new(pixel.Y, CellPixels - 1 - pixel.X),
    };

    /// <summary>
    /// Counts from the bottom of the view's cells and looks through all frames, shadows included. A
    /// view without a painted pixel would throw.
    /// </summary>
    private static int LowestRow(PixelCanvas canvas, int view) =>
        Enumerable.Range(0, CellPixels).First(row => Enumerable.Range(0, canvas.Width).Any(x => canvas[x, CellPixels * view + row].A > 0f));
}
