/*
 * Sends numbers and words to the floating text service and reads back the texts on screen, to
 * check how they are shortened, merged, stacked and dropped. A key ties a text to a body; without
 * one, numbers are matched by place. Most tests use the Hit helper, which varies amount, place and
 * key.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.FX;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class FloatingTextTests : FxTest
{
    /// <summary>
    /// Anything above zero shows at least 1, so 0.3 becomes "1". Thousands are shortened with one
    /// decimal where needed, as in 15500 to "15.5K", and zero, NaN and infinity show nothing.
    /// </summary>
    [Theory]
    [InlineData(FloatingKind.Hit,      0.3f,    "1")]
    [InlineData(FloatingKind.Hit,      9999.4f, "9999")]
    [InlineData(FloatingKind.Crit,     45f,     "45!")]
    [InlineData(FloatingKind.Crit,     15500f,  "15.5K")]
    [InlineData(FloatingKind.Heal,     30f,     "+30")]
    [InlineData(FloatingKind.Heal,     250000f, "+250K")]
    [InlineData(FloatingKind.HeroHurt, 0f,      null)]
    [InlineData(FloatingKind.Hit,      float.NaN, null)]
    [InlineData(FloatingKind.Hit,      float.PositiveInfinity, null)]
    internal void ANumberIsShort(FloatingKind kind, float amount, string? text)
    {
        Service.Text.Number(kind, default, amount);
        Assert.Equal(text is null ? [] : [text], Texts);
    }

    [Fact]
    public void BlowsThatFollowEachOtherOnOneSpotOrBodyMakeOneNumber()
    {
        Hit(12.4f, at: 0f);
        StepSeconds(0.2);
        // The sum is rounded, not its parts: 12.4 + 7.3 = 19.7 shows as 20, where 12 + 7 would be
        // 19. The blow at 0.7 stands alone, though it is only 0.2 from the one before.
        Hit(7.3f, at: 0.5f);
        Hit(5f, at: 0.7f);
        Assert.Equal(["20", "5"], Texts);

        // With a key the distance does not matter, so 1 and 2 become 3 across five units. After
        // 0.25 s the next blow starts a new number.
        Hit(1f, at: 0f, key: "foe");
        Hit(2f, at: 5f, key: "foe");
        StepSeconds(0.25);
        Hit(4f, at: 0f, key: "foe");
        Assert.Equal(["20", "5", "3", "4"], Texts);
    }

    [Fact]
    public void APoisonedBodyKeepsOneGrowingNumber()
    {
        // Ticks half a second apart still join, unlike plain hits, and ten times 3 gives 30. The
        // number outlives its last tick by half a second but not by a whole one.
        for (int tick = 0; tick < 10; tick++)
        {
            Service.Text.Number(FloatingKind.OverTime, default, 3f, Element.Poison, "foe");
            StepSeconds(0.5);
        }

        Assert.Equal(["30"], Texts);
        StepSeconds(0.5);
        Assert.Empty(Texts);
    }

    [Fact]
    public void TheSameWordsOverTheSameBodyAreSaidOnce()
    {
        // The repeat is dropped only for the same words on the same key: "Broken" is new, and the
        // third "Dodged" has no key. Empty words show nothing.
        Service.Text.Popup(default, "Dodged", Color.White, 1f, "hero");
        StepSeconds(0.3);
        Service.Text.Popup(default, "Dodged", Color.White, 1f, "hero");
        Service.Text.Popup(default, "Broken", Color.White, 1f, "hero");
        Fx.TextPopup(default, "Dodged", Color.White);
        Fx.TextPopup(default, "", Color.White);
        Assert.Equal(["Dodged", "Broken", "Dodged"], Texts);
    }

    [Fact]
    public void WordsThatSpringUpTogetherStandOneOverTheOther()
    {
        foreach (string word in (string[])["+12", "+2", "Key +1", "Ember Tonic"])
            Fx.TextPopup(default, word, Color.White);
        var heights = Shown("FxText").Select(text => text.Get<FloatingText>()!.Position.Y).Order().ToList();
        // Sorted by height, each word stands more than 0.4 above the one below it.
        Assert.All(heights.Zip(heights.Skip(1)), pair => Assert.True(pair.Second - pair.First > 0.4f));
    }

    [Fact]
    public void WordsAndNumbersOfOneMomentCanAllBeRead()
    {
        Hit(36f, at: 0f, key: "foe");
        Service.Text.Number(FloatingKind.Crit, default, 264f, key: "foe");
        Fx.TextPopup(default, "Blocked", Color.White);
        Hit(12f, at: 0.1f, key: "other");
        StepSeconds(0.2);

        var boxes = Shown("FxText").Select(Letters).ToList();
        // Compares each pair of texts once, in their places after 0.2 s of movement.
        for (int one = 0; one < boxes.Count; one++)
        {
            for (int other = 0; other < one; other++)
                Assert.False(boxes[one].Overlaps(boxes[other]), $"{one} lies on {other}");
        }

        // Lines have room above and below their letters.
        static Rect Letters(SceneObject text)
        {
            var (line, scale) = (text.Get<WorldText>()!.DrawnArea, text.Transform.LocalScale.X);
            var size = scale * new Vector2(line.Width, 0.5f * line.Height);
            return new(text.Transform.Position + scale * line.Center - size / 2f, size);
        }
    }

    [Fact]
    public void ThePlayerMaySwitchNumbersOffButNotWords()
    {
        Profile.Data.Settings.DamageNumbers = false;
        Hit(5f, at: 0f);
        Fx.TextPopup(default, "Dodged", Color.White);
        Assert.Equal(["Dodged"], Texts);

        // An online guest decides for its own screen.
        NetHooks.Active = true;
        // With a net game running, the number is made although the host has switched it off, but
        // on the layer for guests only. Words stay off that layer.
        Hit(5f, at: 0f);
        Assert.Equal(["5", "Dodged"], Texts.Order());
        List<SeatOwned> texts = [];
        Scene.FindAll(texts);
        Assert.All(texts, static text => Assert.Equal(text.IsDamageNumber, text.SceneObject.Layer == Layers.GuestOnly));
    }

    [Fact]
    public void TheOldestNumberMakesRoomAndAPauseHoldsThemAll()
    {
        // One more than the limit, each with its own key so that none merge. The amounts count up
        // from 1, so "1" is the oldest and must go.
        for (int number = 0; number <= FloatingTextSystem.MostLive; number++)
            Hit(number + 1f, at: number % 2 * 3f, key: number);
        Assert.Equal(FloatingTextSystem.MostLive, Texts.Count());
        Assert.DoesNotContain("1", Texts);

        Fake.Register<ITimeService>().Answers(nameof(ITimeService.IsPaused), true);
        var place = Shown("FxText")[0].Transform.Position;
        StepSeconds(0.2);
        Assert.Equal(place, Shown("FxText")[0].Transform.Position);
    }

    private void Hit(float amount, float at, object? key = null) =>
        Service.Text.Number(FloatingKind.Hit, new Vector2(at, 0f), amount, key: key);
}
