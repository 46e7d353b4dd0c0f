namespace Veyldrift.UI;

/// <summary>Marks a list that is gone through row by row: by gamepad, up and down leave out none, however far aside its control stands.</summary>
public sealed class UIPadRows : Component;
