using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>What the game's own effects service can do for the weather beyond its contract. A stand-in for it need not.</summary>
public interface IWeatherFx : IFxService
{
    void SetWeatherDarkness(float amount01, float seconds);

    /// <summary>Thickens and drives the particles of the place's own air; 1 and 1 is as usual.</summary>
    void SetWeatherBoost(AmbientKind kind, float rate, float speed);
}
