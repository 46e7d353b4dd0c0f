/*
 * Puts the weapons of ContentDB through the same short fight to find those that do no harm, report
 * no weapon hit or write to the log. A second test holds the attack for one weapon of each
 * archetype during a guest's turn and looks for visible sprites that both sides would draw.
 * Offenders are collected by id and asserted after the loop, so one run names them all.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class ArsenalTests : WeaponTest
{
    [Fact]
    public void EveryWeaponOfTheGameHurtsWithoutComplaint()
    {
        ContentDB.EnsureInitialized();
        int logged = Logged.Count;
        List<string> harmless = [], unnoticed = [];
        bool hasWeaponHit = false;
        Hero.HitLanded += (hit, _, _) => hasWeaponHit |= hit.IsWeaponHit();
        foreach (var weapon in ContentDB.Weapons.All)
        {
            hasWeaponHit = false;
            // One dummy stands within arm's reach and one further off, to suit short and long
            // weapons. A million health keeps both alive, so the damage can be summed.
            Health[] dummies = [AddFoe(new(1.2f, 0f), health: 1e6f), AddFoe(new(4f, 0f), health: 1e6f)];
            Hero.AimTarget = dummies[1].Transform;
            Hero.Energy = Hero.MaxEnergy;
            var held = Equip(WeaponRolls.Ensure(weapon)!);

            // Bows are drawn and let go; the third swing is a finisher.
            Hold(1.5f);
            Wait(1f);
            // At least one full hit's worth of damage is required from the two dummies together.
            if (dummies.Sum(dummy => dummy.Max - dummy.Current) < weapon.Damage)
                harmless.Add(weapon.Id);
            if (!hasWeaponHit)
                unnoticed.Add(weapon.Id);

            held.Dispose();
            foreach (var dummy in dummies)
                dummy.SceneObject.Destroy();
            // Shots still in flight would otherwise hit the next weapon's dummies and be credited
            // to it.
            Shots.ClearTeam(Team.Player, withFx: false);
        }

        Assert.Empty(harmless);

        // What sets off the many effects that wait for a hit of the weapon.
        Assert.Empty(unnoticed);
        Assert.Empty(Logged.Skip(logged).Select(entry => entry.Message));
    }

    [Fact]
    public void WhatTheGuestsOwnGameDrawsStaysOnTheHost()
    {
        ContentDB.EnsureInitialized();
        new SceneObject("[CombatFx]").Add<CombatFx>();
        List<string> shown = [];
        using (NetHooks.Turn(isGuests: true))
        {
            // One weapon per archetype stands for the rest of its kind.
            foreach (var weapon in ContentDB.Weapons.All.DistinctBy(static weapon => weapon.Archetype))
            {
                var held = Equip(weapon);
                Hold(0.4f);
                var drawn = new List<SpriteRenderer>();
                Scene.FindAll(drawn);
                bool isDoubled = drawn.Exists(sprite => sprite.IsActiveAndEnabled && IsForBoth(sprite.SceneObject));
                if (isDoubled)
                    shown.Add(weapon.Id);
                held.Dispose();
            }
        }

        Assert.Empty(shown);
    }

    /// <summary>The guest's own hero and shots are told apart by other means.</summary>
    private bool IsForBoth(SceneObject drawn) =>
        !drawn.IsAtOrBelow(Hero.SceneObject) && !drawn.GetInParents<Projectile>().Exists() &&
        drawn.GetInParents<SeatOwned>().OrNone() is not { HostOnly: true };
}
