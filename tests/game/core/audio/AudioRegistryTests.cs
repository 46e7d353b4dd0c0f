/*
 * Checks the game's audio registry against two tab-separated catalogue tables, and the lookup
 * rules against a registry built by hand. The hand-built one is handed over through a resource
 * source, and the answers are held until Reload, so what is added later stays unseen before that
 * call. Fallback and boss voice keys are checked as plain strings.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class AudioRegistryTests : GameTest
{
    [Theory]
    [InlineData("sounds.tsv")]
    [InlineData("music.tsv")]
    public void EveryKeyOfTheCatalogueHasItsTakes(string table)
    {
        var rows = File.ReadLines(Path.Combine(AppContext.BaseDirectory, "catalogue", table)).Skip(1).Select(line => line.Split('\t'));

        Assert.All(rows, row =>
        {
            var entry = AudioRegistry.Get(row[0]);
            Assert.NotNull(entry);
            // Only the digits of the cell are kept, so "3 or more" gives 3, and the words lift the
            // upper bound.
            int takes = int.Parse(row[3].Where(char.IsAsciiDigit).ToArray());
            Assert.InRange(entry.Clips!.Length, takes, row[3].Contains("or more") ? int.MaxValue : takes);
            Assert.Equal(row[4] != "no", entry.Loop);
        });
        Assert.Empty(Logged);
    }

    [Fact]
    public void TheFilmsMusicOutlastsTheFilm() => Assert.InRange(AudioRegistry.Get("music.intro")!.Clips![0]!.Seconds, 45f, 120f);

    [Fact]
    public void UnusableEntriesAreLeftOutTheLaterOneWinsAndReloadReadsAgain()
    {
        SoundClip[] clips = [new("clip", [0f], 8000)];
        // Two entries for "twice" are usable, at index 0 and 6. The last one has no clips and must
        // not displace index 6, which is entries[^2].
        AudioEntry?[] entries =
        [
            new() { Key = "twice", Clips = clips }, null, new() { Key = "", Clips = clips }, new() { Clips = clips },
            new() { Key = "empty", Clips = [] }, new() { Key = "none" }, new() { Key = "twice", Clips = clips }, new() { Key = "twice" },
        ];
        AudioRegistry? registry = null;
        Resources.AddSource(AudioRegistry.ResourceName, () => registry);
        Assert.Null(AudioRegistry.Get("twice"));

        registry = new AudioRegistry();
        registry.Entries.AddRange(entries);
        // The lookup above, made while the source still gave null, has fixed the empty answer
        // until Reload.
        Assert.Null(AudioRegistry.Get("twice"));
        AudioRegistry.Reload();

        Assert.Same(entries[^2], AudioRegistry.Get("twice"));
        // "Twice" finds nothing because the case of a key counts.
        Assert.All((string?[])[null, "", "empty", "none", "Twice"], key => Assert.Null(AudioRegistry.Get(key)));
        Assert.Equal(0, Allocation.Of(() => AudioRegistry.Get("twice")));
        Assert.Empty(Logged);
    }

    [Theory]
    [InlineData("music.wood", null)]
    [InlineData("music.rift_gilded", "music.cathedral")]
    [InlineData("music.rift_rainbow.combat", "music.shop")]
    [InlineData(null, null)]
    public void AFallbackIsOneStep(string? key, string? fallback) => Assert.Equal(fallback, AudioKeys.MusicFallback(key));

    [Fact]
    public void ABossHasItsOwnLine() =>
        Assert.Equal("sfx.bv.pale_widow.phase", AudioRegistry.Get(AudioKeys.BossVoice.For("pale_widow", "phase"))?.Key);
}
