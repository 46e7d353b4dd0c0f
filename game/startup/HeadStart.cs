using Veyldrift.Gfx;
using Veyldrift.Save;

namespace Veyldrift.Core;

/// <summary>While the player looks at a black window, idle cores do the slow work that the boot is about to ask for.</summary>
internal static class HeadStart
{
    internal static void Begin()
    {
        if (!App.Options.HasWindow)
            return;

        PictureSheets.Open()?.UnpackAhead();

        // The first save has to compile the JSON rules and load the ciphers; a throwaway profile bears that cost.
        Task.Run(static () => SaveFormat.Seal(new SaveData()));
    }
}
