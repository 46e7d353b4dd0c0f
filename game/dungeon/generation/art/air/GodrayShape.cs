namespace Veyldrift.Dungeon;

/// <summary>What a shaft of light falls through.</summary>
public enum GodrayShape : byte { Canopy, Holy, Slit, Crack, Grate, Caustic, Sun, Prism }
