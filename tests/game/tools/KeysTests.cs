/*
 * Builds a small repository in a temporary folder, lets Gap.FindAll search it and compares the
 * keys it reports. The constructor lays down the basic files, and a test replaces those it is
 * about through Write. KeysOf then splits the result into faults and gaps that are allowed, so
 * each test checks both what is reported and how gravely.
 */
using Veyldrift.Gfx;
using Veyldrift.Keys;

namespace Veyldrift.Tests;

/// <summary>The search for missing keys, on a tiny repository of its own and against the shipped art, sound and texts.</summary>
public sealed class KeysTests : ContentTest
{
    private const string Code = """
        static class Loc { public static string T(string key) => key; public static string TOr(string key, string fallback) => key; }
        static class Art { public static bool HasSprite(string key) => true; }

        class Room
        {
            const string Base = "tile.duskit.";
            const string SeenFlag = "tut.a_flag";
            string[] m_Keys = ["prop.crate", "enemy.wolf", "Tutorials/smith_1", "Tutorials/gone", "prop.spare", "prop.probed_and_needed"];

            void Play(string key, string tag = "") { }
            void AddCounter(string key) { }

            void Enter(bool won, string colour)
            {
                Play(won ? "sfx.ui_click" : "sfx.gone", "fx.a_log_tag");
                Play(Base + "gone");
                Play("prop.wall_banner" + colour);
                AddCounter("boss.a_counter");
                Loc.T("ui.flow.loading"); // "ui.in_a_comment"
                Loc.T("ui.white");
                Loc.T("mgs.mistyped");
                Loc.TOr("ui.has_english", "English");
                Art.HasSprite("prop.probed");
                Art.HasSprite("prop.probed_and_needed");
            }
        }
        """;

    /// <summary>
    /// xUnit creates the class anew for each test, so no two tests share a folder.
    /// </summary>
    private readonly string m_Root = Directory.CreateTempSubdirectory("veyldrift-keys").FullName;

    public KeysTests()
    {
        Write("game/Room.cs", "");
        Write("assets/texts/screens.tsv", "key\ten");
        Write("tools/texts/notes.tsv", "# A remark");
        Write("tools/forge/catalogue/spare.tsv", "key\tbelongs to", "prop.spare\tsprites");
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(m_Root, recursive: true);
    }

    [Fact]
    public void CodeAsksForWholeKeysButNotForFlagsTagsOrFragments()
    {
        Write("game/Room.cs", Code);

        var gaps = Gap.FindAll(m_Root);

        Assert.Equal(
            ["Tutorials/gone", "mgs.mistyped", "prop.probed_and_needed", "sfx.gone", "tile.duskit.gone", "ui.white"], KeysOf(gaps, true));
        // Allowed to be missing: a key that is only probed, one listed in spare.tsv and a text
        // with an English fallback.
        Assert.Equal(["prop.probed", "prop.spare", "ui.has_english"], KeysOf(gaps, false));
        Assert.EndsWith("Room.cs:15", gaps.Single(gap => gap.Request.Key == "sfx.gone").Request.Asker);
    }

    [Fact]
    public void TheCatalogueAndTheTextsAskForEveryRow()
    {
        Write("tools/forge/catalogue/sprites.tsv", "prop.crate", "prop.gone", "tile.kit_frost.gone", "Cinematics/intro", "main", "sfx.hit");
        // A set asks for its animation, not for its own name: prop.skull is reported as
        // prop.skull.idle.
        Write("tools/forge/catalogue/sets.tsv", "enemy.wolf", "prop.skull");
        // The remark beginning with "Optional" makes music.extra an allowed gap, while music.gone
        // is a fault.
        Write("tools/forge/catalogue/music.tsv", "music.title", "music.gone", "music.extra\tOptional: falls back to music.title.");
        Write("assets/texts/screens.tsv", "class.knight.name\t\tCaballero", "class.gone.name\t\tNadie");
        Write("tools/texts/notes.tsv", "ui.gone\ta button");

        var gaps = Gap.FindAll(m_Root);

        Assert.Equal(["class.gone.name", "music.gone", "prop.gone", "prop.skull.idle", "sfx.hit", "ui.gone"], KeysOf(gaps, true));
        Assert.Equal(["Cinematics/intro", "music.extra", "tile.kit_frost.gone"], KeysOf(gaps, false));
    }

    [Fact]
    public void RowsAskForTheirPicturesFiguresAndSounds()
    {
        // Empty registries leave no art or sound to be found, so what the game's rows ask for
        // turns up as missing.
        Resources.AddSource(ArtRegistry.ResourceName, () => new ArtRegistry());
        Resources.AddSource(AudioRegistry.ResourceName, () => new AudioRegistry());

        var faults = KeysOf(Gap.FindAll(m_Root), true).ToHashSet();

        // The first argument is the superset: these five must be among the faults, which may hold
        // more.
        Assert.Subset(faults, new HashSet<string> { "weapon.rusty_sword", "hero.knight_m.idle", "fx.hit", "sfx.swing", "music.crypts" });
    }

    /// <summary>
    /// Ordinal order puts capitals first, hence "Tutorials/gone" before "mgs.mistyped". Duplicates
    /// stay, so a key reported twice fails the comparison.
    /// </summary>
    private static IEnumerable<string> KeysOf(List<Gap> gaps, bool areFaults) =>
        gaps.Where(gap => gap.IsFault == areFaults).Select(gap => gap.Request.Key).Order(StringComparer.Ordinal);

    private void Write(string file, params string[] lines)
    {
        string path = Path.Combine(m_Root, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllLines(path, lines);
    }
}
