namespace Veyldrift.Player;

/// <summary>A part of a hero's body that gear can cover, by its letter in the body layouts.</summary>
internal enum BodyZone
{
    None,
    Armor = 'A',
    Boots = 'B',
    Gloves = 'S',

    /// <summary>The top of the head: hair, hat or helmet.</summary>
    Head = 'H',

    /// <summary>The rest of the hair, which an open helm leaves alone.</summary>
    Hair = 'M',
    Face = 'F',
    Crest = 'N',
    Eyes = 'E',

    /// <summary>The slit in the helmet that the hero is drawn with.</summary>
    Visor = 'V',

    /// <summary>The plume on that helmet.</summary>
    Plume = 'P',

    /// <summary>Never covered.</summary>
    Bare = 'K',
}
