/*
 * Keeps one season's pass progress, with free and premium claims listed apart.
 */
namespace Veyldrift.Save;

public sealed class PassSave
{
    public string? SeasonId;
    public long Xp;
    public bool Premium;
    public List<int> ClaimedFree = [];
    public List<int> ClaimedPremium = [];
}
