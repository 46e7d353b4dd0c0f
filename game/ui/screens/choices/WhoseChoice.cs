using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.UI;

/// <summary>Stands over the title of a choice: two players who share the screen must know which of them is asked.</summary>
internal sealed class WhoseChoice
{
    public const float Height = 17f;

    private readonly CanvasText m_Name;

    public WhoseChoice(UIRect area)
    {
        m_Name = UIKit.Text(area, null, 10f, Color.White, name: "Whose");
        CoreBoonScreen.BetweenHudColumns(m_Name, fromTop: 2f, height: 12f);
        UIKit.FitLine(m_Name, min: 8f);
    }

    /// <summary>False for one who plays alone, or online.</summary>
    public bool IsShown => m_Name.Rect.Active;

    /// <summary>Names whoever is asked: the host, unless the friend acts.</summary>
    public void Show()
    {
        m_Name.Rect.Active = CoopService.LocalFriendActive;
        var asked = Party.Friend.IsActing ? Party.Friend : Party.Own;
        m_Name.Text = asked.Label;
        m_Name.Color = asked.Color;
    }
}
