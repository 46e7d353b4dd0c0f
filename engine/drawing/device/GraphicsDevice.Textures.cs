/*
 * Keeps a copy on the graphics card of a texture, made when Bind first meets it and held in
 * m_Textures until Release. Creating, writing, reading and choosing a target pass through Bind,
 * and so do the samplers in Use. Bind compares what the copy last received with the texture's
 * size, sampling and revision, and sends just what differs; a render target gets a framebuffer
 * instead of pixels. The uploads act on whatever texture is bound at that moment, so Bind has to
 * come before them.
 */
using Silk.NET.OpenGL;

namespace Veyldrift.Engine;

internal sealed unsafe partial class GraphicsDevice
{
    // No program reads from it, so uploads disturb nothing.
    private const int UploadUnit = 15;

    private readonly Dictionary<Texture, DeviceTexture> m_Textures = [];

    public bool Holds(Texture texture) => m_Textures.ContainsKey(texture);

    public void Create(Texture texture) => Bind(UploadUnit, texture);

    public void Release(Texture texture)
    {
        if (!m_Textures.Remove(texture, out var copy))
            return;

        // A plain texture has framebuffer 0, which OpenGL silently ignores when asked to delete
        // it.
        m_Gl.DeleteFramebuffer(copy.Framebuffer);
        m_Gl.DeleteTexture(copy.Handle);
    }

    /// <summary>Sends the next draws to the whole target, or to the window if there is none.</summary>
    public void DrawInto(RenderTarget? target)
    {
        // The argument is worked out first, so a target that is still unknown gets its copy and
        // framebuffer before this binding; 0 is the window.
        m_Gl.BindFramebuffer(FramebufferTarget.Framebuffer, FramebufferOf(target));
        var size = target?.Size ?? Window.Current!.PixelSize;
        SetViewport(new RectInt(0, 0, size.X, size.Y));
    }

    public void SetViewport(RectInt area) => m_Gl.Viewport(area.X, area.Y, (uint)area.Width, (uint)area.Height);

    public void Clear(Color color)
    {
        m_Gl.ClearColor(color.R, color.G, color.B, color.A);
        m_Gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Puts the pixels of a texture into a part of a target.</summary>
    public void Write(RenderTarget target, Vector2Int origin, Texture source)
    {
        Bind(UploadUnit, target);
        WritePixels(origin, source);
    }

    /// <summary>Puts rows of single bytes into a part of a target.</summary>
    public void Write(RenderTarget target, Vector2Int origin, Vector2Int size, ReadOnlySpan<byte> red)
    {
        Bind(UploadUnit, target);
        // OpenGL by default expects rows padded to four bytes, so a row of 5 would be read as 8.
        // The setting stays at 1 afterwards, which makes no difference to the four-byte pixels of
        // WritePixels.
        m_Gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        m_Gl.TexSubImage2D(
            TextureTarget.Texture2D, 0, origin.X, origin.Y, (uint)size.X, (uint)size.Y, PixelFormat.Red, PixelType.UnsignedByte, red);
    }

    public Color[] Read(RenderTarget target)
    {
        // OpenGL writes four floats per pixel straight into this array, so Color must be laid out
        // as red, green, blue and alpha floats; the row at y 0 comes first.
        var pixels = new Color[target.Width * target.Height];
        Bind(UploadUnit, target);
        fixed (Color* first = pixels)
            m_Gl.GetTexImage(TextureTarget.Texture2D, 0, PixelFormat.Rgba, PixelType.Float, first);
        return pixels;
    }

    private static GLEnum Translate(TextureWrap wrap) => wrap switch
    {
        TextureWrap.Repeat => GLEnum.Repeat,
        TextureWrap.Clamp => GLEnum.ClampToEdge,

        // OpenGL 3.3 cannot mirror just once; the two agree from -1 to 1.
        _ => GLEnum.MirroredRepeat,
    };

    private uint FramebufferOf(RenderTarget? target) => target is null ? 0 : Bind(UploadUnit, target).Framebuffer;

    private DeviceTexture Bind(int unit, Texture texture)
    {
        bool isNew = !m_Textures.TryGetValue(texture, out var copy);
        // A fresh copy has size zero, no sampling and revision -1, so the comparisons below find
        // it out of date.
        copy ??= m_Textures[texture] = new DeviceTexture(m_Gl.GenTexture());
        m_Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        m_Gl.BindTexture(TextureTarget.Texture2D, copy.Handle);
        // Storage must exist before pixels are uploaded or a framebuffer is cleared, and Allocate
        // leaves its contents undefined.
        if (copy.Size != texture.Size)
            Allocate(texture, copy);
        if (copy.Sampling != (texture.Filter, texture.Wrap))
            SetSampling(texture, copy);

        if (texture is RenderTarget)
        {
            // The attachment refers to the texture's handle, which a new size does not change, so
            // once is enough.
            if (isNew)
                AttachFramebuffer(copy);
        }
        else if (copy.Revision != texture.Revision)
        {
            copy.Revision = texture.Revision;
            WritePixels(Vector2Int.Zero, texture);
        }

        return copy;
    }

    private void Allocate(Texture texture, DeviceTexture copy)
    {
        copy.Size = texture.Size;
        var format = (texture as RenderTarget)?.Format switch
        {
            TargetFormat.HalfFloat => InternalFormat.Rgba16f,
            TargetFormat.SingleByte => InternalFormat.R8,
            _ => InternalFormat.Rgba8,
        };
        var (width, height) = texture.Size;
        // The null pointer only reserves storage; the pixel format and type describe no data here.
        m_Gl.TexImage2D(TextureTarget.Texture2D, 0, format, (uint)width, (uint)height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
    }

    private void SetSampling(Texture texture, DeviceTexture copy)
    {
        copy.Sampling = (texture.Filter, texture.Wrap);
        // OpenGL's default filter for shrinking needs mipmaps, which are not made here, so both
        // filters must be set. Anything but Point becomes linear.
        int filter = (int)(texture.Filter == TextureFilter.Point ? GLEnum.Nearest : GLEnum.Linear);
        m_Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, filter);
        m_Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, filter);
        m_Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)Translate(texture.Wrap));
        m_Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)Translate(texture.Wrap));
    }

    /// <summary>A target may be made in the middle of drawing into another, which must not notice.</summary>
    private void AttachFramebuffer(DeviceTexture copy)
    {
        uint former = (uint)m_Gl.GetInteger(GetPName.DrawFramebufferBinding);
        m_Gl.BindFramebuffer(FramebufferTarget.Framebuffer, copy.Framebuffer = m_Gl.GenFramebuffer());
        m_Gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, copy.Handle, 0);
        // New storage holds undefined pixels. A clear ignores the viewport, so that can stay as it
        // is.
        Clear(Color.Clear);
        m_Gl.BindFramebuffer(FramebufferTarget.Framebuffer, former);
    }

    private void WritePixels(Vector2Int origin, Texture source) => m_Gl.TexSubImage2D(
        TextureTarget.Texture2D, 0, origin.X, origin.Y, (uint)source.Width, (uint)source.Height,
        PixelFormat.Rgba, PixelType.UnsignedByte, source.Pixels);

    private sealed class DeviceTexture(uint handle)
    {
        public uint Handle { get; } = handle;

        /// <summary>
        /// Stays 0 for a plain texture; AttachFramebuffer fills it in for a target.
        /// </summary>
        public uint Framebuffer { get; set; }

        public Vector2Int Size { get; set; }

        public int Revision { get; set; } = -1;

        public (TextureFilter, TextureWrap)? Sampling { get; set; }
    }
}
