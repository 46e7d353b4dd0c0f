/*
 * Builds the experience strip at the foot of the loot panel: a portrait, level and gain texts, and
 * a bar with its flash, sparkles and level-up notice. The constructor makes and places it all;
 * texts and portrait stay empty until a result is shown.
 */
namespace Veyldrift.UI;

// What it shows, and where.
internal sealed partial class ExperienceBlock
{
    /// <summary>
    /// The 30 wide frame less the mask's inset of 2 on each side.
    /// </summary>
    private static readonly Vector2 s_PortraitSize = new(26f, 26f);

    private readonly Image m_Portrait;
    private readonly CanvasText m_Level;
    private readonly CanvasText m_Gain;
    private readonly Image m_Fill;
    private readonly Image m_Flash;
    private readonly CoreSparkleBurst m_Burst;
    private readonly CanvasText m_LevelUp;

    public ExperienceBlock(UIRect panel)
    {
        Root = UIKit.Rect(panel, "Xp");
        var portrait = UIKit.Image(Root, "ui.slot", sliced: true, name: "Portrait").Rect;
        // Clips a portrait that reaches beyond the frame's inside.
        var mask = UIKit.Rect(portrait, "Mask").Add<RectClip>().Rect;
        m_Portrait = CoreWidgets.SpriteImage(mask, null, Color.White, "Sprite");
        m_Level = CoreWidgets.Label(Root, null, 12f, UITheme.Text, TextAlignment.BottomLeft, "Level");
        m_Gain = CoreWidgets.Label(Root, null, 10f, UITheme.Xp, TextAlignment.BottomRight, "Gain", numbers: true);
        var bar = CoreWidgets.Solid(Root, new Color(0.05f, 0.03f, 0.07f, 0.9f), "BarBg").Rect;
        m_Fill = CoreWidgets.Solid(bar, UITheme.Xp, "Fill");
        // Starts fully transparent, so it covers nothing until its alpha is raised.
        m_Flash = CoreWidgets.Solid(bar, Color.White.WithAlpha(0f), "Flash");
        m_Burst = CoreSparkleBurst.Create(bar, count: 16);
        m_LevelUp = CoreWidgets.Label(Root, null, 12f, UITheme.Gold, name: "LevelUp");

        // Reaches from 6 to 42 above the panel's lower edge, so it is 36 high.
        Root.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(8f, 8f, Top: -42f, Bottom: 6f));
        portrait.Place(Anchor.Left, new(30f, 30f));
        mask.Stretch(2f);
        // The portrait is 30 wide, so 36 leaves a gap of 6. The bar starts at the same 36.
        m_Level.Rect.Place(Anchor.TopLeft, new(90f, 14f), new(36f, 0f));
        m_Gain.Rect.Place(Anchor.TopRight, new(110f, 14f));
        bar.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(Left: 36f, Top: -12f, Bottom: 4f));
        m_Fill.Rect.Stretch(1f);
        // The fill keeps its full size, and the filled share of the image shows the progress.
        m_Fill.Type = ImageType.FilledHorizontal;
        m_LevelUp.Rect.Place(Anchor.Top, new(96f, 14f), NoticeRest, Anchor.Bottom);

        m_LevelUp.Font = UIKit.TitleFont;
        UIKit.FitLine(m_Level, min: 8f);
        UIKit.FitLine(m_Gain, min: 7f);
        UIKit.FitLine(m_LevelUp, min: 8f);
        CoreTextFx.DropShadow(m_LevelUp, Color.Black.WithAlpha(0.9f));
    }

    public UIRect Root { get; }

    private void ShowPortrait(string? classId)
    {
        var hero = CoreSprites.Hero(classId);
        CoreWidgets.SetIcon(m_Portrait, hero);
        // Follows SetIcon because it fits the sprite just set to the space inside the mask.
        CorePortrait.Fit(m_Portrait, hero, s_PortraitSize);
    }
}
