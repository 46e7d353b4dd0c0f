namespace Veyldrift.UI;

/// <summary>What the HUD has to show: the town, a run, or a host's world that this device only watches.</summary>
internal enum HudMode { Hub, Run, Remote }
