/*
 * Shows one page of the interface kit over a dungeon room. Language, text size, simulated pad and
 * safe area are set before KitScreen is built.
 */
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class KitScene
{
    [Scene("kit", "every piece of the interface kit: --page 0..4 --language ru --text-size 0..3 --popup 1 --pad 1 --notch PIXELS",
        Size = "1920x1080", Time = 0.4f)]
    private static void Show(SceneOptions options)
    {
        var floor = FloorStage.Build(options);
        FloorStage.Look(FloorStage.ViewOf(FloorStage.Room(floor, options.Number("room", 2))));

        LanguageFonts.Start();
        // The code's position in Loc.Codes is used as the Language value, so the two must keep the
        // same order.
        LanguageFonts.Apply((Language)Loc.Codes.ToList().IndexOf(options.Text("language", "en")));
        TextScaler.SetScale(TextScaler.Steps[options.Number("text-size", 1)]);
        if (options.Number("pad", 0) != 0)
            SimulatedInput.SetPadButton(SimulatedInput.PlugPad(), PadButton.West, true);
        // The notch is taken from both sides: 100 on a screen 1920 wide leaves 1720.
        if (options.Number("notch", 0f) is > 0f and var notch)
            SimulatedWindow.SetSafeArea(new Rect(notch, 0f, Screen.Width - 2f * notch, Screen.Height));

        var screen = new KitScreen(options.Number("page", 0));
        if (options.Number("popup", 0) != 0)
            screen.Popup.ShowView();
    }
}
