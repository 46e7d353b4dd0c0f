/*
 * Lays out the rows of the settings list and ties each control to the value it shows. An Add
 * method makes a row with AddRow, puts a control in its right part and, where the control shows a
 * value, adds a callback to m_Controls that reads it again. Player input goes the other way,
 * through a write delegate, and for profile settings on to Apply. The controls are made with
 * placeholder values and get their real ones when Refresh runs the callbacks. m_List must be set
 * before any row is added.
 */
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

// The rows: a label to the left, and one control to the right that shows what is stored.
public sealed partial class SettingsPanel
{
    private const float RowHeight = 22f;
    private const float RowGap = 2f;
    /// <summary>
    /// The label takes the row from 0 to this share of its width, and the control takes the rest.
    /// </summary>
    private const float LabelShare = 0.46f;
    private const float WordWidth = 54f;

    private static readonly Vector2 s_Right = new(1f, 0.5f);
    private static readonly Vector2 s_ButtonSize = new(110f, 18f);
    private static readonly Vector2 s_ValueButtonSize = new(130f, 18f);

    /// <summary>Each brings one control up to the stored settings and the language, without telling anybody.</summary>
    private readonly List<Action> m_Controls = [];

    /// <summary>
    /// The column that holds the rows, in the order in which they are added. BuildContent sets it
    /// before the first section.
    /// </summary>
    private UIRect m_List = null!;

    private void AddSection(string locKey)
    {
        UIKit.Layout(HubUI.Caption(m_List, locKey, name: "Section"), prefH: 18f);
        HubUI.Divider(m_List);
    }

    /// <summary>Returns the place for the control, whose parent is the row.</summary>
    private UIRect AddRow(string locKey)
    {
        var row = UIKit.Rect(m_List, "Row " + locKey);
        UIKit.Layout(row, prefH: RowHeight, flexW: 1f);
        // A long translation shrinks from 10 down to 7 before it runs out of room.
        var label = UIKit.FitLine(UIKit.LocText(row, locKey, 10f, align: TextAlignment.Left, name: "Label"), min: 7f);
        label.Rect.Stretch(Vector2.Zero, new(LabelShare, 1f), new Padding(Left: 4f));
        return UIKit.Rect(row, "Control").Stretch(new(LabelShare, 0f), Vector2.One, Padding.Symmetric(4f, 2f));
    }

    /// <summary>
    /// Feedback comes after the write and Apply, so it can read the new value from Settings, as
    /// LetShake does.
    /// </summary>
    private void AddSlider(
        string locKey, float min, float max, Func<SettingsSave, float> read, Action<SettingsSave, float> write, Action? feedback = null) =>
        AddSlider(locKey, (min, max), () => read(Settings), value =>
        {
            write(Settings, value);
            Apply();
            feedback?.Invoke();
        });

    /// <summary>A slider for what is kept elsewhere than in the profile.</summary>
    private void AddSlider(string locKey, (float Min, float Max) range, Func<float> read, Action<float> change)
    {
        // The lowest value is only a start; the callback below brings the real one.
        var slider = new HubSlider(AddRow(locKey), range, range.Min, change);
        slider.Root.Stretch(Padding.Symmetric(0f, 2f));
        m_Controls.Add(() => slider.Set(read()));
    }

    /// <summary>
    /// Returns the control's place and not the row, so a caller who wants to hide the whole row
    /// takes its parent.
    /// </summary>
    private UIRect AddToggle(string locKey, Func<SettingsSave, bool> read, Action<SettingsSave, bool> write, Action? feedback = null) =>
        AddToggle(locKey, () => read(Settings), isOn =>
        {
            write(Settings, isOn);
            Apply();
            feedback?.Invoke();
        });

    /// <inheritdoc cref="AddSlider(string, ValueTuple{float, float}, Func{float}, Action{float})"/>
    private UIRect AddToggle(string locKey, Func<bool> read, Action<bool> change)
    {
        var control = AddRow(locKey);
        var toggle = new HubToggle(control, value: false, change);
        toggle.Root.Place(s_Right, toggle.Root.Size);
        m_Controls.Add(() => toggle.Set(read()));
        return control;
    }

    private HubSegmented AddSegments(string locKey, string[] labelKeys, Func<SettingsSave, int> read, Action<SettingsSave, int> write) =>
        AddSegments(locKey, () => Array.ConvertAll(labelKeys, Loc.T), WordWidth, read, write);

    private HubSegmented AddSegments(
        string locKey, Func<string[]> labels, float segmentWidth, Func<SettingsSave, int> read, Action<SettingsSave, int> write)
    {
        // No segment has the index -1, so none is lit until the first refresh.
        var segments = new HubSegmented(AddRow(locKey), labels(), value: -1, Change, segmentWidth);
        segments.Root.Stretch(Padding.Symmetric(0f, 1f));
        // The labels are fetched again at each refresh, so they follow a change of language. They
        // are set by index, and so labels must give the same number in the same order each time.
        m_Controls.Add(() =>
        {
            foreach (var (index, label) in labels().Index())
                segments.SetLabel(index, label);
            segments.Set(read(Settings));
        });
        return segments;

        void Change(int index)
        {
            write(Settings, index);
            Apply();
        }
    }

    /// <summary>
    /// Shows no stored value, and so needs no callback in m_Controls.
    /// </summary>
    private void AddButton(string locKey, string name, string labelKey, Action press, ButtonStyle style = ButtonStyle.Normal) =>
        UIKit.LocButton(AddRow(locKey), labelKey, press, style, 8f, name).Rect.Place(s_Right, s_ButtonSize);

    /// <summary>A button that reads as what is chosen, and opens the choice.</summary>
    private Button AddChoice(string locKey, string name, Func<string> label, Action choose)
    {
        // The text is empty until the callback fills it, which also renews it after a choice.
        var button = UIKit.Button(AddRow(locKey), "", choose, ButtonStyle.Normal, 10f, name);
        button.Rect.Place(s_Right, s_ValueButtonSize);
        m_Controls.Add(() => HubUI.SetLabel(button, label()));
        return button;
    }

    /// <summary>A thumb is less exact than the eye, and so a control is felt from one row to the next.</summary>
    private void ReachForThumbs()
    {
        // Finds the controls by searching the finished list, so it has to run after the last row
        // is built. Inactive ones are included, as a hidden row may be shown later.
        var controls = new List<Selectable>();
        m_List.SceneObject.GetAllInChildren(controls, includeInactive: true);
        foreach (var control in controls)
        {
            var reach = CoreWidgets.HitArea(control.Rect, "Reach").Rect;
            // Both anchors lie on the control's middle line, and the negative padding grows the
            // area by (22 + 2) / 2 = 12 up and down. That makes 24, the height of a row and its
            // gap, so neighbours meet without overlapping.
            reach.Stretch(new(0f, 0.5f), new(1f, 0.5f), Padding.Symmetric(0f, -(RowHeight + RowGap) / 2f));
            // First among the children, the area lies behind the control's own parts and does not
            // cover them.
            reach.SceneObject.SiblingIndex = 0;
        }
    }

    private void BuildVersion()
    {
        // Made empty and filled by the callback, so that the words around the version follow the
        // language.
        var version = HubUI.Line(m_List, "", 8f, UITheme.TextDim, TextAlignment.Center, "Version");
        UIKit.Layout(version, prefH: 16f);
        m_Controls.Add(() => version.Text = Loc.T("ui.hub.settings.version", Device.AppVersion));
    }
}
