/*
 * Builds the picture of a dressed hero on a fresh canvas and leaves the body's own frame as it
 * was. Paint first recolours the hero zone by zone, then hangs the cape, and then sets the stamps
 * for shoulders, fist and helm. Mask is called afterwards with the finished picture and compares
 * it with the body. Body coordinates become canvas coordinates by adding Margin, which each step
 * here has to do for itself.
 */
namespace Veyldrift.Player;

/// <summary>Paints worn gear onto a picture of a hero.</summary>
internal static partial class GearPainter
{
    /// <summary>The free columns that painting adds on each side, for a swinging cape, and the free rows that it adds at the top.</summary>
    public static readonly Vector2Int Margin = new(6, 2);

    private static readonly Color32 s_DarkVisor = new(0x16, 0x18, 0x22);

    // A part of the light pixels takes the trim colour: one in so many, by the piece's filigree.
    private static readonly int[] s_FiligreeSpacing = [int.MaxValue, 7, 5, 3];

    /// <summary>
    /// A body of 32 by 32 gives a canvas of 44 by 34. No rows are added at the bottom, so the feet
    /// stay on the lowest rows and only the columns of the pivot have to move.
    /// </summary>
    public static GearFrame Paint(PosedBody body, in GearLookSpec look, CapeSwing swing, int frameIndex)
    {
        var canvas = new GearFrame(body.Frame.Width + 2 * Margin.X, body.Frame.Height + Margin.Y);
        Recolor(canvas, body, look);
        // The cape has to follow Recolor, which writes every pixel of the body's area, even the
        // clear ones, and would wipe out cloth drawn before it.
        if (look.Armor is { Worn: true, Cape: true })
            DrawCape(canvas, body, look.Armor.CapeColor, SwingOf(swing, frameIndex));
        if (look.Armor is { Worn: true, PauldronB: true })
            Set(s_Pauldron, "shB", canvas, body, look.Armor.Mat);
        if (look.Armor is { Worn: true, PauldronF: true })
            Set(s_Pauldron, "shF", canvas, body, look.Armor.Mat, mirrored: true);
        if (look.Gloves.Worn)
            Set(s_Fist, "fist", canvas, body, look.Gloves.Mat);
        if (look.Helm.Worn)
            DrawOrnament(canvas, body, look.Helm);
        return canvas;
    }

    /// <summary>White wherever gear was painted, for the shine on it; none if nothing was.</summary>
    public static GearFrame? Mask(PosedBody body, GearFrame painted)
    {
        GearFrame? mask = null;
        foreach (var (x, y) in painted.Area)
        {
            // In the margin the body's frame is read out of range and gives clear, so cape or
            // ornament there counts as painted: canvas pixel (3, 10) is compared with body pixel
            // (-3, 8). Outlines are left out, and so is gear whose colour equals the hero's own.
            if (painted.IsBody(x, y) && painted[x, y] != body.Frame[x - Margin.X, y - Margin.Y])
                (mask ??= new GearFrame(painted.Width, painted.Height))[x, y] = Color.White;
        }

        return mask;
    }

    private static void Recolor(GearFrame canvas, PosedBody body, in GearLookSpec look)
    {
        bool hasLostPlume = false;
        foreach (var (x, y) in body.Frame.Area)
        {
            var color = ColorOf(body, x, y, look);
            canvas[x + Margin.X, y + Margin.Y] = color;
            hasLostPlume |= color.A == 0 && !body.Frame.IsClear(x, y);
        }

        // This waits until all pixels are recoloured, as it looks at their neighbours, and comes
        // before cape and stamps, so it touches only the hero's own outline.
        if (hasLostPlume)
            CloseOutline(canvas);
    }

    private static Color32 ColorOf(PosedBody body, int x, int y, in GearLookSpec look)
    {
        var (zone, shade) = body.ZoneAt(x, y);
        var own = body.Frame[x, y];
        var helm = look.Helm;
        bool glows = helm.Glow.A > 0;
        // The first arm that fits wins. Below the check for a worn helm the arms can rely on one,
        // a glow goes before the dark visor, and a peak goes before the removal of the plume. What
        // a helm leaves open, such as the face under HelmCoverage.Head, falls through to the
        // hero's own colour.
        return zone switch
        {
            BodyZone.Armor  => look.Armor.Worn  ? Cover(look.Armor, shade, x, y) : own,
            BodyZone.Boots  => look.Boots.Worn  ? Cover(look.Boots, shade, x, y) : own,
            BodyZone.Gloves => look.Gloves.Worn ? Cover(look.Gloves, (Shade)Math.Min((int)shade, (int)Shade.Light), x, y) : own,

            _ when !helm.Worn => own,
            BodyZone.Head => Cover(helm, shade, x, y),
            BodyZone.Hair when helm.Coverage >= HelmCoverage.Head => Cover(helm, shade, x, y),
            BodyZone.Face when helm.Coverage >= HelmCoverage.Closed => Cover(helm, shade, x, y),
            BodyZone.Crest when helm.Coverage >= HelmCoverage.Head => TrimOf(helm, shade),
            BodyZone.Eyes when glows => helm.Glow,
            BodyZone.Eyes when helm.Coverage >= HelmCoverage.Closed && own != GearFrame.Outline => s_DarkVisor,
            BodyZone.Visor => glows ? helm.Glow : helm.Mat.Dark,
            BodyZone.Plume when helm.HasPeak => Cover(helm, shade + 1, x, y),
            BodyZone.Plume => helm.NoPlume ? default : TrimOf(helm, shade),
            _ => own,
        };
    }

    /// <summary>
    /// Trim has two tones only: every shade but Dark takes the plain accent.
    /// </summary>
    private static Color32 TrimOf(in PieceLook piece, Shade shade) => shade == Shade.Dark ? piece.Mat.AccentDark : piece.Mat.Accent;

    private static Color32 Cover(in PieceLook piece, Shade shade, int x, int y)
    {
        // Filigree 2 gives a spacing of 5, so in row 2 the light pixels at x = 1, 6, 11 take the
        // accent, and each row below moves them two columns left. Values above 3 count as 3.
        // Filigree 0 needs its own check, since pixel (0, 0) would pass the modulo with any
        // spacing.
        int spacing = s_FiligreeSpacing[Math.Min(piece.Filigree, s_FiligreeSpacing.Length - 1)];
        bool isFiligree = shade == Shade.Light && piece.Filigree > 0 && (x + 2 * y) % spacing == 0;
        return piece.Mat.At(isFiligree ? Shade.Accent : shade);
    }

    /// <summary>Draws the outline anew where a plume was taken off, and takes off what is left of the plume's own.</summary>
    private static void CloseOutline(GearFrame canvas)
    {
        // Outline does not count as body, so the new line stays one pixel thick.
        var edge = canvas.Area.Cells().Where(at => canvas.IsClear(at.X, at.Y) && TouchesBody(canvas, at, diagonally: false)).ToList();
        foreach (var (x, y) in edge)
            canvas[x, y] = GearFrame.Outline;
        // Corners count here, so that outline pixels which meet the body only diagonally are kept.
        foreach (var (x, y) in canvas.Area.Cells().Where(at => canvas.IsOutline(at.X, at.Y) && !TouchesBody(canvas, at, diagonally: true)))
            canvas[x, y] = default;
    }

    private static bool TouchesBody(GearFrame canvas, Vector2Int at, bool diagonally)
    {
        for (int dy = -1; dy <= 1; dy++)
        {
            for (int dx = -1; dx <= 1; dx++)
            {
                if ((diagonally || dx == 0 || dy == 0) && canvas.IsBody(at.X + dx, at.Y + dy))
                    return true;
            }
        }

        return false;
    }

    private static void DrawOrnament(GearFrame canvas, PosedBody body, in PieceLook helm)
    {
        var (stamp, anchor) = helm.Ornament switch
        {
            HelmOrnament.Horns    => (s_Horn,    "hornB"),
            HelmOrnament.BigHorns => (s_BigHorn, "hornB"),
            HelmOrnament.Wing     => (s_Wing,    "wing"),
            HelmOrnament.Crown    => (s_Crown,   "crown"),
            HelmOrnament.Feather  => (s_Feather, "feather"),
            HelmOrnament.Flame    => (s_Flame,   "crown"),
            HelmOrnament.Crystal  => (s_Crystal, "crown"),
            HelmOrnament.BrimHat  => (s_BrimHat, "hat"),
            HelmOrnament.Leaves   => (s_Leaves,  "crown"),
            HelmOrnament.Plumes   => (s_Plumes,  "feather"),
            _ => (null, ""),
        };
        // HelmOrnament.None ends here, as does any value that has no stamp above.
        if (stamp is null)
            return;

        Set(stamp, anchor, canvas, body, helm.Mat, helm.Glow);
        if (helm.Ornament is HelmOrnament.Horns or HelmOrnament.BigHorns)
            Set(stamp, "hornF", canvas, body, helm.Mat, helm.Glow, mirrored: true);
    }

    private static void Set(
        Stamp stamp, string anchor, GearFrame canvas, PosedBody body, in Ramp material, Color32 glow = default, bool mirrored = false)
    {
        // A body without this anchor goes without the stamp, and nothing is reported.
        if (body.Find(anchor) is { } point)
            stamp.Draw(canvas, point + Margin, material, glow, mirrored);
    }
}
