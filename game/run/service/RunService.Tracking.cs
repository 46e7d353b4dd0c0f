using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Run;

// What the run keeps count of while it is played.
public sealed partial class RunService
{
    private const int XpWithoutDef = 3;
    private const int EliteXpFactor = 5;
    private const float LevelUpHeal = 0.2f;

    // The progression service announces what it really gave, and then the run need not reckon it.
    private bool m_IsXpAnnounced;

    private void OnEnemyKilled(EnemyKilledEvent kill)
    {
        if (!InRun)
            return;

        HostRun.Kills++;
        GrantXp(kill.Boss is { } boss ? CountBoss(HostRun, boss) : CountEnemy(HostRun, kill));
    }

    private static long CountBoss(RunState run, BossDef boss)
    {
        if (boss.IsMiniBoss)
            run.EliteKills++;
        else
            run.BossKills++;
        Profile.Data.AddCounter("boss." + boss.Id, 1);
        Profile.MarkDirty();
        return boss.Xp;
    }

    private static long CountEnemy(RunState run, EnemyKilledEvent kill)
    {
        long xp = kill.Def?.Xp ?? XpWithoutDef;
        if (kill.Def is { RiftScaled: true, Xp: > 0 })
            xp = Math.Max(1, (long)MathF.Round(xp * RiftTuning.BandHpOf(run.Act)));
        if (!kill.IsElite)
            return xp;

        run.EliteKills++;
        return xp * EliteXpFactor;
    }

    /// <summary>Gives what a deed is worth, without the bonuses of whoever earns it. A friend earns the same.</summary>
    private void GrantXp(long raw)
    {
        if (raw < 1 || !InRun)
            return;

        var run = HostRun;
        Party.ShareXp(raw);
        using var host = Party.Act(Party.Own);
        m_IsXpAnnounced = false;
        RunRefs.Tell<IProgressionService>(heroes => heroes.AddXp(run.Config.ClassId, raw), "Progression.AddXp");
        if (m_IsXpAnnounced)
            return;

        float bonus = m_Hero.Player.Exists() ? m_Hero.Player.Stats.Get(StatType.XpGain) : 0f;
        run.XpGained += (long)MathF.Round(MathF.Max(0f, 1f + bonus) * raw);
    }

    private void OnXpGained(XpGainedEvent gain)
    {
        if (!InRun || gain.Amount < 1 || gain.ClassId != HostRun.Config.ClassId)
            return;

        m_IsXpAnnounced = true;
        HostRun.XpGained += gain.Amount;
    }

    private void OnLevelUp(LevelUpEvent levelUp)
    {
        if (!InRun)
            return;

        var risen = Party.Acting;
        var body = risen == Party.Own ? m_Hero.Health : risen.Hero.OrNone()?.Health;
        if (levelUp.ClassId == risen.Run?.Config.ClassId && body.OrNone() is { IsAlive: true } health)
            health.Heal(health.Max * LevelUpHeal);
    }

    private void OnLootPicked(LootPickedEvent pickup)
    {
        if (!InRun)
            return;

        // Keys and sigils are often announced without an amount.
        int amount = pickup.Kind is LootKind.Key or LootKind.Sigil ? Math.Max(1, pickup.Amount) : pickup.Amount;
        string? emberBoss = string.IsNullOrEmpty(pickup.Id) ? m_Floor.Biome?.BossId : pickup.Id;
        var purse = PurseFor(pickup.Kind);
        RunPurse.Add(purse, pickup.Kind, amount, emberBoss);

        // A sigil is the whole party's, since one gate opens for both.
        if (pickup.Kind == LootKind.Sigil && Party.Friend.Run is { } seat)
            RunPurse.Add(purse == seat ? HostRun : seat, pickup.Kind, amount, emberBoss);
    }

    /// <summary>Gold is for each hero to spend. All else, keys too, two players at one device have together.</summary>
    private RunState PurseFor(LootKind kind) => (kind == LootKind.Gold ? Party.Acting : Party.Keeper).Run ?? HostRun!;

    /// <summary>An online guest keeps a bag of its own.</summary>
    private void OnItemFound(ItemFoundEvent find)
    {
        if (!InRun || Party.IsGuest(find.Player))
            return;

        var bag = (Party.IsFriend(find.Player) ? Party.Friend.Run : null)?.LootBag ?? HostRun.LootBag;
        if (!bag.Contains(find.Item))
            bag.Add(find.Item);
    }

    /// <summary>A find that was put on, taken off again and sold is found no longer.</summary>
    private void OnItemSalvaged(ItemSalvagedEvent sale)
    {
        if (!InRun || sale.Uid == 0)
            return;

        foreach (var run in HostRun.RunsOfDevice)
            run.LootBag.RemoveAll(find => find.Uid == sale.Uid);
    }

    private void OnRoomCleared(RoomClearedEvent room)
    {
        if (InRun)
            HostRun.RoomsCleared++;
    }

    private void OnSecretFound(SecretFoundEvent secret)
    {
        if (InRun && secret.SecretId.Length > 0)
            AddOnce(HostRun.SecretsFound, secret.SecretId);
    }
}
