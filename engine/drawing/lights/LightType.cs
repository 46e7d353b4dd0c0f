namespace Veyldrift.Engine;

/// <summary>The shape of a light. Only point and global lights are drawn; the scene mirror knows the others by number.</summary>
public enum LightType { Parametric, Freeform, Sprite, Point, Global }
