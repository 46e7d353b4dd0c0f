/*
 * Checks that found secrets are noted in the profile and paid at most once. The real ledger is
 * installed over a loaded profile and a fake reward service, whose recorded Grant calls show what
 * was paid and why. Secrets arrive as events or as flags set directly, and Reconcile pays what is
 * still open and returns how many that were. The last test covers the notice about reset progress,
 * driven by entering the hub with a fake user interface.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class SecretLedgerTests : ContentTest
{
    private readonly Fake m_Rewards;

    public SecretLedgerTests()
    {
        Profile.Load();
        m_Rewards = Fake.Register<IRewardService>();
        SecretLedger.Install();
    }

    /// <summary>
    /// The second argument of Grant is the reason. The calls are queried anew at each use, so an
    /// assertion sees the grants made up to then.
    /// </summary>
    private IEnumerable<object?> Reasons => m_Rewards.CallsOf("Grant").Select(call => call[1]);

    /// <summary>
    /// The announced name need not be the id of the secret: "npc." is dropped, and the bishop leads
    /// to the abbess. The last two rows are noted but not paid by the ledger.
    /// </summary>
    [Theory]
    [InlineData("pilgrim", "pilgrim", true)]
    [InlineData("npc.gravedigger", "gravedigger", true)]
    [InlineData("npc.bishop", "abbess", true)]
    [InlineData("saints_ember", "saints_altars", false)]
    [InlineData("beaked_mask", "beaked_mask", false)]
    public void ASecretIsNotedAndPaidOnce(string announced, string id, bool isPaidHere)
    {
        // The second round announces a secret that is already known, which must not pay again.
        for (int i = 0; i < 2; i++)
            EventBus.Publish(new SecretFoundEvent(announced));

        Assert.True(SecretLedger.IsFound(ContentDB.Secrets[id]));
        Assert.Equal(isPaidHere ? ["secret." + id] : [], Reasons);
        Assert.Equal(0, SecretLedger.Reconcile());
    }

    [Fact]
    public void WhatWasFoundEarlierIsPaidOnTheNextVisitAndNeverAgain()
    {
        // Without a reward service the find is noted but stays unpaid. The pilgrim's flag is set
        // without an event, so only Reconcile can discover it.
        GameServices.Unregister<IRewardService>();
        EventBus.Publish(new SecretFoundEvent("caged_imp"));
        Profile.Data.SetFlag("npc.pilgrim");

        // Grant now fails, yet both secrets count as settled: two errors are logged, and the next
        // Reconcile finds nothing. A failed payment is therefore not repeated, which rules out
        // paying twice.
        GameServices.Register((IRewardService)(object)m_Rewards.Fails("Grant"));
        Assert.Equal(2, SecretLedger.Reconcile());
        Assert.Equal(2, Errors.Count());

        Assert.Equal(0, SecretLedger.Reconcile());
        // The order is not that of finding, since the imp was announced before the pilgrim's flag
        // was set.
        Assert.Equal(["secret.pilgrim", "secret.caged_imp"], Reasons);
    }

    /// <summary>
    /// Act 4 has no sigil secret, so the pickup must leave the codex empty.
    /// </summary>
    [Theory]
    [InlineData(1, "sigil_crypts")]
    [InlineData(3, "sigil_cinder")]
    [InlineData(4, null)]
    public void TheSigilsOfTheFirstActsEnterTheCodex(int act, string? found)
    {
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", new RunState { Act = act });
        EventBus.Publish(new LootPickedEvent(LootKind.Sigil, 1, null, Rarity.Common, Party.Own.Hero));

        // SingleOrDefault throws if more than one secret is marked, so this also proves that no
        // other act's sigil was entered.
        Assert.Equal(found, ContentDB.Secrets.All.SingleOrDefault(SecretLedger.IsFound)?.Id);
        Assert.Empty(Reasons);
    }

    [Fact]
    public void ANewAgeIsAnnouncedOnce()
    {
        var ui = Fake.Register<IUIService>();
        ProgressResetNotice.Install();
        EnterHub();
        Assert.Empty(ui.Calls);

        Profile.Data.SetFlag(SaveMigrations.ProgressResetFlag);
        EnterHub();
        EnterHub();
        var dialogue = Assert.Single(ui.CallsOf("ShowDialogue"));
        // Showing the dialogue is not enough. The flag is set only when the callback in its fourth
        // argument runs, although a second hub visit before that does not open another dialogue.
        Assert.False(Profile.Data.HasFlag(SaveMigrations.ProgressResetNoticeFlag));

        ((Action)dialogue[3]!)();
        Assert.True(Profile.Data.HasFlag(SaveMigrations.ProgressResetNoticeFlag));
    }

    private static void EnterHub() => EventBus.Publish(new GameStateChangedEvent(GameState.Title, GameState.Hub));
}
