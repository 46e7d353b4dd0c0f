/*
 * Draws a plate with a sliding knob and a word for the state, and flips when the plate is clicked.
 * Set is the one place that writes the value and the look; Flip calls it and then reports, so the
 * constructor and outside code can set the switch without a callback.
 */
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A switch whose knob leaves the word for its state free.</summary>
public sealed class HubToggle
{
    private static readonly Color s_KnobWhenOff = new(0.55f, 0.55f, 0.6f);

    private readonly Image m_Knob;
    private readonly CanvasText m_State;
    private readonly Action<bool>? m_OnChanged;
    private readonly Vector2 m_KnobSize;

    public HubToggle(UIRect parent, bool value, Action<bool>? onChanged, float width = 46f, float height = 16f)
    {
        m_OnChanged = onChanged;
        var plate = UIKit.Swallow(UIKit.Image(parent, "ui.bar_bg", sliced: true, name: "Toggle"));
        Root = plate.Rect;
        Root.Place(Vector2.Half, new(width, height));
        UIKit.Layout(plate, width, height);
        UIKit.FitSlice(plate, new(width, height));

        // At the default 46 by 16 the knob is 23 by 14: half the plate, which leaves the other
        // half to the word.
        m_KnobSize = new(MathF.Round(0.5f * width), height - 2f);
        m_Knob = UIKit.FitSlice(UIKit.Image(Root, "ui.button", sliced: true, name: "Knob"), m_KnobSize)!;
        UIButtonAccent.Add(m_Knob, selectable: null);
        m_State = UIKit.FitLine(HubUI.Line(Root, "", 8f, align: TextAlignment.Center, name: "State"), min: 6f)!;

        var button = UIKit.PlainButton(plate)!;
        button.TurnsValues = true;
        button.Clicked += Flip;
        Root.Add<UIPressFx>();
        Set(value);
    }

    public UIRect Root { get; }

    public bool Value { get; private set; }

    /// <summary>Sets the switch without telling anybody.</summary>
    public void Set(bool value)
    {
        Value = value;
        // On rests against the right edge, moved 1 inwards; off mirrors that on the left.
        m_Knob.Rect.Place(new(value ? 1f : 0f, 0.5f), m_KnobSize, new(value ? -1f : 1f, 0f));
        m_Knob.Color = value ? UIKit.StyleTint(ButtonStyle.Primary) : s_KnobWhenOff;

        // The word takes the half opposite the knob, 0 to 0.5 when on and 0.5 to 1 when off, with
        // the wider padding of 3 at the plate's outer edge.
        m_State.Rect.Stretch(
            new(value ? 0f : 0.5f, 0f), new(value ? 0.5f : 1f, 1f), value ? new Padding(3f, 1f, 0f, 0f) : new Padding(1f, 3f, 0f, 0f));
        m_State.Text = Loc.T(value ? "ui.hub.on" : "ui.hub.off");
        m_State.Color = value ? UITheme.Text : UITheme.TextDim;
    }

    private void Flip()
    {
        UIKit.PlayClick();
        Set(!Value);
        m_OnChanged?.Invoke(Value);
    }
}
