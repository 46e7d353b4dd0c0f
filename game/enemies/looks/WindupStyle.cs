namespace Veyldrift.Enemies;

/// <summary>How a body bends while it winds up for an attack.</summary>
public enum WindupStyle { Squash, Swell, Rise, Shake }
