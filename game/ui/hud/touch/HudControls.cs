using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The hero's actions: buttons to press on a phone, and on a desktop a panel that shows which key does what.</summary>
internal sealed partial class HudControls : HudPart
{
    private const float ReadyFlashFadePerSecond = 2.5f;

    private readonly ActionButtons m_Buttons;
    private readonly TouchCluster? m_Touch;

    private IPlayer? m_Hero;

    // None makes the next tick draw everything anew.
    private HeroActions? m_Shown;
    private int m_MostDashesSeen;
    private float m_ReadyFlash;

    public HudControls(UIRect safe) : base(UIKit.Rect(safe, "Controls"))
    {
        if (GamePlatform.IsDesktop)
        {
            m_Buttons = ActionPanel.Build(Root);
            return;
        }

        m_Touch = new TouchCluster(Root);
        m_Buttons = m_Touch.Buttons;
    }

    /// <summary>In the town a phone keeps the button for the things that stand about there.</summary>
    public override void SetMode(HudMode mode)
    {
        Root.Active = mode != HudMode.Hub || m_Touch is not null;
        m_Touch?.SetMode(mode);
        m_Shown = null;
    }

    public override void Bind(IPlayer? hero)
    {
        m_Hero = hero;
        m_MostDashesSeen = 1;
        m_Shown = null;
    }

    public void SetInteractAvailable(bool available) => m_Touch?.SetInteractAvailable(available);

    public void ApplyHandedness(bool leftHanded) => m_Touch?.ApplyHandedness(leftHanded);

    public override void Tick(float deltaTime)
    {
        if (m_Touch is { IsInTown: true })
            return;

        if (m_Hero.Exists())
            Show(HeroActions.Of(m_Hero), deltaTime);
        else if (Remote is { } remote)
            Show(remote.Actions, deltaTime);
    }
}
