using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>A piece of the HUD. It knows when it has something to show, and ticks while it can be seen.</summary>
internal abstract class HudPart(UIRect root)
{
    public UIRect Root { get; } = root;

    /// <summary>Most pieces belong to a run.</summary>
    public virtual void SetMode(HudMode mode) => Root.Active = mode == HudMode.Run;

    /// <summary>The hero on the screen is another one now.</summary>
    public virtual void Bind(IPlayer? hero) { }

    /// <param name="deltaTime">In real time.</param>
    public abstract void Tick(float deltaTime);
}
