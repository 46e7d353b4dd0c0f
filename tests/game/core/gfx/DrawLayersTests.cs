/*
 * Checks the drawing order and the name lookups that peers share. A layer's value is its place in
 * the list, so a layer put in the middle renumbers those after it.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class DrawLayersTests : GameTest
{
    [Fact]
    public void TheLayersStandInTheOrderThatPeersCountOn()
    {
        SortingLayer[] layers =
        [
            DrawLayers.Background, DrawLayers.Floor, DrawLayers.FloorDecal, DrawLayers.Shadows, DrawLayers.Default,
            DrawLayers.Entities, DrawLayers.Projectiles, DrawLayers.FX, DrawLayers.Overhead, DrawLayers.WorldUI,
        ];

        Assert.Equal(Enumerable.Range(0, layers.Length), layers.Select(layer => layer.Value));
        Assert.Equal(DrawLayers.WorldUI, SortingLayers.Find("WorldUI"));
    }

    [Fact]
    public void AGuestFindsTheProgramOfTheDefaultMaterialByName()
    {
        // The renderer is given no material, so this is the program of the default one.
        var program = new SceneObject("Thing").Add<SpriteRenderer>().Material.Program;

        Assert.Same(program, ShaderProgram.Find("Veyldrift/SpriteLitFX"));
    }
}
