/*
 * Covers the blessings of a run: how they are offered, stacked, restored and removed. The run
 * state holds the stack counts, while the service turns them into stats and effects on the current
 * hero. Spawn events tell it when the hero changes, and ClearRun takes everything off the hero
 * again. The last test adds a friend with a seat of its own, for whom the services answer inside a
 * Party.Act scope.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class BlessingTests : ContentTest
{
    private readonly BlessingService m_Blessings;
    private readonly RunState m_Run = new() { Act = 3 };
    private readonly FakeHero m_Hero;

    public BlessingTests()
    {
        m_Blessings = new BlessingService();
        // The service reads its run from here, so tests change m_Run directly and see the stacks
        // written back to it.
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", m_Run);
        m_Hero = FakeHero.SpawnHost();
    }

    /// <summary>
    /// Asking for 12 yields 8, the largest offer. Asking for 0 yields an empty list even when a
    /// curse is wanted.
    /// </summary>
    [Theory]
    [InlineData(3, false, 3, false)]
    [InlineData(3, true, 3, true)]
    [InlineData(12, false, 8, false)]
    [InlineData(0, true, 0, false)]
    public void AnOfferIsOfDifferentBoonsAndBeginsWithACurseIfAsked(int count, bool cursed, int offered, bool firstIsCursed)
    {
        var boons = m_Blessings.Offer(count, new Rng(5), cursed);

        Assert.Equal(offered, boons.Distinct().Count());
        Assert.Equal(firstIsCursed, boons.FirstOrDefault()?.Cursed ?? false);
        // Without the request, no card in the offer may be cursed, not just the first.
        Assert.True(cursed || !boons.Any(boon => boon.Cursed));
    }

    [Fact]
    public void CardsThatAreDueForAnActStayTheSameInTheNext()
    {
        var seen = Hands(act: null);
        m_Run.Act++;
        // Seeds repeat in each call, so the act alone can change the cards. Naming act 3 gives the
        // old hands although the run is in act 4; leaving it out follows the run.
        Assert.Equal(seen, Hands(act: 3));
        Assert.NotEqual(seen, Hands(act: null));

        // Fifty seeds with three cards each make 150 cards, enough to show a difference between
        // acts.
        BlessingDef[] Hands(int? act) => [.. Enumerable.Range(0, 50).SelectMany(seed => m_Blessings.Offer(3, new Rng(seed), act: act))];
    }

    [Fact]
    public void BoonsStackOnTheHeroUntilTheyAreNoLongerOffered()
    {
        var vigor = ContentDB.Blessings["b_vigor"];
        // The sixth application is ignored: five stacks of 20 health raise the maximum from 100 to
        // 200.
        for (int i = 0; i < 6; i++)
            m_Blessings.Apply(vigor);

        Assert.Equal(5, m_Run.Blessings["b_vigor"]);
        Assert.Equal(200f, m_Hero.Health.Max);
        Assert.DoesNotContain(vigor, Enumerable.Range(0, 50).SelectMany(seed => m_Blessings.Offer(8, new Rng(seed))));

        m_Blessings.ClearRun();
        Assert.Equal(100f, m_Hero.Health.Max);
        // Clearing strips the hero but leaves the counts in the run state.
        Assert.Equal(5, m_Run.Blessings["b_vigor"]);
    }

    [Fact]
    public void AFlaskThatHoldsMoreComesFilled()
    {
        m_Run.FlaskCharges = 1;
        for (int i = 0; i < 5; i++)
            m_Blessings.Apply(ContentDB.Blessings["ev_flask"]);
        // Of five applications three count, taking the charges from 1 to 4. The crown then adds
        // two at once.
        Assert.Equal(4, m_Run.FlaskCharges);

        m_Blessings.Apply(ContentDB.Blessings["crown_hearth"]);
        Assert.Equal(6, m_Run.FlaskCharges);

        m_Blessings.RestoreFromRun(m_Run);
        // Restoring applies the boons again but must not pour in their charges a second time.
        Assert.Equal(6, m_Run.FlaskCharges);
    }

    [Fact]
    public void AResumedRunGivesItsBoonsBackAndHealsNobody()
    {
        m_Hero.Health.SetShare(0.5f);
        m_Hero.MaxEnergy = 80f;
        m_Run.Energy = 30f;
        // Nine saved stacks are cut to the limit of five, and an id that the content does not know
        // is dropped with a warning.
        m_Run.Blessings = new() { ["b_vigor"] = 9, ["b_gone"] = 1 };
        m_Blessings.RestoreFromRun(m_Run);

        Assert.Equal(("b_vigor", 5), (Assert.Single(m_Blessings.Active).Key, m_Blessings.Stacks("b_vigor")));
        Assert.Equal(200f, m_Hero.Health.Max);
        // Health keeps its share, so half of 100 becomes half of 200, and energy comes from the
        // run.
        Assert.Equal((0.5f, 30f), (m_Hero.Health.Normalized, m_Hero.Energy));
        Assert.Contains("b_gone", Assert.Single(Warnings));
    }

    [Fact]
    public void EffectsMoveToTheNextHeroAndEndWithTheRun()
    {
        var live = new List<IPlayer>();
        // The list mirrors the active effects: activating adds the hero, and disposing of the
        // returned handle removes it.
        Fake.Register<IEffectRegistry>().Answers("Has", true).Does("Activate", arguments =>
        {
            var hero = (IPlayer)arguments[1]!;
            live.Add(hero);
            return new Handle(() => live.Remove(hero));
        });
        m_Blessings.Apply(ContentDB.Blessings["b_ricochet"]);
        m_Blessings.Apply(ContentDB.Blessings["b_ricochet"]);
        m_Blessings.Apply(ContentDB.Blessings["b_might"]);
        // Two stacks of ricochet still leave one active effect, and might changes a stat without
        // activating any.
        Assert.Equal([m_Hero], live);

        var next = FakeHero.SpawnHost();
        // The event moves the boons: the old hero loses effect and damage before the checks, and
        // the new one has both.
        EventBus.Publish(new PlayerSpawnedEvent(next));
        Assert.Equal([next], live);
        Assert.Equal(0f, m_Hero.Stats.Get(StatType.Damage));
        Assert.Equal(0.1f, next.Stats.Get(StatType.Damage));

        m_Blessings.ClearRun();
        Assert.Empty(live);
    }

    [Fact]
    public void TheFriendHasBoonsOfItsOwnAndGoesOnWithAPotion()
    {
        GameServices.Register<IBlessingService>(m_Blessings);
        FriendSeatServices.Install();
        var seat = new RunState
        {
            FlaskCharges = 0,
            Blessings = { ["b_vigor"] = 1 },
            PotionEffects = { new() { Kind = PotionKind.Rage, SecondsLeft = 9f, Mods = [StatMod.Pct(StatType.Damage, 0.3f)] } },
        };
        Party.OpenSeat(seat);
        var friend = FakeHero.SpawnFriend();
        friend.Health.SetShare(0.5f);
        // The service learns of the friend here and applies the seat's boon and the potion still
        // running.
        Party.RaiseFriendSpawned(friend);
        Assert.Equal(0.5f, friend.Health.Normalized, 0.001f);
        Assert.Equal(0.3f, friend.Stats.Get(StatType.Damage));

        // One stack of vigor gives the friend 120 health, and the host stays at 100.
        Assert.Equal((120f, 100f), (friend.Health.Max, m_Hero.Health.Max));
        // Inside this scope the same service lookups act for the friend. After it they answer for
        // the host, who has no blessings.
        using (Party.Act(friend))
        {
            Assert.Single(GameServices.Get<IBlessingService>()!.Active);
            GameServices.Get<IPotionService>()!.RefillFlask();
            GameServices.Get<IPotionService>()!.Drink(new PotionDef { Kind = PotionKind.Heal, Amount = 0.2f });
        }
        // The potion heals a fifth of the maximum, from 0.5 to 0.7, and the refill lifts the
        // seat's charges from 0 to 1.
        Assert.Equal(0.7f, friend.Health.Normalized, 0.001f);
        Assert.Equal(1, seat.FlaskCharges);
        Assert.Empty(GameServices.Get<IBlessingService>()!.Active);

        Party.CloseSeat();
        Step();
        Assert.Equal(100f, friend.Health.Max);
        Assert.Equal(0f, friend.Stats.Get(StatType.Damage));

        // The seat outlives its closing, so opening it again brings the rage back.
        Party.OpenSeat(seat);
        Party.RaiseFriendSpawned(friend);
        Assert.Equal(0.3f, friend.Stats.Get(StatType.Damage));
    }

    private sealed class Handle(Action end) : IDisposable
    {
        public void Dispose() => end();
    }
}
