/*
 * Takes gameplay's requests for effects and hands each to the part that carries it out, such as
 * Feel, Sprites, Post or Telegraphs. Shake, ScreenFlash and ChromaticPulse also raise a cue
 * through NetHooks before they act, while Spawn tags its finished effect there. Shake and Spawn
 * leave a record with Explicit as well. Whatever returns a scene object may return null, so
 * callers must check before they use it.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.FX;

// What gameplay asks for. The guest of an online game replays what does not show in the scene itself.
public sealed partial class FxService
{
    public void HitStop(float seconds) => Feel.HitStop(seconds);

    public void Shake(float trauma)
    {
        // Written as a negation so that NaN is turned away along with zero and negative numbers,
        // before anything is raised or recorded.
        if (!(trauma > 0f))
            return;

        NetHooks.Raise(new ShakeCue(trauma));
        Explicit.RecordTrauma(trauma);
        Feel.AddTrauma(trauma);
    }

    public void SlowMo(float timeScale, float realSeconds) => Feel.SlowMo(timeScale, realSeconds);

    public void FlashSprite(SpriteRenderer? renderer, Color color, float seconds) => Sprites.Flash(renderer, color, seconds);

    public void ScreenFlash(Color color, float seconds)
    {
        NetHooks.Raise(new FlashCue(color, seconds));
        Overlay.Flash(color, seconds);
    }

    public void ChromaticPulse(float intensity, float seconds)
    {
        NetHooks.Raise(new ChromaCue(intensity, seconds));
        Post.PulseChroma(intensity, seconds);
    }

    public void TextPopup(Vector2 position, string? text, Color color, float scale = 1f) => Text.Popup(position, text, color, scale);

    public SceneObject? Spawn(
        string? fxKey, Vector2 position, float rotationDeg = 0f, float scale = 1f, Color? tint = null, Transform? follow = null)
    {
        if (string.IsNullOrEmpty(fxKey))
            return null;

        // Recorded before the spawner is asked, so the request counts even if no effect comes of
        // it. An empty key leaves no record.
        Explicit.RecordSpawn(fxKey, position);
        var effect = Spawner.Spawn(new FxRequest(fxKey, position, rotationDeg, scale, tint, follow));
        NetHooks.TagGuestEffect(effect);
        return effect;
    }

    public void LightFlash(Vector2 position, Color color, float intensity, float radius, float seconds) =>
        Flashes.Flash(position, color, intensity, radius, seconds);

    public SceneObject? AttachLight(SceneObject? parent, Color color, float intensity, float radius, bool flicker = false)
    {
        // Without a living parent the light hangs in the world object, at that object's own
        // position.
        var holder = parent.OrNone() ?? m_World;
        var light = Pool.Spawn(Templates.AttachedLight, holder.Transform.Position, parent: holder);
        if (!light.Exists())
            return null;

        // A light from the pool may still have the place, turn and size of its last use. These are
        // local values, so it ends up exactly on its holder.
        light.Transform.LocalPosition = default;
        light.Transform.LocalRotation = 0f;
        light.Transform.LocalScale = Vector2.One;
        light.Get<AttachedLightFx>().OrNone()?.Configure(color, intensity, radius, flicker);
        // Gets the parent that was asked for and not the holder: a light that fell back to the
        // world is bound to null.
        HeroBound.Set(light, parent.OrNone()?.Transform);
        return light;
    }

    /// <summary>
    /// Falls back to the world object in the same way as AttachLight.
    /// </summary>
    public SceneObject? LootBeam(SceneObject? parent, Rarity rarity, bool isSet) =>
        LootBeamFx.Create(Templates.LootBeam, parent.OrNone() ?? m_World, rarity, isSet).OrNone()?.SceneObject;

    public SceneObject? TelegraphCircle(
        Vector2 center, float radius, float duration, Color color, IPaced? attacker = null, bool follows = false) =>
        Telegraphs.Circle(center, radius, duration, color, attacker, follows);

    public SceneObject? TelegraphLine(
        Vector2 from, Vector2 direction, float length, float width, float duration, Color color, IPaced? attacker = null, bool follows = false) =>
        Telegraphs.Line(from, direction, length, width, duration, color, attacker, follows);

    public void DeathDissolve(SpriteRenderer? renderer, float seconds, Color edgeColor) => Sprites.Dissolve(renderer, seconds, edgeColor);

    /// <summary>
    /// Implemented for the interface alone, because Debris already names the member of this class
    /// on which Burst and Ring are called, and a public method could not share that name.
    /// </summary>
    void IFxService.Debris(DebrisThrow thrown) => Debris.Burst(thrown);

    public void Shockwave(Vector2 position, Color color, float radius, float seconds) => Debris.Ring(position, color, radius, seconds);

    public void Vibrate(float strength01, float seconds) => Feel.Vibrate(strength01, seconds);

    public void ShowWound(IPlayer hero, Wound wound) => Feedback.ShowWound(hero, wound);
}
