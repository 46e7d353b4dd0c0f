namespace Veyldrift.Engine.Synthesis;

/// <summary>A fault in a recipe, with the file and line where it stands.</summary>
internal sealed class RecipeException(string message) : Exception(message);
