/*
 * Builds the screen's widgets and lays out up to three biome cards for each showing. ShowTitle and
 * ShowCards are called when the screen opens, and ShowCards fills m_Options, on which the voting
 * and picking code depends. Tick runs each frame to watch for a lost partner and to let the glow
 * behind the shown cards breathe.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

// What it shows, and where.
public sealed partial class CoreBiomeScreen
{
    private const int MaxCards = 3;
    private const float CardGap = 16f;

    /// <summary>
    /// The biomes on show, in card order: entry i belongs to card i, and cards from Count on are
    /// inactive.
    /// </summary>
    private readonly List<BiomeDef> m_Options = new(MaxCards);
    private readonly BiomeCard[] m_Cards = new BiomeCard[MaxCards];
    private WhoseChoice m_Whose = null!;
    private CanvasText m_Title = null!;
    private CanvasText m_Subtitle = null!;
    private CoreSparkleBurst m_Burst = null!;
    private float m_Age;

    protected override void Build()
    {
        CoreWidgets.Dimmer(Rt, 0.86f);
        CoreWidgets.Vignette(Rt, Color.Black.WithAlpha(0.7f));
        var area = UIKit.SafeArea(Rt);
        m_Whose = new WhoseChoice(area);
        m_Title = UIKit.Localize(CoreWidgets.Header(area, null, 22f, UITheme.Ember, "Title"), "ui.core.biome.title");
        m_Subtitle = UIKit.Text(area, null, 10f, UITheme.TextDim, name: "Subtitle");
        var row = area.AddChild("Cards");
        for (int i = 0; i < MaxCards; i++)
        {
            // A copy for each pass; the closure would otherwise see the loop variable's final
            // value, and every card would pick the same index.
            int index = i;
            m_Cards[i] = new BiomeCard(row, i, () => Pick(index));
        }

        m_Burst = CoreSparkleBurst.Create(Rt, count: 24);

        m_Subtitle.Rect.Place(Anchor.Top, new(500f, 14f), new(0f, -38f));
        row.Place(Anchor.Middle, new(594f, BiomeCard.Height), new(0f, -14f));
        m_Subtitle.Style = TextStyle.Italic;
        UIKit.FitLine(m_Title, min: 8f);
        UIKit.FitLine(m_Subtitle, min: 7f);
    }

    /// <summary>The light behind the cards comes and goes, behind each in its own time.</summary>
    protected override void Tick(float deltaTime)
    {
        WatchPartner();
        m_Age += deltaTime;
        // A slow common swing sets how strongly the single waves count, between 0 and 0.12, so the
        // glow stays within 0.08 and 0.32. Each card runs 1.3 radians ahead of the one before it.
        float swing = MathF.Sin(1.6f * m_Age);
        for (int i = 0; i < m_Options.Count; i++)
            m_Cards[i].GlowAlpha = 0.2f + 0.12f * (0.5f + 0.5f * swing) * MathF.Sin(1.3f * i + 1.6f * m_Age);
    }

    private void ShowTitle(string subtitle)
    {
        // Has to come first, because the title's place and size depend on whether this line is
        // shown.
        m_Whose.Show();
        CoreBoonScreen.BetweenHudColumns(m_Title, fromTop: m_Whose.IsShown ? WhoseChoice.Height : 8f, height: m_Whose.IsShown ? 18f : 26f);
        m_Title.MaxSize = m_Whose.IsShown ? 16f : 22f;
        m_Subtitle.Text = subtitle;
    }

    private void ShowCards(BiomeDef?[] options)
    {
        m_Age = 0f;
        m_Options.Clear();
        // Nulls are dropped and the rest close up, so an index reported later counts the biomes
        // that remain, not the places in the given array.
        m_Options.AddRange(options.OfType<BiomeDef>().Take(MaxCards));
        for (int i = 0; i < MaxCards; i++)
        {
            m_Cards[i].Root.Active = i < m_Options.Count;
            // Centres the row on zero: three cards stand at -1, 0 and 1 steps, two at -0.5 and
            // 0.5.
            if (i < m_Options.Count)
                m_Cards[i].Show(m_Options[i], (i - (m_Options.Count - 1) / 2f) * (BiomeCard.Width + CardGap));
        }
    }
}
