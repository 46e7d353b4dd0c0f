using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>A row of tabs that a gamepad's shoulder buttons can turn; it shows their caps while a pad is in use.</summary>
public sealed class UITabStrip : UIComponent
{
    private static readonly Vector2 s_CapOffset = new(6f, 3f);
    private static readonly List<UITabStrip> s_Active = [];

    private CoreKeyCap[] m_Caps = [];

    /// <summary>The strips that are on the screen.</summary>
    public static IReadOnlyList<UITabStrip> Active => s_Active;

    public IReadOnlyList<Button> Buttons { get; set; } = [];

    /// <summary>The index of the open tab.</summary>
    public int Current { get; set; }

    /// <summary>The first tab that can be used; none on a strip that is out of reach.</summary>
    public Button? Sample => NextUsable(after: -1, step: 1);

    /// <summary>Clicks the next usable tab to the left (-1) or right (1); false at the end of the row.</summary>
    public bool Turn(int dir)
    {
        var tab = dir == 0 ? null : NextUsable(Current, dir);
        if (!tab.Exists())
            return false;

        tab.Click();
        CorePadNav.BeginAnew(Rect.RootCanvas!.Rect);
        return true;
    }

    internal static void ResetStatics() => s_Active.Clear();

    protected override void OnEnabled() => s_Active.Add(this);

    protected override void OnDisabled() => s_Active.Remove(this);

    protected override void OnTick(float deltaTime)
    {
        bool hasPad = CoreKeys.ScreenPad is not null;
        if (hasPad && m_Caps.Length == 0)
            m_Caps = [AddCap(Deed.TabLeft, Vector2.Up, s_CapOffset), AddCap(Deed.TabRight, Vector2.One, s_CapOffset with { X = -s_CapOffset.X })];

        foreach (var cap in m_Caps)
        {
            cap.Root.Active = hasPad;
            cap.Refresh();
        }
    }

    private static bool IsUsable([NotNullWhen(true)] Button? tab) => tab.Exists() && tab.IsActiveAndEnabled && tab.Interactable;

    private Button? NextUsable(int after, int step)
    {
        for (int index = after + step; index >= 0 && index < Buttons.Count; index += step)
        {
            if (IsUsable(Buttons[index]))
                return Buttons[index];
        }

        return null;
    }

    private CoreKeyCap AddCap(Deed turn, Vector2 anchor, Vector2 offset)
    {
        var cap = CoreKeyCap.Create(Rect, turn, anchor, offset, pad: static () => CoreKeys.ScreenPad);
        UIKit.Layout(cap.Root).IgnoresLayout = true;
        return cap;
    }
}
