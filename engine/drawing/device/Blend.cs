namespace Veyldrift.Engine;

/// <summary>How what is drawn and what lies below are weighed before they are added.</summary>
internal readonly record struct Blend(BlendFactor Source, BlendFactor Destination)
{
    private static readonly PropertyId s_Source = "_SrcBlend";
    private static readonly PropertyId s_Destination = "_DstBlend";

    public static Blend Replace => new(BlendFactor.One, BlendFactor.Zero);

    public static Blend Add => new(BlendFactor.One, BlendFactor.One);

    public static Blend Premultiplied => new(BlendFactor.One, BlendFactor.OneMinusSourceAlpha);

    /// <summary>What the material asks for; premultiplied unless its program declares the two factors.</summary>
    public static Blend Of(Material material) => material.Has(s_Source)
        ? new((BlendFactor)material.GetFloat(s_Source), (BlendFactor)material.GetFloat(s_Destination))
        : Premultiplied;
}
