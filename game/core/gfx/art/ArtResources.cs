/*
 * Registers loaders with Resources under the names that Art, SpriteFeet and path look-ups ask for;
 * the loaders share one PictureSheets. The registry's loader unpacks its sheets together, then
 * cuts and groups the strips into stills and clips. The feet table is measured from that
 * registry's sprites, so asking for it loads the registry first. Pictures whose key is a path stay
 * out of the registry and are cut one by one on request.
 */
using System.Text;

namespace Veyldrift.Gfx;

/// <summary>Offers the forge's sheets as the resources that the game asks for. Nothing is unpacked before somebody does.</summary>
internal static class ArtResources
{
    internal static void ResetStatics()
    {
        if (PictureSheets.Open() is not { } sheets)
            return;

        Resources.AddSource(ArtRegistry.ResourceName, () => MakeRegistry(sheets));
        Resources.AddSource(SpriteFeet.ResourceName, MakeFeetTable);
        // Each such key gets two sources, one that yields a sprite and one that yields a texture.
        foreach (var picture in sheets.Strips.Where(strip => strip.IsResource))
        {
            Resources.AddSource(picture.Key, () => CutSprite(sheets, picture));
            Resources.AddSource(picture.Key, () => CutTexture(sheets, picture));
        }
    }

    private static ArtRegistry MakeRegistry(PictureSheets sheets)
    {
        var registry = new ArtRegistry
        {
            SpriteLitMaterial      = Shaders.MaterialOn(Shaders.SpriteLit, "SpriteLit"),
            SpriteUnlitMaterial    = Shaders.MaterialOn(Shaders.SpriteUnlit, "SpriteUnlit"),
            SpriteAdditiveMaterial = Shaders.MaterialOn(Shaders.SpriteAdditive, "SpriteAdditive"),
            FlashMaterial          = Shaders.MaterialOn(Shaders.SpriteFlash, "SpriteFlash"),
            AtmosphereMaterial     = Shaders.MaterialOn(Shaders.Atmosphere, "Atmosphere"),
            GodrayMaterial         = Shaders.MaterialOn(Shaders.LightShaft, "Godray"),
        };
        registry.Fonts.AddRange(FontLibrary.Keys.Select(key => new ArtRegistry.FontEntry(key, FontLibrary.Find(key))));

        // Waiting here lets the sheets unpack in parallel; the loop below would otherwise unpack
        // them one at a time.
        sheets.UnpackAhead().Wait();
        // GroupBy keeps the list's order, both of the keys and of the strips within a key, so a
        // clip's frames follow its lines.
        foreach (var picture in sheets.Strips.Where(strip => !strip.IsResource).GroupBy(strip => strip.Key))
            AddPicture(registry, sheets, picture);
        return registry;
    }

    /// <summary>
    /// The first strip alone decides speed, looping and blow. If any sheet is missing, the whole
    /// picture is left out, since a clip with a gap would shift its later frames and its blow.
    /// </summary>
    private static void AddPicture(ArtRegistry registry, PictureSheets sheets, IGrouping<string, PictureStrip> picture)
    {
        var first = picture.First();
        bool isClip = first.Fps > 0f;
        var frames = new List<Sprite>();
        foreach (var strip in picture)
        {
            var sheet = sheets.Sheet(strip.Sheet);
            if (!sheet.Exists())
                return;

            // Numbers run on across strips: after a strip of 4 frames, the next begins with
            // "key_4". Art.KeyOf cuts the number off again at the last underscore.
            for (int frame = 0; frame < strip.FrameCount; frame++)
                frames.Add(strip.Cut(sheet, frame, isClip ? $"{picture.Key}_{frames.Count}" : picture.Key));
        }

        if (isClip)
            registry.Anims.Add(new AnimClip { Key = picture.Key, Frames = [.. frames], Fps = first.Fps, Loop = first.Loop, Blow = first.Blow });
        else
            registry.Sprites.Add(new SpriteEntry(picture.Key, frames[0]));
    }

    private static string? MakeFeetTable()
    {
        if (Art.Registry is not { } registry)
            return null;

        var table = new StringBuilder();
        foreach (var sprite in registry.Sprites.Select(entry => entry.Sprite).Concat(registry.Anims.SelectMany(clip => clip.Frames)))
        {
            // Sprites without a gap are left out, because SpriteFeet takes 0 for a key it does not
            // find.
            if (sprite.Exists() && CountEmptyRows(sprite) is > 0 and var rows)
                table.Append(SpriteFeet.Key(sprite)).Append('\t').Append(rows).Append('\n');
        }

        return table.ToString();
    }

    /// <summary>From the bottom up to the first pixel that shows; a sprite without any has no feet, and so no gap.</summary>
    private static int CountEmptyRows(Sprite sprite)
    {
        var (sheet, area) = (sprite.Texture, sprite.Rect);
        for (int row = 0; sheet.Exists() && row < area.Height; row++)
        {
            for (int column = 0; column < area.Width; column++)
            {
                // Any alpha above 0 counts. With rows 0 and 1 clear and a pixel in row 2, the gap
                // is 2.
                if (sheet.GetPixel((int)area.X + column, (int)area.Y + row).A > 0)
                    return row;
            }
        }

        return 0;
    }

    private static Sprite? CutSprite(PictureSheets sheets, PictureStrip picture)
    {
        var sheet = sheets.Sheet(picture.Sheet);
        return sheet.Exists() ? picture.Cut(sheet, frame: 0, picture.Key) : null;
    }

    /// <summary>
    /// The sprite's own texture is the whole sheet, so the frame's pixels are copied into a texture
    /// of just its size.
    /// </summary>
    private static Texture? CutTexture(PictureSheets sheets, PictureStrip picture)
    {
        var sprite = CutSprite(sheets, picture);
        return sprite.Exists() ? new Texture(picture.FrameSize.X, picture.FrameSize.Y, sprite.GetPixels(), picture.Key) : null;
    }
}
