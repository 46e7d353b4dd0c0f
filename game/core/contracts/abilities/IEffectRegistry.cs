namespace Veyldrift.Contracts;

/// <summary>Makes the keyed effects: passives, keystones, set bonuses, unique items and boons.</summary>
public interface IEffectRegistry
{
    bool Has(string? effectKey);

    /// <summary>The effect lasts until its handle is disposed. An unknown key gives a handle too, which does nothing.</summary>
    IDisposable Activate(string? effectKey, IPlayer? player, int stacks = 1);
}
