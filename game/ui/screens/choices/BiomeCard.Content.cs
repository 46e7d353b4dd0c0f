/*
 * Builds a card that can be clicked to choose a biome: a window with a view at the top, the
 * description below it, then a row of denizens and the lord at the foot. The constructor first
 * creates the parts, then places them, then sets shadows and text fitting. Texts and pictures that
 * depend on the biome are left empty, and the card stays hidden until Root is made active.
 */
namespace Veyldrift.UI;

// What it consists of, and where.
internal sealed partial class BiomeCard
{
    public const float Width = 182f;
    public const float Height = 230f;

    /// <summary>
    /// The slots are made once, for the largest number. Five of 24 with four gaps of 3 take 132 of
    /// the row's 166 units.
    /// </summary>
    private const int MostDenizens = 5;
    private const float DenizenSize = 24f;

    private static readonly Color s_HostMark  = new(1f, 0.78f, 0.38f);
    private static readonly Color s_GuestMark = new(0.45f, 0.9f, 1f);

    private readonly FadeGroup m_Fade;
    private readonly Image m_Glow;
    private readonly Image m_Frame;

    private readonly BiomeVista m_Vista;
    private readonly Image m_Fog;
    private readonly CanvasText m_Act;
    private readonly CanvasText m_Name;

    private readonly CanvasText m_Description;
    private readonly CanvasText m_DenizensLabel;
    /// <summary>
    /// Holds the figures inside the slots, not the slots themselves; a slot is reached as its
    /// figure's parent.
    /// </summary>
    private readonly Image[] m_Denizens = new Image[MostDenizens];
    private readonly UIRect m_LordRow;
    private readonly Image m_LordIcon;
    private readonly CanvasText m_Lord;
    private readonly CanvasText m_HostMark;
    private readonly CanvasText m_GuestMark;

    public BiomeCard(UIRect row, int index, Action onClick)
    {
        Root = row.AddChild($"Card{index}").Place(Anchor.Middle, new(Width, Height));
        m_Fade = Root.Add<FadeGroup>();
        // Reaches 40 units beyond the card on each side, and is invisible until it gets a colour.
        m_Glow = CoreWidgets.Glow(Root, Color.Clear, new(262f, 310f));
        var face = UIKit.Panel(Root, dark: true);
        // The whole face is the button, so a click anywhere on it counts as the choice.
        UIKit.PlainButton(face).Clicked += onClick;
        var panel = face.Rect;
        panel.Add<UIPressFx>();

        // The clip cuts off whatever of the view and the fog reaches beyond the window. The act
        // and the name are its children too, so they have to fit inside.
        var window = UIKit.Rect(panel, "Window").Add<RectClip>().Rect;
        m_Vista = new BiomeVista(window);
        m_Fog = CoreWidgets.SpriteImage(window, CoreSprites.Gradient, Color.White, "Fog", preserveAspect: false);
        m_Act = CoreWidgets.Label(window, null, 8f, UITheme.Text, TextAlignment.TopLeft, "Act");
        m_Name = CoreWidgets.Header(window, null, 16f, UITheme.Text, "Name");

        m_Description = UIKit.Text(panel, null, 10f, align: TextAlignment.Top, name: "Desc");
        m_DenizensLabel = UIKit.LocText(panel, "ui.core.biome.denizens", 8f, UITheme.TextDim, name: "DenizensLabel");
        var denizens = UIKit.Rect(panel, "Denizens");
        for (int i = 0; i < MostDenizens; i++)
            m_Denizens[i] = AddDenizen(denizens, i);

        m_LordRow = panel.AddChild("Lord");
        m_LordIcon = CoreWidgets.SpriteImage(m_LordRow, null, Color.White, "Icon");
        m_Lord = CoreWidgets.Label(m_LordRow, null, 10f, UITheme.Bad, TextAlignment.Left, "Name");
        m_Frame = UIKit.Frame(panel, Color.White);
        // The marks hang on Root and not on the panel, as they stand outside the face.
        m_HostMark = AddMark(s_HostMark, TextAlignment.BottomLeft, "HostMark");
        m_GuestMark = AddMark(s_GuestMark, TextAlignment.BottomRight, "GuestMark");

        // The upper parts are measured from the top: the window takes 5 to 83, the description 88
        // to 140. The lower ones are measured from the bottom: lord 10 to 32, denizens 38 to 64,
        // their label 64 to 74. A taller description has only 16 units to grow into.
        window.Place(Anchor.Top, new(Width - 10f, 78f), new(0f, -5f));
        m_Act.Rect.Place(Anchor.TopLeft, new(80f, 10f), new(5f, -4f));
        m_Name.Rect.Place(Anchor.Bottom, new(166f, 34f), new(0f, 4f));
        m_Description.Rect.Place(Anchor.Top, new(Width - 16f, 52f), new(0f, -88f));
        m_DenizensLabel.Rect.Place(Anchor.Bottom, new(166f, 10f), new(0f, 64f));
        denizens.Place(Anchor.Bottom, new(166f, 26f), new(0f, 38f));
        // The slots keep their own height of 24 in a row of 26.
        UIKit.HLayout(denizens, spacing: 3f, padding: 0f).ControlsHeight = false;
        m_LordRow.Place(Anchor.Bottom, new(166f, 22f), new(0f, 10f));
        m_LordIcon.Rect.Place(Anchor.Left, new(22f, 22f), new(2f, 0f));
        // Starts the name 4 units after the icon, which ends at 2 + 22 = 24.
        m_Lord.Rect.Stretch(new Padding(Left: 28f));
        m_Frame.Rect.Stretch(-1f);

        m_Name.LineSpacing = 10f;
        CoreTextFx.DropShadow(m_Act, Color.Black.WithAlpha(0.9f));
        UIKit.FitLine(m_Act, min: 6f);
        UIKit.FitBlock(m_Name, min: 10f);
        UIKit.FitBlock(m_Description, min: 6f);
        UIKit.FitLine(m_DenizensLabel, min: 6f);
        UIKit.FitLine(m_Lord, min: 6f);
        Root.Active = false;
    }

    public UIRect Root { get; }

    private static Image AddDenizen(UIRect row, int index)
    {
        var slot = UIKit.Image(row, "ui.slot", Color.White.WithAlpha(0.85f), sliced: true, $"D{index}").Rect;
        slot.Place(Anchor.Middle, new(DenizenSize, DenizenSize));
        var figure = CoreWidgets.SpriteImage(slot, null, Color.White, "Sprite");
        // Leaves 18 of the slot's 24 units for the figure.
        figure.Rect.Stretch(3f);
        return figure;
    }

    /// <summary>It stands on the upper edge, in the voter's own corner.</summary>
    private CanvasText AddMark(Color color, TextAlignment align, string name)
    {
        bool isLeft = align == TextAlignment.BottomLeft;
        var mark = CoreWidgets.Label(Root, null, 10f, color, align, name);
        // The two corners mirror each other. Two marks of 85, each 4 from its side, leave 4 of the
        // card's 182 units between them, so long names do not meet.
        mark.Rect.Place(isLeft ? Anchor.TopLeft : Anchor.TopRight, new(85f, 14f), new(isLeft ? 4f : -4f, 4f), new(isLeft ? 0f : 1f, 0f));
        CoreTextFx.DropShadow(mark, Color.Black.WithAlpha(0.9f));
        return UIKit.FitLine(mark, min: 6f);
    }
}
