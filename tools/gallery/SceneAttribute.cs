namespace Veyldrift.Gallery;

/// <summary>
/// Marks a static method that builds a scene. It takes nothing, or the <see cref="SceneOptions"/>. If it returns a question, the time for the
/// picture counts from the first yes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class SceneAttribute(string name, string description) : Attribute
{
    public string Name { get; } = name;
    public string Description { get; } = description;

    /// <summary>Seconds that the scene plays before its picture is taken, unless --time says otherwise.</summary>
    public float Time { get; init; } = 0.1f;

    /// <summary>Size of the picture, unless --size says otherwise.</summary>
    public string Size { get; init; } = "1280x720";
}
