/*
 * Checks that shader programs can be found by name and that the uniforms in the atmosphere sources
 * are accounted for. The names are read from the shader text itself, so a new uniform fails until
 * it is declared by the program or listed as a global.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class AirProgramTests : GameTest
{
    [Fact]
    public void AGuestFindsTheRegistrysProgramsByName()
    {
        Assert.Same(Art.Registry!.AtmosphereMaterial!.Program, ShaderProgram.Find("Veyldrift/Atmosphere"));
        Assert.Same(Art.Registry.GodrayMaterial!.Program, ShaderProgram.Find("Veyldrift/LightShaft"));
        Assert.Equal(2, ShaderProgram.Find("Cinematics/CineProcedural")!.Passes.Count);
    }

    [Theory]
    [InlineData("Veyldrift/Atmosphere", "air room_quad mist caustics")]
    [InlineData("Veyldrift/LightShaft", "air light_shaft")]
    public void AllThatTheLookReadsIsDeclaredOrGlobalSoThatAGuestSeesTheSame(string name, string files)
    {
        string[] globals = ["_GodrayTime", "_Heroes", "_FogMap", "_FogMapRect"];
        // Splitting "uniform vec2 _Name;" at spaces and semicolons leaves the name as the third
        // part.
        var uniforms =
            from file in files.Split(' ')
            from line in Resources.ReadText($"shaders/{file}", ".glsl")!.Split('\n')
            where line.StartsWith("uniform ")
            select line.Split(' ', ';')[2];

        var program = ShaderProgram.Find(name)!;
        Assert.NotEmpty(uniforms);
        // Two booleans that differ mean exactly one holds: a global must not be declared by the
        // program, and the rest must be.
        Assert.All(uniforms, uniform => Assert.NotEqual(globals.Contains(uniform), program.Declares(uniform)));
    }
}
