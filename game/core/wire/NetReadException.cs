namespace Veyldrift.Net;

/// <summary>A message ends too early or says something impossible. Whoever handles it drops the message and goes on.</summary>
public sealed class NetReadException() : Exception("net message truncated");
