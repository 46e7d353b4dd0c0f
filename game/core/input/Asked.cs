namespace Veyldrift.Contracts;

/// <summary>
/// Whose keys and gamepad a view listens to, when two players share this device (see <see cref="PlayerDevices"/>). The pointer reaches
/// everything, but not at once what asks the friend.
/// </summary>
public enum Asked
{
    Everyone,
    Host,
    Friend,
}
