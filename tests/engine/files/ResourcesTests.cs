/*
 * Checks how Resources finds files by name, lists folders and caches loaded assets. The
 * constructor fills a temporary folder and opens it, so each test starts from the same six files.
 * Notes come from a reader bound to an ending or from a source bound to a name, both registered
 * within the test that needs them.
 */
namespace Veyldrift.Engine.Tests;

public sealed class ResourcesTests : HostedTest
{
    private readonly TempFolder m_Folder = new();

    public ResourcesTests()
    {
        // Each file holds its own path as text, so a read tells which file has answered.
        foreach (string file in (string[])["texts/b.tsv", "texts/Z.tsv", "texts/a.tsv", "texts/a.md", "texts2/c.tsv", "sfx.hit.note"])
            m_Folder.Put(file, file);
        Resources.Open(m_Folder.Location);
    }

    public override void Dispose()
    {
        m_Folder.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// A name leaves out the ending. Two files are called "texts/a", and ".tsv" picks between them.
    /// </summary>
    [Theory]
    [InlineData("texts/b", "", "texts/b.tsv")]
    [InlineData("texts/a", ".tsv", "texts/a.tsv")]
    [InlineData("sfx.hit", "", "sfx.hit.note")]
    [InlineData("Texts/b", "", null)]
    [InlineData("texts/b.tsv", "", null)]
    [InlineData("texts/../texts/b", "", null)]
    public void NamesAreExactAndMissingIsSilent(string name, string ending, string? text)
    {
        Assert.Equal(text, Resources.ReadText(name, ending));
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Ordinal order puts "Z" before "a". The two files named "a" give one entry, and "texts2" is
    /// not taken for part of "texts".
    /// </summary>
    [Fact]
    public void AFolderIsListedInOrdinalOrder() => Assert.Equal(["texts/Z", "texts/a", "texts/b"], Resources.List("texts"));

    [Fact]
    public void OneLoadGivesOneObjectUntilItIsReleasedOrDestroyed()
    {
        Resources.AddReader(".note", name => new Note { Name = name });
        Assert.Equal((true, false), (Resources.Has<Note>("sfx.hit"), Resources.Has<Note>("texts/b")));
        var first = Resources.Load<Note>("sfx.hit");
        Assert.Same(first, Resources.Load<Note>("sfx.hit"));

        Resources.Release<Note>("sfx.hit");
        Assert.False(first.Exists());
        // Destroying the asset directly must also free its place in the cache, or the next Load
        // would return a dead object.
        Resources.Load<Note>("sfx.hit")!.Destroy();

        Assert.True(Resources.Load<Note>("sfx.hit").Exists());
    }

    [Fact]
    public void AFailingSourceIsLoggedOnceAndCountsAsMissing()
    {
        Resources.AddSource<Note>("Registry", () => throw new FormatException("planted"));

        Assert.Null(Resources.Load<Note>("Registry"));
        // The second Load must stay null without adding another error.
        Assert.Null(Resources.Load<Note>("Registry"));

        Assert.Matches("'Registry'.*planted", Assert.Single(Errors));
    }

    private sealed class Note : Asset;
}
