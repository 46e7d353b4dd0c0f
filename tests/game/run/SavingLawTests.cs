/*
 * Plays long random careers and checks after every deed, and across every restart, that the player
 * owns what the saving rules allow. Each round either closes the game, acts within a run or acts
 * in the town, depending on chance and on whether a run is on. SavingLaw watches from Begin, is
 * consulted by Look, and on Close states what the next start owes. Inventory, levels and boons are
 * the real services, while screens, dungeon and hero factory stay fakes.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Playtest;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>A career with the real run, bag and levels, which is cut off anywhere: on a floor, on the way, in death and in the town.</summary>
public sealed class SavingLawTests : RunTest
{
    private const int Deeds = 400;
    /// <summary>
    /// Over 400 deeds this makes about 28 restarts for each seed.
    /// </summary>
    private const float CloseChance = 0.07f;

    private readonly InventoryService m_Inventory = new();
    private readonly SavingLaw m_Law = new(static difference => Assert.Fail(difference));
    private Rng m_Rng = new(0);
    /// <summary>
    /// Counts up while the mark's name wraps round after nine, so later marks repeat earlier ones.
    /// </summary>
    private int m_Marks;

    public SavingLawTests()
    {
        GameServices.Register<IInventoryService>(m_Inventory);
        GameServices.Register<IProgressionService>(new ProgressionService());
        GameServices.Register<IBlessingService>(new BlessingService());
        Profile.Data.InventoryCapacity = 12;
    }

    private string Knight => "knight";

    private List<ItemInstance> Bag => Profile.Data.BagOf(Knight);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void WhoeverClosesTheGameHasWhatTheSavesAllow(int seed)
    {
        // Every choice is drawn from this generator, so a failing career can be replayed by its
        // seed.
        m_Rng = new Rng(seed);
        m_Law.Begin();
        for (int deed = 0; deed < Deeds; deed++)
        {
            if (m_Rng.Chance(CloseChance))
                CloseAndStart();
            else if (Runs.InRun)
                PlayRun();
            else
                LiveInTown();
            m_Law.Look();
        }
    }

    private void PlayRun()
    {
        // The run waits for this answer, so nothing else is tried until it is given. The random
        // number of steps lets a later close fall in the middle of a change of floors.
        if (Runs.Phase == RunPhase.Choosing)
        {
            Answer<BiomeDef?>("ShowBiomeChoice", null);
            Step(m_Rng.Range(1, 70));
            return;
        }

        // The first matching arm wins, so "< 8" means 5 to 7. The default arm kills the hero.
        switch (m_Rng.Range(0, 20))
        {
            case < 5: Find(); break;
            case < 8: PutOn(); break;
            case < 10: Sell(); break;
            case 10: Reinforce(); break;
            case 11: Profile.Mark($"once.{m_Marks++ % 9}"); break;
            case 12: EventBus.Publish(new LootPickedEvent(LootKind.Gems, 2, null, Rarity.Common, Party.Own.Hero)); break;
            case 13: EventBus.Publish(new LootPickedEvent(LootKind.Gold, 50, null, Rarity.Common, Party.Own.Hero)); break;
            case 14: GameServices.Get<IProgressionService>()!.AddXp(Knight, 90); break;
            case 15: Profile.Add(CurrencyType.Gems, 20, "secret.found"); break;
            case < 19: Runs.AdvanceFloor(); Step(m_Rng.Range(1, 70)); break;
            default: Hero.Health.Kill(); Step(m_Rng.Range(1, 130)); break;
        }
    }

    private void LiveInTown()
    {
        switch (m_Rng.Range(0, 6))
        {
            case 0: Sell(); break;
            // With an empty bag the guard fails and the deed becomes the default one, continuing a
            // saved run.
            case 1 when Pick(Bag) is { } piece: m_Inventory.Equip(Knight, piece.Uid); break;
            case 2: m_Inventory.Unequip(Knight, GearSlot.Ring); break;
            case 3: Start(m_Rng.Range(1, 99)); break;
            default: Runs.ContinueSavedRun(); break;
        }
    }

    private void Find()
    {
        var def = m_Rng.Pick(ContentDB.Items.All.Where(static item => item.ClassId is null or "" or "knight").ToList());
        EventBus.Publish(new ItemFoundEvent(LootRoller.CreateItem(def, (Rarity)m_Rng.Range(0, 5), 5, m_Rng)!, Party.Own.Hero));
    }

    private void PutOn()
    {
        if (Pick(Run.LootBag) is not { } find)
            return;

        // Uid 0 marks a find that is not yet in the bag. It must be added first, since Equip looks
        // it up by Uid; overflow is allowed because a bag of 12 may be full.
        if (find.Uid == 0)
            Assert.True(m_Inventory.AddFor(Knight, find, allowOverflow: true));
        m_Inventory.Equip(Knight, find.Uid);
    }

    private void Sell() => m_Inventory.Salvage(Pick(Bag));

    private void Reinforce()
    {
        // Turns away both an empty bag and a piece already at level 8.
        if (Pick(Bag) is not { Upgrade: < 8 } piece)
            return;

        // The three counts must rise together: the piece carries the level, and the records let it
        // be taken back when the run ends.
        piece.Upgrade++;
        Run.RunUpgrades[piece.Uid] = Run.RunUpgrades.GetValueOrDefault(piece.Uid) + 1;
        Profile.Data.RunSmithLevels[piece.Uid] = Profile.Data.RunSmithLevels.GetValueOrDefault(piece.Uid) + 1;
    }

    private ItemInstance? Pick(List<ItemInstance> items) => items.Count == 0 ? null : m_Rng.Pick(items);

    private void CloseAndStart()
    {
        Profile.SaveNow();
        // What is owed must be taken before Restart, which replaces the profile in memory with the
        // one on disk.
        var owed = m_Law.Close();
        Restart();
        m_Law.Begin();
        m_Law.Check(owed);
    }
}
