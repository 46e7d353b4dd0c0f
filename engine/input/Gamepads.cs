using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>The connected gamepads.</summary>
public static class Gamepads
{
    private static readonly List<Gamepad> s_Connected = [];
    private static readonly List<Gamepad> s_Arrived = [];
    private static Gamepad? s_JustUsed;

    /// <summary>The pads in the order in which they were plugged in.</summary>
    public static ReadOnlySpan<Gamepad> All => CollectionsMarshal.AsSpan(s_Connected);

    /// <summary>
    /// The one used last, or the first connected. When that is unplugged: the only one left, else none until one is used.
    /// </summary>
    public static Gamepad? Current { get; private set; }

    internal static Gamepad Plug(string name, PadSigns signs, string? serial)
    {
        s_Arrived.Add(new Gamepad(name, signs, serial));
        return s_Arrived[^1];
    }

    internal static void NoteUse(Gamepad pad)
    {
        if (App.HasFocus)
            s_JustUsed = pad;
    }

    internal static void StopRumble()
    {
        foreach (var pad in s_Connected)
            pad.SetRumble(0f, 0f);
    }

    internal static void ResetStatics()
    {
        s_Connected.Clear();
        s_Arrived.Clear();
        Current = s_JustUsed = null;
    }

    internal static void BeginFrame()
    {
        bool hadNone = s_Connected.Count == 0;
        s_Connected.AddRange(s_Arrived);
        s_Arrived.Clear();
        foreach (var pad in s_Connected)
            pad.BeginFrame();
        s_Connected.RemoveAll(static pad => !pad.IsConnected);

        if (s_JustUsed is { IsConnected: true })
            Current = s_JustUsed;
        else if (Current is not { IsConnected: true })
            Current = s_Connected is [var first, ..] && (hadNone || s_Connected.Count == 1) ? first : null;
        s_JustUsed = null;
    }
}
