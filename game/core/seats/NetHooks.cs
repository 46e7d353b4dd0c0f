using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>
/// Where game code announces what it shows and plays, so that a hosted game can replay it for the guest. The host's session switches
/// forwarding on; without it a raise costs next to nothing.
/// </summary>
public static partial class NetHooks
{
    /// <summary>Forwarding is on.</summary>
    public static bool Active { get; set; }

    /// <summary>Where all cues go.</summary>
    public static ICueSink? Guest { get; set; }

    /// <summary>The part of the world that the guest sees; effects inside it are made even when the host cannot see them.</summary>
    public static Rect? GuestView { get; set; }

    /// <summary>The code now running acts for the guest, whose own game plays the sounds and shakes of that.</summary>
    public static bool GuestTurn { get; set; }

    /// <summary>The code now running makes visuals that the guest predicts itself.</summary>
    public static bool GuestPredicted { get; set; }

    /// <summary>Tells the scene mirror of a new object.</summary>
    public static Action<SceneObject>? Noticed { get; set; }

    /// <summary>Keeps the guest's line alive while the host's game works.</summary>
    public static Action? StillHere { get; set; }

    /// <summary>Has the guest see or hear the cue, too. A guest who is not there has missed it.</summary>
    public static void Raise<T>(in T cue) where T : struct, ICue<T>
    {
        if (!Active || Guest is null || (GuestTurn && T.IsPredicted))
            return;

        try
        {
            Guest.Take(cue);
        }
        catch (Exception exception)
        {
            LogFailure(exception);
        }
    }

    /// <summary>For the steps of a long work within one frame, or the guest would take a slow host for one that is gone.</summary>
    public static void RaiseStillHere()
    {
        if (!Active)
            return;

        try
        {
            StillHere?.Invoke();
        }
        catch (Exception exception)
        {
            LogFailure(exception);
        }
    }

    public static void Notice(SceneObject? made)
    {
        if (Active && made.Exists())
            Noticed?.Invoke(made);
    }

    /// <summary>Keeps an effect of the guest's turn from the guest, who draws its own; a pooled one reused by the host is freed.</summary>
    public static void TagGuestEffect(SceneObject? effect)
    {
        if (!effect.Exists())
            return;

        Notice(effect);
        var owner = GuestTurn ? effect.GetOrAdd<SeatOwned>() : effect.Get<SeatOwned>();
        if (owner.Exists() && !owner.GuestOnly)
            owner.HostOnly = GuestTurn;
    }

    /// <summary>Like <see cref="TagGuestEffect"/>, for a pooled visual that the guest predicts itself.</summary>
    public static void MarkPredicted(SceneObject? visual)
    {
        if (!visual.Exists())
            return;

        if (GuestPredicted)
            visual.GetOrAdd<SeatOwned>().HostOnly = true;
        else if (visual.Get<SeatOwned>().OrNone() is { GuestOnly: false } owner)
            owner.HostOnly = false;
    }

    /// <summary>Sets <see cref="GuestTurn"/> until the scope is disposed.</summary>
    public static TurnScope Turn(bool isGuests)
    {
        var scope = new TurnScope(GuestTurn, GuestPredicted);
        GuestTurn = isGuests;
        return scope;
    }

    /// <summary>For what the guest may draw and play itself: it then sets both flags until the scope is disposed.</summary>
    public static TurnScope Predicted(bool byGuest)
    {
        var scope = new TurnScope(GuestTurn, GuestPredicted);
        GuestTurn |= byGuest;
        GuestPredicted |= byGuest;
        return scope;
    }

    /// <summary>What the action presents stays on the host.</summary>
    public static void Unforwarded(Action? action)
    {
        using (Silence())
            action?.Invoke();
    }

    /// <summary>What is presented until the scope is disposed stays on the host.</summary>
    public static SilenceScope Silence()
    {
        var scope = new SilenceScope(Active);
        Active = false;
        return scope;
    }

    /// <summary>Switches forwarding off. What lasts stays remembered, for the next guest.</summary>
    public static void Unhook()
    {
        Active = false;
        Guest = null;
        GuestView = null;
        Noticed = null;
        StillHere = null;
    }

    internal static void ResetStatics()
    {
        Unhook();
        GuestTurn = GuestPredicted = false;
        ForgetPresentation();
    }

    private static void LogFailure(Exception exception) => Log.Warning($"[Net] Hook failed: {exception.Message}");

    public readonly struct SilenceScope(bool wasActive) : IDisposable
    {
        public void Dispose() => Active = wasActive;
    }

    public readonly struct TurnScope(bool wasGuests, bool wasPredicted) : IDisposable
    {
        public void Dispose()
        {
            GuestTurn = wasGuests;
            GuestPredicted = wasPredicted;
        }
    }
}
