namespace Veyldrift.Engine;

/// <summary>What a declared property of a program holds.</summary>
public enum PropertyKind { Float, Range, Color, Vector, Texture }
