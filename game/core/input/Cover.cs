namespace Veyldrift.Contracts;

/// <summary>What a view is to the players while it lies over the world. All but <see cref="None"/> keep their presses from the heroes.</summary>
public enum Cover
{
    /// <summary>Only to be looked at: play goes on below it.</summary>
    None,

    /// <summary>Plays by itself. It has no controls, and nothing opens over it.</summary>
    Scene,

    /// <summary>The game waits for an answer, and no step back leads out of it.</summary>
    Screen,

    /// <summary>A step back leads out of it.</summary>
    Menu,

    /// <summary>A menu that fills the screen, with a header of its own.</summary>
    Panel,

    /// <summary>Turned page by page with keys of its own.</summary>
    Card,
}
