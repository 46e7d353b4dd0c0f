/*
 * Checks where a sprite's shading values come from and who owns them. A material holds values that
 * its program's shading allows, a property block on the renderer overrides them, and Vertices
 * shows what finally reaches the drawing. Copies of materials and blocks must not follow later
 * changes to their source.
 */
using static Veyldrift.Engine.SpriteProperties;

namespace Veyldrift.Engine.Tests;

public sealed class MaterialTests : DrawingTest
{
    [Theory]
    [InlineData(SpriteShading.Lit, "_OutlineSize", true)]
    [InlineData(SpriteShading.Lit, "_RarityParams", true)]
    [InlineData(SpriteShading.Lit, "_flashAmount", false)]
    [InlineData(SpriteShading.Unlit, "_OutlineSize", true)]
    [InlineData(SpriteShading.Unlit, "_GearMask", false)]
    [InlineData(SpriteShading.Unlit, "_FlashAmount", true)]
    [InlineData(SpriteShading.Additive, "_OutlineSize", false)]
    [InlineData(SpriteShading.Additive, "_Dissolve", true)]
    public void TheTableAloneSaysWhatAMaterialHas(SpriteShading shading, string property, bool expected)
    {
        var material = new Material(new ShaderProgram("Sprite", shading));
        // Set comes first on purpose of the check: even a value that was just written does not
        // make Has true if the shading lacks the property. Names are case-sensitive, as
        // _flashAmount shows.
        material.Set(property, 1f);

        Assert.Equal(expected, material.Has(property));
    }

    [Fact]
    public void ACopyStartsWithTheValuesAndThenGoesItsOwnWay()
    {
        var original = Material.Default.Copy();
        original.Set(Intensity, 2.6f);
        original.SetKeyword("GLOW", true);

        var copy = original.Copy("Copy");
        original.Set(Intensity, 1f);
        original.SetKeyword("GLOW", false);
        Assert.Equal((2.6f, true), (copy.GetFloat(Intensity), copy.HasKeyword("GLOW")));
        // This colour was not set here, so the copy also carries the values that the default
        // material came with.
        Assert.Equal(new Color(4f, 1.6f, 0.4f), copy.GetColor(DissolveEdgeColor));
    }

    [Fact]
    public void AChangedMaterialAndThenTheBlockReachTheVertices()
    {
        var renderer = Put("thing");
        renderer.Material = Material.Default.Copy();
        Assert.Equal(1f, DrawnIntensity());

        renderer.Material.Set(Intensity, 2f);
        Assert.Equal(2f, DrawnIntensity());

        Write(renderer, Intensity, 0.5f);
        Assert.Equal(0.5f, DrawnIntensity());

        // The vertex stores the float's bits in an integer, so they are reinterpreted, not
        // converted.
        float DrawnIntensity() => BitConverter.Int32BitsToSingle(Vertices()[0].Style.Intensity);
    }

    [Fact]
    public void WritersShareOneBlockAndAnEmptyOneRemovesIt()
    {
        var renderer = Put("elite");
        Write(renderer, OutlineSize, 1f);
        // A value of 0 still counts as set, unlike Dissolve, which nobody wrote. Write reads the
        // block before it adds a value; otherwise the outline would be lost here.
        Write(renderer, FlashAmount, 0f);

        var block = new PropertyBlock();
        renderer.ReadBlock(block);
        Assert.Equal((1f, true, false), (block.GetFloat(OutlineSize), block.IsSet(FlashAmount), block.IsSet(Dissolve)));

        // ReadBlock hands out a copy, so the renderer keeps the outline until a block is written
        // back.
        block.Remove(OutlineSize);
        var unchanged = new PropertyBlock();
        renderer.ReadBlock(unchanged);
        Assert.True(unchanged.IsSet(OutlineSize));

        renderer.WriteBlock(new PropertyBlock());
        Assert.False(renderer.HasBlock);
    }

    [Fact]
    public void ArraysAreCopiedAndLimited()
    {
        var (block, copy) = (new PropertyBlock(), new PropertyBlock());
        block.SetVectors("_Points", [new Vector4(1f, 2f, 3f, 4f)]);
        copy.CopyFrom(block);
        // 84 vectors are the most a block takes. Overwriting them here also shows that the copy
        // has an array of its own.
        block.SetVectors("_Points", new Vector4[84]);

        Assert.Equal([new Vector4(1f, 2f, 3f, 4f)], copy.GetVectors("_Points").ToArray());
        Assert.Throws<ArgumentOutOfRangeException>(() => block.SetVectors("_Points", new Vector4[85]));
    }

    [Fact]
    public void ProgramsAreFoundOnlyOnceRegistered()
    {
        var fog = new ShaderProgram("Fog", "fog") { Passes = ["Mist", "Curl"] };
        Assert.Null(ShaderProgram.Find("Fog"));
        Assert.Null(ShaderProgram.Find("shaders/sprite"));

        ShaderProgram.Register(fog);
        Assert.Same(fog, Resources.Load<ShaderProgram>("Fog"));
        // Passes are found by their index in Passes, with exact case, and -1 stands for none.
        Assert.Equal((1, -1, true), (fog.FindPass("Curl"), fog.FindPass("curl"), fog.IsSupported));
    }
}
