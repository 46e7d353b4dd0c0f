/*
 * Hands out what a boss leaves when it falls. DropBossLoot runs DropBoss once for each seat; that
 * gives gold, gems and energy and then goes on to one of four branches: secret boss, rift
 * guardian, mini boss or lord. The lord's main reward is a chest that is rolled later, while the
 * other branches drop their gear at once. Lasting marks decide whether the scythe, a secret boss's
 * relic and the legendary first loot of a lifeline guardian still come. The generator is passed
 * down, so the order of the draws matters here too.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// What a defeated boss leaves, by its kind.
public sealed partial class LootService
{
    private const string Reaper = "veyl_reaper";
    private const string ReaperWeapon = "w_veyl_scythe";
    internal const string ReaperFlag = "reaper.scythe";
    private const int FirstEmberAct = 5;
    private const int CoinsOfSmallPurse = 10;
    private const int LargePurse = 80;
    private const float LifelineLegendaryChance = 0.35f;

    /// <summary>
    /// The room a chest needs around its position, used to find a free place for it.
    /// </summary>
    private static readonly Rect s_ChestBody = new(-0.6f, -0.5f, 1.2f, 1.3f);

    public void DropBossLoot(Vector2 position, BossDef? def)
    {
        if (def is null)
            return;

        // The mark for the first lifeline loot is set only after every seat has had its drops; set
        // any earlier, it would cost a second seat on the same profile its legendary loot.
        ForEachSeat(() => DropBoss(position, def, MetaRefs.LootRng));

        // For two at one device, too, it was the first fall.
        if (IsLifelineGuardian(def))
            ForEachSeat(() => OnceMarks.Set(RiftTuning.FlagLifelineFirstLoot(def.BiomeId!)));
    }

    private static bool IsLifelineGuardian(BossDef boss) => RiftTuning.IsRiftGuardian(boss) && RiftTuning.IsLifeline(boss.BiomeId);

    private void DropBoss(Vector2 position, BossDef boss, Rng rng)
    {
        if (RollGold(boss.Gold, rng) is { } gold)
        {
            // Rounding can't swallow the gold: whatever the factor, at least 1 is left.
            int amount = Math.Max(1, Maths.RoundToInt(gold * GoldFindFactor()));
            // 79 gold falls as 10 coins and 80 gold as 80 / 8 = 10, so the count does not jump at
            // the limit. From there it grows by one for each 8 gold, up to the cap.
            DropCoins(position, amount, amount < LargePurse ? CoinsOfSmallPurse : Math.Min(amount / 8, MostCoinsOfDrop));
        }

        if (boss.Gems > 0)
            Drop(position, new DropSpec(PickupKind.Gems, boss.Gems, Burst: true));
        DropEnergy(position, rng);

        // The first match wins: a secret boss that is also marked as a mini boss gets only the
        // secret loot.
        if (boss.IsSecret)
            DropSecretBoss(position, boss, rng);
        else if (RiftTuning.IsRiftGuardian(boss))
            DropGuardian(position, boss, rng);
        else if (boss.IsMiniBoss)
            DropMiniBoss(position, boss, rng);
        else
            DropLord(position, boss, rng);
    }

    private void DropSecretBoss(Vector2 position, BossDef boss, Rng rng)
    {
        Drop(position, new DropSpec(PickupKind.Shards, SecretMinis.Shards[SecretMinis.Ix(CurrentAct())], Burst: true));
        DropKey(position);
        var relic = SecretRelic(boss.Id, rng);
        SpawnGear(position, relic, burst: true);
        // Once the relic has dropped, this roll no longer counts as a boss's, so it does not go
        // looking for a boss-linked item, which could be the same relic. If the relic was
        // withheld, that chance is open again.
        DropGear(position, GearContext(boss.GuaranteedDrop, elite: true, fromBoss: relic is null, boss.Id));
        if (rng.Chance(0.5f))
            DropPotion(position, rng);
        Cue.LightFlash(position, boss.LightColor, intensity: 2f, radius: 5f, seconds: 0.7f);
        Cue.Sfx("sfx.rare_drop", position);
    }

    private void DropGuardian(Vector2 position, BossDef boss, Rng rng)
    {
        // A lifeline guardian has a table of its own and returns early, so it gives no exclusive
        // weapon from the code below.
        if (IsLifelineGuardian(boss))
        {
            DropLifelineGuardian(position, boss.BiomeId!, rng);
            Cue.LightFlash(position, boss.LightColor, intensity: 2.6f, radius: 5.5f, seconds: 0.9f);
            Cue.Sfx("sfx.rare_drop", position);
            return;
        }

        if (rng.Chance(0.5f))
            DropPotion(position, rng);
        DropRelic(position, boss.BiomeId);
        string? weaponId = RiftWeaponId(boss.BiomeId, reliquary: false);
        DropWeaponInstance(position, WeaponRolls.RollExclusive(boss.BiomeId, CurrentItemLevel(), rng, weaponId), burst: true);
        Cue.LightFlash(position, boss.LightColor, intensity: 2.4f, radius: 5f, seconds: 0.8f);
    }

    /// <summary>The chest that the first boss leaves wants a key, and nothing else down there has one.</summary>
    private static bool IsFirstLesson => RunRef.Current is { Config.Mode: RunMode.Tutorial };

    private void DropMiniBoss(Vector2 position, BossDef boss, Rng rng)
    {
        DropGear(position, GearContext(boss.GuaranteedDrop, elite: true, bossId: boss.Id));
        if (rng.Chance(0.5f))
            DropPotion(position, rng);
        // Drawn in the tutorial as well, where the key is certain anyway, so the weapon roll after
        // it uses the same place in the sequence.
        bool hasKey = rng.Chance(0.5f);
        if (hasKey || IsFirstLesson)
            DropKey(position);
        if (rng.Chance(0.7f))
            DropWeapon(position, Rarity.Uncommon, rng);
    }

    /// <summary>The heroes share the one chest; what is in it is rolled for each when it opens.</summary>
    private void DropLord(Vector2 position, BossDef boss, Rng rng)
    {
        // It comes first, so that the rest lands beside it.
        if (!Party.Friend.IsActing)
            DropLordsChest(position, boss);
        if (boss.Id == Reaper)
            DropScythe(position, rng);
        if (CurrentAct() >= FirstEmberAct)
            Drop(position, new DropSpec(PickupKind.EmberShard, rng.Range(1, 4), boss.Id, Burst: true));
        DropEnergy(position, rng);
    }

    /// <summary>
    /// The chest is given the boss, because its loot is rolled only on opening. It lands on free
    /// ground nearby, while the effects play where the boss fell.
    /// </summary>
    private void DropLordsChest(Vector2 position, BossDef boss)
    {
        LootChest.Create(this, FreeGround.Near(position, s_ChestBody), ChestTiers.Boss, boss);
        Cue.Fx("fx.spawn", position, scale: 1.4f, tint: MetaColors.Ember);
        Cue.LightFlash(position, MetaColors.Ember, intensity: 2.5f, radius: 5f, seconds: 0.8f);
        Cue.Sfx("sfx.rare_drop", position);
    }

    /// <summary>The relic that a secret boss drops until the player has kept it.</summary>
    private static ItemInstance? SecretRelic(string bossId, Rng rng)
    {
        // This mark is set when the relic has been kept, not when it drops, so a relic left lying
        // can drop again.
        if (OnceMarks.Has(LootRoller.SecretRelicFlag(bossId)))
            return null;

        var relic = ContentDB.Items.All.FirstOrDefault(item => LootRoller.IsBossLinked(item, bossId));
        // Also withheld while a copy is in a bag or in the run's loot, or when the class can't use
        // it. The null test has to stay first, since the others read the relic.
        bool isWithheld = relic is null
            || OnceMarks.IsInBag(relic.Id)
            || MetaRefs.LootBag?.Exists(item => item.DefId == relic.Id) == true
            || !LootRoller.FitsClass(relic, MetaRefs.CurrentClassId);
        return isWithheld ? null : LootRoller.CreateItem(relic, relic!.Rarity, CurrentItemLevel(), rng);
    }

    /// <summary>The first time, everything is legendary.</summary>
    private void DropLifelineGuardian(Vector2 position, string biomeId, Rng rng)
    {
        // Read once, before the drops, because NextRarity and the relic below both rely on it.
        bool isFirst = !OnceMarks.Has(RiftTuning.FlagLifelineFirstLoot(biomeId));

        var weaponRarity = NextRarity();
        var (heldFirst, heldSecond) = HeldWeapons();
        var weapon = WeaponRolls.PickBase(CurrentAct(), weaponRarity, weaponRarity, rng, heldFirst, heldSecond, useRecent: true);
        // If no base weapon suits the rarity, an Epic roll takes its place, even the first time.
        if (weapon is not null)
            DropWeaponInstance(position, WeaponRolls.Create(weapon, weaponRarity, CurrentItemLevel(), rng), burst: true);
        else
            DropWeapon(position, Rarity.Epic, rng);

        // NextRarity is asked anew for each piece, so one can be Legendary and the other Epic.
        for (int i = 0; i < 2; i++)
            SpawnGear(position, LootRoller.RollGearOfRarity(MetaRefs.CurrentClassId, CurrentItemLevel(), NextRarity(), rng), burst: true);
        // The first time the relic is certain and takes no draw; later it comes half the time.
        if (isFirst || rng.Chance(0.5f))
            DropRelic(position, biomeId);
        DropPotion(position, rng);

        // The first time no draw is taken. Later each call has a 35% chance, so of the three calls
        // for a weapon and two pieces at least one comes out Legendary in about 73% of falls.
        Rarity NextRarity() => isFirst || rng.Chance(LifelineLegendaryChance) ? Rarity.Legendary : Rarity.Epic;
    }

    /// <summary>Once for each profile.</summary>
    private void DropScythe(Vector2 position, Rng rng)
    {
        // The weapon is looked up before the mark is set, so a profile does not use up its one
        // scythe when the data has none.
        if (OnceMarks.Has(ReaperFlag) || !ContentDB.Weapons.TryGet(ReaperWeapon, out var weapon))
            return;

        // Marked as it drops, not when it is picked up: a scythe left behind does not come again.
        OnceMarks.Set(ReaperFlag);
        DropWeaponInstance(position, WeaponRolls.Create(weapon, Rarity.Legendary, CurrentItemLevel(), rng), burst: true);
    }
}
