/*
 * Readies the OpenGL state for draws and remembers it between calls. Use looks up the compiled
 * passes, sets the blending, selects the program, and then fills its uniforms one by one, through
 * Bind for textures and Write for numbers. Programs are compiled on first request, by Supports or
 * by Use, and the result is kept. The constructor needs a current OpenGL context, as it queries
 * the driver at once.
 */
using Silk.NET.OpenGL;

namespace Veyldrift.Engine;

/// <summary>The window's OpenGL context. It copies a texture, program or stream at first use; all copies end with the window.</summary>
internal sealed unsafe partial class GraphicsDevice
{
    private static readonly string[] s_SoftwareRenderers = ["llvmpipe", "softpipe"];

    private readonly GL m_Gl = GL.GetApi(Window.FindGraphicsFunction);
    /// <summary>
    /// Null marks a program that did not compile, so that it is not tried again.
    /// </summary>
    private readonly Dictionary<ShaderProgram, CompiledPass[]?> m_Programs = [];
    private readonly bool m_IsSoftware;
    /// <summary>
    /// Must agree with the real state, or SetBlend would skip a needed change. OpenGL starts with
    /// blending off, which is what Replace means.
    /// </summary>
    private Blend m_Blend = Blend.Replace;

    public GraphicsDevice()
    {
        m_Gl.Disable(EnableCap.Dither);
        MaxTextureSide = m_Gl.GetInteger(GetPName.MaxTextureSize);

        string renderer = m_Gl.GetStringS(StringName.Renderer);
        // Drivers may add details to the name, so a part of it is enough, in upper or lower case.
        m_IsSoftware = s_SoftwareRenderers.Any(name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
        Log.Info($"[Graphics] {renderer} by {m_Gl.GetStringS(StringName.Vendor)}, OpenGL {m_Gl.GetStringS(StringName.Version)}");
    }

    public int MaxTextureSide { get; }

    public bool Supports(ShaderProgram program) => PassesOf(program) is not null;

    /// <summary>
    /// Readies the material for the next draws; false if it is destroyed or its program does not compile. Each uniform takes its value
    /// from the block, else the material, else the program's table, else <see cref="Graphics.Globals"/>.
    /// </summary>
    /// <param name="mainTexture">Stands in for "_MainTex".</param>
    public bool Use(Material material, Blend blend, Texture? mainTexture = null, PropertyBlock? block = null, int pass = 0)
    {
        // The cast turns a negative pass into a huge number, so one comparison rejects both ends:
        // -1 becomes 4294967295. On false no OpenGL state for the draw has been set.
        if (material.IsDestroyed || PassesOf(material.Program) is not { } passes || (uint)pass >= passes.Length)
            return false;

        SetBlend(blend);
        m_Gl.UseProgram(passes[pass].Handle);
        foreach (var uniform in passes[pass].Uniforms)
        {
            // If the material has the property without a set value, its own block is still chosen.
            // That keeps a global of the same name out, and the number below comes from DefaultOf.
            var values = block?.IsSet(uniform.Id) == true ? block
                : material.Values.IsSet(uniform.Id) || material.Has(uniform.Id) ? material.Values
                : Graphics.Globals;
            if (uniform.Type == UniformType.Sampler2D)
                Bind(uniform.Unit, TextureFor(uniform.Id, material, values, mainTexture));
            else
                Write(uniform, values, values.IsSet(uniform.Id) ? values.GetVector(uniform.Id) : material.Program.DefaultOf(uniform.Id));
        }

        return true;
    }

    private static BlendingFactor Translate(BlendFactor factor) => factor switch
    {
        BlendFactor.Zero => BlendingFactor.Zero,
        BlendFactor.DestinationColor => BlendingFactor.DstColor,
        BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
        BlendFactor.OneMinusSourceAlpha => BlendingFactor.OneMinusSrcAlpha,
        _ => BlendingFactor.One,
    };

    private static Texture TextureFor(PropertyId id, Material material, PropertyBlock values, Texture? mainTexture)
    {
        bool isMain = id == SpriteProperties.MainTexture;
        var texture = (isMain ? mainTexture : null) ?? values.GetTexture(id);
        // A destroyed main texture ends here as white, since ?? passes over null only. For other
        // samplers the fourth number of the default decides: (1, 1, 1, 1) gives White, (0, 0, 0,
        // 0) gives Blank.
        return texture.Exists() ? texture : isMain || material.Program.DefaultOf(id).W > 0f ? Texture.White : Texture.Blank;
    }

    private CompiledPass[]? PassesOf(ShaderProgram program) =>
        m_Programs.TryGetValue(program, out var passes) ? passes : m_Programs[program] = CompiledPass.CompileAll(m_Gl, program);

    private void SetBlend(Blend blend)
    {
        if (blend == m_Blend)
            return;

        m_Blend = blend;
        m_Gl.BlendFunc(Translate(blend.Source), Translate(blend.Destination));
        if (blend == Blend.Replace)
            m_Gl.Disable(EnableCap.Blend);
        else
            m_Gl.Enable(EnableCap.Blend);
    }

    private void Write(CompiledPass.Uniform uniform, PropertyBlock values, Vector4 value)
    {
        switch (uniform.Type)
        {
            // The cast drops the fraction: 2.9 arrives as 2.
            case UniformType.Int: m_Gl.Uniform1(uniform.Location, (int)value.X); break;
            case UniformType.Float: m_Gl.Uniform1(uniform.Location, value.X); break;
            case UniformType.FloatVec2: m_Gl.Uniform2(uniform.Location, value.X, value.Y); break;
            case UniformType.FloatVec3: m_Gl.Uniform3(uniform.Location, value.X, value.Y, value.Z); break;
            case UniformType.FloatVec4 when uniform.Length == 1: m_Gl.Uniform4(uniform.Location, 1, &value.X); break;
            case UniformType.FloatVec4:
                var vectors = values.GetVectors(uniform.Id);
                // The shorter length wins: 3 vectors for an array of 8 set the first 3 and leave
                // the rest as they were in the program.
                fixed (Vector4* first = vectors)
                    m_Gl.Uniform4(uniform.Location, (uint)Math.Min(vectors.Length, uniform.Length), (float*)first);
                break;
        }
    }
}
