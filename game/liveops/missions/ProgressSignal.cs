using Veyldrift.Data;

namespace Veyldrift.Monetization;

/// <summary>Something happened that missions and achievements may count.</summary>
/// <param name="Type">The kind of goal.</param>
/// <param name="Amount">How much more, or with <paramref name="IsMax"/> the value reached.</param>
/// <param name="Tag0">What it is about: an enemy, class, biome, or a word such as "elite".</param>
/// <param name="Tag1">As <paramref name="Tag0"/>.</param>
/// <param name="Tag2">As <paramref name="Tag0"/>.</param>
/// <param name="Tag3">As <paramref name="Tag0"/>.</param>
/// <param name="IsMax">The amount is a best value, as a depth is, and does not add up.</param>
/// <param name="RequiresParam">Only goals that name one of the tags count it.</param>
public readonly record struct ProgressSignal(
    MissionType Type, long Amount, string? Tag0, string? Tag1, string? Tag2, string? Tag3, bool IsMax, bool RequiresParam)
{
    public bool Matches(string? param) =>
        string.IsNullOrEmpty(param) ? !RequiresParam : Is(Tag0, param) || Is(Tag1, param) || Is(Tag2, param) || Is(Tag3, param);

    /// <summary>The progress after this signal.</summary>
    public long Advance(long progress) => IsMax ? Math.Max(progress, Amount) : progress + Amount;

    private static bool Is(string? tag, string param) => string.Equals(tag, param, StringComparison.OrdinalIgnoreCase);
}

public interface IProgressSink
{
    void OnProgress(in ProgressSignal signal);
}
