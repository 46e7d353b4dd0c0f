/*
 * Fills ContentDB.WeaponOptions with the options that a dropped weapon can carry. Register makes
 * one Option call per row, and Option adds the row and then hands over its name and description
 * under the same id. A row holds factors and bonuses, along with the Kinds and Requires that
 * WeaponOptionDef.Fits checks; many of those tests turn away weapons that already have the effect.
 */
#nullable enable

using static Veyldrift.Data.AttackKind;
using static Veyldrift.Data.WeaponSignature;

namespace Veyldrift.Data;

internal static class WeaponOptionRows
{
    /// <summary>
    /// Bouncing, Piercing and Splitting share this one array, so another kind here opens all three
    /// to it. Lob, Boomerang and Beam are outside it.
    /// </summary>
    private static readonly AttackKind[] s_Shots = [Shoot, Charge];
    private static readonly AttackKind[] s_Melee = [Swing, Thrust, Slam];

    public static void Register()
    {
        Option("Bouncing", "Shots ricochet off walls twice.", new()
        {
            Id = "bouncing", Weight = 1, Kinds = s_Shots,
            AddBounce = 2,
            Requires = weapon => weapon.Bounce < 2 && weapon.Signature is not (Railgun or Orbit or Recall or Mine),
        });
        Option("Piercing", "Shots pass through two more foes.", new()
        {
            Id = "piercing", Weight = 1, Kinds = s_Shots,
            AddPierce = 2,
            Requires = weapon => weapon.Pierce < 4 && weapon.Signature is not (Railgun or Orbit or Recall or Mine),
        });
        // The test stops at 0.45, below the 0.55 granted, so a weapon that fits gains more than
        // 0.1.
        Option("Seeking", "Shots curve toward foes.", new()
        {
            Id = "seeking", Weight = 1, Kinds = [Shoot, Charge, Boomerang],
            MinHoming = 0.55f,
            Requires = weapon => weapon.Homing < 0.45f && weapon.Signature is not (Railgun or Orbit),
        });
        // A Lob weapon fits with any AoeRadius, since the first half of the test is enough. Shoot
        // and Charge weapons fit only with no radius of their own and at most three projectiles.
        Option("Explosive", "Shots burst on impact. If they did anyway, they burst wider.", new()
        {
            Id = "explosive", Weight = 1, Kinds = [Shoot, Charge, Lob],
            MinAoe = 1.1f, AoeMult = 1.35f, DamageMult = 0.9f, EndsAtFirstHit = true,
            Requires = weapon => weapon.Attack == Lob
                || (weapon.AoeRadius <= 0 && weapon.ProjectileCount < 4 && weapon.Signature is not (Railgun or Orbit)),
        });
        // The gain shrinks as shots are added. One shot becomes 2 x 0.8 = 1.6 shots' worth of
        // damage, four become 5 x 0.8 = 4, no more than before. Five would lose, 6 x 0.8 = 4.8,
        // and the test refuses them.
        Option("Twin", "Fires one extra shot.", new()
        {
            Id = "twin", Weight = 1, Kinds = [Shoot, Charge, Lob, Boomerang],
            AddProjectiles = 1, DamageMult = 0.8f,
            Requires = weapon => weapon.ProjectileCount < 5 && weapon.Signature != Railgun,
        });
        // With no Kinds it is open to every kind; only weapons whose pace is set by the returning
        // throw are refused. Damage over time rises by about 15%: 0.85 x 1.35 = 1.1475.
        Option("Rapid", "Attacks a third faster, hits a little softer.", new()
        {
            Id = "rapid", Weight = 0.8f,
            DamageMult = 0.85f, RateMult = 1.35f,
            Requires = weapon => !weapon.IsHeldUpByFlight,
        });
        Option("Splitting", "Shots burst into three shards on hit.", new()
        {
            Id = "splitting", Weight = 0.8f, Kinds = s_Shots,
            SplitCount = 3,
            Requires = weapon => weapon.ProjectileCount <= 3 && weapon.SplitCount < 1 && weapon.Signature != Railgun,
        });
        Option("Chaining", "Hits arc to two nearby foes.", new()
        {
            Id = "chaining", Weight = 0.8f, Kinds = [Shoot, Charge, Beam],
            ChainCount = 2,
            Requires = weapon => weapon.ProjectileCount <= 3 && weapon.ChainCount < 2 && weapon.Signature != Railgun,
        });
        Option("Sweeping", "Wider, longer strikes.", new()
        {
            Id = "sweeping", Weight = 1, Kinds = s_Melee,
            ArcMult = 1.4f, RangeMult = 1.12f, AoeMult = 1.3f,
        });
        Option("Quaking", "Every strike sends out a shockwave.", new()
        {
            Id = "quaking", Weight = 1, Kinds = s_Melee,
            ShockwaveRadius = 1.6f,
            Requires = weapon => weapon.ShockwaveRadius < 1.6f && weapon.Signature != Lash,
        });
        Option("Crescent", "Strikes release a flying slash.", new()
        {
            Id = "crescent", Weight = 1, Kinds = [Swing, Thrust],
            WaveDamage = 0.6f,
            Requires = weapon => weapon.WaveDamage < 0.6f && weapon.Signature != Lash,
        });
        Option("Bloodthirsty", "Heals a little of the damage dealt.", new()
        {
            Id = "bloodthirsty", Weight = 0.8f, Kinds = [Swing, Thrust, Slam, Beam],
            Lifesteal = 0.025f,
            Requires = weapon => weapon.Lifesteal < 0.025f,
        });
        // Damage over time barely moves, as 1.18 x 0.88 is about 1.04; the real gain is knockback.
        Option("Brutal", "Heavier, slower blows that hurl foes away.", new()
        {
            Id = "brutal", Weight = 0.8f, Kinds = [Swing, Thrust, Slam, Lob],
            DamageMult = 1.18f, RateMult = 0.88f, KnockbackMult = 1.8f,
        });
        Option("Warding", "Strikes deflect enemy bolts.", new()
        {
            Id = "warding", Weight = 0.8f, Kinds = s_Melee,
            GrantDeflect = true,
            Requires = weapon => !weapon.CanDeflect,
        });
    }

    private static void Option(string name, string desc, WeaponOptionDef option)
    {
        ContentDB.WeaponOptions.Add(option);
        ContentDB.WeaponOptions.Text(option.Id, name, desc);
    }
}
