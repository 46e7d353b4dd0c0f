/*
 * Turns a shader program's text into linked OpenGL programs, one for each pass. CompileAll reads
 * the file once with its includes pasted in, then Link compiles that text as vertex and fragment
 * stage and lists the active uniforms. Any step reports failure by throwing InvalidDataException,
 * which CompileAll alone catches.
 */
using System.Text.RegularExpressions;
using Silk.NET.OpenGL;

namespace Veyldrift.Engine;

/// <summary>
/// One pass of a program on the device. A file holds both stages and is compiled twice, with VERTEX or FRAGMENT defined; VARYING stands
/// for "out" in the one and "in" in the other, and a line <c>#include "name.glsl"</c> brings in another file of the folder.
/// </summary>
internal sealed partial record CompiledPass(uint Handle, CompiledPass.Uniform[] Uniforms)
{
    private const string Folder = "shaders/";
    private const string Ending = ".glsl";
    private const int MaxIncludeDepth = 8;

    /// <summary>
    /// The optional \r lets files with Windows line ends match; the name is captured without its
    /// ending, which ReadSource adds again.
    /// </summary>
    [GeneratedRegex("""^#include "(.+)\.glsl"\r?$""", RegexOptions.Multiline)]
    private static partial Regex IncludeLine { get; }

    /// <summary>None, with one error in the log, if any pass fails.</summary>
    public static CompiledPass[]? CompileAll(GL gl, ShaderProgram program)
    {
        try
        {
            string source = ReadSource(program.File, MaxIncludeDepth);
            // The #line directive keeps the defines put in front from shifting the line numbers in
            // compiler messages. The spread runs the lazy Select inside the try.
            return [.. program.Passes.Select(pass => Link(gl, $"#define PASS_{pass}\n#line 1\n{source}"))];
        }
        catch (InvalidDataException exception)
        {
            Log.Error($"[Drawing] The {program} does not compile: {exception.Message}");
            return null;
        }
    }

    private static string ReadSource(string file, int depthLeft)
    {
        // A chain may be 8 files deep, the first included; the ninth throws, which also ends a
        // circle of includes.
        if (depthLeft == 0)
            throw new InvalidDataException($"'{file}{Ending}' includes itself.");

        string text = Resources.ReadText(Folder + file, Ending) ?? throw new InvalidDataException($"'{file}{Ending}' is missing.");
        return IncludeLine.Replace(text, line => ReadSource(line.Groups[1].Value, depthLeft - 1));
    }

    private static CompiledPass Link(GL gl, string source)
    {
        uint handle = gl.CreateProgram();
        Attach(gl, handle, ShaderType.VertexShader, "#define VERTEX\n#define VARYING out\n" + source);
        Attach(gl, handle, ShaderType.FragmentShader, "#define FRAGMENT\n#define VARYING in\n" + source);
        gl.LinkProgram(handle);
        if (gl.GetProgram(handle, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidDataException(gl.GetProgramInfoLog(handle));

        return new CompiledPass(handle, FindUniforms(gl, handle));
    }

    private static void Attach(GL gl, uint program, ShaderType stage, string source)
    {
        uint shader = gl.CreateShader(stage);
        // GLSL wants #version ahead of everything but comments and blanks, so it is added last, in
        // front of the defines.
        gl.ShaderSource(shader, "#version 330 core\n" + source);
        gl.CompileShader(shader);
        if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
            throw new InvalidDataException(gl.GetShaderInfoLog(shader));

        gl.AttachShader(program, shader);
        // Only marks the shader: OpenGL keeps it as long as it is attached to the program.
        gl.DeleteShader(shader);
    }

    private static Uniform[] FindUniforms(GL gl, uint program)
    {
        // Uniform1 writes to the program in use, so this must come before the loop; the program
        // stays in use afterwards.
        gl.UseProgram(program);
        var uniforms = new Uniform[gl.GetProgram(program, ProgramPropertyARB.ActiveUniforms)];
        for (int i = 0, nextUnit = 0; i < uniforms.Length; i++)
        {
            string name = gl.GetActiveUniform(program, (uint)i, out int length, out var type);
            // Two-dimensional samplers count up from unit 0 and buffer samplers share the table's
            // unit: sampler2D, float, sampler2D, samplerBuffer get 0, -1, 1, 14.
            int unit = type switch { UniformType.Sampler2D => nextUnit++, UniformType.SamplerBuffer => GraphicsDevice.TableUnit, _ => -1 };
            // OpenGL reports an array as "name[0]"; the cut makes its id match the plain property
            // name.
            uniforms[i] = new Uniform(name.Split('[')[0], type, gl.GetUniformLocation(program, name), length, unit);
            if (unit >= 0)
                gl.Uniform1(uniforms[i].Location, unit);
        }

        return uniforms;
    }

    public readonly record struct Uniform(PropertyId Id, UniformType Type, int Location, int Length, int Unit);
}
