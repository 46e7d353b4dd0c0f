namespace Veyldrift.Engine;

/// <summary>One log line; only errors, failed assertions and exceptions carry a trace.</summary>
public readonly record struct LogEntry(string Message, string Trace, LogLevel Level);
