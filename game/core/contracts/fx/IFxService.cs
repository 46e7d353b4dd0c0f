using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>All visual feedback. The objects it returns are pooled: a caller may keep a light or a beam, but no other.</summary>
public interface IFxService
{
    void HitStop(float seconds);

    /// <summary>Trauma runs from 0 to 1 and adds up.</summary>
    void Shake(float trauma);

    void SlowMo(float timeScale, float realSeconds);

    void FlashSprite(SpriteRenderer? renderer, Color color, float seconds);

    void ScreenFlash(Color color, float seconds);

    void ChromaticPulse(float intensity, float seconds);

    void TextPopup(Vector2 position, string? text, Color color, float scale = 1f);

    SceneObject? Spawn(
        string? fxKey, Vector2 position, float rotationDeg = 0f, float scale = 1f, Color? tint = null, Transform? follow = null);

    void LightFlash(Vector2 position, Color color, float intensity, float radius, float seconds);

    SceneObject? AttachLight(SceneObject? parent, Color color, float intensity, float radius, bool flicker = false);

    SceneObject? LootBeam(SceneObject? parent, Rarity rarity, bool isSet);

    /// <param name="attacker">None for one that runs in game time.</param>
    /// <param name="follows">It moves with the attacker, who strikes from where he stands by then.</param>
    SceneObject? TelegraphCircle(
        Vector2 center, float radius, float duration, Color color, IPaced? attacker = null, bool follows = false);

    /// <inheritdoc cref="TelegraphCircle"/>
    SceneObject? TelegraphLine(
        Vector2 from, Vector2 direction, float length, float width, float duration, Color color, IPaced? attacker = null, bool follows = false);

    void DeathDissolve(SpriteRenderer? renderer, float seconds, Color edgeColor);

    void Debris(DebrisThrow thrown);

    void Shockwave(Vector2 position, Color color, float radius, float seconds);

    void Vibrate(float strength01, float seconds);

    /// <summary>For a hero of this device.</summary>
    void ShowWound(IPlayer hero, Wound wound);

    void SetAmbient(AmbientKind kind, Color tint, bool enabled);

    void SetBiomeLighting(BiomeDef? biome);

    void SetHubLighting();

    /// <summary>Lets the day break over the town: 0 is its usual night. Entering a place makes it night again.</summary>
    void SetMorning(float amount01);

    /// <summary>Darkens the scene for the length of an encounter.</summary>
    void SetEncounterGloom(float amount01, float seconds);
}
