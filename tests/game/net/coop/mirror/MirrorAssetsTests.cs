/*
 * Checks the numbers by which host and guest refer to sprites and textures of the art registry,
 * and the hash that tells whether their registries agree. Register installs a registry and clears
 * the static state built from an earlier one. After that, MirrorAssets answers from the new
 * entries.
 */
using Veyldrift.Gfx;
using Veyldrift.Net.Mirror;

namespace Veyldrift.Game.Tests;

/// <summary>Host and guest must mean the same sprite by the same number, or know that they do not.</summary>
public sealed class MirrorAssetsTests : GameTest
{
    private readonly Texture m_Sheet;
    private readonly Sprite m_Still;
    private readonly Sprite m_Frame;

    public MirrorAssetsTests()
    {
        m_Sheet = new Texture(4, 4, "sheet");
        m_Still = new Sprite(m_Sheet) { Name = "still" };
        m_Frame = new Sprite(m_Sheet) { Name = "frame" };
    }

    [Fact]
    public void EveryEntryCountsAndASpriteKeepsItsFirstNumber()
    {
        Register(new ArtRegistry
        {
            Sprites = { new("gone", null), new("still", m_Still) },
            Anims = { new AnimClip { Key = "clip", Frames = [m_Still, m_Frame] } },
        });

        // The numbers run on from Sprites into the frames of Anims: the gap is 0, still is 1 and
        // again 2, frame is 3. A sprite found twice answers with its first number, yet number 2
        // still leads to it.
        Assert.Equal([1, 3], [MirrorAssets.RegistrySpriteId(m_Still), MirrorAssets.RegistrySpriteId(m_Frame)]);
        // An unregistered sprite has no number, even though its sheet is known.
        Assert.Equal(-1, MirrorAssets.RegistrySpriteId(new Sprite(m_Sheet)));
        Assert.Equal([null, m_Still, m_Still, m_Frame, null], [.. Enumerable.Range(0, 5).Select(MirrorAssets.RegistrySprite)]);
        Assert.Equal(0, MirrorAssets.RegistryTextureId(m_Sheet));
        Assert.Null(MirrorAssets.RegistryTexture(1));
    }

    [Fact]
    public void TheHashTellsOrderAndGaps()
    {
        SpriteEntry still = new("still", m_Still), frame = new("frame", m_Frame), gone = new("gone", null);
        uint[] hashes = [HashOf(), HashOf(gone), HashOf(still, frame), HashOf(frame, still), HashOf(still, gone, frame)];
        Assert.Equal(2166136261, hashes[0]);
        // Neither a gap nor a swapped order may go unnoticed, since both shift the numbers.
        Assert.Equal(hashes.Length, hashes.Distinct().Count());
        // The same entries give the same hash again, whatever was registered in between.
        Assert.Equal(hashes[2], HashOf(still, frame));
    }

    private static void Register(ArtRegistry registry)
    {
        Resources.AddSource(ArtRegistry.ResourceName, () => registry);
        // Both classes must forget the former registry, or the next question would be answered
        // from it.
        Art.ResetStatics();
        MirrorAssets.ResetStatics();
    }

    private static uint HashOf(params SpriteEntry[] sprites)
    {
        var registry = new ArtRegistry();
        registry.Sprites.AddRange(sprites);
        Register(registry);
        return MirrorAssets.RegistryHash;
    }
}
