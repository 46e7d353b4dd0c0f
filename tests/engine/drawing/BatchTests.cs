/*
 * Checks how sprites are grouped into draws, and that a repeated frame needs no new memory.
 * Batches reads the number of the draw that each sprite falls into, from back to front, so a
 * change between two neighbours in the list is a new draw. AddShots supplies the crowded scene:
 * 1500 cores with a texture each, and 1500 halos that share one sprite and material.
 */
namespace Veyldrift.Engine.Tests;

public sealed class BatchTests : DrawingTest
{
    private int[] Batches => [.. Graphics.ListDraws(Camera).Select(entry => entry.Batch)];

    [Fact]
    public void TexturesFiltersShadingsAndBlocksShareFewDraws()
    {
        AddShots();

        Assert.Equal(3000, Batches.Length);
        // The last entry tells how many draws there are: if it is 8, the numbers 0 to 8 make nine
        // for 3000 sprites.
        Assert.InRange(Batches[^1], 0, 8);
    }

    [Fact]
    public void ASteadyFrameAllocatesNothing()
    {
        var shots = AddShots();
        var (list, block) = (new DrawList(), new PropertyBlock());
        // The first frame may allocate while lists and buffers grow; only the second is measured.
        Frame();

        long before = GC.GetAllocatedBytesForCurrentThread();
        Frame();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Frame()
        {
            foreach (var shot in shots)
            {
                shot.Transform.LocalRotation += 1f;
                shot.ReadBlock(block);
                shot.WriteBlock(block);
            }

            list.Build(Camera, Camera.View);
        }
    }

    [Fact]
    public void OtherProgramsAndTexturesOutsideTheAtlasStartADraw()
    {
        var mist = new Material(new ShaderProgram("Mist", "mist"));
        Put("floor");
        Put("mist").Material = Put("mist").Material = mist;
        Put("figure");
        Put("target").Sprite = new Sprite(new RenderTarget(16, 16));
        Put("wide").Sprite = new Sprite(new Texture(3000, 1));

        Assert.Equal([0, 1, 1, 2, 3, 4], Batches);
    }

    [Fact]
    public void LargePlainAreasAreNotDrawnByThePassThatEffectsNeed()
    {
        Put("floor").Transform.LocalScale = new Vector2(30f, 17f);
        Put("barrel");
        Write(Put("foe"), SpriteProperties.FlashAmount, 1f);
        Put("sword");
        Write(Put("foe"), SpriteProperties.Dissolve, 0.5f);
        Put("haze").Transform.LocalScale = new Vector2(30f, 17f);

        // The sword is plain too, but small, so it stays in draw 1 between the two foes with
        // effects. The haze is large and plain and therefore starts draw 2.
        Assert.Equal([0, 0, 1, 1, 1, 2], Batches);
    }

    private SpriteRenderer[] AddShots()
    {
        var additive = new Material(new ShaderProgram("Additive", SpriteShading.Additive));
        var glow = new Sprite(new Texture(16, 16) { Filter = TextureFilter.Bilinear });
        return
        [
            .. Enumerable.Range(0, 1500).Select(i =>
            {
                var core = Put("core", y: SharedRandom.Range(-8f, 8f), order: 1);
                core.Sprite = new Sprite(new Texture(6, 6));
                var halo = Put("glow", y: core.Transform.Position.Y);
                (halo.Sprite, halo.Material) = (glow, additive);
                if (i % 5 == 0)
                    Write(core, SpriteProperties.FlashAmount, 1f);
                return core;
            }),
        ];
    }
}
