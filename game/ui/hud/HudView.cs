using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the player sees of the hero and the run while playing. The <see cref="UIService"/> tells it what happens.</summary>
public sealed class HudView : CoreView
{
    private const float ShowSeconds = 0.2f;
    private const float HideSeconds = 0.15f;

    public void Show() => ShowView(ShowSeconds, toFront: false);

    public void Hide()
    {
        ReleaseControls();
        HideView(HideSeconds);
    }

    /// <summary>Chooses between the forms of a run, the town and a guest.</summary>
    public void RefreshMode() { }

    public void BindPlayer(IPlayer? player) { }

    public void OnPlayerDied() { }

    public void OnEnergy(EnergyChangedEvent notice) { }

    public void OnXp(XpGainedEvent notice) { }

    public void OnLevelUp(LevelUpEvent notice) { }

    public void OnGearChanged(ItemEquippedEvent notice) { }

    public void OnCurrency(CurrencyChangedEvent notice) { }

    public void OnPotionUsed(PotionUsedEvent notice) { }

    public void OnWeaponChanged() { }

    public void RefreshBoons() { }

    public void ClearBuffs() { }

    public void MarkMinimapDirty() { }

    public void ShowBossBar(IBoss? boss) { }

    public void HideBossBar() { }

    /// <summary>Compares a weapon on the floor with the one in hand; none hides the card.</summary>
    public void ShowWeaponPrompt(WeaponDef? weapon, WeaponDef? current) { }

    public void SetInteractTarget(IInteractable? target) { }

    /// <summary>Lets go of every touch control, before a screen takes the input.</summary>
    public void ReleaseControls() { }

    /// <summary>Fades all of it out of a scene that is only to be watched.</summary>
    public void SetCinematic(bool on) { }

    public void ApplySettings() { }

    protected override void Build() { }
}
