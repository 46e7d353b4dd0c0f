namespace Veyldrift.Dungeon;

/// <summary>The colours of one kind of critter. Wings are <see cref="Light"/> and <see cref="Dark"/> in places, like a shell.</summary>
internal sealed record CritterPaint(Color Body, Color Dark, Color Light, Color Head, Color Leg, Color Accent)
{
    public Color Wing { get; init; }

    public bool AccentGlows { get; init; }

    public bool Rainbow { get; init; }

    public Color Halo { get; init; }

    public float HaloScale { get; init; } = 1f;

    /// <param name="outward">0 on the body, 1 at a wing's tip.</param>
    public Color ColorOf(char sign, float outward, int row) => sign switch
    {
        'V' when Rainbow => Hue(outward, row, saturation: 0.3f,  value: 1f),
        'W' when Rainbow => Hue(outward, row, saturation: 0.6f,  value: 1f),
        'w' when Rainbow => Hue(outward, row, saturation: 0.75f, value: 0.72f),
        'H' or 'V' => Light,
        'D' or 'w' => Dark,
        'A' => Accent,
        'K' => Head,
        'L' => Leg,
        'W' => Wing,
        _ => Body,
    };

    private static Color Hue(float outward, int row, float saturation, float value) =>
        Color.FromHsv(Maths.Repeat(0.92f - 0.75f * outward + 0.06f * row, 1f), saturation, value);
}
