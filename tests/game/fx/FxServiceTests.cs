/*
 * Checks where the effects service draws a line: between effects of the moment and a new scene,
 * and between what stays local and what a guest is told. A listener collects the cues meant for
 * the guest, so it has to exist before the effect is asked for.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class FxServiceTests : FxTest
{
    [Fact]
    public void AChangeOfSceneEndsWhatBelongsToTheMoment()
    {
        Fx.Spawn("fx.explosion", default);
        Fx.TelegraphCircle(default, 1f, 5f, Color.White);
        Fx.Debris(new(default, 1f, default, 5, Color.White, Color.White, Glows: false, Power: 1f, Spread: 0f));
        Fx.TextPopup(default, "Dodged", Color.White);
        Fx.Shake(1f);

        // Pooled or not, nothing of these kinds may still be active, and the shake must be gone.
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Results));
        Assert.Empty(new[] { "FxSprite", "TelegraphCircle", "Debris", "FxText" }.SelectMany(Shown));
        Assert.Equal(0f, Service.Feel.Trauma);
    }

    [Fact]
    public void AGuestIsToldOfEveryWishedShakeAndOfNoAutomaticOne()
    {
        var guest = new HeardCues();
        // A shake of zero sends no cue, and trauma added directly to the feel stays local.
        Fx.Shake(0f);
        Fx.Shake(0.3f);
        Service.Feel.AddTrauma(0.5f);
        Assert.Equal([new ShakeCue(0.3f)], guest.Of<ShakeCue>());
    }

    [Fact]
    public void TheAirThatTheHostCallsForIsTheGuestsToo()
    {
        var guest = new HeardCues();
        Fx.SetAmbient(AmbientKind.Embers, Color.White, enabled: true);
        Assert.Equal([new AmbienceCue(AmbientKind.Embers, Color.White, On: true)], guest.Of<AmbienceCue>());
    }

    [Fact]
    public void AnEffectIsMadeWhereOnlyTheGuestLooks()
    {
        var far = new Vector2(100f, 0f);
        Assert.Null(Fx.Spawn("fx.hit", far));
        // The camera sees only 15 units to each side, so x = 100 is skipped until the guest's
        // view, 95 to 105, covers it.
        NetHooks.GuestView = new Rect(95f, -5f, 10f, 10f);
        Assert.True(Fx.Spawn("fx.hit", far).Exists());
    }
}
