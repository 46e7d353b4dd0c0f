/*
 * Decides and pays what the two slot machines give. PullBlood and PullGold take their price, count
 * the pull, draw a prize with its symbol and settle whether the machine breaks. Spin sends the
 * reels off with a callback, which runs PayForBlood or PayForGold once they stand, and only then
 * breaks the machine. Prize and gold price are fixed at the pull, so nothing that happens while
 * the reels turn can change them.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// A pull is decided at once, and paid when the reels have stopped: to the seat that pulled.
internal sealed partial class GambleContent
{
    private const int BloodPercent = 10;
    private const float HealthToPull = 0.12f;
    private const int BloodPullsAtMost = 6;
    private const int GoldPullsAtMost = 5;
    private const float FirstGoldPrice = 14f;
    private const float GoldPriceGrowth = 1.3f;
    private const float Jackpot = 2.5f;
    private const int CurseConsolation = 8;

    private static readonly Color s_WeakToast = new(1f, 0.5f, 0.5f);
    private static readonly Color s_CurseToast = new(0.85f, 0.4f, 1f);
    private static readonly Color s_JackpotToast = new(1f, 0.85f, 0.35f);
    private static readonly Color s_NothingText = new(0.75f, 0.7f, 0.8f);

    private int m_BloodPulls;
    private int m_GoldPulls;

    private enum BloodPrize { Gold, Potion, Boon, Curse, Nothing }

    private enum GoldPrize { Gear, Potion, Jackpot, Refund, Nothing }

    /// <summary>The price of the next pull.</summary>
    private int GoldPrice => MetaTuning.RunPrice(FirstGoldPrice * MathF.Pow(GoldPriceGrowth, m_GoldPulls), Floor.GlobalFloor);

    private static Vector2 TrayOf(SlotMachine machine) => machine.Feet + new Vector2(0f, -1.3f);

    private void PullBlood()
    {
        var hero = Party.Acting.Hero;
        // Asks for a share of 0.12 though only 0.1 is taken, so a pull needs a little more health
        // than it costs.
        if (!RoomKit.CanBleed(hero, HealthToPull))
        {
            Cue.Tell(Loc.T("ui.dungeon.event.gamble.too_weak"), color: s_WeakToast);
            Cue.UiSound("sfx.ui_error");
            return;
        }

        RoomKit.Bleed(hero, BloodPercent / 100f, m_Blood.Root);
        m_BloodPulls++;
        // The arms are tried from the top, so each takes what lies above the bound before it: 40
        // percent gold, 20 potion, 12 boon, 13 curse, 15 nothing. A null symbol asks Spin for a
        // losing line.
        var (prize, symbol) = Rng.Value() switch
        {
            < 0.4f  => (BloodPrize.Gold,    SlotSymbol.Coin),
            < 0.6f  => (BloodPrize.Potion,  SlotSymbol.Heart),
            < 0.72f => (BloodPrize.Boon,    SlotSymbol.Seven),
            < 0.85f => (BloodPrize.Curse,   SlotSymbol.Skull),
            _       => (BloodPrize.Nothing, (SlotSymbol?)null),
        };
        // The first pull never breaks the machine and the sixth always does. In between the chance
        // grows: 26 percent at the second pull, then 34, 42 and 50.
        bool breaks = m_BloodPulls >= BloodPullsAtMost || m_BloodPulls > 1 && Rng.Chance(0.1f + 0.08f * m_BloodPulls);
        Spin(m_Blood, symbol, breaks, () => PayForBlood(prize, TrayOf(m_Blood)));
    }

    private void PullGold()
    {
        // Read once, before the count goes up and raises GoldPrice. The refund and the jackpot
        // must go by what was really paid.
        int price = GoldPrice;
        if (!RoomKit.PayGold(price))
            return;

        m_GoldPulls++;
        // The shares are 30 percent gear, 20 potion, 13 jackpot, 15 refund and 22 nothing.
        var (prize, symbol) = Rng.Value() switch
        {
            < 0.3f  => (GoldPrize.Gear,    SlotSymbol.Gem),
            < 0.5f  => (GoldPrize.Potion,  SlotSymbol.Heart),
            < 0.63f => (GoldPrize.Jackpot, SlotSymbol.Seven),
            < 0.78f => (GoldPrize.Refund,  SlotSymbol.Coin),
            _       => (GoldPrize.Nothing, (SlotSymbol?)null),
        };
        // No luck in this one: the fifth pull is the last.
        bool breaks = m_GoldPulls >= GoldPullsAtMost;
        Spin(m_Gold, symbol, breaks, () => PayForGold(prize, price, TrayOf(m_Gold)));
    }

    private void Spin(SlotMachine machine, SlotSymbol? prize, bool breaks, Action payOut)
    {
        // Held from the pull until the payout, because another hero may be acting by the time the
        // reels stop.
        var gambler = Party.Acting;
        machine.Spin(prize is { } symbol ? [symbol, symbol, symbol] : LosingLine(), () =>
        {
            using (Party.Act(gambler))
                payOut();
            // Comes after the payout, since breaking turns the reels to skulls and would hide the
            // winning line too early.
            if (breaks)
                machine.Break();
        });
    }

    /// <summary>Never three alike.</summary>
    private SlotSymbol[] LosingLine()
    {
        int symbols = Enum.GetValues<SlotSymbol>().Length;
        int first = Rng.Range(0, symbols), second = Rng.Range(0, symbols);
        // Goes one to four steps on from the first symbol and wraps around, so it can land on any
        // symbol but that one. If first is 3, a draw of 0 gives 4 and a draw of 3 gives 7 % 5 = 2.
        // The second is free, so two alike are possible.
        int third = (first + 1 + Rng.Range(0, symbols - 1)) % symbols;
        return [(SlotSymbol)first, (SlotSymbol)second, (SlotSymbol)third];
    }

    private void PayForBlood(BloodPrize prize, Vector2 tray)
    {
        // A curse is left out: it has a toast and a sound of its own, and no glow of victory.
        if (prize is BloodPrize.Gold or BloodPrize.Potion or BloodPrize.Boon)
            Win(m_Blood);
        switch (prize)
        {
            case BloodPrize.Gold:
                RoomKit.DropGold(tray, 10 + Maths.RoundToInt(2.5f * Floor.GlobalFloor));
                break;
            case BloodPrize.Potion:
                RoomKit.Drop(tray, PickupKind.Potion, 1);
                break;
            case BloodPrize.Boon:
                // A boon may not be granted, and the pull was paid in blood, so a potion takes its
                // place.
                if (!RoomKit.GrantRandomBoon(Rng, cursed: false))
                    RoomKit.Drop(tray, PickupKind.Potion, 1);
                break;
            case BloodPrize.Curse:
                Cue.Tell(Loc.T("ui.dungeon.event.gamble.curse"), color: s_CurseToast);
                Cue.Sfx("sfx.ui_upgrade_fail");
                if (!RoomKit.GrantRandomBoon(Rng, cursed: true))
                    RoomKit.DropGold(tray, CurseConsolation);
                break;
            default:
                Lose(m_Blood);
                break;
        }
    }

    private void PayForGold(GoldPrize prize, int price, Vector2 tray)
    {
        // A refund counts as a win here too, though it only gives back the price.
        if (prize != GoldPrize.Nothing)
            Win(m_Gold, isJackpot: prize == GoldPrize.Jackpot);
        switch (prize)
        {
            case GoldPrize.Gear:
                RoomKit.DropGear(tray, Rng.Chance(0.25f) ? Rarity.Rare : Rarity.Uncommon, Rng);
                break;
            case GoldPrize.Potion:
                RoomKit.Drop(tray, PickupKind.Potion, 1);
                break;
            case GoldPrize.Jackpot:
                Cue.Tell(Loc.T("ui.dungeon.event.gamble.jackpot"), color: s_JackpotToast);
                // For a price of 14 this is 35 gold.
                RoomKit.DropGold(tray, Maths.RoundToInt(Jackpot * price));
                break;
            case GoldPrize.Refund:
                RoomKit.DropGold(tray, price);
                break;
            default:
                Lose(m_Gold);
                break;
        }
    }

    private static void Win(SlotMachine machine, bool isJackpot = false)
    {
        Cue.Sfx(isJackpot ? "sfx.rare_drop" : "sfx.ui_reward", machine.Feet);
        Cue.LightFlash(
            machine.Feet + new Vector2(0f, 1.3f), machine.Glow, intensity: isJackpot ? 2.4f : 1.4f, radius: isJackpot ? 6f : 4f, seconds: 0.5f);
        Cue.Fx("fx.sparkle", machine.Feet + new Vector2(0f, 1.6f), scale: isJackpot ? 1.4f : 0.9f, tint: machine.Glow);
        machine.Celebrate(isJackpot);
    }

    private static void Lose(SlotMachine machine)
    {
        Cue.Sfx("sfx.ui_upgrade_fail", machine.Feet);
        Cue.TextPopup(machine.Feet + new Vector2(0f, 2.4f), Loc.T("ui.dungeon.event.gamble.nothing"), s_NothingText, scale: 0.9f);
    }
}
