namespace Veyldrift.Engine;

// All of these can be changed while it plays.
public sealed partial class ParticleSystem
{
    [TemplateValue]
    private List<AlphaKey> m_AlphaKeys = [];

    [TemplateValue]
    private List<ForceField> m_Fields = [];

    /// <summary>For templates: it plays whenever it is switched on.</summary>
    public bool PlaysWhenEnabled { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Seconds of one cycle; a system that does not loop emits for so long.</summary>
    public float Duration { get => Read(field); set => field = CanWrite ? value : field; } = 5f;

    public bool Loops { get => Read(field); set => field = CanWrite ? value : field; } = true;

    /// <summary>A looping system that starts empty shows from its first picture on as if it had run for a cycle.</summary>
    public bool Prewarms { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Otherwise it rests while no camera is near, and afterwards catches up by at most one cycle.</summary>
    public bool RunsOffScreen { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>A factor on game time.</summary>
    public float SimulationSpeed { get => Read(field); set => field = CanWrite ? value : field; } = 1f;

    /// <summary>While so many live, new ones are dropped.</summary>
    public int MaxParticles { get => Read(field); set => field = CanWrite ? value : field; } = 32;

    /// <summary>Particles a second; at 0 there are only those of <see cref="Emit"/>.</summary>
    public float Rate { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>Placed, turned and scaled with the object.</summary>
    public EmitterShape Shape { get => Read(field); set => Reshape(ref field, value); } = EmitterShape.Box(Vector2.One);

    /// <summary>In seconds.</summary>
    public Between<float> StartLife { get => Read(field); set => field = CanWrite ? value : field; } = 1f;

    /// <summary>Scaled with the object, like <see cref="StartSize"/>.</summary>
    public Between<float> StartSpeed { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>In units.</summary>
    public Between<float> StartSize { get => Read(field); set => field = CanWrite ? value : field; } = 1f / Sprite.ArtPixelsPerUnit;

    public Between<Color> StartColor { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    /// <summary>A velocity in the world that each particle draws once, x and y apart, and adds to its own.</summary>
    public Between<Vector2> Drift { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>A factor on the earth's pull, downward.</summary>
    public float Gravity { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>The share of its own velocity that a particle loses in a thirtieth of a second.</summary>
    public float Damping { get => Read(field); set => field = CanWrite ? value : field; }

    public ParticleNoise Noise { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>The factor on a particle's size at birth and at death.</summary>
    public (float Start, float End) SizeOverLife { get => Read(field); set => field = CanWrite ? value : field; } = (1f, 1f);

    /// <summary>In order of life share, joined by straight lines; without any, alpha stays as it is.</summary>
    public List<AlphaKey> AlphaOverLife => Read(m_AlphaKeys);

    /// <summary>None draws squares.</summary>
    public ParticleStretch? Stretch { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>None shows the "_MainTex" of the material.</summary>
    public Sprite? Sprite { get => Read(field); set => field = CanWrite ? value : field; }

    public bool FeelsFields { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>The only ones that it feels; those switched off or destroyed are passed over.</summary>
    public List<ForceField> Fields => Read(m_Fields);

    /// <summary>A factor on the fields' gravity.</summary>
    public float FieldStrength { get => Read(field); set => field = CanWrite ? value : field; } = 1f;
}
