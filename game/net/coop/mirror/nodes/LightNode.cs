/*
 * Rebuilds one of the host's lights on the guest. ReadColor and ReadShape fill the Light from the
 * stream, in the order in which the values travel. Whether it is lit depends on both the flag from
 * Show and the type from ReadShape, so each of them ends in SwitchLight. Paint gives the area that
 * the inherited FitIn takes from the shared paint budget.
 */
namespace Veyldrift.Net.Mirror;

internal sealed class LightNode(SceneObject sceneObject) : MirrorNode(sceneObject)
{
    private const int BytesPerPoint = 16;

    private readonly Light m_Light = sceneObject.Add<Light>();

    private bool m_IsVisible;

    /// <summary>Leaves the ambient light to the guest.</summary>
    public bool SkipsGlobal { get; init; }

    /// <summary>Shadows are looked for in all of its reach, whether it is on the screen or not.</summary>
    protected override float Paint
    {
        get
        {
            // The square around the circle of light counts. A radius of 20 makes 40 by 40, which
            // is 1600 units with shadows, but only 1000, the cap of OnScreen, without.
            float width = 2f * m_Light.OuterRadius;
            return m_Light.CastsShadows ? width * width : OnScreen(width * width);
        }
    }

    public override void ReadColor(NetReader reader)
    {
        m_Light.Color = reader.Color32();
        m_Light.Intensity = reader.VarUInt() / MirrorLimits.IntensitySteps;
        m_Light.ShadowStrength = reader.VarUInt() / MirrorLimits.IntensitySteps;
        m_Light.OuterRadius = reader.Scale();
        m_Light.InnerRadius = reader.Scale();
    }

    public override void Show(NodeFlags flags)
    {
        m_IsVisible = (flags & NodeFlags.Visible) != 0;
        SwitchLight();
    }

    /// <summary>Lights are in no order.</summary>
    public override void Sort(SortingLayer layer, int order) { }

    public override void ReadShape(NetReader reader)
    {
        m_Light.Type = (LightType)reader.Choice((int)LightType.Global);
        float outerAngle = reader.FiniteFloat(), innerAngle = reader.FiniteFloat();
        m_Light.Falloff = reader.FiniteFloat();
        float shapeFalloff = reader.FiniteFloat();
        int blendStyle = reader.Byte(), order = reader.VarInt(), overlap = reader.Byte();
        m_Light.CastsShadows = reader.Bool();
        // The initializer runs from top to bottom and its last three entries read from the stream,
        // so their order is part of the format.
        m_Light.Details = new LightDetails
        {
            OuterAngle = outerAngle,
            InnerAngle = innerAngle,
            ShapeFalloff = shapeFalloff,
            BlendStyle = blendStyle,
            Order = order,
            Overlap = overlap,
            Picture = Assets.SpriteOf(reader.VarUInt()),
            TargetLayers = ReadLayers(reader),
            ShapePath = ReadPath(reader),
        };
        SwitchLight();
    }

    /// <summary>None stands for all layers.</summary>
    private static SortingLayer[]? ReadLayers(NetReader reader)
    {
        var layers = new SortingLayer[reader.Count(SortingLayers.All.Length)];
        for (int i = 0; i < layers.Length; i++)
            layers[i] = SortingLayers.At(reader.VarInt());
        return layers.Length > 0 ? layers : null;
    }

    private void SwitchLight() => m_Light.Enabled = m_IsVisible && !(SkipsGlobal && m_Light.Type == LightType.Global);

    private Vector2[] ReadPath(NetReader reader)
    {
        int count = reader.Count(reader.Remaining / 2);
        // Charge replaces the node's former charge: 10 points after 30 take 160 - 480 = -320
        // bytes. It comes before the array is made.
        Charge((long)BytesPerPoint * count);
        var path = new Vector2[count];
        for (int i = 0; i < path.Length; i++)
            path[i] = reader.Vec2();
        return path;
    }
}
