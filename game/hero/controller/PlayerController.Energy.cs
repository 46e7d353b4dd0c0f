using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private const float EnergySlack = 0.001f;
    private const float SecondsBetweenEnergyNews = 0.1f;
    private const float SmallestEnergyNews = 0.05f;

    private Countdown m_EnergyNewsPause;
    private EnergyChangedEvent? m_EnergyNews;

    public float Energy { get; private set; }

    public float MaxEnergy => GuestOwn && m_HostMaxEnergy > 0f ? m_HostMaxEnergy : MathF.Max(0f, Stats.Get(StatType.MaxEnergy));

    public bool TrySpendEnergy(float amount)
    {
        if (amount <= 0f)
            return true;
        if (!HasEnergy(amount))
        {
            SayNoEnergy();
            return false;
        }

        SpendEnergy(amount);
        return true;
    }

    public void AddEnergy(float amount)
    {
        if (amount != 0f)
            SetEnergy(Energy + amount);
    }

    internal bool HasEnergy(float amount) => amount <= Energy + EnergySlack;

    /// <summary>What a skill costs this hero.</summary>
    internal float EnergyCostOf(float rawCost) => rawCost > 0f ? rawCost * (1f - Stats.Get(StatType.EnergyCostReduction)) : 0f;

    internal void SpendEnergy(float amount) => AddEnergy(-amount);

    internal void SayNoEnergy() => ShowPopup("ui.player.no_energy", PlayerTuning.EnergyBlue);

    private void SetEnergy(float energy)
    {
        Energy = Maths.Clamp(energy, 0f, MaxEnergy);
        PublishEnergy();
    }

    private void TickEnergy(float deltaTime)
    {
        float regained = MathF.Max(0f, Stats.Get(StatType.EnergyRegenPerSec) * deltaTime);
        Energy = MathF.Min(MaxEnergy, Energy + regained);
        m_EnergyNewsPause.Tick(Clock.RealDeltaTime);
        if (m_EnergyNewsPause.IsOver && IsEnergyNews())
            PublishEnergy();
    }

    private bool IsEnergyNews() => m_EnergyNews is not { } last ||
        MathF.Abs(Energy - last.Energy) >= SmallestEnergyNews || !Maths.NearlyEqual(MaxEnergy, last.Max);

    private void PublishEnergy()
    {
        if (IsCompanion)
            return;

        m_EnergyNewsPause.Start(SecondsBetweenEnergyNews);
        m_EnergyNews = new EnergyChangedEvent(Energy, MaxEnergy);
        EventBus.Publish(m_EnergyNews.Value);
    }
}
