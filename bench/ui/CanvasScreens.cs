/*
 * Builds the screens that the canvas benchmarks measure. Each builder fills the given root once,
 * keeps the parts that will change in arrays, and returns a closure that alters them. The HUD and
 * title closures derive their values from Clock.Frame, so the host must be stepped between calls
 * for anything to change; the codex counts its own calls. Picture and Words make the elements for
 * all of them.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Bench;

/// <summary>Screens as heavy as the game's own, made of its sprites. Each builder returns the work of one frame.</summary>
internal static class CanvasScreens
{
    private const int HudCells = 80;
    private const int HudColumns = 20;
    private const int Sparks = 366;
    private const int TitleLayers = 4;
    private const int CodexSlots = 200;

    public static UIRect NewCanvas() => Canvas.Create("Canvas", 10, referenceSize: new(640f, 360f), catchesPointer: true).Rect;

    /// <summary>250 elements and 80 texts along the upper and lower edge; a frame changes 10 texts and 60 colours.</summary>
    public static Action Hud(UIRect root)
    {
        var (icons, texts) = (new Image[HudCells], new CanvasText[HudCells]);
        for (int i = 0; i < HudCells; i++)
        {
            var (row, column) = Math.DivRem(i, HudColumns);
            // Puts the four rows at heights 0, 26, 308 and 334, two along each edge. The last
            // column starts at 610, so with slots of 28 x 24 all stay within 640 x 360.
            var place = new Vector2(2f + 32f * column, row % 2 * 26f + row / 2 * 308f);
            var slot = Picture(root, "ui.slot").Rect.Place(Vector2.Zero, new(28f, 24f), place);
            icons[i] = Picture(slot, "ui.icon_gem");
            icons[i].Rect.Place(Vector2.Half, new(16f, 16f));
            Picture(slot, "ui.border");
            texts[i] = Words(slot, "1234");
            // Ten of the 80 cells get a button and a clip. These ten clips bring the 240 pictures
            // to 250 elements.
            if (i % 8 == 0)
                slot.Add<Button>().Rect.AddChild<RectClip>("Clip");
        }

        return () =>
        {
            // The values run from 1000 to 9008, so each text keeps four digits while its number
            // changes from frame to frame.
            for (int i = 0; i < 10; i++)
                texts[i].SetNumber(1000 + Clock.Frame % 8000 + i);
            // Brightness climbs from 0.5 to about 0.98 within 30 frames and then starts again.
            for (int i = 0; i < 60; i++)
                icons[i].Color = Color.White.Scaled(0.5f + Clock.Frame % 30 / 60f);
        };
    }

    /// <summary>366 images that are moved, turned and recoloured, over full-screen layers.</summary>
    public static Action Title(UIRect root)
    {
        root.AddChild("Painting").Stretch().Add<Image>().Sprite = Resources.Load<Sprite>("Tutorials/abbess_1");
        // Starts at 1 because the painting is the first of the four layers; three vignettes
        // follow.
        for (int i = 1; i < TitleLayers; i++)
            Picture(root, "ui.vignette").Color = Color.White.WithAlpha(0.3f);

        // The sparks get a nested canvas, apart from the layers that stand still.
        var swarm = root.AddChild("Sparks").Stretch().Add<Canvas>().Rect;
        var sparks = Enumerable.Range(0, Sparks).Select(_ => Picture(swarm, "ui.white")).ToArray();
        foreach (var spark in sparks)
            spark.Rect.Place(Vector2.Half, new(2f, 8f));

        return () =>
        {
            for (int i = 0; i < sparks.Length; i++)
            {
                // Each spark stands 137.5 further round and half a unit further out than the one
                // before, and all turn by 1 a frame. In frame 10, spark 2 has angle 285 and
                // distance 1; 285 % 70 is 5, so its alpha is 0.35.
                float angle = Clock.Frame + i * 137.5f;
                (sparks[i].Rect.AnchoredPosition, sparks[i].Rect.Rotation) = (Vector2.FromAngle(angle) * i / 2f, angle);
                sparks[i].Color = new Color(1f, 0.6f, 0.2f, 0.3f + angle % 70f / 100f);
            }
        };
    }

    /// <summary>A scrolling grid of 200 slots with 8 elements each; a refresh rewrites every one.</summary>
    public static Action Codex(UIRect root)
    {
        var grid = ScrollView.Create(root.AddChild("Page").Stretch(20f)).Content!.Add<GridGroup>();
        (grid.Cell, grid.Spacing) = (new(56f, 44f), new(3f, 3f));
        var slots = new (Image Icon, Image Badge, CanvasText Name, CanvasText Kills)[CodexSlots];
        for (int i = 0; i < slots.Length; i++)
        {
            var slot = Picture(grid.Rect, "ui.slot").Rect.Add<Button>().Rect;
            Picture(slot, "ui.circle");
            Picture(slot, "ui.border");
            Picture(slot, "ui.icon_lock");
            // With the slot itself and the three pictures above, these four make eight elements,
            // or 1,600 for the page.
            slots[i] = (Picture(slot, "ui.icon_boss"), Picture(slot, "ui.icon_star"), Words(slot, $"Crypt rat {i}"), Words(slot, "0"));
            slots[i].Name.AutoSizes = true;
        }

        int round = 0;
        return () =>
        {
            // The first call is odd and the built page looks like neither state: names and kills
            // differ from the start. From then on each call swaps icon, badge, name and cell
            // width, so no refresh finds its work already done.
            bool isEven = ++round % 2 == 0;
            foreach (var (icon, badge, name, kills) in slots)
            {
                icon.Sprite = Art.Sprite(isEven ? "ui.icon_boss" : "ui.icon_event");
                (badge.Rect.Active, name.Text) = (isEven, isEven ? "Bell warden" : "Drowned abbot");
                kills.SetNumber(round);
            }

            // A new cell width moves every slot, so the whole grid has to be laid out again, not
            // just the changed texts.
            grid.Cell = new(isEven ? 56f : 54f, 44f);
        };
    }

    public static Image Picture(UIRect parent, string key)
    {
        var image = parent.AddChild("Picture").Stretch().Add<Image>();
        image.Sprite = Art.Sprite(key);
        // Needs the sprite to be set already, since its border decides: one with a border is cut
        // into slices, one without is simply stretched.
        image.Type = image.Sprite.Border == default ? ImageType.Simple : ImageType.Sliced;
        return image;
    }

    private static CanvasText Words(UIRect parent, string words)
    {
        var text = parent.AddChild("Words").Stretch(2f).Add<CanvasText>();
        (text.Text, text.Size, text.Alignment) = (words, 8f, TextAlignment.BottomRight);
        return text;
    }
}
