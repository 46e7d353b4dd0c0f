/*
 * Builds objects on the host's side, lets the mirror run and compares the copies in the view with
 * the originals. Settle steps the game long enough for changes to cross MirrorTrip's network and
 * be shown, and Copy settles before it looks up the counterpart. A change made to an original can
 * therefore be checked only after another Settle or Copy. The constructor begins a fresh trip for
 * each test, so the counts of nodes start from nothing.
 */
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Game.Tests;

/// <summary>A host's scene and the copy of it that its guest sees, side by side.</summary>
public sealed class MirrorViewTests : GameTest
{
    private readonly MirrorTrip m_Trip;

    public MirrorViewTests() => m_Trip = MirrorTrip.Begin();

    [Fact]
    public void ASpriteOfTheRunComesWithItsPictureAndMaterial()
    {
        // The texture is made here from six pixels and not loaded, so the pixels themselves have
        // to arrive; the sprite shows 2 by 2 of its 3 by 2.
        var texture = new Texture(3, 2, [Color.White, default, Color.Black, default, new Color32(1, 2, 3, 4), default], "drawn");
        var sprite = new Sprite(texture, new Rect(1f, 0f, 2f, 2f), new Vector2(0.5f, 0f), 8f, new SpriteBorder(1f)) { Name = "part" };
        sprite.SetExtraTexture("_GearMask", Texture.White);
        var original = new SceneObject("Thing", null, new Vector2(2f, 3f)).Add<SpriteRenderer>();
        original.Sprite = sprite;
        original.Color = new Color32(10, 20, 30, 40);
        original.FlipX = true;
        original.DrawMode = SpriteDrawMode.Tiled;
        original.Size = new Vector2(4f, 1f);
        original.SortingOrder = -7;
        original.Transform.LocalRotation = 90f;
        original.Transform.LocalScale = new Vector2(2f, 0.5f);
        original.Material = new Material(Shaders.SpriteUnlit, "glow");
        original.Material.Set(SpriteProperties.Intensity, 2f);
        var block = new PropertyBlock();
        block.Set(SpriteProperties.FlashAmount, 0.5f);
        original.WriteBlock(block);

        var copy = Copy(original);
        Assert.Equal(new Vector2(2f, 3f) + MirrorTrip.Offset, copy.Transform.Position);
        Assert.Equal(90f, copy.Transform.Rotation, 0.01f);
        Assert.Equal(new Vector2(2f, 0.5f), copy.Transform.LocalScale);
        Assert.Equal(texture.Pixels.ToArray(), copy.Sprite!.Texture!.Pixels.ToArray());
        Assert.Equal((sprite.Rect, sprite.Pivot, sprite.PixelsPerUnit), (copy.Sprite.Rect, copy.Sprite.Pivot, copy.Sprite.PixelsPerUnit));
        Assert.Equal(sprite.Border, copy.Sprite.Border);
        Assert.NotNull(copy.Sprite.GetExtraTexture("_GearMask"));
        Assert.Equal(original.Color, copy.Color);
        Assert.True(copy.FlipX);
        Assert.Equal((SpriteDrawMode.Tiled, original.Size, -7), (copy.DrawMode, copy.Size, copy.SortingOrder));
        Assert.Equal(Shaders.SpriteUnlit, copy.Material.Program);
        Assert.Equal(2f, copy.Material.GetFloat(SpriteProperties.Intensity));
        copy.ReadBlock(block);
        Assert.Equal(0.5f, block.GetFloat(SpriteProperties.FlashAmount));

        // The copy is not fetched again, so switching off and removing the block must reach a
        // renderer that exists already.
        original.Enabled = false;
        original.RemoveBlock();
        Settle();
        Assert.False(copy.Enabled);
        Assert.False(copy.HasBlock);

        original.SceneObject.Destroy();
        Settle();
        // The thing was the only object mirrored, so no node may be left behind.
        Assert.Equal(0, m_Trip.View.NodeCount);
    }

    [Fact]
    public void TextsAndLightsLookTheSame()
    {
        var text = new SceneObject("Sign", null, new Vector2(1f, 1f)).Add<WorldText>();
        text.Text = "Привет";
        text.Alignment = TextAlignment.Bottom;
        text.Style = TextStyle.Bold;
        text.BoxSize = new Vector2(4f, 2f);
        text.Size = 5f;
        text.Wraps = text.IsRich = false;
        text.Color = Color.Black;
        var light = new SceneObject("Torch").Add<Light>();
        light.Color = new Color32(200, 100, 50);
        light.Intensity = 1.5f;
        light.OuterRadius = 6f;
        light.Falloff = 0.25f;
        light.CastsShadows = true;

        var copy = Copy(text);
        Assert.Equal("Привет", copy.Text);
        Assert.Equal((text.Alignment, text.Style, text.BoxSize, text.Size), (copy.Alignment, copy.Style, copy.BoxSize, copy.Size));
        Assert.False(copy.Wraps || copy.IsRich);
        Assert.Equal(Color.Black, copy.Color);
        text.Text = "Ворота";
        Assert.Equal("Ворота", Copy(text).Text);

        var shine = Copy(light);
        Assert.Equal((light.Color, light.Intensity, light.OuterRadius, light.Falloff), (shine.Color, shine.Intensity, shine.OuterRadius, shine.Falloff));
        Assert.True(shine.CastsShadows);
    }

    /// <summary>The sign is older than the guest's arrival.</summary>
    [Fact]
    public void SignsAreReadInTheGuestsLanguageAndNamesStay()
    {
        var sign = new SceneObject("Sign").Add<WorldText>();
        // Two phrases in one text: each has to be found and translated within the whole, while the
        // line break and the size tags stay.
        sign.Text = $"{Loc.T("ui.player.no_potion")}\n<size=70%>{Loc.T("ui.player.flask_empty")}</size>";
        var name = new SceneObject("Name").Add<WorldText>();
        name.Text = Loc.T("item.hood.name");
        // Switched on here only after the sign was written, so phrases from before must be
        // recognised too.
        Loc.Remember = true;
        // This text is a phrase of the game as well, so unless noted as a name it could be
        // translated like the sign.
        Loc.NoteName(name.Text);
        Step(2);

        Loc.SetLanguage(Language.Spanish);
        Assert.Equal($"{Loc.T("ui.player.no_potion")}\n<size=70%>{Loc.T("ui.player.flask_empty")}</size>", Copy(sign).Text);
        Assert.Equal(name.Text, Copy(name).Text);
        // Shows that Spanish has other words for it; otherwise the name would look untouched even
        // if it had been translated.
        Assert.NotEqual(name.Text, Loc.T("item.hood.name"));
    }

    [Fact]
    public void TilesFollowEveryChange()
    {
        var layer = new SceneObject("Floor").Add<TileLayer>();
        var tile = new Tile(new Sprite(Texture.White)) { AllowsOverrides = true };
        // One cell lies far to the left, so that negative and distant coordinates are covered.
        layer.SetTiles([new(0, 0), new(1, 0), new(-40, 3)], [tile, tile, tile]);
        layer.SetColor(new(1, 0), new Color32(255, 0, 0));
        var turned = Matrix2D.From(new Vector2(0.25f, 0f), 90f, Vector2.One);
        layer.SetMatrix(new(0, 0), turned);

        Settle();
        var copy = m_Trip.View.SceneObject.GetInChildren<TileLayer>()!;
        Assert.Equal(3, copy.TileCount);
        Assert.Equal(new Color32(255, 0, 0), (Color32)copy.GetColor(new(1, 0)));
        // Compares where the point (1, 1) lands and not the matrices themselves, with a hundredth
        // to spare for rounding.
        Assert.Equal(turned.Point(Vector2.One).X, copy.GetMatrix(new(0, 0)).Point(Vector2.One).X, 0.01f);

        layer.SetTile(new(1, 0), null);
        layer.SetTile(new(5, 5), tile);
        Settle();
        // The layer found before is used again: it must lose one cell and gain another in place.
        Assert.Null(copy.GetTile(new(1, 0)));
        Assert.True(copy.GetTile(new(5, 5)).Exists());
    }

    [Fact]
    public void OnlyTilesThatMoveForTheHostMove()
    {
        var layer = new SceneObject("Floor").Add<TileLayer>();
        var lava = ProceduralArt.LiquidAnim(LiquidStyle.Lava, mask: 0, variant: 0);
        layer.SetTile(new(0, 0), RuntimeAnimatedTile.Get(lava, Color.White, fps: 4f, synced: true));
        // A single frame stands still for the host, so the guest must get a plain tile although
        // the picture belongs to an animation.
        layer.SetTile(new(1, 0), new Tile(Art.Anim("tile.kit_crypts.mass")!.Frames[0]));

        Settle();
        var copy = m_Trip.View.SceneObject.GetInChildren<TileLayer>()!;
        Assert.IsType<AnimatedTile>(copy.GetTile(new(0, 0)));
        Assert.IsType<Tile>(copy.GetTile(new(1, 0)));
    }

    [Fact]
    public void MembersOfAGroupGoWithIt()
    {
        var outer = new SceneObject("Outer").Add<SortingGroup>();
        var inner = new SceneObject("Inner", outer.SceneObject, Vector2.One).Add<SortingGroup>();
        inner.SortingOrder = 4;
        // The position given to a new object is in the world: with Inner at (1, 1) the member is
        // still at (2, 2) and not at (3, 3), and its copy must agree.
        var member = new SceneObject("Member", inner.SceneObject, new Vector2(2f, 2f)).Add<SpriteRenderer>();
        member.Sprite = new Sprite(Texture.White);

        var copy = Copy(member);
        // The nearest group counts, so the copy must find Inner's 4 and not the order of Outer.
        Assert.Equal(4, SortingGroup.Around(copy.SceneObject)!.SortingOrder);
        Assert.Equal(new Vector2(2f, 2f) + MirrorTrip.Offset, copy.Transform.Position);

        outer.SceneObject.Active = false;
        Settle();
        Assert.False(copy.SceneObject.IsActiveInScene);

        // Only Outer is destroyed; what is below it goes too, so no node may remain.
        outer.SceneObject.Destroy();
        Settle();
        Assert.False(copy.Exists());
        Assert.Equal(0, m_Trip.View.NodeCount);
    }

    private T Copy<T>(T original) where T : Component
    {
        Settle();
        return m_Trip.CopyOf(original)!.SceneObject.Get<T>()!;
    }

    /// <summary>Until the guest has seen all that has happened.</summary>
    private void Settle() => Step(40);
}
