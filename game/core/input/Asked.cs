namespace Veyldrift.Contracts;

/// <summary>Whose keys and gamepad a view listens to, when two players share this device. The pointer reaches everything.</summary>
public enum Asked
{
    Everyone,
    Host,
    Friend,
}
