namespace Veyldrift.Net.Mirror;

/// <summary>What a node of the scene mirror draws. The numbers travel.</summary>
public enum NodeKind : byte { Group = 1, Sprite = 2, Light = 3, Text = 4, Tilemap = 5, Mesh = 6 }
