/*
 * Draws heroes in a grid, a column for each hero and a row for each outfit or pose. AllGear fixes
 * the pose and varies the outfit, AllPoses does the reverse, and both hand their rows to Show,
 * which picks the zoom, dresses the clips and places single frames. Sizes and positions are in art
 * pixels.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Gallery;

internal static class WardrobeScenes
{
    private const float ColumnWidth = 30f;
    private const float RowHeight = 33f;

    private static readonly Color s_GroundThatShowsOutlines = Color.FromRgb(0x4d4860);

    /// <summary>
    /// The class id decides which look an outfit takes on. The first entry also sets how many
    /// frames AllPoses shows for each pose.
    /// </summary>
    private static readonly (string SpriteSet, string ClassId)[] s_Heroes =
    [
        ("hero.knight_m",  "knight"),    ("hero.knight_f",  "knight"),
        ("hero.elf_m",     "ranger"),    ("hero.elf_f",     "ranger"),
        ("hero.wizzard_f", "witch"),     ("hero.wizzard_m", "witch"),
        ("hero.lizard_m",  "stalker"),   ("hero.lizard_f",  "stalker"),
        ("hero.dwarf_m",   "berserker"), ("hero.dwarf_f",   "berserker"),
        ("hero.doc",       "plague"),
    ];

    [Scene("gear", "all heroes in all gear: [--outfit TEXT] [--hero TEXT] [--pose idle|run|hit] [--frame N]", Size = "1920x1080")]
    private static void AllGear(SceneOptions options)
    {
        string pose = options.Text("pose", "idle");
        int frame = options.Number("frame", 0);
        // The first row has no outfit, which Show draws as the plain clip, for comparison with the
        // gear below.
        Show(options, [("." + pose, frame, null), .. Outfits(options).Select(outfit => ("." + pose, frame, (Outfit?)outfit))]);
    }

    [Scene("poses", "all heroes in all poses, in one set of gear: [--outfit TEXT] [--hero TEXT]", Size = "1920x1080")]
    private static void AllPoses(SceneOptions options)
    {
        // Only the first match is shown, and a text without a match throws.
        var outfit = Outfits(options).First();
        var rows =
            from pose in (string[])[".idle", ".run", ".hit"]
            from frame in Enumerable.Range(0, Art.Anim(s_Heroes[0].SpriteSet + pose)!.Frames.Length)
            select (pose, frame, (Outfit?)outfit);
        Show(options, [.. rows]);
    }

    private static IEnumerable<Outfit> Outfits(SceneOptions options)
    {
        ContentDB.EnsureInitialized();
        return Outfit.All.Where(outfit => outfit.Name.Contains(options.Text("outfit", "")));
    }

    /// <summary>One hero a column, one pose or outfit a row.</summary>
    private static void Show(SceneOptions options, (string Pose, int Frame, Outfit? Outfit)[] rows)
    {
        var heroes = s_Heroes.Where(hero => hero.SpriteSet.Contains(options.Text("hero", ""))).ToArray();
        // The largest zoom up to 12 at which the whole grid fits. With 11 heroes and 10 rows on
        // 1920 x 1080 the width allows 5 (1650) but the height only 3 (990), so 3 is taken.
        int fitting = ArtStage.LargestZoom(12, zoom =>
            zoom * ColumnWidth * heroes.Length <= Screen.Width && zoom * RowHeight * rows.Length <= Screen.Height);
        var stage = new ArtStage(fitting, s_GroundThatShowsOutlines);
        foreach (var (column, (spriteSet, classId)) in heroes.Index())
        {
            foreach (var (row, (pose, frame, outfit)) in rows.Index())
            {
                var clip = Art.Anim(spriteSet + pose)!;
                var dressed = outfit is null ? clip : GearLook.Dress(clip, spriteSet, outfit.On(classId));
                // Rows run downwards from the top while y grows upwards: on a stage 360 high the
                // feet of row 0 are at 328 and those of row 1 at 295. The height is floored to
                // keep y on whole pixels.
                var feet = new Vector2((column + 0.5f) * ColumnWidth, MathF.Floor(stage.Size.Y) - (row + 1) * RowHeight + 1f);
                // Clips may differ in length, so a frame number past the end wraps around.
                ArtStage.Put(dressed.Frames[frame % dressed.Frames.Length], feet);
            }
        }
    }
}
