namespace Veyldrift.Engine;

/// <summary>A program with values for it, shared by any number of renderers.</summary>
public sealed class Material : Asset
{
    private static readonly ShaderProgram s_DefaultProgram = new("Sprite", SpriteShading.Lit);
    private static Material? s_Default;

    private readonly List<string> m_Keywords = [];
    private SpriteLook m_Look;
    private int m_LookRevision = -1;

    public Material(ShaderProgram program, string? name = null)
    {
        Program = program;
        Name = name ?? program.Name;
    }

    /// <summary>What a renderer draws with until it is given a material: lit, with nothing set.</summary>
    public static Material Default
    {
        get => s_Default.Exists() ? s_Default : s_Default = new Material(s_DefaultProgram, "Default");
        set => s_Default = value;
    }

    public ShaderProgram Program { get; }

    /// <summary>The switches that are on, in the order in which they were turned on.</summary>
    public IReadOnlyList<string> Keywords => m_Keywords;

    /// <summary>Only stored, for the scene mirror.</summary>
    public int RenderQueue { get; set; } = -1;

    internal PropertyBlock Values { get; } = new();

    internal int RendererPass => Program.PassProperty is { } id ? (int)GetFloat(id) : 0;

    /// <summary>Only for a material on the sprite program.</summary>
    internal ref readonly SpriteLook Look
    {
        get
        {
            if (m_LookRevision != Values.Revision)
                (m_Look, m_LookRevision) = (SpriteLook.Of(this, Program.Shading!.Value), Values.Revision);
            return ref m_Look;
        }
    }

    public Material Copy(string? name = null)
    {
        var copy = new Material(Program, name ?? Name) { RenderQueue = RenderQueue };
        copy.Values.CopyFrom(Values);
        copy.m_Keywords.AddRange(m_Keywords);
        return copy;
    }

    /// <summary>Whether the program declares the property, set or not.</summary>
    public bool Has(PropertyId id) => Program.Declares(id);

    public float GetFloat(PropertyId id) => GetVector(id).X;

    public Color GetColor(PropertyId id) => PropertyBlock.ToColor(GetVector(id));

    /// <summary>The value that was set, else the program's default.</summary>
    public Vector4 GetVector(PropertyId id) => Values.IsSet(id) ? Values.GetVector(id) : Program.DefaultOf(id);

    public Texture? GetTexture(PropertyId id) => Values.GetTexture(id);

    public void Set(PropertyId id, float value) => Values.Set(id, value);

    public void Set(PropertyId id, Color value) => Values.Set(id, value);

    public void Set(PropertyId id, Vector4 value) => Values.Set(id, value);

    public void Set(PropertyId id, Texture? value) => Values.Set(id, value);

    public void SetVectors(PropertyId id, ReadOnlySpan<Vector4> values) => Values.SetVectors(id, values);

    public bool HasKeyword(string keyword) => m_Keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        if (!on)
            m_Keywords.Remove(keyword);
        else if (!HasKeyword(keyword))
            m_Keywords.Add(keyword);
    }

    internal static void ResetStatics() => s_Default = null;
}
