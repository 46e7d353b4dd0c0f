/*
 * Gathers the frame's quads into a batch, uploads them with the atlases, then issues one device
 * draw for each run in the batch's order, so later runs blend over earlier ones.
 */
namespace Veyldrift.Engine;

/// <summary>Draws all canvases over the finished picture, blending the colours as they are stored.</summary>
internal sealed class CanvasPainter
{
    /// <summary>
    /// Passes follow the enum's values, so a CanvasPass cast to int is its index.
    /// </summary>
    private static readonly ShaderProgram s_Program = new("UI/Canvas", "canvas") { Passes = Enum.GetNames<CanvasPass>() };
    private static readonly PropertyId s_ScreenSize = "_ScreenSize";

    private readonly CanvasBatch m_Batch = new();
    private readonly Material m_Material = new(s_Program);
    private readonly PropertyBlock m_Values = new();

    public void Paint(GraphicsDevice device)
    {
        m_Batch.Gather();
        if (m_Batch.Draws.IsEmpty)
            return;

        // Comes after Gather, which can still place pictures on the atlas.
        var atlas = Graphics.Atlas.Upload();
        GlyphAtlas.Upload(device);
        m_Values.Set(s_ScreenSize, new Vector4(Screen.Width, Screen.Height, 0f, 0f));
        device.Upload(m_Batch.Quads);
        foreach (var draw in m_Batch.Draws)
        {
            var material = draw.Material ?? m_Material;
            // A material of its own is drawn with its first pass.
            int pass = draw.Material is null ? (int)draw.Pass : 0;
            if (device.Use(material, Blend.Of(material), draw.Texture ?? atlas, m_Values, pass))
                device.Draw(m_Batch.Quads, draw.FirstQuad, draw.QuadCount);
        }
    }
}
