/*
 * Delays the card on energy until it can be read. OnLootPicked sets m_EnergyPending for a player
 * who is not a guest and has not seen the topic; WatchEnergy, called each tick, looks at it twice
 * a second at most. Once the world has the focus, time runs and the fight is over, it calls
 * ShowOnce.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Flow;

// The first energy that a hero picks up is explained as soon as the fight is over.
public sealed partial class TutorialService
{
    private const string EnergyTopic = "energy";
    private const float EnergyCheckPeriod = 0.5f;

    private bool m_EnergyPending;
    private double m_NextEnergyCheck;

    private static bool IsHeroBusy =>
        GuestSeat.IsFighting || GameServices.Get<IEnemyService>() is { AliveCountingForRoom: > 0 }
        || Party.Own.Hero.OrNone() is not { IsAlive: true };

    private void OnLootPicked(LootPickedEvent loot)
    {
        if (loot.Kind == LootKind.Energy && !Party.IsGuest(loot.Player) && Profile.IsLoaded && !Profile.Data.HasFlag(TutorialBook.Flag(EnergyTopic)))
            m_EnergyPending = true;
    }

    private void WatchEnergy()
    {
        if (!m_EnergyPending || IsOpen || Clock.PreciseRealTime < m_NextEnergyCheck)
            return;

        m_NextEnergyCheck = Clock.PreciseRealTime + EnergyCheckPeriod;
        if (!InputFocus.IsInWorld || Clock.TimeScale <= 0f)
            return;

        bool inRun = RunRef.InRun;
        if (inRun && IsHeroBusy)
            return;

        // Spent outside a run too, where no card is shown: the topic then stays unseen, and the
        // next energy picked up asks again.
        m_EnergyPending = false;
        if (inRun)
            ShowOnce(EnergyTopic);
    }
}
