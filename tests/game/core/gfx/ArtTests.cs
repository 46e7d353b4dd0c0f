/*
 * Checks how Art looks up sprites and clips, and what it shows and logs when there is nothing to
 * find. The constructor puts an empty registry behind the resource name, and a test fills it
 * before its first lookup. Probing calls such as TrySprite stay silent, while Sprite answers a
 * missing key with the placeholder and a warning.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class ArtTests : GameTest
{
    private readonly ArtRegistry m_Registry = new();
    private readonly Sprite m_Still = new(Texture.White);
    private readonly Sprite m_Frame = new(Texture.White);

    public ArtTests() => Resources.AddSource(ArtRegistry.ResourceName, () => m_Registry);

    [Fact]
    public void AStillGoesBeforeAClipAndALaterEntryBeforeAnEarlierOne()
    {
        var both = new AnimClip { Key = "both", Frames = [m_Frame] };
        // The last entry has no sprite, so it must not displace m_Still, which in turn wins over
        // the earlier m_Frame.
        m_Registry.Sprites.AddRange([new("both", m_Frame), new("both", m_Still), new("both", null)]);
        m_Registry.Anims.AddRange([both, new() { Key = "clip", Frames = [m_Frame, m_Still] }]);

        // A key that has only a clip gives the clip's first frame as its sprite.
        Assert.Equal((m_Still, m_Frame, m_Frame), (Art.Sprite("both"), Art.Sprite("clip"), Art.TrySprite("clip")));
        Assert.True(Art.HasSprite("clip") && Art.HasAnim("clip"));
        Assert.Same(both, Art.AnimOr("both", "clip"));
        Assert.Same(both, Art.AnimOr("none", "both"));
        Assert.Empty(Warnings);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("frameless")]
    [InlineData("Still")]
    public void ProbingFindsNothingAndSaysNothing(string? key)
    {
        // Neither the entry with the empty key nor the clip without frames may be found, and
        // "Still" differs from "still" by case.
        m_Registry.Sprites.AddRange([new("", m_Still), new("still", m_Still)]);
        m_Registry.Anims.Add(new AnimClip { Key = "frameless" });

        Assert.False(Art.HasSprite(key) || Art.HasAnim(key) || Art.TrySprite(key).Exists());
        Assert.Null(Art.Anim(key));
        Assert.Empty(Warnings);
    }

    [Fact]
    public void AMissingKeyIsReportedOnceAndShownAsAChecker()
    {
        // Both lookups of "lost" share one warning, and a null key gets the checker without any.
        Assert.All([Art.Sprite("lost"), Art.Sprite("lost"), Art.Sprite(null)], sprite => Assert.Same(Art.Placeholder, sprite));
        Assert.Equal(["[Art] Missing key: lost"], Warnings);
        Assert.Equal(Vector2.Half, Art.Placeholder.Bounds.Size);

        Color32 magenta = new(255, 0, 255), purple = new(30, 0, 30);
        Assert.Equal([magenta, purple, purple, magenta], Art.Placeholder.Texture!.GetPixels(new(0, 0, 2, 2)));
    }

    [Fact]
    public void WithoutARegistryThereIsOneWarningAndOnlyTheChecker()
    {
        // Takes the place of the source set in the constructor, before anything has asked for the
        // registry.
        Resources.AddSource<ArtRegistry>(ArtRegistry.ResourceName, () => null);

        Assert.Null(Art.Registry);
        Assert.False(Art.HasSprite("prop.torch") || Art.Font("main").Exists());
        // The registry, the sprite and the font have been asked for by now, with one warning
        // between them.
        Assert.StartsWith("[Art] ", Assert.Single(Warnings));
        Assert.Same(Art.Placeholder, Art.Sprite("prop.torch"));
        Assert.Equal(0, SpriteFeet.GapPixels(m_Still));
    }
}
