/*
 * Stages a knight with a Mythic weapon in a crypt, above a row of the same weapon in every rarity.
 * Show lays the floor, wall and lights, then has ArmKnight put the weapon in the hand, and both
 * the held weapon and those in the row go through Dress for their size and effects. Points are in
 * art pixels.
 */
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class RarityScene
{
    private const int ArtPixelsHigh = 144;
    private const float AuraRadius = 0.55f;
    private const float WareSpacing = 38f;

    [Scene("mythic-sword", "a knight with a Mythic sword in the crypts, and that sword in all six rarities: [--weapon KEY]", Time = 2.5f)]
    private static void Show(SceneOptions options)
    {
        // Whole division keeps the picture at least 144 art pixels high where the screen allows
        // it: a height of 1080 gives zoom 7 and about 154 pixels.
        var stage = new ArtStage(Math.Max(1, Screen.Height / ArtPixelsHigh));
        stage.LayCrypt();
        BuildWall(stage);
        Graphics.PostProcessing = new PostProcessing { BloomIntensity = 0.9f, Contrast = 8f, VignetteIntensity = 0.25f };

        string weapon = options.Text("weapon", "weapon.knight_sword");
        float middle = MathF.Floor(stage.Size.X / 2f);
        ArmKnight(new Vector2(middle - 6f, 62f), weapon);
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            // Subtracting 2.5 centres six rarities numbered 0 to 5: they stand from 95 pixels left
            // of the middle to 95 right.
            var point = new Vector2(middle + ((int)rarity - 2.5f) * WareSpacing, 30f);
            Dress(ArtStage.Put(weapon, point), rarity);
            stage.Label(rarity.ToString(), point - new Vector2(0f, 10f));
        }
    }

    private static void BuildWall(ArtStage stage)
    {
        // The centre of the second row of cells from the top; the loop fills this row and the one
        // above it.
        float y = stage.Size.Y - 1.5f * ArtStage.Cell;
        for (float x = ArtStage.Cell / 2f; x < stage.Size.X + ArtStage.Cell; x += ArtStage.Cell)
        {
            ArtStage.Put("tile.kit_crypts.wall_mid", new Vector2(x, y)).SortingOrder = -1;
            ArtStage.Put("tile.kit_crypts.wall_mid", new Vector2(x, y + ArtStage.Cell)).SortingOrder = -1;
        }

        foreach (float x in (float[])[40f, MathF.Floor(stage.Size.X) - 40f])
        {
            ArtStage.Put("prop.torch", new Vector2(x, y)).Material = Art.Registry?.SpriteUnlitMaterial;
            ArtStage.Lamp(new Vector2(x, y), Color.FromRgb(0xffb070), intensity: 0.95f, radiusInCells: 4.6f);
        }
    }

    private static void ArmKnight(Vector2 feet, string weapon)
    {
        const float GripOffset = 0.45f;
        const float Aim = 25f;

        ArtStage.Put("hero.knight_m.idle", feet);
        ArtStage.Lamp(feet, Color.FromRgb(0xffe6c8), intensity: 0.3f, radiusInCells: 4.2f);

        var sprite = Art.Sprite(weapon);
        float drawnAngle = WeaponSizing.DrawnAngle(weapon);
        var hand = feet + new Vector2(2f, 5f);
        // HoldDistance is scaled by Cell because the hand and the point are in art pixels.
        float reach = WeaponSizing.HoldDistance(GripOffset, sprite, drawnAngle) * ArtStage.Cell;
        var sword = ArtStage.Put(sprite, hand + Vector2.FromAngle(Aim) * reach);
        // The picture has a slant of its own, so only the difference is turned: a weapon drawn at
        // 45 degrees turns by -20 to point at 25.
        sword.Transform.Rotation = Aim - drawnAngle;
        sword.SortingOrder = 1;
        Dress(sword, Rarity.Mythic);
    }

    private static void Dress(SpriteRenderer weapon, Rarity rarity)
    {
        weapon.Transform.LocalScale = Vector2.One * WeaponSizing.BaseScale(weapon.Sprite);
        // A random phase keeps the weapons from shimmering in step.
        RarityFx.Apply(weapon, rarity, phase: SharedRandom.Value);
        RarityAura.Set(weapon, rarity, AuraRadius);
    }
}
