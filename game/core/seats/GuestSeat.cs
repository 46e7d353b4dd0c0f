using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Contracts;

/// <summary>What the online guest's game knows of the host's run. On the host, and in single play, it stays empty.</summary>
public static class GuestSeat
{
    private const int UsualFoeCount = 64;

    /// <summary>Something changed that the guest's screens show.</summary>
    public static event Action? Changed;

    /// <summary>The guest is connected and the host has welcomed it.</summary>
    public static bool Active { get; set; }

    public static bool InRun { get; set; }

    /// <summary>The room that the guest's hero stands in is in combat.</summary>
    public static bool IsFighting { get; set; }

    /// <summary>Whether the host's run has brought this piece of the guest's gear. Nothing else makes room in its bags.</summary>
    public static Func<ItemInstance, bool>? IsLoot { get; set; }

    /// <summary>The guest's mirror of its own seat in the host's run.</summary>
    public static RunState? Run { get; set; }

    /// <summary>The host's dungeon, as far as its map messages tell.</summary>
    public static IDungeonService? Map { get; set; }

    /// <summary>Stacks by blessing id.</summary>
    public static Dictionary<string, int> Boons { get; } = [];

    public static List<GuestFoe> Foes { get; } = new(UsualFoeCount);

    /// <summary>The boss that the host's game fights now. This one and the next two are there for the display, which asks in every frame.</summary>
    public static IBoss? Boss { get; set; }

    /// <summary>What the guest's hero can use from where it stands.</summary>
    public static IInteractable? Prompt { get; set; }

    /// <inheritdoc cref="IPlayer.IsUseReady"/>
    public static bool IsUseReady { get; set; }

    /// <summary>The weapon that the guest's hero can take.</summary>
    public static WeaponDef? Offer { get; set; }

    /// <summary>The host's hero on the guest's screen.</summary>
    public static Transform? Partner { get; set; }

    public static void RaiseChanged() => Changed.Deliver();

    public static void Clear()
    {
        Active = false;
        InRun = false;
        IsFighting = false;
        IsLoot = null;
        Run = null;
        Map = null;
        Partner = null;
        Boss = null;
        Prompt = null;
        IsUseReady = false;
        Offer = null;
        Boons.Clear();
        Foes.Clear();
        RaiseChanged();
    }

    internal static void ResetStatics()
    {
        Changed = null;
        Clear();
    }
}
