/*
 * Acts on the hero, the currencies and the class unlocks, through the profile and the game's
 * services. God mode is one lock held on one Health: SetGodMode remembers whose it is in
 * m_GodHealth and gives it back there, and OnHeroSpawned takes a lock on the next hero while the
 * mode is on.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Flow;

// The hero, the purse and the classes.
public sealed partial class DebugTools
{
    private const int SomeXp = 250;

    /// <summary>
    /// Null while no lock is held, which can be so even with GodMode on, when there is no hero yet.
    /// </summary>
    private Health? m_GodHealth;

    public bool GodMode { get; private set; }

    public void AddCurrency(string currencyId, long amount) => Profile.Add(currencyId, amount, Reason);

    public void UnlockAllClasses()
    {
        var progression = GameServices.Get<IProgressionService>();
        foreach (var hero in ContentDB.Classes.All)
        {
            if (progression is not null)
                FlowLog.Safe(() => progression.UnlockClassFree(hero.Id, Reason), "UnlockClassFree");
            else
                UnlockInProfile(hero.Id);
        }

        Profile.MarkDirty();
        Toast($"Unlocked {ContentDB.Classes.Count} classes");
    }

    /// <summary>Only true damage still hurts. It passes on to every hero who spawns.</summary>
    public void SetGodMode(bool on)
    {
        GodMode = on;
        // The old lock is returned before a new one is taken, so switching on twice still holds
        // only one. Counting down by one leaves the locks of others: from 1, on gives 2, on again
        // 1 and then 2, off 1.
        if (m_GodHealth.Exists())
            m_GodHealth.InvulnerableLocks--;
        m_GodHealth = on ? Party.Own.Hero.OrNone()?.Health : null;
        if (m_GodHealth.Exists())
            m_GodHealth.InvulnerableLocks++;
    }

    public void HealPlayer()
    {
        if (Party.Own.Hero.OrNone() is not { } hero || !hero.Health.Exists())
            return;

        if (hero.Health.IsAlive)
            hero.Health.Heal(hero.Health.Max);
        hero.Health.RestoreShield(hero.Health.MaxShield);
        hero.AddEnergy(hero.MaxEnergy);
        GameServices.Get<IPotionService>()?.RefillFlask();
    }

    public void KillPlayer()
    {
        if (Party.Own.Hero.OrNone() is not { } hero || !hero.Health.Exists())
            return;

        // Ends god mode first, so the lock is given back and the next hero to spawn does not get
        // one.
        SetGodMode(false);
        hero.Health.Kill();
    }

    public void AddXp(bool fullLevel)
    {
        if (GameServices.Get<IProgressionService>() is not { } progression)
        {
            Toast("No IProgressionService");
            return;
        }

        // The class in play comes before the selected one, and an empty id is passed over like
        // null; with neither, GameFlow decides.
        string?[] classes = [Party.Own.Hero.OrNone()?.ClassId, progression.SelectedClass];
        string classId = classes.FirstOrDefault(static id => !string.IsNullOrEmpty(id)) ?? GameFlow.ResolveClass(null);
        long amount = fullLevel ? progression.XpToNext(progression.Level(classId)) : SomeXp;
        FlowLog.Safe(() => progression.AddXp(classId, amount), "AddXp");
    }

    private static void UnlockInProfile(string classId)
    {
        var record = Profile.Data.GetClass(classId);
        // A class already unlocked is left alone, so its event is not published again.
        if (record.Unlocked)
            return;

        record.Unlocked = true;
        EventBus.Publish(new ClassUnlockedEvent(classId));
    }

    private void OnHeroSpawned(PlayerSpawnedEvent notice)
    {
        if (GodMode)
            SetGodMode(true);
    }
}
