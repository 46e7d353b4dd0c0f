namespace Veyldrift.FX;

/// <summary>How a kind of floating text flies: the range of its first velocity in units a second, then gravity, drag, seconds and size.</summary>
internal readonly record struct FloatingMotion(float Aside, float LeastRise, float MostRise, float Gravity, float Drag, float Life, float Scale)
{
    public static FloatingMotion Of(FloatingKind kind) => kind switch
    {
        //                            aside rise        gravity drag life   scale
        FloatingKind.Crit       => new(1.1f, 4f,   4.6f, -10f, 0f,   1.05f, 1.75f),
        FloatingKind.HeroHurt   => new(0.4f, 3f,   3.4f, -7f,  0f,   0.9f,  1.25f),
        FloatingKind.HeroShield => new(0.4f, 2.6f, 3f,   -7f,  0f,   0.8f,  1f),
        FloatingKind.Heal       => new(0f,   1.6f, 1.6f, 0f,   2.2f, 1f,    1.05f),
        FloatingKind.OverTime   => new(0.5f, 1.5f, 1.9f, -3f,  0f,   0.75f, 0.8f),
        FloatingKind.Popup      => new(0f,   1.5f, 1.5f, 0f,   2.4f, 0.95f, 0.9f),
        _                       => new(1.2f, 3.2f, 3.9f, -10f, 0f,   0.8f,  1.15f),
    };

    public Vector2 Start() => new(SharedRandom.Range(-Aside, Aside), SharedRandom.Range(LeastRise, MostRise));
}
