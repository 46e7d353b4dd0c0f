using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>What <see cref="CanvasText"/> and <see cref="WorldText"/> share: a string, how it is set, and how it looks.</summary>
[TemplateSettings]
public abstract partial class TextElement : Component
{
    private const int LongestNumber = 48;

    private readonly List<char> m_Typed = [];

    // None after a span was set, until somebody asks for it.
    private string? m_String = "";
    private Font? m_Font;
    private float m_Size = 10f;
    private Material? m_OwnMaterial;

    private protected TextElement() { }

    /// <summary>Raised once after each rebuild of the geometry, with fresh vertices that may be moved.</summary>
    public event Action<TextGeometry>? BeforeDrawing;

    [AllowNull]
    public string Text
    {
        get => Read(m_String ??= new string(Typed));
        set
        {
            SetText(value);
            m_String = IsDestroyed ? m_String : value ?? "";
        }
    }

    /// <summary>Setting none brings back <see cref="FontLibrary.Main"/>.</summary>
    [AllowNull]
    public Font Font
    {
        get => Read(m_Font).Exists() ? m_Font! : FontLibrary.Main;
        set => Change(ref m_Font, value, Stage.Characters);
    }

    /// <summary>The em. While the text auto-sizes, this reads as the size in use.</summary>
    public float Size
    {
        get => AutoSizes ? Layout.Settings.Size : m_Size;
        set => Change(ref m_Size, value, Stage.Measures);
    }

    /// <summary>Never causes layout. Its alpha also fades coloured runs and effects.</summary>
    public Color Color { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    public TextAlignment Alignment { get => Read(field); set => Change(ref field, value, Stage.Geometry); }

    public bool Wraps { get => Read(field); set => Change(ref field, value, Stage.Measures); } = true;

    public TextOverflow Overflow { get => Read(field); set => Change(ref field, value, Stage.Lines); }

    /// <summary>Takes the largest size from <see cref="MinSize"/> to <see cref="MaxSize"/> at which everything fits.</summary>
    public bool AutoSizes { get => Read(field); set => Change(ref field, value, Stage.Measures); }

    public float MinSize { get => Read(field); set => Change(ref field, value, Stage.Measures); } = 6f;

    public float MaxSize { get => Read(field); set => Change(ref field, value, Stage.Measures); } = 10f;

    /// <summary>Whether the tags of <see cref="RichText"/> are read.</summary>
    public bool IsRich { get => Read(field); set => Change(ref field, value, Stage.Characters); } = true;

    /// <summary>Coloured runs take <see cref="Color"/> like the rest, as the copy of a text that serves as its shadow needs.</summary>
    public bool IgnoresColorTags { get => Read(field); set => Change(ref field, value, Stage.Geometry); }

    /// <summary>Additional room between characters, in hundredths of an em.</summary>
    public float CharacterSpacing { get => Read(field); set => Change(ref field, value, Stage.Characters); }

    /// <summary>Additional room between lines, in hundredths of an em, on top of the 1.2 em between baselines.</summary>
    public float LineSpacing { get => Read(field); set => Change(ref field, value, Stage.Characters); }

    public Padding Margins { get => Read(field); set => Change(ref field, value, Stage.Measures); }

    public TextStyle Style { get => Read(field); set => Change(ref field, value, Stage.Measures); }

    /// <summary>For a typewriter: spaces and line feeds count, tags do not, and nothing moves.</summary>
    public int MaxVisibleCharacters { get => Read(field); set => Change(ref field, value, Stage.Geometry); } = int.MaxValue;

    /// <summary>Runs when the text, the font or a spacing changes.</summary>
    public ITextPreprocessor? Preprocessor { get => Read(field); set => Change(ref field, value, Stage.Characters); }

    /// <summary>Holds the <see cref="TextEffects"/>. Shared, never copied; setting none brings back the font's.</summary>
    [AllowNull]
    public abstract Material Material { get; set; }

    /// <summary>In effect units of 0.4 em. Written into <see cref="OwnMaterial"/>.</summary>
    public float OutlineWidth
    {
        get => Material.GetFloat(TextEffects.OutlineWidth);
        set
        {
            if (CanWrite && value != OutlineWidth)
                OwnMaterial().Set(TextEffects.OutlineWidth, value);
        }
    }

    /// <summary>Written into <see cref="OwnMaterial"/>.</summary>
    public Color OutlineColor
    {
        get => Material.GetColor(TextEffects.OutlineColor);
        set
        {
            if (CanWrite && value != OutlineColor)
                OwnMaterial().Set(TextEffects.OutlineColor, value);
        }
    }

    /// <summary><see cref="Text"/> without making a string; good until the text is next set.</summary>
    public ReadOnlySpan<char> Typed => CollectionsMarshal.AsSpan(m_Typed);

    /// <summary>Sets the text without making a string; see <see cref="TextBuilder"/>.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (!CanWrite || text.SequenceEqual(Typed))
            return;

        m_Typed.Clear();
        m_Typed.AddRange(text);
        m_String = null;
        Invalidate(Stage.Characters);
    }

    /// <summary>Shows a number with exactly so many decimals after a point, without making a string.</summary>
    public void SetNumber(double number, int decimals = 0)
    {
        var builder = new TextBuilder(stackalloc char[LongestNumber]);
        builder.AddNumber(number, decimals);
        SetText(builder.Written);
    }

    /// <summary>Gives the text a copy of its material that no other text shares, unless it has one.</summary>
    public Material OwnMaterial()
    {
        if (Material == m_OwnMaterial)
            return m_OwnMaterial;

        return Material = m_OwnMaterial = Material.Copy($"{Material.Name} (own)");
    }

    internal override void OnCopied(Component template)
    {
        if (Material == ((TextElement)template).m_OwnMaterial)
            OwnMaterial();
    }

    private void Change<T>(ref T field, T value, Stage stale)
    {
        if (!CanWrite || EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Invalidate(stale);
    }
}
