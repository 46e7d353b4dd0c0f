using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Dungeon;

// Prices are paid by the hero whose seat acts, and rewards go there too: that is whoever used the station.
public static partial class RoomKit
{
    private static readonly Color s_RefusalColor = new(1f, 0.45f, 0.45f);
    private static readonly Color s_ChestLight = new(1f, 0.85f, 0.5f);
    private static readonly Color s_BloodLight = new(1f, 0.1f, 0.15f);
    private static readonly Color s_CurseToast = new(0.85f, 0.45f, 1f);
    private static readonly Color s_CurseSmoke = new(0.6f, 0.3f, 0.8f);
    private static readonly Vector2 s_Chest = new(0f, 0.7f);

    /// <summary>The run's gold, which is not the profile's.</summary>
    public static int Gold => Party.Acting.Run?.Gold ?? 0;

    /// <summary>Pays from the run's gold. False when there is not enough, which the player is told.</summary>
    public static bool PayGold(int price)
    {
        if (price < 1)
            return true;

        if (Party.Acting.Run is { } run && run.Gold >= price)
        {
            run.Gold -= price;
            Cue.Sfx("sfx.ui_purchase");
            return true;
        }

        Refuse("ui.dungeon.event.no_gold");
        return false;
    }

    /// <summary>Adds to the run's gold without a sound or a word.</summary>
    public static void GiveGold(int amount)
    {
        if (amount > 0 && Party.Acting.Run is { } run)
            run.Gold += amount;
    }

    /// <summary>Takes gold without a sound or a word, and never more than there is.</summary>
    public static void LoseGold(int amount)
    {
        if (amount > 0 && Party.Acting.Run is { } run)
            run.Gold = Math.Max(0, run.Gold - amount);
    }

    public static void DropGold(Vector2 at, int amount)
    {
        if (amount > 0)
            Drop(at, new DropSpec(PickupKind.Gold, amount, Burst: true), "event.gold");
    }

    /// <param name="amount">0 for energy means as much as usual.</param>
    public static void Drop(Vector2 at, PickupKind kind, int amount) =>
        Drop(at, new DropSpec(kind, amount, Burst: true), $"event.drop.{kind}");

    /// <summary>Drops a new piece of gear for the hero's class.</summary>
    public static void DropGear(Vector2 at, Rarity min, Rng rng)
    {
        if (DRefs.Loot is not { } loot || Party.Run is null)
            return;

        ForWhoeverEarnedIt(() => DRefs.Try(() =>
        {
            var context = GearContext(Party.Acting, min, rng);
            if (loot.RollGear(context) is { } item)
                loot.Drop(at, new DropSpec(PickupKind.Gear, 1, Item: item, Burst: true));
        }, "event.gear"));
    }

    /// <summary>Drops a new piece of just this rarity, for which the hero has given others.</summary>
    public static void DropPromisedGear(Vector2 at, Rarity rarity, Rng rng, params IEnumerable<ItemInstance> given)
    {
        var item = LootRoller.RollGearOfRarity(Party.Acting.Run?.Config.ClassId, DRefs.Run?.ItemLevel ?? 1, rarity, rng);
        if (item is null)
            return;

        item.Price = [.. given.Select(static gift => gift.Uid)];
        Drop(at, new DropSpec(PickupKind.Gear, 1, Item: item, Burst: true), "event.promised_gear");
    }

    public static void Chest(Vector2 at, string tier)
    {
        if (DRefs.Loot is null)
            return;

        Cue.Fx("fx.sparkle", at, scale: 1.2f);
        Cue.LightFlash(at, s_ChestLight, intensity: 1.2f, radius: 3.5f, seconds: 0.6f);
        DRefs.Try((at, tier), static it => DRefs.Loot?.SpawnChest(it.at, it.tier), $"event.chest.{tier}");
    }

    public static BlessingDef? Boon(string? id) => ContentDB.Blessings.TryGet(id, out var boon) ? boon : null;

    public static int BoonStacks(string id) => Party.Acting.Run?.Blessings.GetValueOrDefault(id) ?? 0;

    /// <summary>False when the hero cannot hold any more of it.</summary>
    public static bool GrantBoon(string? id)
    {
        if (Boon(id) is not { } boon || DRefs.Blessings is not { } blessings || BoonStacks(boon.Id) >= Math.Max(1, boon.MaxStacks))
            return false;

        return DRefs.Try((blessings, boon), static it => it.blessings.Apply(it.boon), $"event.boon.{boon.Id}");
    }

    /// <summary>Offers one boon on a card, which the hero need not take. False when there is none to offer.</summary>
    public static bool GrantRandomBoon(Rng rng, bool cursed)
    {
        if (DRefs.Blessings is not { } blessings)
            return false;

        var offer = DRefs.Guard.Ask(blessings, service => service.Offer(1, rng, cursed), "event.random_boon", neutral: []);
        if (offer.FirstOrDefault() is not { } pick)
            return false;

        void Apply() => DRefs.Try((blessings, pick), static it => it.blessings.Apply(it.pick), "event.random_boon.apply");
        if (DRefs.UI is not { } ui || !DRefs.Try(() => ui.ShowBoonChoice([pick], _ => Apply()), "event.random_boon.card"))
            Apply();
        return true;
    }

    /// <param name="fraction">The share of the hero's full health.</param>
    public static void Heal(IPlayer? hero, float fraction)
    {
        if (!hero.Exists() || !hero.Health.Exists())
            return;

        hero.Health.Heal(hero.Health.Max * fraction);
        Cue.Fx("fx.holy", hero.Position + s_Chest, scale: 1.1f);
        Cue.Sfx("sfx.heal", hero.Position);
    }

    /// <summary>Whether the hero would outlive <see cref="Bleed"/>.</summary>
    public static bool CanBleed(IPlayer? hero, float fraction) =>
        hero.Exists() && hero.Health.Exists() && hero.Health.IsAlive && hero.Health.Current > hero.Health.Max * fraction + 1f;

    /// <summary>A payment in blood: the hero loses what was asked for, no less and no more.</summary>
    public static void Bleed(IPlayer? hero, float fraction, SceneObject? source)
    {
        if (!hero.Exists() || !hero.Health.Exists())
            return;

        var hit = DRefs.HazardHit(hero.Health.Max * fraction, source, Element.Shadow);
        hit.Flags |= DamageFlags.TrueDamage | DamageFlags.Price | DamageFlags.NoHitStop;
        hero.Health.TakeDamage(hit);
        Cue.Fx("fx.blood", hero.Position + s_Chest, scale: 1.2f);
        Cue.LightFlash(hero.Position, s_BloodLight, intensity: 1.4f, radius: 3.5f, seconds: 0.4f);
    }

    /// <summary>A weakness that stays with the hero for the rest of the run.</summary>
    /// <param name="textKey">The text that tells the player which weakness it is.</param>
    public static void Curse(IPlayer? hero, string source, StatMod weakness, string textKey)
    {
        if (!hero.Exists())
            return;

        hero.Stats.AddMods(source, weakness);
        if (Party.Acting.Run is { } run)
        {
            run.Curses.TryAdd(source, []);
            run.Curses[source].Add(weakness);
        }

        Cue.Tell(Loc.T("ui.core.sentences", Loc.T(textKey), Loc.T("ui.core.boon.lasts")), color: s_CurseToast);
        Cue.Fx("fx.smoke", hero.Position + new Vector2(0f, 0.6f), scale: 1.2f, tint: s_CurseSmoke);
    }

    internal static LootContext GearContext(Member finder, Rarity min, Rng rng) => new()
    {
        ClassId = finder.Run?.Config.ClassId,
        ItemLevel = Math.Max(1, DRefs.Run?.ItemLevel ?? 1),
        MagicFind = finder.Hero.OrNone()?.Stats.Get(StatType.MagicFind) ?? 0f,
        MinRarity = min,
        Act = Math.Clamp(Party.Run?.Act ?? 1, 1, RunMath.SecretAct),
        SetsAllowed = Party.Run?.Act > 1,
        Rng = rng,
    };

    private static void Refuse(string textKey)
    {
        Cue.Tell(Loc.T(textKey), color: s_RefusalColor);
        Cue.UiSound("sfx.ui_error");
    }

    private static void Drop(Vector2 at, DropSpec drop, string tag) =>
        ForWhoeverEarnedIt(() => DRefs.Try((at, drop), static it => DRefs.Loot?.Drop(it.at, it.drop), tag));

    /// <summary>The hero who acts. What a room pays by itself, both have earned.</summary>
    private static void ForWhoeverEarnedIt(Action drop)
    {
        if (Party.IsAnyoneActing)
        {
            drop();
            return;
        }

        foreach (var _ in Party.Each)
            drop();
    }
}
