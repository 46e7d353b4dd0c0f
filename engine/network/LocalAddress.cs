namespace Veyldrift.Engine;

/// <summary>One of this machine's IPv4 addresses, as dotted text.</summary>
/// <param name="Everybody">Reaches all who are on the same network as this address.</param>
public readonly record struct LocalAddress(string Text, uint Everybody);
