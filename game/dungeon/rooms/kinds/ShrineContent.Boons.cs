using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

// The choice of boons. After a payment in blood there is no way back: the hero gets one, whatever happens to the choice.
internal sealed partial class ShrineContent
{
    private const int BoonsOffered = 3;

    /// <summary>Only the online guest may reroll here; the host does so with the boons between floors.</summary>
    private static bool CanReroll => Party.IsGuestActing && Party.Acting.Run is { BoonRerollUsed: false };

    private void OfferBoons()
    {
        var offer = DrawBoons(Rng, "blessings.offer");
        if (offer.Length > 0)
        {
            m_IsBusy = true;
            Cue.Sfx("sfx.shrine", Room.Center);
            ShowChoice(offer);
        }
        else if (IsBlood)
        {
            MarkUsed();
        }
        else
        {
            StaySilent();
        }
    }

    private BlessingDef[] DrawBoons(Rng rng, string tag)
    {
        var drawn = DRefs.Guard.Ask(DRefs.Blessings, service => service.Offer(BoonsOffered, rng, IsBlood), tag, neutral: []);
        return [.. drawn.Where(boon => boon is not null)];
    }

    private void ShowChoice(BlessingDef[] offer)
    {
        bool canReroll = CanReroll;
        Action<BlessingDef?> take = Party.Wrap<BlessingDef?>(boon => Take(IsBlood ? boon ?? HarmlessOf(offer) : boon));
        Action reroll = Party.Wrap(() => Reroll(offer));
        if (DRefs.UI is { } ui && DRefs.Try(() => ui.ShowBoonChoice(offer, take, canReroll, reroll), "ui.boon"))
            return;

        m_IsBusy = false;
        if (IsBlood)
            Take(HarmlessOf(offer));
        else
            StaySilent();
    }

    /// <summary>For whoever has paid and could not choose: a pact is nothing to be given unasked.</summary>
    private static BlessingDef HarmlessOf(BlessingDef[] offer) => Array.Find(offer, static boon => !boon.Cursed) ?? offer[0];

    /// <param name="boon">None from a friend who has dropped out, and may pray again.</param>
    private void Take(BlessingDef? boon)
    {
        m_IsBusy = false;
        if (m_IsUsed || boon is null)
            return;

        DRefs.Try(boon, static boon => DRefs.Blessings?.Apply(boon), "blessings.apply");
        MarkUsed();
    }

    private void Reroll(BlessingDef[] offer)
    {
        if (CanReroll)
        {
            Party.Acting.Run!.BoonRerollUsed = true;
            var fresh = DrawBoons(new Rng(unchecked(Floor.Seed * 53 + Room.Index + 17)), "blessings.reroll");
            offer = fresh.Length > 0 ? fresh : offer;
        }

        ShowChoice(offer);
    }
}
