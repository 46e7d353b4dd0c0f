/*
 * Picks the tint for an element with a switch. Physical and undefined values fall to white, so a
 * new element stays white until it gets an arm.
 */
namespace Veyldrift.Combat;

public static class ElementColors
{
    public static Color Of(Element element) => element switch
    {
        Element.Fire      => new(1f,    0.45f, 0.15f),
        Element.Ice       => new(0.45f, 0.85f, 1f),
        Element.Lightning => new(1f,    0.95f, 0.35f),
        Element.Poison    => new(0.5f,  1f,    0.3f),
        Element.Holy      => new(1f,    0.9f,  0.6f),
        Element.Shadow    => new(0.65f, 0.35f, 1f),
        Element.Arcane    => new(0.9f,  0.4f,  1f),
        _                 => Color.White,
    };
}
