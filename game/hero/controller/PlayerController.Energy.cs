/*
 * Keeps the hero's energy between zero and MaxEnergy. Skills may check, spend and refuse in
 * separate steps, or do it all through TrySpendEnergy; spending and gaining both end in the clamp
 * of SetEnergy.
 */
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    /// <summary>
    /// Forgives rounding: a cost of 10 passes with 9.9995 left, and the clamp then stops at 0
    /// instead of going below.
    /// </summary>
    private const float EnergySlack = 0.001f;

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

    private void SetEnergy(float energy) => Energy = Maths.Clamp(energy, 0f, MaxEnergy);

    private void TickEnergy(float deltaTime)
    {
        float regained = MathF.Max(0f, Stats.Get(StatType.EnergyRegenPerSec) * deltaTime);
        // Also cuts energy down when MaxEnergy has dropped below it.
        Energy = MathF.Min(MaxEnergy, Energy + regained);
    }
}
