namespace Veyldrift.UI;

/// <summary>
/// What lies under the notices: the world, with or without the displays of a run along its upper edge; a screen or panel that speaks through
/// them; or a scene that has nothing to say.
/// </summary>
public enum ToastGround { Run, Town, Screen, Card, Panel, Scene }
