namespace Veyldrift.Contracts;

/// <summary>What hurts is announced in one language in every place: in red, with only a breath of the attacker's own colour.</summary>
public static class Danger
{
    public static readonly Color Red = new(1f, 0.28f, 0.14f);

    private const float Redness = 0.85f;

    public static Color Of(Color attacker) => Color.Lerp(attacker, Red, Redness).WithAlpha(1f);
}
