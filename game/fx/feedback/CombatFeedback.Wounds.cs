/*
 * Splits a hero's wound into a flash on the body and what the player feels: shake, screen pulses
 * and vibration. Hurt takes wounds from the damage code and sends the felt half to an online
 * friend as a WoundCue; ShowWound plays both halves here.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.FX;

// Red at the edge, a shaking picture and a shaking pad tell a player that their own hero is hurt, and nobody else's.
internal sealed partial class CombatFeedback
{
    public void ShowWound(IPlayer hero, Wound wound)
    {
        FlashWound(m_Bodies.Resolve(hero.Health), wound);
        FeelWound(hero, wound);
    }

    /// <summary>An online guest feels the wound on its own device.</summary>
    private void Hurt(in Figure figure, Wound wound)
    {
        FlashWound(figure, wound);
        // The hero is found by its Health; with no friend that matches, the wound counts as the
        // own hero's.
        var owner = Party.Friend.Hero.OrNone() is { } friend && friend.Health == figure.Health ? friend : Party.Own.Hero;
        // The cue takes the place of FeelWound, so a guest's wound does not shake this screen.
        if (Party.Friend.IsOnline && Party.IsFriend(owner))
            NetHooks.Raise(new WoundCue(wound));
        else
            FeelWound(owner, wound);
    }

    /// <summary>
    /// Fatal has no case, so it leaves the body without a flash.
    /// </summary>
    private void FlashWound(in Figure hero, Wound wound)
    {
        switch (wound.Kind)
        {
            case WoundKind.Held:     Flash(hero, Color.White, 0.08f); break;
            case WoundKind.Blow:     Flash(hero, FeelTable.PlayerHurtFlash, 0.14f); break;
            case WoundKind.OverTime: FlashOverTime(hero, wound.Element); break;
        }
    }

    private void FeelWound(IPlayer? hero, Wound wound)
    {
        // Lasts until the method returns, so the shield's pulses at the end are still felt in this
        // hero's name.
        using var seat = Party.Act(hero);
        switch (wound.Kind)
        {
            case WoundKind.Held:
                Shake(0.18f);
                fx.Post.PulseChroma(0.18f, 0.12f);
                fx.Feel.Vibrate(0.3f, 0.03f);
                break;

            case WoundKind.Blow:
                // A strength of 0.7 shakes by 0.405 and vibrates at 0.81 for 0.078 seconds.
                Shake(0.3f + 0.15f * wound.Strength);
                fx.Post.PulseDamage(Party.Acting, wound.Strength);
                fx.Feel.Vibrate(0.6f + 0.3f * wound.Strength, 0.05f + 0.04f * wound.Strength);
                break;

            case WoundKind.Fatal:
                fx.Overlay.Flash(new Color(0.75f, 0.05f, 0.05f, 0.35f), 0.45f);
                Shake(0.6f);
                fx.Post.PulseDamage(Party.Acting, 1f);
                fx.Feel.Vibrate(0.9f, 0.25f);
                break;
        }

        if (!wound.BreaksShield)
            return;

        fx.Post.PulseChroma(0.3f, 0.2f);
        fx.Feel.Vibrate(0.45f, 0.06f);
    }
}
