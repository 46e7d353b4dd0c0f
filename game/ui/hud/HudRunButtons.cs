/*
 * Places the pause and bag buttons at the upper right and marks the bag with the number of unseen
 * things. Tick compares UIService.UnseenLoot with the number last shown and changes the badge only
 * when they differ. SetMode hides both in the town, and the bag alone while a host's world is
 * watched.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>Pause, and the bag with the number of things in it that the player has not seen yet.</summary>
internal sealed class HudRunButtons : HudPart
{
    private const float Size = 24f;
    private const int MostCounted = 9;

    private readonly UIService m_Ui;
    private readonly UIRect m_Bag;
    private readonly UIRect m_Badge;
    private readonly CanvasText m_Count;
    private readonly CoreKeyCap? m_PauseKey;
    private readonly CoreKeyCap? m_BagKey;
    /// <summary>
    /// Starts at 0, which matches the badge that the constructor hides.
    /// </summary>
    private int m_ShownCount;

    public HudRunButtons(UIRect safe, UIService ui) : base(UIKit.Rect(safe, "Buttons"))
    {
        m_Ui = ui;
        var pause = UIKit.IconButton(Root, "ui.icon_pause", Pause, Size, "Pause").Rect.Place(Anchor.TopRight, new(Size, Size), new(-6f, -6f));
        m_Bag = UIKit.IconButton(Root, "icon.qo.item_bag", ui.ToggleRunInventory, Size, "Bag").Rect;
        // The pause button spans 6 to 30 from the top, so 33 leaves a gap of 3.
        m_Bag.Place(Anchor.TopRight, new(Size, Size), new(-6f, -33f));

        m_Badge = CoreWidgets.SpriteImage(m_Bag, CoreSprites.Circle, UITheme.Ember, "Badge").Rect;
        m_Badge.Place(Anchor.TopRight, new(11f, 11f), new(3f, 3f));
        m_Badge.Active = false;
        m_Count = UIKit.FitLine(CoreWidgets.Label(m_Badge, "", 7f, UITheme.TextDark, name: "Count", numbers: true), min: 6f);
        m_Count.Rect.Stretch(Padding.Symmetric(1f, 0f));

        if (!GamePlatform.IsDesktop)
            return;

        m_PauseKey = CoreKeyCap.Create(pause, Deed.Pause, Anchor.Bottom, new(0f, 4.5f));
        m_BagKey = CoreKeyCap.Create(m_Bag, Deed.Bag, Anchor.Bottom, new(0f, 4.5f));
    }

    /// <summary>Who only watches a host's world can still pause, to leave it.</summary>
    public override void SetMode(HudMode mode)
    {
        Root.Active = mode != HudMode.Hub;
        m_Bag.Active = mode == HudMode.Run;
    }

    public override void Tick(float deltaTime)
    {
        // The key caps refresh before the early return, or they would wait for the loot count to
        // change.
        m_PauseKey?.Refresh();
        m_BagKey?.Refresh();
        if (m_Ui.UnseenLoot == m_ShownCount)
            return;

        m_ShownCount = m_Ui.UnseenLoot;
        m_Badge.Active = m_ShownCount > 0;
        m_Count.Text = m_ShownCount > MostCounted ? $"{MostCounted}+" : $"{m_ShownCount}";
        // Any change to a number above 0 punches the bag, a fall from 3 to 2 included; a drop to 0
        // only hides the badge.
        if (m_ShownCount > 0)
            CorePunch.On(m_Bag).Punch(0.25f, 0.3f);
    }

    private static void Pause()
    {
        // Goes through the input when there is one and sets the pause on the flow directly
        // otherwise. With neither, nothing happens.
        if (CoreRefs.Input is { } input)
            input.PressPause();
        else
            CoreRefs.Flow?.SetPaused(true);
    }
}
