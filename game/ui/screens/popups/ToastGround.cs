namespace Veyldrift.UI;

/// <summary>What lies under the notices: the world, a screen or panel that speaks through them, or a scene that has nothing to say.</summary>
public enum ToastGround { World, Screen, Panel, Scene }
