/*
 * Stands in for the loot, UI, blessing and run services on top of the floor test, so that what a
 * room pays, says or asks can be read from the recorded calls. A subclass gets a room from
 * Furnish, uses what stands in it, and answers an open choice with Pick, which runs the callback
 * that the room handed to ShowChoice. Run is the run that HostRun returns.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>A test of one event on a real floor, with a player who answers the choices.</summary>
public abstract class EventTest : FloorTest
{
    protected EventTest()
    {
        Loot = Fake.Register<ILootService>();
        UI = Fake.Register<IUIService>();
        // Counts the blessing in the run of whoever acts at the moment of the call, so a test can
        // tell from Blessings who received it.
        Boons = Fake.Register<IBlessingService>().Does("Apply", arguments =>
        {
            string id = ((BlessingDef)arguments[0]!).Id;
            var run = Party.Acting.Run!;
            run.Blessings[id] = run.Blessings.GetValueOrDefault(id) + 1;
            return null;
        });
        Fake.Register<IRunService>().Answers("InRun", true).Does("HostRun", _ => Run);
        Profile.Load();
    }

    protected Fake Loot { get; }

    protected Fake UI { get; }

    protected Fake Boons { get; }

    protected static ItemDef PlainItem =>
        ContentDB.Items.All.First(item => item is { Slot: GearSlot.Helm, IsSet: false, IsExclusive: false, UniqueKey: null or "" });

    protected RunState Run { get; } = new() { Gold = 1000 };

    protected IEnumerable<string> Toasts => UI.CallsOf("ShowToast").Select(call => (string)call[0]!);

    protected ChoiceOption[] Cards => (ChoiceOption[])UI.CallsOf("ShowChoice").Last()[2]!;

    protected RoomController Furnish(RoomVariant kind, int seed = 1)
    {
        Build(seed: seed);
        // Drops what the build of the floor recorded, but not what the event room spawns as it is
        // furnished next.
        Loot.Calls.Clear();
        return Refurnish(RoomType.Event, kind);
    }

    protected IEnumerable<ItemInstance> DroppedGear =>
        Loot.CallsOf("Drop").Select(static call => (DropSpec)call[1]!).Where(static drop => drop.Kind == PickupKind.Gear).Select(static drop => drop.Item!);

    /// <summary>Puts unbanked gear into the run's bag.</summary>
    protected void Find(params Rarity[] rarities) => Find(Run, rarities);

    protected static void Find(RunState run, params Rarity[] rarities) => run.LootBag.AddRange(
        rarities.Select(rarity => new ItemInstance { DefId = PlainItem.Id, Rarity = rarity }));

    /// <summary>Answers the last choice.</summary>
    protected void Pick(int card) => ((Action<int>)UI.CallsOf("ShowChoice").Last()[3]!)(card);

    protected int ChoicesShown() => UI.CallsOf("ShowChoice").Count();
}
