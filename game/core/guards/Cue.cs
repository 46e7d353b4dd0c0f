/*
 * Passes requests for effects, sound, notices and vibration on to the services that carry them
 * out. Methods without a result go through the guard's Tell, and those that return a scene object
 * go through Make and the guard's Ask; both skip a missing service and turn an exception into a
 * log line. Arguments travel as a tuple into a static lambda, so a call needs no closure. UiSound,
 * Tell and TellTo also depend on whose hero is acting, as Party reports it, and choose between
 * this device and the online partner.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.Core;

/// <summary>
/// What the player sees, hears and feels, asked for in one plain line from anywhere. A cue never fails: without its service, or with
/// an empty key, it does nothing.
/// </summary>
public static class Cue
{
    private const float UsualPulseSeconds = 0.05f;

    /// <summary>
    /// One guard serves audio, notices and haptics as well, so the tag alone tells the failures
    /// apart, as in "[FX] sfx failed". Only the first failure of a tag is logged.
    /// </summary>
    private static readonly Guard s_Guard = new("FX");

    /// <summary>
    /// Looked up anew at each use, so this class never holds on to a service that has since been
    /// replaced.
    /// </summary>
    private static IFxService? Effects => GameServices.Get<IFxService>();
    private static IAudioService? Audio => GameServices.Get<IAudioService>();

    public static void Sfx(string? key, Vector2? position = null, float volume = 1f, float pitchVariance = IAudioService.UsualPitchVariance)
    {
        if (!string.IsNullOrEmpty(key))
        {
            s_Guard.Tell(Audio, (key, position, volume, pitchVariance),
                static (audio, it) => audio.PlaySfx(it.key, it.position, it.volume, it.pitchVariance), "sfx");
        }
    }

    /// <summary>For the player who acts, and not for an online partner.</summary>
    public static void UiSound(string? key)
    {
        if (string.IsNullOrEmpty(key))
            return;

        // While the guest's hero acts, the sound is raised as a network cue in place of being
        // played here. It has no position, and its pitch does not vary.
        if (Party.IsGuestActing)
            NetHooks.Raise(new SoundCue(key, At: null, Volume: 1f, Pitch: 1f, Variance: 0f));
        else
            s_Guard.Tell(Audio, key, static (audio, key) => audio.PlayUi(key), "sfx.ui");
    }

    /// <summary>
    /// A null or empty key is not filtered out here but handed to the service.
    /// </summary>
    public static void Music(string? key, float fadeSeconds) =>
        s_Guard.Tell(Audio, (key, fadeSeconds), static (audio, it) => audio.PlayMusic(it.key, it.fadeSeconds), "music");

    /// <summary>
    /// Null comes back for an empty key, a missing service or a spawn that threw, so a caller must
    /// check the result before using it.
    /// </summary>
    public static SceneObject? Fx(
        string? key, Vector2 position, float rotation = 0f, float scale = 1f, Color? tint = null, Transform? follow = null) =>
        string.IsNullOrEmpty(key) ? null : Make((key, position, rotation, scale, tint, follow),
            static (fx, it) => fx.Spawn(it.key, it.position, it.rotation, it.scale, it.tint, it.follow), "fx.spawn");

    public static void Shake(float trauma) => s_Guard.Tell(Effects, trauma, static (fx, trauma) => fx.Shake(trauma), "fx.shake");

    public static void HitStop(float seconds) => s_Guard.Tell(Effects, seconds, static (fx, seconds) => fx.HitStop(seconds), "fx.hitstop");

    public static void SlowMo(float timeScale, float realSeconds) =>
        s_Guard.Tell(Effects, (timeScale, realSeconds), static (fx, it) => fx.SlowMo(it.timeScale, it.realSeconds), "fx.slowmo");

    /// <summary>
    /// A renderer that is gone is dropped before the service is asked, so a flash on a body that
    /// has just been destroyed is no logged failure.
    /// </summary>
    public static void Flash(SpriteRenderer? renderer, Color color, float seconds)
    {
        if (renderer.Exists())
            s_Guard.Tell(Effects, (renderer, color, seconds), static (fx, it) => fx.FlashSprite(it.renderer, it.color, it.seconds), "fx.flash");
    }

    public static void Dissolve(SpriteRenderer? renderer, float seconds, Color edge) => s_Guard.Tell(
        Effects, (renderer, seconds, edge), static (fx, it) => fx.DeathDissolve(it.renderer, it.seconds, it.edge), "fx.dissolve");

    public static void ScreenFlash(Color color, float seconds) =>
        s_Guard.Tell(Effects, (color, seconds), static (fx, it) => fx.ScreenFlash(it.color, it.seconds), "fx.screenflash");

    public static void ChromaticPulse(float intensity, float seconds) =>
        s_Guard.Tell(Effects, (intensity, seconds), static (fx, it) => fx.ChromaticPulse(it.intensity, it.seconds), "fx.chromatic");

    public static void LightFlash(Vector2 position, Color color, float intensity, float radius, float seconds) => s_Guard.Tell(
        Effects, (position, color, intensity, radius, seconds),
        static (fx, it) => fx.LightFlash(it.position, it.color, it.intensity, it.radius, it.seconds), "fx.lightflash");

    public static SceneObject? AttachLight(SceneObject? parent, Color color, float intensity, float radius, bool flicker = false) => Make(
        (parent, color, intensity, radius, flicker),
        static (fx, it) => fx.AttachLight(it.parent, it.color, it.intensity, it.radius, it.flicker), "fx.light");

    public static SceneObject? LootBeam(SceneObject? parent, Rarity rarity, bool isSet) =>
        Make((parent, rarity, isSet), static (fx, it) => fx.LootBeam(it.parent, it.rarity, it.isSet), "fx.lootbeam");

    public static void Shockwave(Vector2 position, Color color, float radius, float seconds) => s_Guard.Tell(
        Effects, (position, color, radius, seconds),
        static (fx, it) => fx.Shockwave(it.position, it.color, it.radius, it.seconds), "fx.shockwave");

    /// <summary>
    /// A lambda cannot capture an in parameter, so the throw has to travel as Tell's argument.
    /// </summary>
    public static void Debris(in DebrisThrow thrown) => s_Guard.Tell(Effects, thrown, static (fx, thrown) => fx.Debris(thrown), "fx.debris");

    /// <summary>
    /// Circle and line share one tag: once either has failed, a later failure of the other is not
    /// logged.
    /// </summary>
    public static SceneObject? TelegraphCircle(
        Vector2 center, float radius, float seconds, Color color, IPaced? attacker = null, bool follows = false) => Make(
        (center, radius, seconds, color, attacker, follows),
        static (fx, it) => fx.TelegraphCircle(it.center, it.radius, it.seconds, it.color, it.attacker, it.follows), "fx.telegraph");

    public static SceneObject? TelegraphLine(
        Vector2 from, Vector2 direction, float length, float width, float seconds, Color color, IPaced? attacker = null, bool follows = false) => Make(
        (from, direction, length, width, seconds, color, attacker, follows),
        static (fx, it) => fx.TelegraphLine(
            it.from, it.direction, it.length, it.width, it.seconds, it.color, it.attacker, it.follows), "fx.telegraph");

    public static void TextPopup(Vector2 position, string? text, Color color, float scale = 1f)
    {
        if (!string.IsNullOrEmpty(text))
        {
            s_Guard.Tell(Effects, (position, text, color, scale),
                static (fx, it) => fx.TextPopup(it.position, it.text, it.color, it.scale), "fx.text");
        }
    }

    /// <summary>A word in the player's language.</summary>
    /// <param name="minInterval">The same word is dropped if it comes again within so many real seconds.</param>
    public static void Popup(Vector2 position, string textKey, Color color, float scale = 1f, float minInterval = 0f)
    {
        // With no interval the throttle is not asked at all. Otherwise the text key alone
        // identifies the word, so the same word over two different bodies counts as a repeat and
        // the second is dropped.
        if (minInterval <= 0f || Throttle.Passes(textKey, minInterval))
            TextPopup(position, Loc.T(textKey), color, scale);
    }

    public static void Toast(string? text, Sprite? icon = null, Color? color = null)
    {
        if (!string.IsNullOrEmpty(text))
        {
            s_Guard.Tell(GameServices.Get<IUIService>(), (text, icon, color),
                static (ui, it) => ui.ShowToast(it.text, it.icon, it.color), "ui.toast");
        }
    }

    /// <summary>A notice for the player whose hero acts: what it says is no news for an online partner, who does not read it.</summary>
    public static void Tell(string? text, Sprite? icon = null, Color? color = null) => NetHooks.Unforwarded(() => Toast(text, icon, color));

    /// <summary>The same for the player of a certain hero.</summary>
    public static void TellTo(IPlayer? hero, string? text, Color? color = null)
    {
        // A partner's hero is told directly on the partner's own screen. If the partner is offline
        // or has no screen, the notice takes the local way below.
        if (Party.Friend.IsOnline && Party.IsFriend(hero) && Party.Friend.Screen is { } guest)
        {
            if (!string.IsNullOrEmpty(text))
                s_Guard.Tell(guest, (text, color), static (guest, it) => guest.ShowToast(it.text, it.color), "ui.toast.guest");
            // Returns even when the text was empty, so that a message meant for the partner never
            // falls through to this device.
            return;
        }

        // Makes the hero the acting one just for this notice; using ends that again even if the
        // call throws.
        using (Party.Act(hero))
            Tell(text, color: color);
    }

    /// <summary>Vibrates this device, or its pad.</summary>
    public static void Haptic(float strength01, float seconds = UsualPulseSeconds) => s_Guard.Tell(
        GameServices.Get<IHaptics>(), (strength01, seconds), static (haptics, it) => haptics.Pulse(it.strength01, it.seconds), "haptics");

    /// <summary>Vibrates by way of the effects service, which merges the pulses of a frame.</summary>
    public static void Vibrate(float strength01, float seconds) =>
        s_Guard.Tell(Effects, (strength01, seconds), static (fx, it) => fx.Vibrate(it.strength01, it.seconds), "fx.vibrate");

    /// <summary>
    /// Ask takes a single subject, so service, wish and maker are packed into one tuple, which lets
    /// the lambda stay static. The tuple itself is never null, which is why a missing service is
    /// tested here first; a maker that throws gives the neutral answer, null.
    /// </summary>
    private static SceneObject? Make<T>(T wish, Func<IFxService, T, SceneObject?> make, string tag) =>
        Effects is { } effects ? s_Guard.Ask((effects, wish, make), static it => it.make(it.effects, it.wish), tag, null) : null;
}
