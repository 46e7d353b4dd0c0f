namespace Veyldrift.UI;

/// <summary>One row of a list to choose from.</summary>
/// <param name="Sub">A second, smaller line.</param>
/// <param name="Color">Of the label; none takes the usual one.</param>
public readonly record struct HubChoice(
    string Label, string Sub = "", Sprite? Icon = null, bool Enabled = true, bool Selected = false, Color? Color = null);
