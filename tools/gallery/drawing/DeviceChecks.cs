/*
 * Draws small arrangements whose colours can be worked out by hand and compares them with the
 * pixels read back. Build lays a grey floor under a dim ambient light, and nearly every expected
 * value starts from these two. The checks share the camera and the scene, so their order counts:
 * CheckGrading leaves post-processing switched off, and the later checks expect ungraded values.
 * Apart from CheckTargets, which reads its own target, they go through Expect.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>What only a graphics device can show, and so no test can: the numbers that come out of the programs.</summary>
internal static class DeviceChecks
{
    private const float Grey = 0.4f;
    private const float ContrastPivot = 0.12f;
    /// <summary>
    /// One and a half steps of an 8-bit channel, so a result may be rounded to the neighbouring
    /// level but not further.
    /// </summary>
    private const float Tolerance = 1.5f / 255f;

    [Scene("device-checks", "checks light, shadows, blending, grading and render targets by their pixels")]
    private static void Build()
    {
        var camera = Stage.Camera(Vector2.Zero, 320, 180);
        // One texture pixel covers 40 units, so the floor reaches beyond the view.
        var floor = Stage.Put(new Sprite(Texture.White, pixelsPerUnit: 1f / 40f), Vector2.Zero, DrawLayers.Floor);
        floor.Color = Color.White.Scaled(Grey);
        Stage.Ambient(Color.White, 0.4f);

        CheckTargets();
        CheckGrading(camera);
        CheckBlending(camera);
        CheckAtlas(camera);
        CheckLight(camera);
    }

    private static void CheckTargets()
    {
        var (source, target) = (new Texture(2, 2), new RenderTarget(2, 2, TargetFormat.HalfFloat));
        target.Clear(new Color(-2f, 0.5f, 300f));
        // Index 3 is the last of the four pixels. Red and blue lie outside 0 to 1, which a target
        // with 8-bit channels would cut off.
        Stage.Check(target.IsCreated && target.ReadBack()[3] == new Color(-2f, 0.5f, 300f), "a half-float target keeps any value");

        source.SetPixel(1, 1, Color.White);
        // Half the width, starting at the middle, spreads the right column of the source over the
        // whole target. Its lower pixel is clear and its upper one white, so two clear pixels come
        // first; a picture upside down would begin with white.
        target.CopyFrom(source, new Vector2(0.5f, 1f), new Vector2(0.5f, 0f));
        Color[] rightColumn = [Color.Clear, Color.Clear, Color.White, Color.White];
        Stage.Check(target.ReadBack().SequenceEqual(rightColumn), "a copy is scaled, moved and upright");

        target.Release();
        Stage.Check(!target.IsCreated && target.ReadBack()[3] == Color.Clear, "a released target starts clear");
    }

    private static void CheckGrading(Camera camera)
    {
        // Light is computed on squared display values: 0.4 squared is 0.16, times 0.4 is 0.064,
        // and the root of that is 0.253.
        float lit = Grey * MathF.Sqrt(0.4f);
        Graphics.PostProcessing = new PostProcessing { BloomIntensity = 1f, Filter = new Color(2f, 1f, 1f), Contrast = 50f };
        // The filter doubles red to 0.506, then a contrast of 50 stretches the distance from the
        // pivot by 1.5: 0.386 * 1.5 + 0.12 = 0.699. Bloom is on but must add nothing to this
        // floor.
        Expect(camera, Vector2.Zero, (2f * lit - ContrastPivot) * 1.5f + ContrastPivot, "filter and contrast work on display values");

        camera.UsesPostProcessing = false;
        Expect(camera, Vector2.Zero, lit, "an ambient light of 0.4 leaves 63 % of a floor's brightness");
    }

    private static void CheckBlending(Camera camera)
    {
        var pane = Stage.Put(new Sprite(new Texture(1, 1, [Color.Black]), pixelsPerUnit: 1f), Vector2.Zero, DrawLayers.FX);
        (pane.Material, pane.Color) = (Stage.Unlit, Color.White.WithAlpha(0.75f));
        // A black pane of alpha 0.75 leaves a quarter of the floor's light: 0.064 * 0.25 = 0.016,
        // whose root is 0.126.
        Expect(camera, Vector2.Zero, Grey * MathF.Sqrt(0.4f * 0.25f), "alpha blends light values");

        pane.Material = Stage.Additive;
        pane.Sprite!.Texture!.SetPixel(0, 0, Color.White.Scaled(0.6f));
        // The pane keeps its alpha of 0.75, so 0.36 * 0.75 = 0.27 is added to the floor's 0.064;
        // the root of 0.334 is 0.578.
        Expect(camera, Vector2.Zero, MathF.Sqrt(Grey * Grey * 0.4f + 0.36f * 0.75f), "a rewritten texture adds its light times its alpha");
        pane.Destroy();
    }

    private static void CheckAtlas(Camera camera)
    {
        const int LargeSide = 1500;
        var early = Pane(1, 0.2f, Vector2.Left);
        // Read before the large panes exist, so that the same pane can be checked again after they
        // have been added.
        Expect(camera, Vector2.Left, 0.2f, "a new texture shows");

        // Twelve greys from 1/12 to 1 at x = -5 to 6. The last is white and stands at (6, 2),
        // where the check for a full atlas reads it.
        SpriteRenderer[] large = [.. Enumerable.Range(1, 12).Select(number => Pane(LargeSide, number / 12f, new Vector2(number - 6f, 2f)))];
        Expect(camera, Vector2.Left, 0.2f, "it outlives the growth of the atlas");
        Expect(camera, new Vector2(6f, 2f), 1f, "a texture for which the atlas has no room shows too");

        large[0].Sprite!.Texture!.Destroy();
        // As large as the texture just destroyed, so it fits the room that one left.
        var heir = Pane(LargeSide, 0.6f, Vector2.Right);
        Expect(camera, Vector2.Right, 0.6f, "the room of a destroyed texture shows the one that comes after it");
        foreach (var pane in large.Append(early).Append(heir))
            pane.Sprite!.Texture!.Destroy();

        static SpriteRenderer Pane(int side, float grey, Vector2 place)
        {
            var texture = new Texture(side, side);
            texture.Edit().Fill(Color.White.Scaled(grey));
            // As many pixels per unit as the texture is wide, so each pane is one unit square
            // whatever its side.
            var pane = Stage.Put(new Sprite(texture, pixelsPerUnit: side), place, DrawLayers.FX);
            pane.Material = Stage.Unlit;
            return pane;
        }
    }

    private static void CheckLight(Camera camera)
    {
        // In the middle of an art pixel, so that the distances to the others are whole.
        var center = Vector2.Half / Sprite.ArtPixelsPerUnit;
        var lamp = Stage.Lamp(center, Color.White, 1f, 8f);
        Expect(camera, center + Vector2.Left * 4f, LitAt(4f, 1f), "a point light falls off as it should");

        var walls = new SceneObject("Walls") { Layer = Light.WallLayer!.Value }.Add<TileLayer>();
        // Solid cells from x = 1 to 3 and y = -2 to 2. The point 2 units right of the lamp lies
        // inside this wall, the one at 4 units behind it.
        foreach (var cell in new RectInt(1, -2, 2, 4))
            walls.SetTile(cell, new Tile(null) { IsSolid = true });
        (lamp.CastsShadows, lamp.ShadowStrength) = (true, 0.65f);
        Expect(camera, center + Vector2.Right * 2f, LitAt(2f, 1f), "the face of a wall stays lit");
        // A shadow strength of 0.65 leaves a share of 1 - 0.65 = 0.35 of the lamp's light; the
        // ambient part stays whole.
        Expect(camera, center + Vector2.Right * 4f, LitAt(4f, 0.35f), "a shadow takes away its strength");

        // Adds the lamp's share to the ambient 0.4 before taking the root. At half the outer
        // radius, square is 0.25 and the factor (1 - square) squared is 0.5625; at the radius
        // itself the lamp adds nothing.
        float LitAt(float distance, float share)
        {
            float square = MathF.Pow(distance / lamp.OuterRadius, 2f);
            return Grey * MathF.Sqrt(0.4f + share * 1.65f * MathF.Pow(1f - square, 2f) / (1f + 8f * lamp.Falloff * square));
        }
    }

    private static void Expect(Camera camera, Vector2 point, float red, string claim)
    {
        var pixel = Vector2Int.Floor(camera.WorldToScreen(point));
        // Compares red alone, which is enough because the scene is grey and the one tinted filter
        // changes red.
        Color shown = Graphics.ReadPicture().GetPixel(pixel.X, pixel.Y);
        Stage.Check(MathF.Abs(shown.R - red) <= Tolerance, $"{claim} ({shown.R:0.000} for {red:0.000})");
    }
}
