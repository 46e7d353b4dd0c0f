/*
 * Checks the drawn pictures for light shafts, haze and fog by reading their pixels and bounds. The
 * tests need no scene: each asks GodrayArt, AtmosphereArt or FogArt for a picture and measures a
 * property that its use relies on, such as a faded border, a fixed size or a seamless repeat.
 */
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class AirArtTests : GameTest
{
    public static TheoryData<GodrayShape> Shapes => [.. Enum.GetValues<GodrayShape>()];

    [Theory]
    [MemberData(nameof(Shapes))]
    public void LightFadesOutBeforeTheEdgeOfItsPicture(GodrayShape shape)
    {
        Assert.Equal(shape is GodrayShape.Slit or GodrayShape.Crack, GodrayArt.Source(shape, 0).Exists());
        Assert.All([GodrayArt.Shaft(shape, 1), GodrayArt.Pool(shape, 1)], sprite =>
        {
            var picture = sprite.Texture!;
            var all = new RectInt(0, 0, picture.Width, picture.Height);
            // The edge is the outermost ring of pixels: those in the full rectangle but not in the
            // one shrunk by a pixel.
            var edge = all.Cells().Where(pixel => !all.Grown(-1).Contains(pixel));
            Assert.InRange(edge.Max(pixel => picture.GetPixel(pixel.X, pixel.Y).A), 0, 8);
            // A lower limit on the strongest alpha keeps an empty picture from passing.
            Assert.InRange(sprite.GetPixels().Max(pixel => pixel.A), 140, 255);
        });
    }

    [Fact]
    public void SpritesHaveTheSizesThatTheirUsersScaleBy()
    {
        Assert.Equal(new Vector2(-0.5f, -10f / 3), GodrayArt.Shaft(GodrayShape.Sun, 0).Bounds.Min);
        Assert.Equal(new Vector2(0.5f, 4f), GodrayArt.Ray(0).Bounds.Max);
        Assert.Equal(Vector2.One, GodrayArt.Pool(GodrayShape.Sun, 0).Bounds.Size);
        Assert.Equal(Vector2.One, AtmosphereArt.White.Bounds.Size);
        Assert.Equal(new Vector2(3f, 1.25f), AtmosphereArt.WispGlow.Bounds.Size);
    }

    [Fact]
    public void VariantsAreClampedDifferAndComeOutTheSameAgain()
    {
        var pool = GodrayArt.Pool(GodrayShape.Canopy, 5);
        // Read before the sprite is destroyed, to compare with the redrawn one.
        var pixels = pool.GetPixels();
        Assert.Same(GodrayArt.Pool(GodrayShape.Canopy, 2), pool);
        Assert.NotEqual(pixels, GodrayArt.Pool(GodrayShape.Canopy, -1).GetPixels());

        pool.Destroy();
        Assert.Equal(pixels, GodrayArt.Pool(GodrayShape.Canopy, 2).GetPixels());
    }

    [Fact]
    public void RepeatingTexturesHaveNoSeam()
    {
        Func<Color32, int>[] channels = [pixel => pixel.R, pixel => pixel.G, pixel => pixel.B, pixel => pixel.A];
        foreach (var texture in (Texture[])[FogArt.Texture, GodrayArt.Noise, AtmosphereArt.Caustic])
        {
            Assert.Equal(TextureWrap.Repeat, texture.Wrap);
            Assert.All(channels, channel => Assert.All([true, false], turned =>
            {
                int last = texture.Width - 1;
                // The step from the last line to the first may be at most twice the larger step
                // between neighbouring lines at either end. Lines are columns, or rows when
                // turned, and both are counted by Width, which takes the textures to be square.
                Assert.InRange(Jump(last, 0), 0, 2 * Math.Max(Jump(0, 1), Jump(last - 1, last)));

                int Jump(int from, int to) => Enumerable.Range(0, texture.Width).Sum(along => Math.Abs(At(from, along) - At(to, along)));
                int At(int line, int along) => channel(turned ? texture.GetPixel(along, line) : texture.GetPixel(line, along));
            }));
        }
    }

    [Fact]
    public void TheFogsReliefIsLitFromTheUpperLeft()
    {
        var fog = FogArt.Texture;
        // The margin of 4 keeps the offsets below inside the texture.
        int agreement = new RectInt(4, 4, 248, 248).Cells().Sum(pixel =>
        {
            int fallTowardLight = fog.GetPixel(pixel.X + 3, pixel.Y - 4).R - fog.GetPixel(pixel.X - 3, pixel.Y + 4).R;
            // Counts 1 where red falls toward the upper left and green is above 128, or both are
            // reversed, and -1 where they disagree. A sum above a third thus needs about two
            // thirds of the pixels to agree.
            return Math.Sign(fallTowardLight * (fog.GetPixel(pixel.X, pixel.Y).G - 128));
        });
        Assert.True(agreement > 248 * 248 / 3);
    }

    [Fact]
    public void NormalisingCutsAHundredthOffEachEnd()
    {
        // Since 7 and 1000 share no factor, this is a shuffle of the values -300 to 699. Cutting
        // at the eleventh value from each end leaves 11 zeros and 11 ones.
        var field = FogArt.Normalize([.. Enumerable.Range(0, 1000).Select(index => index * 7 % 1000 - 300f)]);
        Assert.Equal((11, 11), (field.Count(value => value == 0f), field.Count(value => value == 1f)));
        Assert.Equal([0f, 0f], FogArt.Normalize([3f, 3f]));
    }
}
