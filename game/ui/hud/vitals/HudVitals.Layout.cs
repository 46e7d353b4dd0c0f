/*
 * Builds the hero's corner of the screen once: the portrait with its level badge on the left,
 * three bars and a thin strip of experience to the right of it. The constructor only creates and
 * places things and keeps those that change later; their values come from Tick and ShowPortrait.
 */
namespace Veyldrift.UI;

// What it consists of, and where.
internal sealed partial class HudVitals
{
    /// <summary>
    /// The experience strip is derived from these two and sits one unit further in at each end: 102
    /// wide, from 39.
    /// </summary>
    private const float BarWidth = 104f;
    private const float BarsLeft = 38f;

    /// <summary>
    /// The plate of 32 less the mask's margin of 2 on each side. ShowPortrait fits the sprite to
    /// this size, so the three numbers have to change together.
    /// </summary>
    private static readonly Vector2 s_PortraitSize = new(28f, 28f);
    private static readonly Color s_BadgeColor = new(0.1f, 0.06f, 0.05f, 0.95f);
    private static readonly Color s_XpBack = new(0.05f, 0.03f, 0.07f, 0.85f);

    private readonly Image m_Portrait;
    private readonly Image m_ClassFrame;
    private readonly CanvasText m_Level;
    private readonly CorePunch m_LevelPunch;
    private readonly VitalBar m_Health;
    private readonly VitalBar m_Shield;
    private readonly VitalBar m_Energy;
    private readonly CorePunch m_HealthPunch;
    private readonly Image m_FlashImage;
    private readonly Image m_Xp;

    public HudVitals(UIRect safe) : base(safe.AddChild("Vitals").Place(Anchor.TopLeft, new(160f, 50f), new(6f, -6f)))
    {
        var plate = UIKit.Image(Root, "ui.slot", sliced: true, name: "PortraitBg").Rect.Place(Anchor.TopLeft, new(32f, 32f));
        var mask = UIKit.Rect(plate, "Mask").Stretch(2f);
        mask.Add<RectClip>();
        m_Portrait = UIKit.Image(mask, null, name: "Portrait");
        m_ClassFrame = UIKit.Frame(plate, UITheme.Ember, "ClassFrame");
        m_ClassFrame.Rect.Stretch(-1f);

        var badge = CoreWidgets.SpriteImage(plate, CoreSprites.Circle, s_BadgeColor, "LevelBadge").Rect;
        badge.Place(Anchor.BottomRight, new(14f, 14f), new(4f, -4f));
        CoreWidgets.SpriteImage(badge, CoreSprites.Ring, UITheme.Ember, "Ring");
        m_Level = CoreWidgets.Label(badge, "1", 8f, UITheme.Text, name: "Level", numbers: true);
        m_LevelPunch = CorePunch.On(badge);

        // Each bar begins 2 units below the one above: 1 + 11 + 2 = 14, then 14 + 8 + 2 = 24. The
        // experience strip follows at 34.
        m_Health = AddBar("Hp", UITheme.Health, top: 1f, height: 11f, withTrail: true);
        m_Shield = AddBar("Shield", UITheme.Shield, top: 14f, height: 8f, withTrail: true);
        // Without a trail this bar has nothing to drain, and ShowEnergy sets it instantly; that is
        // why Tick does not tick it.
        m_Energy = AddBar("Energy", UITheme.Energy, top: 24f, height: 8f, withTrail: false);
        m_HealthPunch = CorePunch.On(m_Health.Root);
        m_FlashImage = CoreWidgets.Solid(m_Health.Root, Color.Clear, "Flash");
        m_FlashImage.Rect.Stretch(2f);

        var xpBack = CoreWidgets.Solid(Root, s_XpBack, "XpBg").Rect.Place(Anchor.TopLeft, new(BarWidth - 2f, 3f), new(BarsLeft + 1f, -34f));
        m_Xp = CoreWidgets.Solid(xpBack, UITheme.Xp, "XpFill");
        m_Xp.Type = ImageType.FilledHorizontal;
        m_Xp.FillAmount = 0f;
    }

    /// <summary>
    /// The top is given as a distance downwards and negated here, because y points up.
    /// </summary>
    private VitalBar AddBar(string name, Color color, float top, float height, bool withTrail) =>
        new(Root, name, color, new(BarsLeft, -top), new(BarWidth, height), withTrail);
}
