namespace Veyldrift.Contracts;

/// <summary>
/// Whose keys and gamepad a view listens to, when two players share this device (see <see cref="PlayerDevices"/>). The pointer reaches
/// what asks the friend only after a moment, and never what is the friend's to choose.
/// </summary>
public enum Asked
{
    Everyone,
    Host,
    Friend,
}
