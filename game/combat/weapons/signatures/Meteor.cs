/*
 * Drops a fireball from the upper left onto a marked spot, where it explodes and leaves burning
 * ground. Show puts it in the sky and draws the warning, Play moves it by Progress, and GoOff does
 * the damage. Burn must be set before it lands, because GoOff hands it to all three fire zones.
 */
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

internal sealed class Meteor : SignatureBlast
{
    private const float Radius = 2.6f;
    private const float TailLength = 1.6f;
    private const float DistanceToWall = 0.2f;

    private static readonly Vector2 s_Sky = new(-2.5f, 8f);
    private static readonly Color s_Warning = new(1f, 0.45f, 0.15f, 0.85f);
    private static readonly Color s_Tail = new(1f, 0.5f, 0.15f, 0.8f);
    private static readonly Color s_Fire = new(1f, 0.55f, 0.2f);

    /// <summary>One tick of the burning ground.</summary>
    public DamageInfo Burn { get; set; }

    protected override void OnCreated()
    {
        var glow = AddPart(ProceduralSprites.Glow, CombatMaterials.Additive, order: 44, s_Fire.WithAlpha(0.9f));
        glow.Transform.LocalScale = Vector2.One * 2.4f;
        var core = AddPart(ProceduralSprites.Disc, CombatMaterials.Additive, order: 45, new Color(1f, 0.85f, 0.55f));
        core.Transform.LocalScale = Vector2.One * 0.7f;
    }

    protected override void Show()
    {
        Transform.Position = At + s_Sky;
        // The circle has the radius of the explosion, so it shows just what will be hit.
        Cue.TelegraphCircle(At, Radius, seconds: 0.4f, s_Warning);
    }

    protected override void Play()
    {
        // Squaring makes the fall speed up: halfway through the time, three quarters of the way
        // are still left, and at 1 it is exactly on the spot.
        var place = At + s_Sky * (1f - Progress * Progress);
        Transform.Position = place;
        if (Progress < 0.98f)
            CombatFx.Streak(place, place + s_Sky.Normalized * TailLength, s_Tail, width: 0.32f, duration: 0.08f);
    }

    protected override void GoOff()
    {
        Explode(Radius, "fx.explosion");
        WeaponEffects.Zone(At, radius: 1.3f, duration: 3.5f, Burn, Color);
        // Two smaller fires lie opposite each other, 1.5 units from the middle, and overlap the
        // central one of 1.3. Clamping keeps them from burning behind a wall.
        var aside = Vector2.FromAngle(SharedRandom.Range(0f, 360f)) * 1.5f;
        WeaponEffects.Zone(CombatUtil.ClampToWalls(At, At + aside, DistanceToWall), radius: 0.9f, duration: 2.8f, Burn, Color);
        WeaponEffects.Zone(CombatUtil.ClampToWalls(At, At - aside, DistanceToWall), radius: 0.9f, duration: 2.8f, Burn, Color);

        Cue.ScreenFlash(new Color(1f, 0.6f, 0.25f, 0.22f), seconds: 0.12f);
        Cue.LightFlash(At, s_Fire, intensity: 3.5f, radius: 7f, seconds: 0.35f);
        CombatAudio.Play("sfx.explosion", At, volume: 1f, minInterval: 0.05f);
        Cue.Shake(0.45f);
    }
}
