/*
 * Shows each button style in four columns, one for each control state, with rows for tabs, key
 * caps and a bare hit area below. AddRow calls its build function once per state and stores the
 * resulting buttons with that state in m_Poses. OnOpen then goes through m_Poses and puts the
 * buttons into their states with pointer events. Rows stack through m_NextRow, so the order of
 * calls in Build is the order on the page, and BuildTabs has to come last.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>Every kind of button in a row of its states.</summary>
internal sealed class ButtonsPage : KitPage
{
    /// <summary>
    /// Four columns end at 92 + 4 * 130 - 14 = 598, inside the panel's 624; the 14 is the gap
    /// between cells.
    /// </summary>
    private const float FirstColumn = 92f;
    private const float ColumnWidth = 130f;
    /// <summary>
    /// Id of the pointers that OnOpen sends, set apart in a name so that both events use the same
    /// one.
    /// </summary>
    private const int PosingPointer = -99;

    /// <summary>
    /// The order fixes the columns and must match the four headings split from one string in Build.
    /// </summary>
    private static readonly ControlState[] s_States =
        [ControlState.Normal, ControlState.Highlighted, ControlState.Pressed, ControlState.Disabled];

    private readonly List<(Button Button, ControlState State)> m_Poses = [];
    private UIRect m_Panel = null!;
    /// <summary>
    /// Top of the next row within the panel. AddRow moves it on by the row's height plus 6, so it
    /// goes from 47 to 187 after the five style rows and to 255 before BuildTabs.
    /// </summary>
    private float m_NextRow = 47f;

    protected override void Build()
    {
        m_Panel = Section(Say("Buttons", "Кнопки"), 8f, 6f, 624f, 322f);
        string[] states = Say("At rest|Under the mouse|Pressed|Disabled", "В покое|Под курсором|Нажата|Недоступна").Split('|');
        foreach (var (column, state) in states.Index())
            Caption(Cell(m_Panel, FirstColumn + column * ColumnWidth, 31f, ColumnWidth - 14f, 12f), state, TextAlignment.Center);

        AddStyle(ButtonStyle.Normal, Say("Normal", "Обычная"), "ui.core.title.settings");
        AddStyle(ButtonStyle.Primary, Say("Primary", "Главная"), "ui.core.title.continue");
        AddStyle(ButtonStyle.Danger, Say("Danger", "Опасная"), "ui.core.pause.abandon");
        AddStyle(ButtonStyle.Ghost, Say("Ghost", "Неброская"), "ui.core.choice.leave");
        AddStyle(ButtonStyle.Gold, Say("Gold", "Золотая"), "ui.core.boon.reroll");
        AddRow(Say("With an icon", "Со значком"), 22f, cell => [CoreWidgets.IconTextButton(cell, CoreSprites.Try("ui.icon_chest"),
            Loc.T("ui.hub.inventory.to_forge"), Screen.Echo("Forge"), ButtonStyle.Normal, 10f, out _)]);
        AddRow(Say("Icons, slot", "Значки, ячейка"), 34f, AddIcons);
        BuildTabs();
    }

    /// <summary>Pointers of their own hold the buttons in their states, which a closed page forgets.</summary>
    protected override void OnOpen()
    {
        foreach (var (button, state) in m_Poses)
        {
            var pointer = new PointerEvent(PosingPointer);
            // Set before any event is sent, so that a button which should react is already
            // interactable.
            button.Interactable = state != ControlState.Disabled;
            if (state == ControlState.Highlighted)
                EventSystem.Send(button.Rect, PointerMessage.Enter, pointer);
            // No Exit or Up follows, which is why the button stays as posed while the page is
            // open.
            if (state == ControlState.Pressed)
                EventSystem.Send(button.Rect, PointerMessage.Down, pointer);
        }
    }

    private void AddStyle(ButtonStyle style, string caption, string labelKey) =>
        AddRow(caption, 22f, cell => [UIKit.Button(cell, Loc.T(labelKey), Screen.Echo(caption), style, fontSize: 10f)]);

    private Button[] AddIcons(UIRect cell) =>
    [
        UIKit.IconButton(Cell(cell, 0f, 1f, 32f, 32f), "ui.icon_settings", Screen.Echo("Icon"), size: 25f),
        UIKit.IconButton(Cell(cell, 42f, 1f, 32f, 32f), "ui.icon_pause", Screen.Echo("Bare icon"), size: 25f, withBackground: false),
        CoreWidgets.RaritySlot(Cell(cell, 84f, 1f, 32f, 32f), 32f, CoreSprites.Try("ui.icon_key"), UITheme.Gold, "3",
            Screen.Echo("Slot")).Button,
    ];

    private void AddRow(string caption, float height, Func<UIRect, Button[]> build)
    {
        Caption(Cell(m_Panel, 16f, m_NextRow, 72f, height), caption);
        foreach (var (column, state) in s_States.Index())
        {
            var cell = Cell(m_Panel, FirstColumn + column * ColumnWidth, m_NextRow, ColumnWidth - 14f, height);
            // AddRange runs the query at once, so every button is paired with its own column's
            // state. A row of icons adds three pairs per column, twelve in all.
            m_Poses.AddRange(build(cell).Select(button => (button, state)));
        }

        m_NextRow += height + 6f;
    }

    private void BuildTabs()
    {
        Caption(Cell(m_Panel, 16f, m_NextRow + 4f, 72f, 18f), Say("Tabs", "Вкладки"));
        string[] labels = [.. "display audio controls cloud".Split(' ').Select(key => Loc.T("ui.hub.settings." + key))];
        // The width spans the four columns, 4 * 130 - 14 = 506. Tab 1 starts selected and the last
        // one is disabled, so three looks stand in one strip.
        var tabs = UIKit.Tabs(Cell(m_Panel, FirstColumn, m_NextRow + 4f, 506f, 18f), labels, onSelect: null, initial: 1);
        tabs[^1].Interactable = false;

        Caption(Cell(m_Panel, 16f, m_NextRow + 32f, 72f, 18f), Say("Key caps", "Клавиши"));
        // Three columns wide, 3 * 130 - 14 = 376, which leaves the fourth column for the hit area.
        var caps = Cell(m_Panel, FirstColumn, m_NextRow + 32f, 376f, 18f);
        UIKit.HLayout(caps, padding: 0f, align: TextAnchor.MiddleLeft, controlWidth: true).ExpandsHeight = false;
        foreach (var deed in new[] { Deed.Interact, Deed.Pause, Deed.Swap, Deed.Dash })
            KeyCaps.Add(CoreKeyCap.Create(caps, deed, inLayout: true));

        var hidden = Cell(m_Panel, FirstColumn + 3f * ColumnWidth, m_NextRow + 32f, ColumnWidth - 14f, 18f);
        Caption(hidden, Say("An unseen hit area", "Невидимая кнопка"), TextAlignment.Center);
        // The hit area shares its cell with the caption, which is the visible clue to where a
        // click lands.
        UIKit.PlainButton(CoreWidgets.HitArea(hidden)).Clicked += Screen.Echo("Hit area");
    }
}
