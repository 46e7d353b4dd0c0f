/*
 * Checks the drawn sigil art pixel by pixel and the life of the sigils placed in a room. The art
 * tests read the sprites' pixels as flat arrays, row after row. The others create sigils under a
 * bare room object and step the game, since flaring, fading and lighting runes show only after
 * updates.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class SigilTests : GameTest
{
    private static readonly Color s_Ink = new(1f, 0.2f, 0.2f);

    private readonly SceneObject m_Room;

    public SigilTests() => m_Room = new SceneObject("Room");

    [Fact]
    public void TheRingIsTwoLinesWithAStar()
    {
        var pixels = SigilArt.Ring.GetPixels();
        // Gives the columns of a 56-pixel-wide row whose alpha matches exactly.
        int[] Columns(int row, byte alpha) => [.. Enumerable.Range(0, 56).Where(x => pixels[row * 56 + x].A == alpha)];

        // The columns mirror each other around the middle, 2 + 53 = 7 + 48 = 55: the outer line
        // and the inner line, each cut twice.
        Assert.Equal([2, 7, 48, 53], Columns(row: 16, alpha: 255));
        Assert.Equal([2, 7, 48, 53], Columns(row: 17, alpha: 255));
        Assert.True(Columns(row: 20, alpha: 120).Length > 30, "the star's bar");
    }

    [Fact]
    public void CrystalsAndRunesArePixelExact()
    {
        int Count(Sprite sprite, Color32 color) => sprite.GetPixels().Count(pixel => pixel.Equals(color));

        Assert.Equal(1, Count(SigilArt.BloodCrystal, new Color32(255, 170, 170)));
        // The images are read as 9 wide, so 8 * 9 + 5 is row 8, column 5, and index 4 is the
        // middle of row 0.
        Assert.Equal(new Color32(255, 170, 170), SigilArt.BloodCrystal.GetPixels()[8 * 9 + 5]);
        Assert.Equal(new Color32(60, 6, 14), SigilArt.BloodCrystal.GetPixels()[4]);
        Assert.Equal(new Color32(40, 0, 6, 200), SigilArt.Rune(0).GetPixels()[8 * 9 + 4]);
        Assert.Equal(12, Count(SigilArt.Rune(0), Color.White));
    }

    [Fact]
    public void ASigilFlaresWhenItsEventEndsAndIsSpentSoonAfter()
    {
        bool isOver = false;
        var fx = Fake.Register<Contracts.IFxService>();
        var sigil = EventSigil.Create(m_Room, default, s_Ink, scale: 1f).SpendWhen(() => isOver).Float(null, 1f, 1f, spin: true);
        Step(10);
        Assert.Empty(fx.CallsOf("LightFlash"));

        isOver = true;
        // Once its event is over the sigil lingers: not spent after 30 steps, spent by 40.
        Step(30);
        Assert.False(sigil.IsSpent);
        Step(10);
        Assert.True(sigil.IsSpent);

        sigil.Flare();
        Step();
        // One flash in total. Calling Flare on a sigil already spent adds none.
        Assert.Single(fx.CallsOf("LightFlash"));
    }

    /// <summary>
    /// The share is held between 0 and 1 and rounded up over eight runes: 0.01 * 8 = 0.08 still
    /// lights one, while 1.5 lights no more than eight.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 8)]
    [InlineData(0.5f, 4)]
    [InlineData(0.01f, 1)]
    [InlineData(-1f, 0)]
    public void RunesShineByShare(float share, int shining)
    {
        var sigil = EventSigil.Create(m_Room, default, s_Ink, scale: 1f);
        sigil.SetLit(share);
        Step();

        var runes = sigil.SceneObject.Children.ToArray().Where(child => child.Name.StartsWith("Rune"))
            .Select(child => child.Get<SpriteRenderer>()!);
        // The ink's red is 1, so a red above 0.5 tells a lit rune from a dim one.
        Assert.Equal(shining, runes.Count(rune => rune.Color.R > 0.5f));
    }

    [Fact]
    public void SigilsAllocateNothing()
    {
        BloodSigil.Create(m_Room, default);
        EventSigil.Create(m_Room, default, s_Ink, scale: 1f).SpendWhen(static () => false).Float(null, 1f, 1f, spin: true);
        // The long run-up lets one-time allocations happen before the measured step.
        Step(200);

        Assert.Equal(0, Allocation.Of(() => Step()));
    }
}
