/*
 * Shows the same text samples over three grounds side by side: the camera's bare background, white
 * cells and floor tiles. Build lays the cells in the world, then loops over the grounds, putting
 * two headings on a canvas sheet and one Fight group in the world for each. Headings advance by
 * 213 canvas units and fights by CellsPerGround world units, so a change to either step must keep
 * the two in line. The Damage texts start as Write texts and are then restyled.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class TextEffectsScene
{
    private const int CellsPerGround = 10;

    [Scene("text-effects", "Heading glow, damage numbers and name plates over black, white and a floor", Size = "1920x1080")]
    private static void Build()
    {
        new SceneObject("camera").Add<Camera>();
        var white = new Sprite(Texture.White, pixelsPerUnit: 1f);
        for (int y = -9; y < 9; y++)
        {
            // With 10 cells per ground, x runs from -5 to 14: -5 to 4 are white and 5 to 14 are
            // floor. Nothing is laid left of -5, so the first ground, centred on -10, stays empty.
            for (int x = -CellsPerGround / 2; x < CellsPerGround * 3 / 2; x++)
            {
                var cell = new SceneObject("cell", null, new Vector2(x, y) + Vector2.Half).Add<SpriteRenderer>();
                cell.Sprite = x < CellsPerGround / 2 ? white : Art.Sprite($"tile.kit_cathedral.floor_{SharedRandom.Range(1, 9)}");
            }
        }

        // A clear background keeps the world cells and fights visible behind the headings.
        var sheet = new TextSheet(Color.Clear);
        for (int ground = 0; ground < 3; ground++)
        {
            Heading(sheet, "VICTORY", new(ground * 213f, 24f, 213f, 24f));
            Heading(sheet, "AÇÃO · ЩИТ", new(ground * 213f, 66f, 213f, 12f));
            Fight(new Vector2((ground - 1) * CellsPerGround, 0f));
        }
    }

    /// <summary>
    /// The height of the place doubles as the font size, so the two headings come out at 24 and 12.
    /// </summary>
    private static void Heading(TextSheet sheet, string content, Rect place)
    {
        var heading = sheet.Title(content, place, place.Height);
        (heading.Alignment, heading.OutlineWidth, heading.OutlineColor) = (TextAlignment.Center, 0.18f, new(0.08f, 0.03f, 0.02f));

        var material = heading.OwnMaterial();
        material.Set(TextEffects.FaceDilate, 0.09f);
        material.SetKeyword(TextEffects.UnderlaySwitch, true);
        material.Set(TextEffects.UnderlayColor, Color.FromRgb(0xA84A1C).WithAlpha(0.75f));
        material.Set(TextEffects.UnderlayDilate, 0.6f);
        material.Set(TextEffects.UnderlaySoftness, 0.6f);
    }

    /// <summary>
    /// Offsets reach 3 units to either side of the center, which keeps the anchors well inside a
    /// ground 10 units wide.
    /// </summary>
    private static void Fight(Vector2 center)
    {
        Damage("128", center + new Vector2(-3f, 2f), Sketch.Ink);
        Damage("1.5K!", center + new Vector2(0f, 2f), Sketch.Gold).Transform.LocalScale = Vector2.One * 2f;
        Damage("-47", center + new Vector2(3f, 2f), Color.FromRgb(0xEB4848).WithAlpha(0.5f));
        // Size stays 5 for each number; the scale of 3.6 makes this one as large as size 18.
        var critical = Damage("9,360", center + new Vector2(0f, -0.5f), Sketch.Ember);
        (critical.Transform.LocalScale, critical.Transform.Rotation) = (Vector2.One * 3.6f, 8f);

        new SceneObject("hero", null, center + new Vector2(0f, -7f)).Add<SpriteRenderer>().Sprite = Art.Sprite("hero.knight_f.idle");
        Write("Brother Aldous\n<size=75%><color=#FFCE54>Keeper of the forge", center + new Vector2(0f, -4.8f), 4.5f).OutlineWidth = 0.25f;
        Write("Do not follow the bells.", center + new Vector2(0f, -3.4f), 3.3f).OutlineWidth = 0.2f;
    }

    /// <summary>
    /// Replaces the ink colour that Write has set, and returns the text so that the caller can
    /// still scale or turn it.
    /// </summary>
    private static WorldText Damage(string amount, Vector2 position, Color color)
    {
        var number = Write(amount, position, 5f);
        (number.Font, number.Color) = (FontLibrary.Numbers, color);
        (number.OutlineWidth, number.OutlineColor) = (0.28f, new(0.05f, 0.02f, 0.04f));
        number.OwnMaterial().Set(TextEffects.FaceDilate, 0.15f);
        return number;
    }

    private static WorldText Write(string content, Vector2 position, float size)
    {
        var text = new SceneObject("text", null, position).Add<WorldText>();
        (text.Text, text.Size, text.Color, text.Alignment) = (content, size, Sketch.Ink, TextAlignment.Center);
        text.Renderer.SortingLayer = DrawLayers.WorldUI;
        return text;
    }
}
