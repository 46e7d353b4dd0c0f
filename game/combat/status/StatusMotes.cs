/*
 * Turns a status into the settings of a particle system. Of picks the numbers for the status, and
 * Configure writes them into the system that StatusVisuals keeps for a body. StatusVisuals clears
 * the old motes first, then sets the emitter's shape and starts it, since neither is done here.
 */
using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>How the motes of a status fly: speeds in units a second, lives in seconds, the rate a second.</summary>
internal readonly record struct StatusMotes(Between<float> Speed, Between<float> Life, float Rate, float Gravity)
{
    private const float Paler = 0.35f;

    private static readonly Between<float> s_Dust = new(0.06f, 0.12f);
    private static readonly Color s_Spark = new(1f, 0.9f, 0.3f);

    /// <summary>The picture that tells which status it is; none for plain dots of light.</summary>
    private string? Sign { get; init; }

    /// <summary>
    /// Null for all but Burn; Configure then mixes a paler second colour itself.
    /// </summary>
    private Color? SecondColor { get; init; }

    /// <summary>Gravity below zero lets them rise.</summary>
    public static StatusMotes Of(StatusType type) => type switch
    {
        StatusType.Burn                       => new(new(0.2f,  0.6f),  new(0.4f,  0.8f), Rate: 16f, -0.9f)  { SecondColor = s_Spark },
        StatusType.Poison                     => new(new(0.1f,  0.35f), new(0.6f,  1f),   Rate: 4f,  -0.4f)  { Sign = "fx.sign_poison" },
        StatusType.Bleed                      => new(new(0.1f,  0.4f),  new(0.35f, 0.6f), Rate: 7f,  1.8f)   { Sign = "fx.sign_bleed" },
        StatusType.Chill or StatusType.Freeze => new(new(0.05f, 0.25f), new(0.7f,  1.1f), Rate: 4f,  0.25f)  { Sign = "fx.sign_chill" },
        StatusType.Shock                      => new(new(0f,    0.3f),  new(0.1f,  0.2f), Rate: 14f, 0f)     { Sign = "fx.sign_shock" },
        StatusType.Weaken                     => new(new(0f,    0.1f),  new(0.6f,  0.9f), Rate: 4f,  0.7f)   { Sign = "fx.sign_weaken" },
        StatusType.Curse                      => new(new(0.1f,  0.3f),  new(0.7f,  1.1f), Rate: 4f,  -0.35f) { Sign = "fx.sign_curse" },
        StatusType.Regen                      => new(new(0.1f,  0.3f),  new(0.6f,  0.9f), Rate: 4f,  -0.4f)  { Sign = "fx.sign_regen" },
        StatusType.Haste                      => new(new(0.3f,  0.6f),  new(0.2f,  0.4f), Rate: 6f,  0f),
        _                                     => new(new(0.1f,  0.3f),  new(0.5f,  0.9f), Rate: 8f,  -0.2f),
    };

    /// <summary>
    /// The same system is reused from status to status, so both branches set the same four
    /// properties, or the last status's look would linger.
    /// </summary>
    public void Configure(ParticleSystem motes, Color color)
    {
        motes.StartSpeed = Speed;
        motes.StartLife = Life;
        // Rate times the longest life bounds the motes in the air: Burn has the most, 16 * 0.8 or
        // about 13, well under the 40 that StatusVisuals asks for.
        motes.Rate = Rate;
        motes.Gravity = Gravity;

        // A key without a picture ends in the dots below, just like no key.
        var sign = Sign is null ? null : Art.TrySprite(Sign);
        if (sign.Exists())
        {
            motes.Sprite = sign;
            motes.Material = CombatMaterials.Unlit;
            motes.StartSize = sign.Bounds.Size.X;
            // White keeps the picture's own colours; the status colour goes unused here.
            motes.StartColor = Color.White;
        }
        else
        {
            motes.Sprite = ProceduralSprites.Dot;
            motes.Material = CombatMaterials.Additive;
            motes.StartSize = s_Dust;
            // Without a second colour, the other end lies 35% of the way to white: a channel of
            // 0.2 becomes 0.48.
            motes.StartColor = new(color, SecondColor ?? Color.Lerp(color, Color.White, Paler));
        }
    }
}
