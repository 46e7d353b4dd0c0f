namespace Veyldrift.Engine;

/// <summary>What is done to the world's picture before the canvases are drawn over it. As it is made, it changes nothing.</summary>
public sealed class PostProcessing
{
    /// <summary>How much of the light above 1 is spread around; 0 switches the bloom off.</summary>
    public float BloomIntensity { get; set; }

    public Color BloomTint { get; set; } = Color.White;

    /// <summary>How often the bloom's picture is halved; each step doubles its reach.</summary>
    public int BloomSteps { get; set; } = 6;

    /// <summary>0..1; at 1 red and blue part by a hundredth of their distance to the centre.</summary>
    public float Aberration { get; set; }

    public Color Filter { get; set; } = Color.White;

    /// <summary>The contrast in percent.</summary>
    public float Contrast { get; set; }

    /// <summary>The saturation in percent; -100 is grey.</summary>
    public float Saturation { get; set; }

    /// <summary>0..1.</summary>
    public float VignetteIntensity { get; set; }

    public Color VignetteColor { get; set; } = Color.Black;

    /// <summary>Laid over the outer sixth of the picture; its alpha is the strength at the very edge.</summary>
    public Color Edge { get; set; } = Color.Clear;

    /// <summary>How much of the edge's strength its left and its right side have, 0..1.</summary>
    public Vector2 EdgeSides { get; set; } = Vector2.One;

    public bool HasGrain { get; set; }
}
