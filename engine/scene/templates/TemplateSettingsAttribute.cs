namespace Veyldrift.Engine;

/// <summary>Makes a template value of every public, writable field and property that this very class declares.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class TemplateSettingsAttribute : Attribute;
