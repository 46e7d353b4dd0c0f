using Veyldrift.Data;

namespace Veyldrift.UI;

/// <summary>The biomes that the next act may lead to. Until they are drawn, it answers as if the player took the first.</summary>
public sealed class CoreBiomeScreen : CoreView
{
    public void Present(BiomeDef?[] options, Action<BiomeDef?>? onPick) =>
        CoreRefs.Invoke(onPick, options.First(static option => option is not null), "BiomeChoice.onPick");

    public void PresentVote(BiomeDef?[] options, string? partner, Action<int>? onVote) =>
        CoreRefs.Invoke(onVote, 0, "BiomeChoice.onVote");

    public void ShowVotes(int hostVote, int guestVote, int winner, bool mineIsHost, Action? onDone) =>
        CoreRefs.Invoke(onDone, "BiomeChoice.votes");

    /// <summary>Drops the question without an answer.</summary>
    public void Cancel() => HideImmediate();

    protected override void Build() { }
}
