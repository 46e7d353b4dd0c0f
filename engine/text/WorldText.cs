using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.Engine;

/// <summary>An unlit text among the sprites; one em is a tenth of its size in world units.</summary>
[TemplateSettings]
public sealed class WorldText : TextElement
{
    internal const float WorldUnitsPerSize = 0.1f;

    private static readonly List<TextRenderer> s_Found = [];

    private TextRenderer m_Renderer = null!;

    /// <summary>Holds its sorting layer and order, and its box in the world.</summary>
    public Renderer Renderer => Read(m_Renderer);

    /// <summary>The size of its rectangle in world units.</summary>
    public Vector2 BoxSize { get => Read(field); set => Reshape(ref field, value); } = new(10f, 1f);

    /// <summary>The point of the rectangle that stands on the object, as fractions of its size.</summary>
    public Vector2 Pivot { get => Read(field); set => Reshape(ref field, value); } = Vector2.Half;

    [AllowNull]
    public override Material Material { get => Renderer.Material; set => Renderer.Material = value; }

    private protected override Rect Area => new(-BoxSize * Pivot, BoxSize);

    private protected override float UnitsPerSize => WorldUnitsPerSize;

    /// <summary>Empties the list and fills it with all world texts on active objects, those switched off included.</summary>
    public static void FindAll(List<WorldText> results)
    {
        results.Clear();
        Renderer.FindAll(s_Found);
        foreach (var renderer in s_Found)
        {
            if (renderer.Text is { } text)
                results.Add(text);
        }
    }

    internal override void OnAttached()
    {
        base.OnAttached();
        m_Renderer = Owner.GetOrAdd<TextRenderer>();
        m_Renderer.Text = this;
    }

    internal override void OnDetached()
    {
        base.OnDetached();
        m_Renderer.Text = null;
        m_Renderer.NoteTextChanged();
    }

    private protected override void OnChanged(bool resizes) => m_Renderer.NoteTextChanged();

    private void Reshape(ref Vector2 field, Vector2 value)
    {
        if (!CanWrite)
            return;

        field = value;
        m_Renderer.NoteTextChanged();
    }
}
