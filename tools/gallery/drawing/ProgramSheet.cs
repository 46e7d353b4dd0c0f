/*
 * Draws a grid of figures, one column for each state in a table and one row for each sprite key in
 * s_Rows. Build sets the camera, light and grade, then puts a new renderer in each cell and hands
 * it to the column's function. Since no renderer is shared, a state cannot carry over into the
 * next cell. Dress is the state that also swaps the sprite itself.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;
using static Veyldrift.Engine.SpriteProperties;

namespace Veyldrift.Gallery;

internal static class ProgramSheet
{
    private const float Spacing = 1.875f;

    private static readonly (string Key, float Y)[] s_Rows =
        [("hero.knight_m.idle", 2.5f), ("enemy.bandit.idle", -0.5f), ("enemy.skelet.idle", -3.5f)];

    [Scene("program-sheet", "figures in all states of the sprite program: outline, rim, gleam, gear, flash, dissolve", Time = 0.2f)]
    private static void Build()
    {
        Stage.Camera(Vector2.Zero, 320, 180).ClearColor = Color.FromRgb(0x24222f);
        Stage.Ambient(Color.White, 0.6f);
        Stage.Grade();

        (string Name, Action<SpriteRenderer> Apply)[] states =
        [
            ("plain",      _ => { }),
            ("foe",        figure => figure.Outline(new Color(0.85f, 0.85f, 0.9f, 0.55f))),
            ("elite",      figure => figure.Outline(new Color(2f, 0.7f, 0.25f))),
            ("rare",       figure => RarityFx.Apply(figure, Rarity.Rare)),
            ("legendary",  figure => RarityFx.Apply(figure, Rarity.Legendary)),
            ("gear",       Dress),
            ("flash",      figure => figure.Write(block => block.Set(FlashAmount, 0.5f))),
            ("0.25",       figure => figure.Write(block => block.Set(Dissolve, 0.25f))),
            ("0.5",        figure => figure.Write(block => block.Set(Dissolve, 0.5f))),
            ("0.75",       figure => figure.Write(block => block.Set(Dissolve, 0.75f))),
        ];

        for (int i = 0; i < states.Length; i++)
        {
            // Centres the columns on x = 0: with 10 states the first lies at -4.5 * 1.875 =
            // -8.4375 and the last at 8.4375.
            float x = (i - (states.Length - 1) / 2f) * Spacing;
            Stage.Label(states[i].Name, new Vector2(x, -4f));
            foreach (var (key, y) in s_Rows)
                states[i].Apply(Stage.Put(Art.Sprite(key), new Vector2(x, y), DrawLayers.Entities));
        }
    }

    /// <summary>Marks the lower half of the figure as painted gear, on a copy with a texture of its own, as a dressed hero has.</summary>
    private static void Dress(SpriteRenderer figure)
    {
        var bare = figure.Sprite!;
        var (width, height) = ((int)bare.Rect.Width, (int)bare.Rect.Height);
        var mask = new Texture(width, height);
        // Fills the first height / 2 rows of pixels; the division rounds down, so the middle row
        // of an odd height stays unmarked.
        mask.Edit()[..(width * (height / 2))].Fill(Color.White);
        // The mask is set on the sprite and not on the renderer, so it would reach whatever else
        // draws the same sprite object. The copy must be in place before SetExtraTexture, and it
        // keeps the pivot so that the figure does not shift.
        figure.Sprite = new Sprite(new Texture(width, height, bare.GetPixels()), bare.Pivot);
        figure.Sprite.SetExtraTexture(GearMask.Name, mask);
        RarityFx.ApplyGear(figure, Rarity.Legendary, fullSet: false, Color.White);
    }
}
