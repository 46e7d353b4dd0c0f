/*
 * Measures drops by making them many times and adding up what is found on the floor. Play goes
 * through the bosses, then an ordinary foe and an elite, and again inside each wanted rift. Count
 * does the rounds, Describe turns a pickup into named amounts, and ShareOf weighs them by whom
 * they belong to. The sums become an Outcome for each doer, which is compared with that of the
 * player who is alone.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>What lies there for whoever does it when a lord or a foe falls: the first time, and on the average.</summary>
internal sealed class LootDeeds(Players players, PlayOptions options)
{
    private const string Relics = "relics";
    private const int Times = 600;
    private const int Few = 20;
    private const double RiftSeconds = 12;

    private static readonly Vector2 s_FromHero = new(3f, 0f);

    private static ILootService Loot => GameServices.Get<ILootService>()!;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        if (players.Doer == Doer.Guest)
            HostHasHadAll();
        foreach (var lord in ContentDB.Bosses.All)
            Compare($"loot of {lord.Id}", at => Loot.DropBossLoot(at, lord));
        CompareFoes("");

        // A request for "loot in X of an elite" begins with this shorter name, so the rift is
        // entered; Compare then leaves out the foe.
        foreach (var rift in ContentDB.Biomes.All.Where(rift => rift.IsRift && ParityPlay.IsWanted(options, $"loot in {rift.Id}")))
        {
            EnterRift(rift);
            CompareFoes($" in {rift.Id}");
        }

        void CompareFoes(string where)
        {
            Compare($"loot{where} of a foe", static at => Loot.DropEnemyLoot(at, ContentDB.Enemies.All[0], elite: false));
            Compare($"loot{where} of an elite", static at => Loot.DropEnemyLoot(at, ContentDB.Enemies.All[0], elite: true));
        }

        void Compare(string name, Action<Vector2> drop)
        {
            if (!ParityPlay.IsWanted(options, name))
                return;

            // Must run before the many rounds, which would use up what a profile gets once.
            // Ordinary finds are dropped here because a single roll of them says little.
            keep($"{name}, the first time", () => new Outcome(Count(drop, times: 1).Where(IsPrecious).ToDictionary(), []));
            players.Wait(1);
            // Few is added to both sides before the ratio is taken: 10 against 35 becomes 30
            // against 55, about 1.8, and passes; 5 against 40 becomes 25 against 60, 2.4, and does
            // not.
            keep(name, () => new Outcome(Count(drop, Times), [], SameWithin: 2, Few: Few));
        }
    }

    /// <summary>What comes once for each profile must not depend on the profile of the other.</summary>
    private static void HostHasHadAll()
    {
        foreach (var lord in ContentDB.Bosses.All)
        {
            Profile.Mark(LootRoller.SecretRelicFlag(lord.Id));
            if (lord.BiomeId is { } biomeId)
                Profile.Mark(RiftTuning.FlagLifelineFirstLoot(biomeId));
        }
    }

    private static bool IsPrecious(KeyValuePair<string, double> find) =>
        find.Key == Relics || find.Key.EndsWith(nameof(Rarity.Legendary), StringComparison.Ordinal);

    private Dictionary<string, double> Count(Action<Vector2> drop, int times)
    {
        var all = new Dictionary<string, double>();
        var pickups = new List<PickupBase>();
        for (int i = 0; i < times; i++)
        {
            // Cleared before every drop, so that leftovers of the last round are not counted
            // twice.
            Loot.ClearWorldPickups();
            drop(players.Hero.Position + s_FromHero);
            pickups.Clear();
            Scene.FindAll(pickups);
            foreach (var pickup in pickups.Where(static pickup => pickup.Live))
            {
                foreach (var (what, amount) in Describe(pickup))
                    all[what] = all.GetValueOrDefault(what) + amount * ShareOf(pickup);
            }
        }

        Loot.ClearWorldPickups();
        return all;
    }

    /// <summary>Two players at one screen share what is the party's.</summary>
    private double ShareOf(PickupBase pickup)
    {
        // For a friend, 100 gold of the party counts as 50, a piece marked as the friend's counts
        // in full and the host's own as nothing. A guest gets no halves: the mark alone decides.
        if (players.Doer == Doer.Friend && pickup.IsPartys)
            return 0.5;
        return pickup.IsFriends == (players.Doer != Doer.Alone) ? 1 : 0;
    }

    /// <summary>
    /// One pickup can give several entries: an exclusive legendary piece adds 1 to "gear", "gear
    /// Legendary" and "relics". A kind without a case here adds nothing.
    /// </summary>
    private static IEnumerable<(string What, double Amount)> Describe(PickupBase pickup)
    {
        switch (pickup)
        {
            case CurrencyPickup money:
                yield return (money.Kind.ToString(), money.Amount);
                break;
            case GearPickup { Item: { } item }:
                yield return ("gear", 1);
                yield return ($"gear {item.Rarity}", 1);
                if (ContentDB.Items.TryGet(item.DefId, out var piece) && piece.IsExclusive)
                    yield return (Relics, 1);
                break;
            case WeaponPickup { Weapon: { } weapon }:
                yield return ("weapons", 1);
                yield return ($"weapons {weapon.Rarity}", 1);
                if (weapon.IsExclusive)
                    yield return ("weapons of rifts", 1);
                break;
            case PotionPickup:
                yield return ("potions", 1);
                break;
        }
    }

    private void EnterRift(BiomeDef rift)
    {
        players.GoHome();
        players.Begin(options.Seed);
        players.Do($"rift {rift.Id}");
        players.Wait(RiftSeconds);
    }
}
