namespace Veyldrift.Engine;

/// <summary>How grave a log line is.</summary>
public enum LogLevel { Error, Assert, Warning, Log, Exception }
