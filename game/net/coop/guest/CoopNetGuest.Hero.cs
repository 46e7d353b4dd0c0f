using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Net;

// This device's own hero, which moves at once and is corrected by the host.
public sealed partial class CoopNetGuest
{
    private PlayerController? m_Hero;

    private void EnsureHero() { }

    private void DropHero() => m_Hero = null;

    private void OnHud(in GuestHud hud) { }

    private void OnHeroCmd(byte operation, uint epoch, Vector2 point) { }

    private void OnEquipped(ItemEquippedEvent notice) { }

    private void SendIntent() { }

    private void WatchOwnHero() { }

    private void TickPredicted() { }

    private void TickCompare() { }

    private void TickPausedNotice() { }

    private void ShowTouchControls() { }

    /// <summary>Puts away what the host's world offered the hero.</summary>
    private void HidePrompts() { }
}
