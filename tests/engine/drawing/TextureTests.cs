/*
 * Covers textures as data: PNG reading and writing, pixel order, sprites as parts of a sheet,
 * packing into the shared atlas, and render targets where no graphics device exists. Rows run from
 * the bottom up in memory but from the top down in a PNG, so loading and saving must turn them
 * over. Atlas tests call TryPlace themselves, then compare the returned origin or AtlasArea.
 */
using System.Buffers.Binary;

namespace Veyldrift.Engine.Tests;

public sealed class TextureTests : HostedTest
{
    [Fact]
    public void PngKeepsEveryByteAlsoUnderClearPixels()
    {
        // Alpha runs from 0 to 252 while blue stays at 200, so the first pixel is fully clear yet
        // coloured. Multiplying by alpha on the way would lose that colour.
        Color32[] pixels = [.. Enumerable.Range(0, 15).Select(i => new Color32((byte)(17 * i), (byte)i, 200, (byte)(18 * i)))];
        var texture = new Texture(1, 1);

        Assert.True(texture.LoadPng(new Texture(5, 3, pixels).ToPng().Span));
        Assert.Equal(new Vector2Int(5, 3), texture.Size);
        Assert.Equal(pixels, texture.Pixels.ToArray());
    }

    [Fact]
    public void TheTopRowOfAFileIsTheLastOfTheTexture()
    {
        const string RedAboveBlue = "iVBORw0KGgoAAAANSUhEUgAAAAEAAAACCAIAAAAW4yFwAAAAEElEQVQI12P4z8DAwMDwHwAIAAH/zAjTyQAAAABJRU5ErkJggg==";
        var texture = Texture.FromPng(Convert.FromBase64String(RedAboveBlue))!;

        Assert.Equal([new Color32(0, 0, 255), new Color32(255, 0, 0)], texture.Pixels.ToArray());
        // A PNG's last twelve bytes are its end chunk, which has no content, so its checksum must
        // equal that of any other file.
        Assert.Equal(Convert.FromBase64String(RedAboveBlue)[^12..], texture.ToPng()[^12..].ToArray());
    }

    [Theory]
    [InlineData(4097, int.MaxValue)]
    [InlineData(-1, int.MaxValue)]
    [InlineData(9, int.MaxValue)]
    [InlineData(8, 20)]
    [InlineData(8, 44)]
    public void AHugeOrDamagedPictureChangesNothing(int claimedWidth, int keptBytes)
    {
        byte[] png = new Texture(8, 8).ToPng().ToArray();
        // The width follows the 8-byte signature and the 8 bytes of length and type that open the
        // header chunk. A claimed 8 leaves it true, so those cases test truncation alone.
        BinaryPrimitives.WriteInt32BigEndian(png.AsSpan(16), claimedWidth);
        var texture = new Texture(2, 2);

        Assert.False(texture.LoadPng(png.AsSpan(0, Math.Min(keptBytes, png.Length))));
        Assert.Equal(new Vector2Int(2, 2), texture.Size);
    }

    [Fact]
    public void ThePngIsEncodedAgainOnlyAfterAChange()
    {
        var texture = new Texture(2, 2);
        var first = texture.ToPng();
        // Equality of memory compares the buffer it points to, not the bytes, so this holds only
        // if the second call returns the stored encoding.
        Assert.True(first.Equals(texture.ToPng()));

        texture.SetPixel(1, 1, Color.White);
        Assert.Equal(Color.White, (Color)Texture.FromPng(texture.ToPng().Span)!.GetPixel(1, 1));
    }

    [Fact]
    public void ASpriteReadsItsOwnRectangleOfTheSheet()
    {
        var sheet = new Texture(4, 2, [.. Enumerable.Range(0, 8).Select(i => new Color32((byte)i, 0, 0))]);
        var sprite = new Sprite(sheet, new Rect(1f, 0f, 2f, 2f), new Vector2(0.5f, 0f), pixelsPerUnit: 4f);

        Assert.Equal<byte>([1, 2, 5, 6], sprite.GetPixels().Select(pixel => pixel.R));
        // Two pixels at four to the unit are half a unit, centred on the pivot in x and standing
        // on it in y.
        Assert.Equal(Bounds.FromCorners(new(-0.25f, 0f), new(0.25f, 0.5f)), sprite.Bounds);
    }

    [Fact]
    public void PackedTexturesNeverOverlapWhileTheyComeAndGo()
    {
        List<Texture> textures = [];
        for (int i = 0; i < 1200; i++)
        {
            textures.Add(new Texture(SharedRandom.Range(1, 200), SharedRandom.Range(1, 40)));
            Assert.True(Graphics.Atlas.TryPlace(textures[^1], out _));
            // Two rounds out of three destroy a random texture, possibly one already gone, so the
            // atlas fills up slowly and is full of gaps.
            if (i % 3 != 0)
                textures[SharedRandom.Range(0, textures.Count)].Destroy();
        }

        var areas = textures.Where(texture => texture.Exists()).Select(texture => texture.AtlasArea!.Value).ToList();
        // An area overlaps itself, so exactly one match means that no other one touches its space.
        Assert.All(areas, area => Assert.Single(areas, area.Overlaps));
    }

    [Fact]
    public void TheRoomOfDestroyedNeighboursIsUsedAgainAsOne()
    {
        Texture[] row = [new(16, 16), new(16, 16), new(16, 16), new(16, 16)];
        foreach (var texture in row)
            Graphics.Atlas.TryPlace(texture, out _);
        // The middle one goes last and has to join the free room on both sides. The fourth stays,
        // so a width of 48 fits at the origin only if the three gaps became one.
        foreach (int index in (int[])[0, 2, 1])
            row[index].Destroy();

        Graphics.Atlas.TryPlace(new Texture(48, 15), out var origin);
        Assert.Equal(Vector2Int.Zero, origin);
    }

    [Fact]
    public void ATextureThatChangesItsSizeIsPackedAnew()
    {
        var texture = new Texture(4, 4);
        Graphics.Atlas.TryPlace(texture, out _);
        texture.LoadPng(new Texture(40, 30).ToPng().Span);
        Graphics.Atlas.TryPlace(texture, out _);

        Assert.Equal((40, 30), (texture.AtlasArea!.Value.Width, texture.AtlasArea.Value.Height));
    }

    [Fact]
    public void WithoutADeviceTargetsDoNothing()
    {
        // None of these calls may throw: the target stays uncreated and reads back as clear, even
        // after being cleared to white.
        var target = new RenderTarget(4, 4, TargetFormat.HalfFloat);
        target.Create();
        target.Clear(Color.White);
        target.Draw(null, Material.Default);

        Assert.Equal((false, false), (RenderTarget.SupportsHalfFloat, target.IsCreated));
        Assert.All(target.ReadBack(), pixel => Assert.Equal(Color.Clear, pixel));
    }
}
