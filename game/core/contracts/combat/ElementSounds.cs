namespace Veyldrift.Combat;

public static class ElementSounds
{
    /// <summary>None for a plain physical hit, which sounds like what strikes.</summary>
    public static string? Of(Element element) => element switch
    {
        Element.Fire      => "sfx.fire",
        Element.Ice       => "sfx.ice",
        Element.Lightning => "sfx.lightning",
        Element.Poison    => "sfx.poison",
        Element.Holy      => "sfx.holy",
        Element.Shadow    => "sfx.shadow",
        Element.Arcane    => "sfx.magic_shot",
        _                 => null,
    };
}
