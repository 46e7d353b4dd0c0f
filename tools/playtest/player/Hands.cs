using Veyldrift.Contracts;

namespace Veyldrift.Playtest;

/// <summary>The tester's hands on one device: what is held stays held until told otherwise, a tap lasts one frame.</summary>
internal abstract class Hands
{
    /// <summary>Zero stands still.</summary>
    public abstract void Walk(Vector2 direction);

    /// <param name="feet">Where the hero stands.</param>
    /// <param name="goal">What it aims at, in the world.</param>
    public abstract void Aim(Vector2 feet, Vector2 goal);

    public abstract void Fire(bool on);

    public abstract void Do(Deed deed);

    /// <summary>False while the hand is still on its way there: then call it again for the same control.</summary>
    public abstract bool Press(Selectable control);

    /// <summary>Call it after each frame.</summary>
    public abstract void EndTaps();

    public void LetGo()
    {
        Walk(Vector2.Zero);
        Fire(false);
    }
}
