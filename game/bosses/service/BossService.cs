namespace Veyldrift.Bosses;

internal sealed class BossService;
