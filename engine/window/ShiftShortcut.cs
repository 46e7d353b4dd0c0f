using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>
/// Whoever presses Shift five times in a row is asked by Windows about its sticky keys, which takes the focus from the game. While the game
/// has the focus, Windows does not listen for that. Who uses sticky keys keeps them.
/// </summary>
internal static partial class ShiftShortcut
{
    private const uint ReadStickyKeys = 0x3A;
    private const uint WriteStickyKeys = 0x3B;
    private const uint AreInUse = 0x1;
    private const uint AnswerShift = 0x4;
    private const uint AskFirst = 0x8;

    private static StickyKeys? s_Before;

    public static void Suspend(bool isSuspended)
    {
        if (!OperatingSystem.IsWindows() || isSuspended == s_Before.HasValue)
            return;

        var keys = s_Before ?? new StickyKeys { Size = (uint)Marshal.SizeOf<StickyKeys>() };
        s_Before = null;
        if (isSuspended)
        {
            if (!AskSystem(ReadStickyKeys, keys.Size, ref keys, 0) || (keys.Flags & AreInUse) != 0)
                return;

            s_Before = keys;
            keys.Flags &= ~(AnswerShift | AskFirst);
        }

        // Not kept for the next session, in case the game ends without giving it back.
        AskSystem(WriteStickyKeys, keys.Size, ref keys, 0);
    }

    [LibraryImport("user32", EntryPoint = "SystemParametersInfoW")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AskSystem(uint action, uint size, ref StickyKeys keys, uint isKept);

    private struct StickyKeys
    {
        public uint Size;
        public uint Flags;
    }
}
