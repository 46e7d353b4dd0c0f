/*
 * Writes an elite's affix name over its head and keeps it clear of the others' names. All tags
 * share s_Written, whose order decides who gives way: each yields only to those before it, so two
 * never push each other up in turns. Show enters a tag and places it, and KeepClear, called over
 * time, moves it and drops tags that are no longer visible.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>The name of its affix over an elite's head, outlined like the numbers. Where several stand together, their names are written one above the other.</summary>
internal sealed class EliteTag(SceneObject parent)
{
    private const float FontSize = 5f;
    private const float OutlineWidth = 0.28f;
    private const float LineHeight = 0.5f;
    private const float LinesPerSecond = 4f;

    private static readonly Color s_OutlineColor = new(0.05f, 0.02f, 0.04f);
    private static readonly List<EliteTag> s_Written = new(16);

    private readonly WorldText m_Text = Make(parent);

    private float m_Height;
    private float m_Lift;
    private float m_Alpha = 1f;

    private bool IsWritten => m_Text.Exists() && m_Text.SceneObject.IsActiveInScene;

    private Vector2 Place => m_Text.Transform.Position;

    public void Show(string name, Color color, float height)
    {
        m_Height = height;
        // A tag that is already listed keeps its rank; a new one goes to the end and yields to all
        // before it.
        if (!s_Written.Contains(this))
            s_Written.Add(this);

        m_Text.Text = name;
        m_Text.Color = color.WithAlpha(m_Alpha);
        Put();
    }

    /// <summary>Rises over the names that were there before it, and sinks back when they are gone. On a hero it turns faint.</summary>
    public void KeepClear(float deltaTime)
    {
        var halfSize = new Vector2(m_Text.DrawnArea.Width, LineHeight) / 2f;
        // The text's pivot is at its lower edge, so the middle of the area lies half its height
        // further up.
        float alpha = HeroPlaces.Fade(m_Alpha, Place + halfSize.Y * Vector2.Up, halfSize, deltaTime);
        if (alpha != m_Alpha)
            m_Text.Color = m_Text.Color.WithAlpha(m_Alpha = alpha);

        // Measured from where it would stand without its lift; otherwise its own rise would change
        // what it has to avoid.
        var own = Place - m_Lift * Vector2.Up;
        float wanted = 0f;
        for (int i = 0; i < s_Written.Count && s_Written[i] != this; i++)
        {
            var other = s_Written[i];
            if (!other.IsWritten)
            {
                // The next entry moves into this index, so the index steps back in order not to
                // skip it.
                s_Written.RemoveAt(i--);
                continue;
            }

            var apart = other.Place - own;
            float room = (m_Text.DrawnArea.Width + other.m_Text.DrawnArea.Width) / 2f;
            // Names that overlap in width and are less than a line apart push the wanted lift up:
            // with earlier names at 0 and 0.5, it goes from 0 to 0.5 and then to 1.
            if (MathF.Abs(apart.X) < room && MathF.Abs(apart.Y - wanted) < LineHeight)
                wanted = apart.Y + LineHeight;
        }

        // Glides at 2 units a second, so a gap of one line takes a quarter of a second.
        float lift = Maths.MoveTowards(m_Lift, wanted, LinesPerSecond * LineHeight * deltaTime);
        if (lift == m_Lift)
            return;

        m_Lift = lift;
        Put();
    }

    private void Put() => m_Text.Transform.LocalPosition = new Vector2(0f, m_Height + m_Lift);

    private static WorldText Make(SceneObject parent)
    {
        var text = new SceneObject("Tag", parent).Add<WorldText>();
        text.Size = FontSize;
        text.Alignment = TextAlignment.Bottom;
        text.Pivot = new Vector2(0.5f, 0f);
        text.BoxSize = new Vector2(5f, 0.8f);
        text.Wraps = false;
        text.IsRich = false;
        text.OutlineWidth = OutlineWidth;
        text.OutlineColor = s_OutlineColor;
        text.Renderer.SortingLayer = DrawLayers.WorldUI;
        text.Renderer.SortingOrder = 10;
        return text;
    }
}
