/*
 * Shows how a canvas adapts to the window. Build places a film rect of fixed ratio and a frame
 * with eight buttons, and an action in each frame fits that frame to the safe area and refreshes
 * the readout.
 */
namespace Veyldrift.Gallery;

internal static class SizesScene
{
    [Scene("ui-sizes", "the canvas at any --size: anchors, a film that keeps its shape, and a safe area with --notch N pixels less")]
    private static void Build(SceneOptions options)
    {
        float notch = options.Number("notch", 0f);
        // A notch of 100 in a window 1920 wide leaves a safe area from 100 to 1920.
        if (notch > 0f)
            SimulatedWindow.SetSafeArea(new Rect(notch, 0f, Screen.Width - notch, Screen.Height));

        var canvas = Sketch.NewCanvas();
        var film = canvas.Rect.Solid(Color.FromRgb(0x221C30)).Rect;
        film.Add<RatioFitter>().Ratio = 2.39f;

        var safe = canvas.Rect.Picture("ui.border", Sketch.Ember).Rect;
        foreach (var place in Enum.GetValues<TextAnchor>().Where(place => place != TextAnchor.MiddleCenter))
        {
            // Reads the enum value as a cell in rows of three from the top: 2 gives (1, 1), the
            // upper right. The offset below then becomes (-6, -6), pointing inwards.
            var anchor = new Vector2((int)place % 3, 2 - (int)place / 3) / 2f;
            safe.Button(place.ToString()).Rect.Place(anchor, new(84f, 20f), (Vector2.Half - anchor) * 12f);
        }

        var readout = safe.Words("", alignment: TextAlignment.Center);
        safe.Animate(_ =>
        {
            safe.SetAnchors(Screen.SafeArea.Min / Screen.Size, Screen.SafeArea.Max / Screen.Size);
            readout.Text = $"{Screen.Width} × {Screen.Height} pixels\nscale {canvas.Scale:0.##}\n" +
                $"{canvas.Rect.Width:0.#} × {canvas.Rect.Height:0.#} units";
        });
    }
}
