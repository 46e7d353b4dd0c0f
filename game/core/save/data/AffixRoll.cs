/*
 * Holds one affix roll by value, so changing a copy leaves the list's entry alone.
 */
namespace Veyldrift.Save;

public record struct AffixRoll(string AffixId, float Value)
{
    public string AffixId = AffixId;
    public float Value = Value;
}
