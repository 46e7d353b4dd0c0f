/*
 * Opens the input page, either for real devices or with made-up input. Simulated first calls Live
 * and then sets keys, mouse, fingers and pads; nothing releases them, so the page goes on showing
 * the same state.
 */
namespace Veyldrift.Gallery;

internal static class InputScenes
{
    [Scene("input", "every key, button, stick, touch and pad, live")]
    private static void Live() => new SceneObject("page").Add<InputPage>();

    [Scene("input-simulated", "the input page with made-up input: W and D, the right mouse button, two fingers, two pads")]
    private static void Simulated()
    {
        Live();
        SimulatedInput.SetKey(Key.W, true);
        SimulatedInput.SetKey(Key.D, true);
        SimulatedInput.MoveMouse((Vector2)Screen.Size / 2f);
        SimulatedInput.SetMouseButton(MouseButton.Right, true);
        // On a 16:9 screen the fingers land at about (512, 191) and (576, 202) on the page, in the
        // free band between the pad panels and the mouse panel.
        SimulatedInput.PutFinger(0, Screen.Size * new Vector2(0.8f, 0.53f));
        SimulatedInput.PutFinger(1, Screen.Size * new Vector2(0.9f, 0.56f));

        var (first, second) = (SimulatedInput.PlugPad("First pad"), SimulatedInput.PlugPad("Second pad"));
        SimulatedInput.SetStick(second, PadStick.Right, Vector2.Down);
        SimulatedInput.SetPadButton(second, PadButton.Left, true);
        SimulatedInput.SetTrigger(second, PadButton.LeftTrigger, 0.35f);
        SimulatedInput.SetStick(first, PadStick.Left, Vector2.One);
        SimulatedInput.SetPadButton(first, PadButton.South, true);
        SimulatedInput.SetTrigger(first, PadButton.RightTrigger, 0.8f);
    }
}
