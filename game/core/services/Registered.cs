namespace Veyldrift.Core;

/// <summary>A class that registers itself: what its attribute says, and how to make one.</summary>
internal readonly record struct Registered<TAttribute, T>(TAttribute Says, Func<T> Make) where TAttribute : Attribute;
