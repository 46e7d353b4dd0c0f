using Veyldrift.Gfx;

namespace Veyldrift.UI;

/// <summary>A painted scene behind a screen. It covers the screen and stands on its lower edge, and its layers drift against each other.</summary>
public sealed class CoreScenery : UIComponent
{
    private const int MostLayers = 3;
    private const float DriftUnits = 10f;
    private const float DriftRate = 0.22f;
    private const float RiseUnits = 28f;
    private const float RiseSeconds = 3f;

    /// <summary>What the pictures have below the screen.</summary>
    private const float SpareBelow = 9f;

    private readonly Image[] m_Layers = new Image[MostLayers];
    private bool m_Drifts;
    private float m_Age;

    /// <summary>How far the nearest layer has moved to the side; those behind it move less.</summary>
    public float Pan { get; set; }

    public static CoreScenery Create(UIRect parent)
    {
        var scenery = UIKit.Rect(parent, "Scenery").Add<CoreScenery>();
        for (int i = 0; i < MostLayers; i++)
            scenery.m_Layers[i] = CoreWidgets.SpriteImage(scenery.Rect, null, Color.Clear, $"Layer{i}", preserveAspect: false);
        return scenery;
    }

    /// <summary>The layers are the pictures KEY_1, KEY_2 and so on, from the back to the front.</summary>
    public void Show(string key, bool drifts = true)
    {
        m_Drifts = drifts;
        m_Age = 0f;
        for (int i = 0; i < MostLayers; i++)
        {
            var sprite = Art.TrySprite($"{key}_{i + 1}");
            m_Layers[i].Sprite = sprite;
            m_Layers[i].Enabled = sprite.Exists();
        }

        Paint(Color.White);
        Arrange();
    }

    /// <summary>Gives a scene without colours of its own those of a place.</summary>
    public void Paint(Color light)
    {
        foreach (var layer in m_Layers)
            layer.Color = light;
    }

    protected override void OnTick(float deltaTime)
    {
        m_Age += Clock.RealDeltaTime;
        Arrange();
    }

    /// <summary>The nearest layers drift farthest, and rise into the picture when it opens.</summary>
    private void Arrange()
    {
        float drift = m_Drifts ? DriftUnits * MathF.Sin(DriftRate * m_Age) : 0f;
        float sunk = m_Drifts ? RiseUnits * (1f - CoreTween.Evaluate(CoreEase.OutCubic, m_Age / RiseSeconds)) : 0f;
        float scale = MathF.Max(1f, MathF.Max(Rect.Width / UIKit.ReferenceSize.X, Rect.Height / UIKit.ReferenceSize.Y));
        for (int i = 0; i < MostLayers; i++)
        {
            var sprite = m_Layers[i].Sprite;
            if (!sprite.Exists())
                continue;

            float nearness = (float)i / (MostLayers - 1);
            var place = new Vector2(nearness * (drift + Pan / scale), -SpareBelow - nearness * sunk);
            m_Layers[i].Rect.Place(Anchor.Bottom, scale * sprite.Rect.Size, scale * place);
        }
    }
}
