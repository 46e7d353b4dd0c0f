/*
 * Fills the gaps in a weapon's row: its sounds, projectile picture, glow and status each come from
 * the row if set, and otherwise from its archetype or element. It also plays two small cues, the
 * muzzle flash and the click for an empty energy bar. Nearly all of it is computed afresh from the
 * definition; the one thing remembered is the time of the last click.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Net;
using static Veyldrift.Data.WeaponArchetype;

namespace Veyldrift.CombatSystems;

/// <summary>What a weapon sounds and looks like when its row does not say so itself.</summary>
public static class WeaponFeedback
{
    private const float ClickGapSeconds = 0.25f;

    private static readonly Color s_EnergyColor = new(0.45f, 0.75f, 1f);

    /// <summary>
    /// In real seconds, and shared by the whole game rather than kept per weapon.
    /// </summary>
    private static double s_LastClick;

    public static bool IsHeavy(WeaponDef def) => def.Archetype is Greatsword or Axe or Hammer or Scythe;

    /// <summary>
    /// The element counts as well as the family, so a sword with the fire element is magic too.
    /// </summary>
    public static bool IsMagic(WeaponDef def) => def.Archetype is Staff or Wand or Tome || def.Element != Element.Physical;

    public static bool IsGun(WeaponDef def) => def.Archetype is Hexgun;

    public static string AttackSfx(WeaponDef def) => !string.IsNullOrEmpty(def.SfxKey) ? def.SfxKey : def.Archetype switch
    {
        Greatsword or Axe or Hammer or Scythe => "sfx.swing_heavy",
        Bow                                   => "sfx.bow",
        Crossbow                              => "sfx.crossbow",
        Staff or Wand or Tome                 => "sfx.magic_shot",
        Hexgun                                => "sfx.gun",
        _                                     => "sfx.swing",
    };

    /// <summary>
    /// Goes from the row's own key to the archetype and last to the element: a bow with the ice
    /// element still shoots an arrow, while a staff with it shoots an ice shard.
    /// </summary>
    public static string ProjectileKey(WeaponDef def) => !string.IsNullOrEmpty(def.ProjectileKey) ? def.ProjectileKey : def.Archetype switch
    {
        Axe      => "proj.throwing_axe",
        Bow      => "proj.arrow",
        Crossbow => "proj.bolt",
        Hexgun   => "proj.bullet",
        Throwing => "proj.dagger",
        _        => ProjectileKey(def.Element),
    };

    /// <summary>A weapon with no colour of its own, or with white, glows in that of its element.</summary>
    public static Color GlowOf(WeaponDef def)
    {
        var own = def.GlowColor.OrDefault(Color.White).WithAlpha(1f);
        // The small margin lets a colour that is white but for rounding count as white. A physical
        // weapon stays white, as it has no element colour to take.
        bool isWhite = own is { R: > 0.98f, G: > 0.98f, B: > 0.98f };
        return isWhite && def.Element != Element.Physical ? ElementColors.Of(def.Element) : own;
    }

    /// <summary>
    /// A status named in the row wins. Without one, a chance above 0 means the status of the
    /// element; with no chance either, there is none.
    /// </summary>
    public static StatusType StatusOf(WeaponDef def) =>
        def.Status != StatusType.None ? def.Status : def.StatusChance > 0f ? StatusRules.StatusOf(def.Element) : StatusType.None;

    public static void MuzzleFlash(Vector2 pos, Vector2 dir, Color color, float size, bool light)
    {
        CombatFx.Pop(pos, color, 0.15f * size, 0.6f * size, duration: 0.08f);
        CombatFx.Sparks(pos, color, count: 2, speed: 2.2f, duration: 0.15f, coneDeg: 50f, dir.Angle);
        if (light)
            Cue.LightFlash(pos, color, intensity: 1.1f, radius: 0.6f * size + 1.6f, seconds: 0.07f);
    }

    /// <summary>Holding fire without energy clicks now and then. Why is written over the hero.</summary>
    public static void NoEnergy(Vector2 pos)
    {
        // An online guest's own game says so, to nobody else.
        double now = Clock.PreciseRealTime;
        // A guest's turn leaves before the time is noted, so it does not use up the gap for the
        // click heard here. The gap allows at most four clicks a second.
        if (NetHooks.GuestTurn || now - s_LastClick < ClickGapSeconds)
            return;

        s_LastClick = now;
        Cue.Sfx("sfx.ui_click", pos, volume: 0.8f);
        CombatFx.Pop(pos, s_EnergyColor, fromSize: 0.1f, toSize: 0.35f, duration: 0.1f, additive: false);
    }

    /// <summary>
    /// Minus infinity makes the time since the last click infinite, so the next click is not held
    /// back, whatever the clock reads.
    /// </summary>
    internal static void ResetStatics() => s_LastClick = double.NegativeInfinity;

    private static string ProjectileKey(Element element) => element switch
    {
        Element.Fire      => "proj.fireball",
        Element.Ice       => "proj.ice_shard",
        Element.Lightning => "proj.lightning",
        Element.Poison    => "proj.poison",
        Element.Holy      => "proj.holy",
        Element.Shadow    => "proj.shadow",
        _                 => "proj.orb",
    };
}
