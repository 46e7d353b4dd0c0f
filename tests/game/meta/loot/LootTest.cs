/*
 * Sets up what the loot tests share: a loaded profile, a run in act 1, fakes for the services
 * around the loot service, and a host hero 50 units from the drop spot. The real loot service is
 * added after the fakes are registered. Derived tests drop things at the spot, move time on, and
 * read the floor or the list of picked loot.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The loot service in a run of the host, who stands far from where loot drops.</summary>
public abstract class LootTest : ContentTest
{
    protected static readonly Vector2 Spot = new(5f, 5f);

    protected LootTest()
    {
        Profile.Load();
        Run = new RunState { Config = { ClassId = "knight" }, Act = 1, BiomeId = "crypts" };
        Runs = Fake.Register<IRunService>()
            .Answers("InRun", true).Answers("LootRng", LootRng).Answers("ItemLevel", 1).Answers("EnemyDamageMultiplier", 1f)
            .Does("HostRun", _ => Run);
        UI = Fake.Register<IUIService>();
        Sound = Fake.Register<IAudioService>();
        Effects = Fake.Register<IFxService>();
        Hero = FakeHero.SpawnHost(Spot + new Vector2(0f, 50f));
        Loot = new SceneObject("Loot").Add<LootService>();
        GameServices.Register<ILootService>(Loot);
        EventBus.Subscribe<LootPickedEvent>(Picked.Add);
    }

    protected LootService Loot { get; }
    protected RunState Run { get; }
    /// <summary>
    /// A fixed seed, so that rolls drawn from it repeat from one test run to the next.
    /// </summary>
    protected Rng LootRng { get; } = new(7);
    protected Fake Runs { get; }
    protected Fake UI { get; }
    protected Fake Sound { get; }
    protected Fake Effects { get; }
    protected FakeHero Hero { get; }
    protected List<LootPickedEvent> Picked { get; } = [];

    /// <summary>
    /// The scene can still hold pickups that have been taken, so only those still live are counted.
    /// </summary>
    protected static List<T> OnFloor<T>() where T : PickupBase
    {
        List<T> all = [];
        Scene.FindAll(all);
        return all.FindAll(pickup => pickup.Live);
    }

    protected static IEnumerable<int> Amounts(PickupKind kind) =>
        OnFloor<CurrencyPickup>().Where(pickup => pickup.Kind == kind).Select(pickup => pickup.Amount);

    /// <summary>
    /// The friend stands 50 units to the other side of the spot, and the online state is set before
    /// the seat is opened with the friend's own run.
    /// </summary>
    protected static FakeHero JoinFriend(bool online, RunState run)
    {
        var friend = FakeHero.SpawnFriend(Spot - new Vector2(0f, 50f));
        Party.Friend.IsOnline = online;
        Party.OpenSeat(run);
        return friend;
    }
}
