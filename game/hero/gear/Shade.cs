namespace Veyldrift.Player;

/// <summary>Which of a <see cref="Ramp"/>'s colours a pixel takes.</summary>
public enum Shade : byte { Dark, Mid, Light, Shine, Accent, AccentDark }
