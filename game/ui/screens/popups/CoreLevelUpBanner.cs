namespace Veyldrift.UI;

public sealed class CoreLevelUpBanner : CoreView
{
    public void Present(string? classId, int level) { }

    protected override void Build() { }
}
