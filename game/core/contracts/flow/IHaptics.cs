namespace Veyldrift.Contracts;

public interface IHaptics
{
    /// <summary>Does nothing while the player has switched vibration off.</summary>
    void Pulse(float strength01, float seconds);
}
