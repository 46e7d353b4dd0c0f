/*
 * Checks how written music becomes sound: that a loop has no seam, that an opening leads into its
 * loop, and that chord changes hold shared tones. Piece reads the recipe anew for each caller, and
 * MusicRenderer turns one of its takes into samples, whole or from a chosen start.
 */
namespace Veyldrift.Engine.Synthesis.Tests;

public sealed class MusicTests
{
    /// <summary>
    /// All tracks of the loop fill its six bars: hold has two bars and plays 3 times, run has 8
    /// half beats and plays 6 times, and tick rests one bar before 5 of beat.
    /// </summary>
    private const string Recipe = """
        instrument pad
        saw spread 20 env 0.3 0.5 0.8 2 low x8 wide
        instrument harp
        string ring 3
        instrument tick
        white env 0.001 0.1 high 3000

        music test
        tempo 120
        room 2 4000
        echo 3/4 0.4
        loose 10 20
        chord Dm d3 a3 f4
        chord C  c3 g3 e4
        track pad pad room -6
        track harp harp room -6 echo -6
        track tick tick
        pattern hold | * . . . | . . . . |
        pattern run 1/2 | 1 2 3 2 1 2 3 2 |
        pattern beat | x o X o |
        take opening
        chords Dm*2
        pad hold
        take loop
        chords Dm C Dm C Dm C
        pad hold*3
        harp run*6
        tick - beat*5
        """;

    private static Piece Piece()
    {
        var book = RecipeBook.Read([("test", Recipe)]);
        Assert.Empty(book.Errors);
        return book.Music["test"];
    }

    [Fact]
    public void ALoopSoundsTheSameWhereverItIsEntered()
    {
        var loop = Piece().Takes[1];
        var (left, _) = MusicRenderer.Render(loop);
        // The last start lies 6400 samples before the end, so the 9600 that are read wrap round
        // and take 3200 from the beginning.
        foreach (int start in new[] { 0, loop.Length / 128 * 64, loop.Length - 6400 })
        {
            float[] part = new float[9600], other = new float[9600];
            new MusicRenderer(loop, start).Read(part, other);
            for (int i = 0; i < part.Length; i++)
                Assert.Equal(left[(start + i) % left.Length], part[i], 0.002f);
        }
    }

    [Fact]
    public void AnOpeningEndsAsItsLoopEnds()
    {
        var takes = Piece().Takes;
        var (opening, _) = MusicRenderer.Render(takes[0]);
        var (loop, _) = MusicRenderer.Render(takes[1]);
        for (int i = 1; i <= 20; i++)
            Assert.Equal(loop[^i], opening[^i], 0.001f);
    }

    [Fact]
    public void HeldChordTonesStayWhenTheNextChordHasThemToo()
    {
        var book = RecipeBook.Read([("test", """
            instrument pad
            sine
            music test
            chord Dm d3 a3 f4
            chord F  c3 a3 f4
            track pad pad
            pattern hold | * . . . | . . . . |
            take loop
            chords Dm F
            pad hold
            """)]);
        var notes = book.Music["test"].Takes[0].Notes;
        // Two chords of three tones would make six notes; a3 (57) and f4 (65) are in both and
        // sound on, which leaves four.
        Assert.Equal([48, 50, 57, 65], notes.Select(note => note.Pitch).Order());
    }
}
