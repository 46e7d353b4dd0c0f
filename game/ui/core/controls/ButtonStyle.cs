namespace Veyldrift.UI;

/// <summary>Primary is for the one thing that a screen wants done, gold for what costs or pays, ghost for what may be overlooked.</summary>
public enum ButtonStyle { Normal, Primary, Danger, Ghost, Gold }
