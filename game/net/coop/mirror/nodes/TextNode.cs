/*
 * Shows a text of the host, such as a damage number, in the guest's own fonts. ReadContent brings
 * the characters, ReadShape the font and layout, and Show weighs the host's flags against the
 * guest's settings. Paint counts a square as high as the whole text for each character.
 */
using Veyldrift.Gfx;
using Veyldrift.Save;

namespace Veyldrift.Net.Mirror;

internal sealed class TextNode : DrawnNode
{
    private const int LongestText = 1024;
    private const int BytesPerCharacter = 64;
    private const int LongestFontKey = 64;
    private const float LargestText = 200f;

    private readonly WorldText m_Text;

    public TextNode(SceneObject sceneObject) : this(sceneObject, sceneObject.Add<WorldText>()) { }

    private TextNode(SceneObject sceneObject, WorldText text) : base(sceneObject, text.Renderer) => m_Text = text;

    /// <summary>No character is higher than the whole.</summary>
    protected override float Paint => m_Text.Typed.Length * OnScreen(m_Text.Renderer.Bounds.Size.Y * m_Text.Renderer.Bounds.Size.Y);

    public override void ReadContent(NetReader reader)
    {
        Span<char> characters = stackalloc char[LongestText];
        characters = characters[..NetLoc.Read(reader, characters)];
        // Only the characters that were read are charged, 640 bytes for 10, and before the text
        // takes them.
        Charge((long)BytesPerCharacter * characters.Length);
        m_Text.SetText(characters);
    }

    public override void ReadColor(NetReader reader) => m_Text.Color = reader.Color32();

    /// <summary>
    /// This replaces the base method and switches the text itself. The setting is looked up at each
    /// call, so a change to it counts from the next one.
    /// </summary>
    public override void Show(NodeFlags flags) =>
        m_Text.Enabled = (flags & NodeFlags.Visible) != 0 && ((flags & NodeFlags.DamageNumber) == 0 || Profile.Data.Settings.DamageNumbers);

    public override void ReadShape(NetReader reader)
    {
        // The key is read in any case, which keeps the stream in step; without a usable font the
        // text keeps its last one.
        if (MirrorView.FontFor(reader.String(LongestFontKey)) is { IsDestroyed: false } font)
            m_Text.Font = font;
        m_Text.Size = ReadSize(reader);
        m_Text.Alignment = reader.VarInt() is >= 0 and <= (int)TextAlignment.MidlineRight and var alignment
            ? (TextAlignment)alignment
            : throw new NetReadException();
        MirrorText.SetStyle(m_Text, reader.VarInt());
        m_Text.BoxSize = reader.Vec2();
        m_Text.Wraps = reader.Bool();
        m_Text.AutoSizes = reader.Bool();
        m_Text.MinSize = ReadSize(reader);
        m_Text.MaxSize = ReadSize(reader);
    }

    /// <summary>
    /// A size of 500 becomes 200 and a negative one 0, without an exception.
    /// </summary>
    private static float ReadSize(NetReader reader) => Maths.Clamp(reader.FiniteFloat(), 0f, LargestText);
}
