using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>A pool of light around its object, or the ambient light of the scene, which is white while there is none.</summary>
[TemplateSettings]
public sealed class Light : Component
{
    private static readonly List<Light> s_All = [];

    /// <summary>All lights on active objects, those switched off included, in order of arrival.</summary>
    public static ReadOnlySpan<Light> All => CollectionsMarshal.AsSpan(s_All);

    /// <summary>The object layer whose solid tiles cast shadows; none casts without it.</summary>
    public static int? WallLayer { get; set; }

    public LightType Type { get => Read(field); set => field = CanWrite ? value : field; } = LightType.Point;

    /// <summary>The alpha has no effect.</summary>
    public Color Color { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    public float Intensity { get => Read(field); set => field = CanWrite ? value : field; } = 1f;

    /// <summary>Units up to which it shines at full strength.</summary>
    public float InnerRadius { get => Read(field); set => field = CanWrite ? value : field; }

    public float OuterRadius { get => Read(field); set => field = CanWrite ? value : field; } = 1f;

    /// <summary>0..1; the higher, the smaller the hot core and the longer the tail.</summary>
    public float Falloff { get => Read(field); set => field = CanWrite ? value : field; } = 0.5f;

    public bool CastsShadows { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>The share of this light that a shadow takes away.</summary>
    public float ShadowStrength { get => Read(field); set => field = CanWrite ? value : field; } = 0.75f;

    public LightDetails Details { get => Read(field); set => field = CanWrite ? value : field; } = LightDetails.Default;

    /// <summary>The first global light on an active object, switched off or not.</summary>
    public static Light? FindGlobal() => s_All.Find(static light => light.Type == LightType.Global);

    internal static void ResetStatics()
    {
        s_All.Clear();
        WallLayer = null;
    }

    internal override void OnInSceneChanged(bool inScene)
    {
        if (inScene)
            s_All.Add(this);
        else
            s_All.Remove(this);
    }
}
