namespace Veyldrift.Contracts;

/// <summary>What a player wants in one frame, whatever the device. A press is in exactly one intent; the default is neutral.</summary>
public record struct PlayerIntent
{
    /// <summary>Its length is at most 1.</summary>
    public Vector2 Move;

    /// <summary>Has length 1 while <see cref="AimActive"/>, and is zero otherwise.</summary>
    public Vector2 Aim;

    /// <summary>The player aims; otherwise the hero does it alone.</summary>
    public bool AimActive;
    public bool AimFromMouse;

    /// <summary>The world point under the cursor, while <see cref="AimFromMouse"/>.</summary>
    public Vector2 AimPoint;

    /// <summary>The attack is held.</summary>
    public bool Fire;

    /// <summary>What went down in this frame. The members below are the hero's and the game's own words for it.</summary>
    public Presses Presses;

    public bool FirePressed { readonly get => Presses.Has(Deed.Attack); set => Presses = Presses.With(Deed.Attack, value); }
    public bool DashPressed { readonly get => Presses.Has(Deed.Dash); set => Presses = Presses.With(Deed.Dash, value); }
    public bool SkillPressed { readonly get => Presses.Has(Deed.Skill); set => Presses = Presses.With(Deed.Skill, value); }
    public bool SwapPressed { readonly get => Presses.Has(Deed.Swap); set => Presses = Presses.With(Deed.Swap, value); }
    public bool FlaskPressed { readonly get => Presses.Has(Deed.Flask); set => Presses = Presses.With(Deed.Flask, value); }
    public bool PotionPressed { readonly get => Presses.Has(Deed.Potion); set => Presses = Presses.With(Deed.Potion, value); }
    public bool InteractPressed { readonly get => Presses.Has(Deed.Interact); set => Presses = Presses.With(Deed.Interact, value); }
    public bool PausePressed { readonly get => Presses.Has(Deed.Pause); set => Presses = Presses.With(Deed.Pause, value); }
    public bool BagPressed { readonly get => Presses.Has(Deed.Bag); set => Presses = Presses.With(Deed.Bag, value); }
    public bool MapPressed { readonly get => Presses.Has(Deed.Map); set => Presses = Presses.With(Deed.Map, value); }
}
