namespace Veyldrift.Data;

/// <summary>How a weapon attacks; each kind has its own weapon behaviour.</summary>
public enum AttackKind
{
    Swing = 0,
    Thrust = 1,
    Slam = 2,
    Shoot = 3,
    Charge = 4,
    Beam = 5,
    Boomerang = 6,
    Lob = 7,
}
