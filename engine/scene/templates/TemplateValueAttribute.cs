namespace Veyldrift.Engine;

/// <summary>Marks a field or property of a component that a copy takes over from its template; all else starts fresh.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TemplateValueAttribute : Attribute;
