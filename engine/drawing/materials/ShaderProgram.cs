namespace Veyldrift.Engine;

/// <summary>A file of the shader folder under a name, with the table of the values it declares.</summary>
public sealed class ShaderProgram
{
    private readonly ShaderProperty[] m_Properties;

    /// <param name="file">Without folder and ending.</param>
    public ShaderProgram(string name, string file, params ShaderProperty[] properties)
    {
        Name = name;
        File = file;
        m_Properties = properties;
    }

    /// <summary>A name for the engine's sprite program. Sprites of all such names are drawn together.</summary>
    public ShaderProgram(string name, SpriteShading shading)
        : this(name, "sprite", SpriteProperties.DeclaredBy(shading)) => Shading = shading;

    public string Name { get; }

    public ReadOnlySpan<ShaderProperty> Properties => m_Properties;

    /// <summary>The file is compiled once for each, with PASS_ and the name defined.</summary>
    public IReadOnlyList<string> Passes { get; init; } = ["Main"];

    /// <summary>The material's value that numbers the pass with which renderers draw; without one, they use the first.</summary>
    public PropertyId? PassProperty { get; init; }

    /// <summary>Whether all passes compile; always true without a graphics device.</summary>
    public bool IsSupported => Graphics.Device?.Supports(Shading is null ? this : SpriteBrush.SharedMaterial.Program) ?? true;

    internal string File { get; }

    /// <summary>None for all but the sprite program.</summary>
    internal SpriteShading? Shading { get; }

    /// <summary>Offers the program under its name, to <see cref="Find"/> and as a resource.</summary>
    public static void Register(ShaderProgram program) => Resources.AddSource(program.Name, () => program);

    /// <summary>The registered program of exactly this name; no file is ever opened by it.</summary>
    public static ShaderProgram? Find(string name) => Resources.Load<ShaderProgram>(name);

    public bool Declares(PropertyId id) => IndexOf(id) >= 0;

    /// <summary>-1 if there is no such pass.</summary>
    public int FindPass(string name)
    {
        int pass = Passes.Count - 1;
        while (pass >= 0 && Passes[pass] != name)
            pass--;
        return pass;
    }

    public override string ToString() => $"program '{Name}'";

    internal Vector4 DefaultOf(PropertyId id) => IndexOf(id) is >= 0 and var at ? m_Properties[at].Default : default;

    private int IndexOf(PropertyId id)
    {
        int at = m_Properties.Length - 1;
        while (at >= 0 && m_Properties[at].Id != id)
            at--;
        return at;
    }
}
