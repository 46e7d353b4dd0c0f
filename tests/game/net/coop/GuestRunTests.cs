using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>What the guest's profile earns in the host's run.</summary>
public sealed class GuestRunTests : GuestTest
{
    private const string Ember = "veyl_reaper";

    private readonly long m_GoldBefore;

    public GuestRunTests() => m_GoldBefore = Profile.Get(CurrencyType.Gold);

    private long Gold => Profile.Get(CurrencyType.Gold) - m_GoldBefore;

    private RunResult Results => (RunResult)UI.CallsOf("ShowResults").Last()[0]!;

    [Fact]
    public void ARunIsPaidOnceByTheHostsAccount()
    {
        Tell(ProgressKind.FloorStarted, static body =>
        {
            body.VarUInt(6);
            body.String("crypts");
        });
        Tell(ProgressKind.RoomCleared, static body => body.Byte((byte)RoomType.Combat));
        Ask(UiKind.Gear, static body =>
        {
            body.VarUInt(1);
            body.VarUInt(1);
            body.String(NetItem.Write(new() { DefId = ContentDB.Items.All[0].Id }));
        });
        ShowRun(new GuestHud { InRun = false });
        End(won: false, kept: 3, embers: 4);
        End(won: true, kept: 50, embers: 4);
        StepUntil(() => UI.CallsOf("ShowResults").Count() == 2);

        Assert.Equal((3L, 2L, 1L), (Gold, Profile.Get(CurrencyType.Shards), Profile.Get(CurrencyType.Gems)));
        Assert.Equal((4L, 0L), (Profile.Data.Counter("embershard." + Ember), Profile.Data.Counter("embershard.nobody")));
        Assert.Equal((1L, 1L, 0L), (Profile.Data.Counter("runs"), Profile.Data.Counter("deaths"), Profile.Data.Counter("wins")));
        Assert.Equal((30L, 1L), (Profile.Data.Counter("kills"), Profile.Data.Counter("rooms_cleared")));

        Assert.Equal(ContentDB.Items.All[0].Id, Assert.Single(Results.Items).DefId);

        CoopNetGuest.Leave();
        Assert.Equal(3, Gold);
    }

    [Fact]
    public void NothingOfTheGuestsDisplayShinesThroughTheResults()
    {
        var display = Scene.Find<NetGuestHud>()!.SceneObject.GetInChildren<FadeGroup>()!;
        ShowRun(new GuestHud { InRun = true, Down = true });
        Settle();
        Assert.Equal(1f, display.Alpha);

        End(won: false, kept: 0, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        Assert.Equal(0f, display.Alpha);
    }

    [Fact]
    public void AnAbsurdAccountTakesNothingAway()
    {
        End(won: true, kept: uint.MaxValue, embers: uint.MaxValue);
        StepUntil(() => UI.CallsOf("ShowResults").Any());

        Assert.Equal(int.MaxValue, Gold);
        Assert.Equal(int.MaxValue, Profile.Data.Counter("embershard." + Ember));
    }

    [Fact]
    public void WhoeverLeavesIsPaidHalfAndNothingMoreForAnAccountThatWaits()
    {
        for (int i = 0; i < 2; i++)
            Tell(ProgressKind.EnemyKilled, static body =>
            {
                body.String(ContentDB.Enemies.All[0].Id);
                body.Bool(true);
            });
        Settle();
        CoopNetGuest.Leave();

        Assert.Equal(4, Gold);
        Assert.Equal((2L, 2L, 1L), (Profile.Data.Counter("kills"), Profile.Data.Counter("elite_kills"), Profile.Data.Counter("abandons")));
    }

    [Fact]
    public void WhoeverComesBackToTheRunStillHasItsFindsAndCountsItOnce()
    {
        const uint Host = 7;
        Ask(UiKind.Gear, static body =>
        {
            body.VarUInt(Host);
            body.VarUInt(1);
            body.String(NetItem.Write(new() { DefId = ContentDB.Items.All[0].Id }));
        });
        Tell(ProgressKind.EnemyKilled, static body =>
        {
            body.String(ContentDB.Enemies.All[0].Id);
            body.Bool(false);
        });
        Settle();
        CoopNetGuest.Leave();
        Assert.Equal(1, Profile.Data.Counter("kills"));
        HangUp();
        Join();
        Say(CoopMessage.Welcome, static body =>
        {
            body.String("Kaya");
            body.VarUInt(Host);
        }, GuestPeer);
        StepUntil(() => State == GameState.Remote);
        ShowRun(new GuestHud { InRun = true });
        End(won: true, kept: 0, embers: 0);
        StepUntil(() => UI.CallsOf("ShowResults").Any());

        Assert.Equal(ContentDB.Items.All[0].Id, Assert.Single(Results.Items).DefId);
        Assert.Equal((1L, 0L, 30L), (Profile.Data.Counter("runs"), Profile.Data.Counter("abandons"), Profile.Data.Counter("kills")));
        Assert.Null(Profile.Data.GuestRun);
    }

    [Fact]
    public void AGameThatWentDownInTheRunIsPaidLikeWhoeverLeaves()
    {
        StepUntil(() => Profile.Data.GuestRun is { Unpaid: not null });
        Scene.Find<CoopNetGuest>()!.SceneObject.Destroy();
        Step();
        Assert.Equal(0, Gold);

        for (int start = 0; start < 2; start++)
        {
            GameServices.Get<IGameFlow>()!.GoToTitle();
            StepUntil(() => State == GameState.Title);
            GameServices.Get<IGameFlow>()!.GoToHub();
            StepUntil(() => State == GameState.Hub);
            Assert.Equal(4, Gold);
        }
    }

    /// <summary>The host's display says first that the run is over; the account comes with the picture, a little later.</summary>
    [Fact]
    public void ARunThatHasEndedIsPaidAsItEndedAlsoToWhoeverLeavesAtOnce()
    {
        Say(CoopMessage.MirrorState, static body =>
        {
            body.VarUInt(1);
            body.VarUInt(1000);
        }, GuestPeer);
        ShowRun(new GuestHud { InRun = false });
        End(won: true, kept: 7, embers: 0, stamp: 60_000);
        StepUntil(() => !GuestSeat.InRun);
        Settle();
        Assert.Empty(UI.CallsOf("ShowResults"));

        CoopNetGuest.Leave();
        Assert.Equal(7, Gold);
        Assert.Equal(1, Profile.Data.Counter("wins"));
    }

    [Theory]
    [InlineData("enemy.gargoyle.name", "Gargoyle")]
    public void TheKillerIsNamedInTheGuestsLanguage(string key, string fallback)
    {
        Loc.SetLanguage(Language.Spanish);
        End(won: false, kept: 0, embers: 0, killerKey: key, killer: fallback);
        StepUntil(() => UI.CallsOf("ShowResults").Any());
        Assert.Equal(Loc.TOr(key, fallback), Results.KilledBy);
    }

    [Fact]
    public void TheDeedsOfItsHeroCountHere()
    {
        var missions = new ProgressEar();
        Tell(ProgressKind.FlaskUsed, static body => body.VarUInt(0));
        Tell(ProgressKind.LootPicked, static body =>
        {
            body.Byte((byte)LootKind.Gold);
            body.VarUInt(30);
            body.String("");
            body.Byte(0);
        });
        Tell(ProgressKind.SkillUsed, static body => body.String(ContentDB.Skills.All[0].Id));
        Settle();

        Assert.Equal([(MissionType.UsePotions, 1L), (MissionType.CollectGold, 30L), (MissionType.UseSkill, 1L)], missions.Heard);
    }

    [Fact]
    public void OnlyWhatARunSharesIsMarkedInTheProfile()
    {
        string lore = ContentDB.Lore.All[0].FoundFlag;
        string[] shared = ["reaper.met", "reaper.scythe", "npc.alchemist", "room_seen.EventCampfire", "secret.beaked_mask", "secret.saints_altars", lore];
        string[] own = ["", "reward.secret.pilgrim", "npc.alchemist.introduced", "lore.nothing", "room_seen.7", "run.dying", "secret.pilgrim"];
        foreach (string flag in shared.Concat(own))
            Ask(UiKind.Flag, body => body.String(flag));
        Ask(UiKind.Flag, body => body.String(lore));
        Settle();

        Assert.Subset(Profile.Data.Flags.ToHashSet(), shared.ToHashSet());
        Assert.Empty(Profile.Data.Flags.Intersect(own));
        Assert.True(GameServices.Get<IProgressionService>()!.IsClassUnlocked("plague"));
        Assert.Contains("skin_knight_ashen_saint", Profile.Data.OwnedSkins);
    }

    [Fact]
    public void ALevelGainedAndWhatIsLearntWithItAreToldToTheHost()
    {
        var heroes = GameServices.Get<IProgressionService>()!;
        int before = heroes.Level("knight");
        Ask(UiKind.Experience, body => body.VarUInt((uint)heroes.XpToNext(before)));
        var risen = RemoteLoadout.Read(Hear(CoopMessage.LoadoutUpdate))!;
        Assert.Equal(before + 1, risen.Level);

        Assert.Contains(ContentDB.Nodes.All, node => heroes.RankNode("knight", node.Id));
        Assert.NotEqual(SourcesOf(risen), SourcesOf(RemoteLoadout.Read(Hear(CoopMessage.LoadoutUpdate))!));
    }

    private static int SourcesOf(RemoteLoadout build)
    {
        int count = 0;
        build.BuildSheet().ForEachSource((_, _) => count++);
        return count;
    }

    private void Tell(ProgressKind kind, Action<NetWriter> write) => Ask(UiKind.Progress, body =>
    {
        body.Byte((byte)kind);
        write(body);
    });

    private void End(bool won, uint kept, uint embers, uint stamp = 0, string killerKey = "", string killer = "") =>
        Present(PresentationKind.RunEnded, stamp, body =>
        {
            body.Bool(won);
            body.Bool(false);
            body.VarUInt(2);
            body.VarUInt(9);
            body.String("crypts");
            foreach (uint kills in new uint[] { 30, 2, 1 })
                body.VarUInt(kills);
            body.Float(600f);
            foreach (uint pay in new uint[] { kept, 2, 1234, 1, kept })
                body.VarUInt(pay);
            body.VarUInt(0);
            body.Byte((byte)RunMode.Normal);
            body.VarUInt(0);
            body.VarUInt(2);
            foreach (string boss in new[] { Ember, "nobody" })
            {
                body.String(boss);
                body.VarUInt(embers);
            }

            body.VarUInt(0);
            body.VarInt(0);
            body.Bool(false);
            NetLoc.Write(body, killer);
            body.String(killerKey);
            body.String("");
            body.Bool(false);
        });
}
