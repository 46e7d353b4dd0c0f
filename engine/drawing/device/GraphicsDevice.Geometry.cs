using System.Reflection;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Veyldrift.Engine;

internal sealed unsafe partial class GraphicsDevice
{
    /// <summary>The texture unit of every "samplerBuffer".</summary>
    public const int TableUnit = 14;

    // A driver without a graphics card fills pixels on other cores only once it is flushed; this much keeps all of them busy.
    private const int QuadsPerDraw = 1024;

    private readonly Dictionary<object, DeviceBuffer> m_Buffers = [];
    private uint m_QuadIndices;
    private uint m_NoVertices;

    /// <summary>Brings the device's copy of the stream up to date, for any number of draws.</summary>
    public void Upload(QuadStream stream)
    {
        if (!m_Buffers.TryGetValue(stream, out var buffer))
        {
            buffer = m_Buffers[stream] = new DeviceBuffer(m_Gl.GenBuffer(), m_Gl.GenVertexArray());
            m_Gl.BindVertexArray(buffer.View);
            m_Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer.Handle);
            BindQuadIndices();
            uint location = 0;
            Describe(stream.VertexType, 0, (uint)Marshal.SizeOf(stream.VertexType), ref location);
        }

        Fill(buffer, BufferTargetARB.ArrayBuffer, stream.Bytes);
    }

    /// <summary>Draws quads of an uploaded stream with the material in use.</summary>
    public void Draw(QuadStream stream, int firstQuad, int quadCount)
    {
        m_Gl.BindVertexArray(m_Buffers[stream].View);
        for (int quad = firstQuad, end = firstQuad + quadCount; quad < end; quad += QuadsPerDraw)
        {
            if (quad > firstQuad && m_IsSoftware)
                m_Gl.Flush();
            uint indices = (uint)(6 * Math.Min(QuadsPerDraw, end - quad));
            m_Gl.DrawElementsBaseVertex(PrimitiveType.Triangles, indices, DrawElementsType.UnsignedShort, null, 4 * quad);
        }
    }

    /// <summary>Covers the viewport with the material in use, whose vertex stage is that of "pass.glsl".</summary>
    public void DrawEverywhere()
    {
        if (m_NoVertices == 0)
            m_NoVertices = m_Gl.GenVertexArray();
        m_Gl.BindVertexArray(m_NoVertices);
        m_Gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
    }

    /// <summary>Uploads the rows as what the "samplerBuffer" of any program reads from now on.</summary>
    public void UseTable(List<Vector4> rows)
    {
        if (rows.Count == 0)
            return;

        if (!m_Buffers.TryGetValue(rows, out var buffer))
            buffer = m_Buffers[rows] = new DeviceBuffer(m_Gl.GenBuffer(), m_Gl.GenTexture());
        Fill(buffer, BufferTargetARB.TextureBuffer, MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(rows)));
        m_Gl.ActiveTexture(TextureUnit.Texture0 + TableUnit);
        m_Gl.BindTexture(TextureTarget.TextureBuffer, buffer.View);
        m_Gl.TexBuffer(TextureTarget.TextureBuffer, SizedInternalFormat.Rgba32f, buffer.Handle);
    }

    private void Fill(DeviceBuffer buffer, BufferTargetARB kind, ReadOnlySpan<byte> bytes)
    {
        m_Gl.BindBuffer(kind, buffer.Handle);
        bool mustGrow = bytes.Length > buffer.Capacity;
        if (mustGrow)
            buffer.Capacity = bytes.Length + bytes.Length / 2;

        // A graphics card would wait for the draws that still read the old content, so it gets fresh storage each time.
        if (mustGrow || !m_IsSoftware)
            m_Gl.BufferData(kind, (nuint)buffer.Capacity, null, BufferUsageARB.StreamDraw);
        m_Gl.BufferSubData(kind, 0, bytes);
    }

    private void BindQuadIndices()
    {
        if (m_QuadIndices != 0)
        {
            m_Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_QuadIndices);
            return;
        }

        ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
        var indices = new ushort[6 * QuadsPerDraw];
        for (int i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + corners[i % 6]);
        m_Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, m_QuadIndices = m_Gl.GenBuffer());
        m_Gl.BufferData<ushort>(BufferTargetARB.ElementArrayBuffer, indices, BufferUsageARB.StaticDraw);
    }

    private void Describe(Type type, nint offset, uint stride, ref uint location)
    {
        FieldInfo[] fields = type.IsPrimitive ? [] : type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        var scalar = type.IsPrimitive ? type : fields[0].FieldType;
        if (!scalar.IsPrimitive || fields.Length > 4 || fields.Any(field => field.FieldType != scalar))
        {
            foreach (var field in fields)
                Describe(field.FieldType, offset + Marshal.OffsetOf(type, field.Name), stride, ref location);
            return;
        }

        int count = Math.Max(1, fields.Length);
        if (scalar == typeof(float))
            m_Gl.VertexAttribPointer(location, count, VertexAttribPointerType.Float, false, stride, (void*)offset);
        else if (scalar == typeof(byte))
            m_Gl.VertexAttribPointer(location, count, VertexAttribPointerType.UnsignedByte, true, stride, (void*)offset);
        else
            m_Gl.VertexAttribIPointer(location, count, VertexAttribIType.Int, stride, (void*)offset);
        m_Gl.EnableVertexAttribArray(location++);
    }

    /// <param name="view">The vertex array of a stream, or the texture of a table.</param>
    private sealed class DeviceBuffer(uint handle, uint view)
    {
        public uint Handle { get; } = handle;

        public uint View { get; } = view;

        public int Capacity { get; set; }
    }
}
