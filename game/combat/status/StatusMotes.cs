using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

/// <summary>How the motes of a status fly: speeds in units a second, lives in seconds, sizes in units, the rate a second.</summary>
internal readonly record struct StatusMotes(
    Between<float> Speed, Between<float> Life, Between<float> Size, float Rate, float Gravity, Color? SecondColor = null)
{
    private const float Paler = 0.35f;

    private static readonly Color s_Spark = new(1f, 0.9f, 0.3f);

    /// <summary>Gravity below zero lets them rise.</summary>
    public static StatusMotes Of(StatusType type) => type switch
    {
        StatusType.Burn                        => new(new(0.2f, 0.5f),   new(0.35f, 0.7f), new(0.06f, 0.11f), 16f, -0.45f, s_Spark),
        StatusType.Poison                      => new(new(0.1f, 0.3f),   new(0.8f, 1.2f),  new(0.08f, 0.14f), 7f,  -0.15f),
        StatusType.Bleed                       => new(new(0.1f, 0.4f),   new(0.4f, 0.7f),  new(0.06f, 0.11f), 7f,  0.9f),
        StatusType.Chill or StatusType.Freeze  => new(new(0.05f, 0.25f), new(0.7f, 1.1f),  new(0.06f, 0.11f), 8f,  0.06f, Color.White),
        StatusType.Shock                       => new(new(1f, 2.2f),     new(0.08f, 0.2f), new(0.05f, 0.09f), 22f, 0f,    Color.White),
        StatusType.Weaken or StatusType.Curse  => new(new(0.1f, 0.3f),   new(0.8f, 1.3f),  new(0.06f, 0.11f), 6f,  -0.12f),
        StatusType.Haste                       => new(new(0.3f, 0.6f),   new(0.2f, 0.4f),  new(0.06f, 0.11f), 6f,  0f),
        StatusType.Regen                       => new(new(0.1f, 0.3f),   new(0.7f, 1f),    new(0.06f, 0.11f), 5f,  -0.3f),
        _                                      => new(new(0.1f, 0.3f),   new(0.5f, 0.9f),  new(0.06f, 0.11f), 8f,  -0.2f),
    };

    public void Configure(ParticleSystem motes, Color color)
    {
        motes.StartColor = new(color, SecondColor ?? Color.Lerp(color, Color.White, Paler));
        motes.StartSpeed = Speed;
        motes.StartLife = Life;
        motes.StartSize = Size;
        motes.Rate = Rate;
        motes.Gravity = Gravity;
    }
}
