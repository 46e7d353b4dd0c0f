namespace Veyldrift.Contracts;

/// <summary>One card of a choice; its texts are already translated.</summary>
public sealed class ChoiceOption
{
    public string? Title;
    public string? Desc;

    /// <summary>A short label, such as a rarity.</summary>
    public string? Tag;

    /// <summary>A line at the foot, such as the cost.</summary>
    public string? Footer;

    /// <summary>None shows a star.</summary>
    public Sprite? Icon;

    /// <summary>Left clear, the card takes the theme's accent.</summary>
    public Color Color;
    public bool Disabled;

    /// <summary>To pick it is to leave, which then needs no button of its own.</summary>
    public bool Leaves;

    /// <summary>It can be picked, but nothing would come of it now. A gamepad on this device begins with another card.</summary>
    public bool IsFutile;

    /// <summary>The numbers of the gear that is sold with this card. An online guest's own game says so on it, whatever the host has written.</summary>
    public long[] Sells = [];

    /// <summary>The number of the worn piece that gets better with this card; 0 for none.</summary>
    public long Reinforces;
}
