namespace Veyldrift.Bosses;

// How the fight changes as its health falls.
internal sealed partial class BossController
{
    public bool IsEnraged { get; private set; }
}
