/*
 * Holds the fixed colours that effects use for their visuals, and maps a damage element to one of
 * them. Effects name a colour directly when they know it, while Of serves code that only has the
 * element.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The colours of all that abilities show.</summary>
internal static class Palette
{
    /// <summary>
    /// No alpha is given in this table; a caller that wants a fainter colour takes it with
    /// WithAlpha at the place of use.
    /// </summary>
    public static readonly Color Holy      = new(1f,    0.86f, 0.5f);
    public static readonly Color Ember     = new(1f,    0.55f, 0.2f);
    public static readonly Color Fire      = new(1f,    0.45f, 0.15f);
    public static readonly Color Ice       = new(0.55f, 0.88f, 1f);
    public static readonly Color Lightning = new(0.85f, 0.92f, 1f);
    public static readonly Color Poison    = new(0.55f, 1f,    0.3f);
    public static readonly Color Shadow    = new(0.62f, 0.38f, 1f);
    public static readonly Color Blood     = new(0.92f, 0.12f, 0.16f);
    public static readonly Color Arcane    = new(0.86f, 0.45f, 1f);
    public static readonly Color Smoke     = new(0.55f, 0.55f, 0.62f);
    public static readonly Color Earth     = new(0.78f, 0.62f, 0.42f);
    public static readonly Color Heal      = new(0.45f, 1f,    0.55f);
    public static readonly Color Gold      = new(1f,    0.82f, 0.3f);
    public static readonly Color Spark     = new(1f,    0.95f, 0.75f);

    // These two belong to the relics from the rifts.
    public static readonly Color Magma     = new(1f,    0.3f,  0.65f);
    public static readonly Color Star      = new(0.62f, 0.85f, 1f);

    /// <summary>
    /// Elements without an arm of their own, such as Physical, fall to Spark, so a newly added
    /// element gets that pale yellow until it is listed here.
    /// </summary>
    public static Color Of(Element element) => element switch
    {
        Element.Fire      => Fire,
        Element.Ice       => Ice,
        Element.Lightning => Lightning,
        Element.Poison    => Poison,
        Element.Holy      => Holy,
        Element.Shadow    => Shadow,
        Element.Arcane    => Arcane,
        _                 => Spark,
    };
}
