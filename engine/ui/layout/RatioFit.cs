namespace Veyldrift.Engine;

/// <summary>How a <see cref="RatioFitter"/> meets a parent of another shape.</summary>
public enum RatioFit { Inside, Cover }
