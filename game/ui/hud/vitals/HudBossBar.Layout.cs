/*
 * Builds the boss bar's widgets and lays them out in a full or a mini size. The constructor makes
 * the fixed pieces and leaves the bar hidden. Arrange must run before MarkPhases, which reads the
 * bar's width and height to place its marks, and LightPhase must follow MarkPhases, because it
 * colours only pips that exist. Marks and pips come from two lists that Take extends on demand;
 * those a boss does not need are hidden, not removed.
 */
using Veyldrift.Data;

namespace Veyldrift.UI;

// What it consists of, and where. Marks and pips are made as a boss needs them, and kept.
internal sealed partial class HudBossBar
{
    private const float FullWidth = 240f;
    private const float MiniWidth = 170f;
    private const float FullBarHeight = 12f;
    private const float MiniBarHeight = 9f;

    private static readonly Color s_BarColor  = new Color32(196, 36, 48);
    private static readonly Color s_MarkColor = new(0.05f, 0.02f, 0.03f, 0.95f);
    private static readonly Color s_Reached   = new(1f, 0.45f, 0.3f);
    private static readonly Color s_Ahead     = new(0.3f, 0.25f, 0.28f, 0.9f);

    private readonly UIRect m_Slide;
    private readonly FadeGroup m_Fade;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Title;
    private readonly UIKit.Bar m_Bar;
    private readonly Image m_Frame;
    private readonly Image m_FlashImage;
    private readonly UIRect m_PipRow;
    /// <summary>
    /// The mark at index 0 belongs to phase 1, whereas the pip at index 0 belongs to phase 0.
    /// </summary>
    private readonly List<Image> m_Marks = [];
    private readonly List<Image> m_Pips = [];

    public HudBossBar(UIRect safe) : base(safe.AddChild("BossBar").Place(Anchor.Top, new(FullWidth, 40f), new(0f, -4f)))
    {
        m_Slide = UIKit.Rect(Root, "Slide");
        m_Fade = m_Slide.Add<FadeGroup>();
        m_Name = UIKit.Text(m_Slide, null, align: TextAlignment.Bottom, name: "Name", font: UIKit.TitleFont);
        m_Title = UIKit.Text(m_Slide, null, 8f, UITheme.Text, TextAlignment.Top, "Title");

        m_Bar = UIKit.CreateBar(m_Slide, s_BarColor);
        m_FlashImage = CoreWidgets.Solid(m_Bar.Root, Color.Clear, "Flash");
        UIKit.SetupFill(m_FlashImage);
        m_Frame = UIKit.Frame(m_Bar.Root, new Color(0.8f, 0.55f, 0.35f, 0.9f));
        m_Frame.Rect.Stretch(-1f);

        m_PipRow = m_Slide.AddChild("Phases").Place(Anchor.TopRight, new(40f, 6f), new(0f, -29f));
        UIKit.HLayout(m_PipRow, spacing: 2f, padding: 0f, TextAnchor.MiddleRight);
        CoreTextFx.DropShadow(m_Name, Color.Black.WithAlpha(0.9f));
        CoreTextFx.Outline(m_Title, Color.Black.WithAlpha(0.9f));
        Root.Active = false;
    }

    private void Arrange(bool isMini)
    {
        float width = isMini ? MiniWidth : FullWidth;
        var barSize = new Vector2(width, isMini ? MiniBarHeight : FullBarHeight);
        Root.Width = width;
        m_Bar.Root.Place(Anchor.Top, barSize, new(0f, -15f));
        UIKit.FitSlice(m_Bar.Background, barSize);
        // The frame reaches one unit beyond the bar on each side, so a bar 12 high needs a frame
        // fitted to 14.
        UIKit.FitFrame(m_Frame, barSize.Y + 2f);

        // Both texts may run 60 units wider than the bar, 300 in full size and 230 in mini, before
        // FitLine has to shrink them.
        m_Name.Rect.Place(Anchor.Top, new(width + 60f, 14f));
        m_Title.Rect.Place(Anchor.Bottom, new(width + 60f, 10f), new(0f, 2f));
        UIKit.FitLine(m_Name, min: 8f, max: isMini ? 10f : 12f);
        UIKit.FitLine(m_Title, min: 6f, max: 8f);
    }

    /// <summary>A mark on the bar for each phase that is still to come, and a pip for every phase if there are several.</summary>
    private void MarkPhases(BossDef boss, int count)
    {
        // Starts at 1, because the first phase begins with the fight and has no threshold to mark.
        for (int phase = 1; phase < count; phase++)
        {
            // Phases beyond those the boss defines are spread evenly: with a count of 4, phase 1
            // falls at 0.75 and phase 3 at 0.25 of the health.
            float share = phase < boss.Phases.Count ? boss.Phases[phase].HealthThreshold : 1f - (float)phase / count;
            var mark = Take(m_Marks, phase - 1, m_Bar.Root, CoreSprites.White, "Tick");
            // A mark at either end of the bar would only lie on its edge, so it is not shown.
            mark.Enabled = share is > 0.001f and < 0.999f;
            mark.Color = s_MarkColor;
            mark.Rect.Place(Anchor.Left, new(2f, m_Bar.Root.Height), new(share * m_Bar.Root.Width, 0f), Anchor.Middle);
        }

        // Hides marks left over from a boss with more phases. A count of 0 would start at -1
        // without the Max, and that index would throw.
        for (int spare = Math.Max(0, count - 1); spare < m_Marks.Count; spare++)
            m_Marks[spare].Enabled = false;

        for (int phase = 0; phase < count; phase++)
            Take(m_Pips, phase, m_PipRow, CoreSprites.Diamond, "Pip").Rect.SizeDelta = new Vector2(6f, 6f);
        // A boss with a single phase shows no pips, though one has been made for it.
        for (int phase = 0; phase < m_Pips.Count; phase++)
            m_Pips[phase].Rect.Active = count > 1 && phase < count;
    }

    /// <summary>
    /// The current phase counts as reached: with current at 1, the pips of phases 0 and 1 light up
    /// and later ones stay dark.
    /// </summary>
    private void LightPhase(int current)
    {
        for (int phase = 0; phase < m_Pips.Count; phase++)
            m_Pips[phase].Color = phase <= current ? s_Reached : s_Ahead;
    }

    /// <summary>
    /// Adds an image only when the index is exactly one past the end, so callers must ask in rising
    /// order from 0; skipping ahead would throw. Parent, sprite and name matter only when the image
    /// is made, and a reused one keeps its old colour and size until the caller sets them.
    /// </summary>
    private static Image Take(List<Image> pool, int index, UIRect parent, Sprite sprite, string name)
    {
        if (index == pool.Count)
            pool.Add(CoreWidgets.SpriteImage(parent, sprite, Color.White, name + index, preserveAspect: false));
        return pool[index];
    }
}
