/*
 * Checks that a rolled option pays off: a weapon carrying it must deal strictly more damage to the
 * same foes than the same weapon without it. A test hands MoreWith an option id and a scene, which
 * is a callback that places the foes. MoreWith picks the weapons the option fits and runs DamageOf
 * twice for each, plain and rolled. DamageOf builds the scene, plays the weapon and clears up
 * again, because the runs of one test share m_Foes, m_Wall and the shots in flight.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>Every weapon that drops, with every option that can be rolled on it, beside the same weapon without.</summary>
public sealed class WeaponOptionTests : WeaponTest
{
    private readonly Fake m_Enemies;
    private readonly List<Health> m_Foes = [];
    private SceneObject? m_Wall;

    public WeaponOptionTests()
    {
        ContentDB.EnsureInitialized();
        GameServices.Register<IProjectileService>(Shots);
        m_Enemies = Fake.Register<IEnemyService>();
    }

    private delegate void Scene(float far, WeaponDef weapon);

    [Fact]
    public void BouncingShotsComeBackFromAWall() => MoreWith("bouncing", (_, _) =>
    {
        m_Wall = AddWall(1.2f, -3f, 1f, 6f);
        // The five foes stand behind the hero, who aims right, so a shot must come back to meet
        // them. The bound of 1.3 leaves room for float error around the last one at 1.2.
        for (float y = -1.2f; y < 1.3f; y += 0.6f)
            AddTarget(-0.7f, y);
    });

    [Fact]
    public void PiercingShotsReachMoreFoesInALine() => MoreWith("piercing", (_, _) =>
    {
        for (int i = 0; i < 9; i++)
            AddTarget(1f + 0.65f * i, 0f);
    });

    /// <summary>
    /// The foe stands off the line of aim: without homing, a range of 10 puts it at (6, 1.5) and a
    /// range of 4 at (2.4, 1).
    /// </summary>
    [Fact]
    public void SeekingShotsTurnToAFoeBesideTheirWay() => MoreWith("seeking", (far, weapon) =>
    {
        // What turns already is asked to turn sharply.
        if (weapon.Homing > 0f)
            AddTarget(far, 0.45f * far);
        else
            AddTarget(0.6f * weapon.Range, (weapon.Range < 5f ? 0.25f : 0.15f) * weapon.Range);
    });

    [Fact]
    public void ExplosiveShotsAlsoHurtWhoStandsBesideTheTarget() => MoreWith("explosive", Crowd);

    [Fact]
    public void ATwinShotIsWorthMoreThanItCosts() => MoreWith("twin", Near);

    [Fact]
    public void ATwinShotIsWorthAsMuchFromAfar() => MoreWith("twin", FromAfar);

    /// <summary>
    /// Damage comes in whole attacks, so a slow weapon could land equally many in the default three
    /// seconds; twelve let the faster rate show.
    /// </summary>
    [Fact]
    public void RapidWeaponsDealMoreInTheSameTime() => MoreWith("rapid", Near, seconds: 12f);

    [Fact]
    public void ShardsFlyOnFromTheTarget() => MoreWith("splitting", (far, _) =>
    {
        AddTarget(far, 0f);
        for (int i = 0; i < 12; i++)
            AddTarget(far + 1.3f * Vector2.FromAngle(30f * i).X, 1.3f * Vector2.FromAngle(30f * i).Y);
    });

    [Fact]
    public void ChainsLeapToFoesNearby() => MoreWith("chaining", (far, _) =>
    {
        for (int i = 0; i < 4; i++)
            AddTarget(far, 1.5f * i);
    });

    [Fact]
    public void SweepingStrikesReachMoreFoes() => MoreWith("sweeping", (_, weapon) =>
    {
        for (int i = 0; i < 20; i++)
        {
            // Both rows start at the edge of the plain reach and run 1.9 outwards, so added reach
            // takes in more foes.
            if (weapon.Attack == AttackKind.Slam)
                AddTarget(weapon.Range, weapon.AoeRadius + 0.1f * i);
            else
                AddTarget(weapon.Range + 0.1f * i, 0.4f);
        }
    });

    [Fact]
    public void AQuakeReachesMoreFoes() => MoreWith("quaking", Crowd);

    [Fact]
    public void ACrescentFliesFurtherThanTheBlade() => MoreWith("crescent", (_, weapon) => AddTarget(weapon.Range + 1.8f, 0f));

    /// <summary>A foe where every shot still meets it, thrown things land, spores gather or blades circle.</summary>
    private void Near(float far, WeaponDef weapon)
    {
        float x = weapon.Attack == AttackKind.Lob ? weapon.Range
            : weapon.Attack == AttackKind.Boomerang || weapon.Id == "w_sporebloom_bough" ? far
            : weapon.Signature == WeaponSignature.Orbit ? 1.45f
            : 0.9f;
        AddTarget(x, 0f);
    }

    private void FromAfar(float far, WeaponDef weapon)
    {
        // The "or" belongs to the pattern, so Shoot and Charge must both pass the acceleration and
        // signature checks as well.
        bool fliesStraight = weapon.Attack is AttackKind.Shoot or AttackKind.Charge && weapon.ProjectileAccel == 0f
            && weapon.Signature is not (WeaponSignature.Orbit or WeaponSignature.Mine);
        if (fliesStraight)
            AddTarget(0.8f * weapon.Range, 0f);
        else
            Near(far, weapon);
    }

    private void Crowd(float far, WeaponDef weapon)
    {
        // A grid of 16 by 11 foes, from -1.45 to 6.8 along the aim and 2.75 to either side,
        // whatever the weapon.
        for (int x = -3; x < 13; x++)
        {
            for (int y = -5; y < 6; y++)
                AddTarget(0.55f * x + 0.2f, 0.55f * y);
        }
    }

    private void MoreWith(string option, Scene scene, float seconds = 3f)
    {
        var weapons = ContentDB.Weapons.All
            .Where(row => !row.IsExclusive && row.DropWeight > 0f && ContentDB.WeaponOptions[option].Fits(row)).ToList();
        // Without this, an option that fits no weapon would pass with nothing tried.
        Assert.NotEmpty(weapons);

        var idle = new List<string>();
        foreach (var row in weapons)
        {
            float plain = DamageOf(row, null, scene, seconds);
            float rolled = DamageOf(row, option, scene, seconds);
            if (rolled <= plain)
                idle.Add($"{row.Id}: {plain:0.#}, with the option {rolled:0.#}");
        }
        Assert.True(idle.Count == 0, string.Join('\n', idle));
    }

    /// <summary>What the scene's foes have lost in the end. Bows are drawn full, and no luck is in it.</summary>
    private float DamageOf(WeaponDef row, string? option, Scene scene, float seconds)
    {
        SharedRandom.Seed(11);
        // Half the range, counted as at least 3 and capped at 3.5: range 2 gives 1.5, range 6
        // gives 3, range 10 gives 3.5.
        scene(row.IsMelee ? 1.2f : MathF.Min(3.5f, 0.5f * MathF.Max(row.Range, 3f)), row);
        // ConvertAll copies the list as it is now, so the scene has to place its foes first.
        m_Enemies.Answers("Alive", m_Foes.ConvertAll(EnemyOf));
        var weapon = new WeaponInstance { DefId = row.Id, Rarity = row.Rarity, ItemLevel = 1, OptionKey = option }.Resolved!;
        weapon.CritChance = -1f;
        weapon.StatusChance = 0f;
        var held = Equip(weapon);
        double end = Clock.PreciseTime + seconds;
        while (Clock.PreciseTime < end)
        {
            Hero.Energy = Hero.MaxEnergy;
            // A full charge is let go for one frame, which looses the shot; otherwise the button
            // stays down.
            if (held.Charge01 >= 1f)
                Wait(1f / 60f);
            else
                Hold(1f / 60f);
        }

        // Another 72 frames with the button up let shots in flight land before the damage is
        // summed.
        Wait(1.2f);
        held.Dispose();
        float damage = m_Foes.Sum(foe => foe.Max - foe.Current);
        foreach (var foe in m_Foes)
            foe.SceneObject.Destroy();
        m_Foes.Clear();
        if (m_Wall.Exists())
            m_Wall.Destroy();
        m_Wall = null;
        Shots.ClearTeam(Team.Player, withFx: false);
        Step(2);
        return damage;
    }

    /// <summary>
    /// Health far above what a run deals keeps foes alive, so Max - Current counts every hit.
    /// </summary>
    private void AddTarget(float x, float y) => m_Foes.Add(AddFoe(new(x, y), health: 1e6f));
}
