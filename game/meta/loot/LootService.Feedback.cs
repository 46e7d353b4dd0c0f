/*
 * Turns drops and pickups into sounds, lights, sparkles and text. The drop cues grow with rarity,
 * and CuePickup chooses by the kind of pickup after Credit has settled the amount. The host's gold
 * takes a longer way: CueHostCoin adds each coin to m_UnshownGold and restarts a countdown, and
 * TickGoldPopup shows the sum once the coins stop. TickGoldPopup has to be called regularly for
 * that number to appear.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// What the player sees and hears of loot that drops or is taken.
public sealed partial class LootService
{
    /// <summary>Coins that arrive closer together sound and sparkle as one.</summary>
    private const float CoinSeconds = 0.045f;
    /// <summary>
    /// The quiet time after the last coin before the sum is shown. Each new coin starts it afresh.
    /// </summary>
    private const float GoldPopupSeconds = 0.45f;
    /// <summary>
    /// From this sum on, the popup is drawn larger.
    /// </summary>
    private const int MuchGold = 50;

    private static readonly Color s_CoinGleam = new(1f, 0.95f, 0.7f);
    private static readonly Color s_Shards = new(0.75f, 0.82f, 1f);

    /// <summary>What the host has collected in one stream of coins, to be told in one number.</summary>
    private int m_UnshownGold;
    private Countdown m_GoldPopup;
    /// <summary>
    /// Where the popup goes if the host's hero no longer exists when it is due.
    /// </summary>
    private Vector2 m_LastCoinAt;

    private static bool IsSetPiece(ItemInstance item) => ContentDB.Items.TryGet(item.DefId, out var def) && def.IsSet;

    /// <summary>
    /// A set piece shows the set colour whatever its rarity, so even a Legendary one gleams as a
    /// set.
    /// </summary>
    private static Color ColorOf(ItemInstance item) => IsSetPiece(item) ? RarityColors.Set : RarityColors.Of(item.Rarity);

    private static void CueGearDrop(Vector2 position, ItemInstance item)
    {
        var color = ColorOf(item);
        // The order of the checks matters: a Legendary set piece gets the full show, while a set
        // piece of any lower rarity is treated like an Epic. A Rare piece gets just a light, and
        // lesser ones pass without a cue.
        if (item.Rarity >= Rarity.Legendary)
        {
            Cue.Sfx("sfx.legendary_drop", position, pitchVariance: 0f);
            Cue.Shake(0.18f);
            Cue.LightFlash(position, color, intensity: 2.2f, radius: 4.5f, seconds: 0.6f);
            Cue.Fx("fx.sparkle", position, scale: 1.4f, tint: color);
        }
        else if (item.Rarity == Rarity.Epic || IsSetPiece(item))
        {
            Cue.Sfx("sfx.rare_drop", position, volume: 0.85f);
            Cue.LightFlash(position, color, intensity: 1.5f, radius: 3.5f, seconds: 0.45f);
            Cue.Fx("fx.sparkle", position, scale: 1.1f, tint: color);
        }
        else if (item.Rarity == Rarity.Rare)
        {
            Cue.LightFlash(position, color, intensity: 1f, radius: 2.5f, seconds: 0.3f);
        }
    }

    private static void CueWeaponDrop(Vector2 position, WeaponDef weapon)
    {
        var color = RarityColors.Of(weapon.Rarity);
        if (weapon.Rarity >= Rarity.Legendary)
        {
            Cue.Sfx("sfx.legendary_drop", position, pitchVariance: 0f);
            Cue.Shake(0.15f);
            Cue.LightFlash(position, color, intensity: 2f, radius: 4f, seconds: 0.55f);
        }
        else if (weapon.Rarity == Rarity.Epic || !string.IsNullOrEmpty(weapon.OptionKey))
        {
            Cue.Sfx("sfx.rare_drop", position, volume: 0.8f);
            Cue.LightFlash(position, color, intensity: 1.4f, radius: 3.2f, seconds: 0.4f);
        }
    }

    private static void CueGearPickup(ItemInstance item, Vector2 position)
    {
        Cue.Sfx(item.Rarity >= Rarity.Rare ? "sfx.rare_drop" : "sfx.item", position);
        Cue.Fx("fx.sparkle", position + new Vector2(0f, 0.4f), tint: ColorOf(item));
    }

    private void CuePickup(PickupKind kind, int amount, string? id, Vector2 position, IPlayer? hero)
    {
        var above = position + new Vector2(0f, 0.8f);
        switch (kind)
        {
            // Must stand before the plain Gold case, which would otherwise take the friend's coins
            // into the host's sum. The friend sees a number for each coin at once.
            case PickupKind.Gold when Party.Friend.IsActing:
                Cue.TextPopup(position + new Vector2(0f, 0.9f), Gain(amount), MetaColors.Gold, scale: 0.7f);
                Cue.Sfx("sfx.coin", position, volume: 0.6f, pitchVariance: 0.12f);
                break;

            case PickupKind.Gold:
                CueHostCoin(amount, position);
                break;

            case PickupKind.Energy:
                Cue.Sfx("sfx.energy", position, volume: 0.8f);
                Cue.TextPopup(above, Gain(amount), MetaColors.Energy, scale: 0.7f);
                Cue.LightFlash(position, MetaColors.Energy, intensity: 0.8f, radius: 1.6f, seconds: 0.18f);
                break;

            case PickupKind.Health:
                Cue.Sfx("sfx.heal", position);
                // No text is shown here, because Heal has already asked for the number. The effect
                // follows the hero, not the spot of the pickup.
                if (hero.Exists())
                    Cue.Fx("fx.heal", hero.Position, follow: hero.Transform);
                break;

            case PickupKind.Key:
                Cue.Sfx("sfx.item", position);
                Cue.TextPopup(above, Loc.T("ui.meta.popup.key", amount), MetaColors.Gold, scale: 0.8f);
                break;

            case PickupKind.Sigil:
                // Within a run the toast tells the run's total, at least 1 and at most
                // SigilsOfGate. With 2 sigils held after this pickup it says 2, even though the
                // amount is 1. Without a run the amount itself is used, under the same cap.
                int found = Math.Min(Party.Run is { } run ? Math.Max(1, run.Sigils) : amount, RunMath.SigilsOfGate);
                Cue.LightFlash(position, MetaColors.Veyl, intensity: 2f, radius: 4f, seconds: 0.6f);
                Cue.Shake(0.12f);
                Cue.Toast(Loc.T("msg.meta.sigil_found", found, RunMath.SigilsOfGate), Art.Sprite("pickup.sigil"), MetaColors.Veyl);
                break;

            case PickupKind.Shards:
                Cue.Sfx("sfx.gem", position, volume: 0.7f);
                Cue.TextPopup(above, Gain(amount), s_Shards, scale: 0.7f);
                break;

            case PickupKind.EmberShard:
                // An id that is no known boss is made readable by Humanize, so the message still
                // has a name.
                string boss = ContentDB.Bosses.TryGet(id, out var def) ? MetaText.Name(def) : MetaText.Humanize(id);
                Cue.Sfx("sfx.rare_drop", position);
                Cue.LightFlash(position, MetaColors.Ember, intensity: 1.5f, radius: 3f, seconds: 0.4f);
                // Prefers the acting run's total for this id, and falls back to the amount picked
                // up if there is no run or its count isn't above 0.
                int embers = Party.Acting.Run?.EmberShards.GetValueOrDefault(id ?? "") is > 0 and int all ? all : amount;
                Cue.Tell(Loc.T("msg.meta.ember_found", embers, boss), Art.Sprite("pickup.shard"), MetaColors.Ember);
                break;

            case PickupKind.Gems:
                Cue.Sfx("sfx.gem", position);
                Cue.TextPopup(above, Gain(amount), MetaColors.Gem, scale: 0.8f);
                break;
        }
    }

    private static string Gain(int amount) => "+" + Loc.Num(amount);

    private void CueHostCoin(int amount, Vector2 position)
    {
        // The sum, place and countdown are updated before the throttle, so a coin that stays
        // silent still counts in the popup.
        m_UnshownGold += amount;
        m_LastCoinAt = position;
        m_GoldPopup.Start(GoldPopupSeconds);
        if (!Throttle.Passes("loot.coin", CoinSeconds))
            return;

        Cue.Sfx("sfx.coin", position, volume: 0.7f, pitchVariance: 0.12f);
        Cue.Fx("fx.coin_pickup", position + new Vector2(0f, 0.2f));
        Cue.Debris(new(position, Height: 0.35f, Vector2.Up, Count: 3, MetaColors.Gold, s_CoinGleam, Glows: true, Power: 0.55f, Spread: 140f));
    }

    private void TickGoldPopup()
    {
        // With nothing to tell, the countdown isn't ticked at all. Three coins of 20 within a
        // moment end as a single +60, drawn at scale 1.1 because 60 is not below MuchGold.
        if (m_UnshownGold < 1 || !m_GoldPopup.Tick(Clock.RealDeltaTime))
            return;

        var at = Host is var hero && hero.Exists() ? hero.Position + new Vector2(0f, 1.4f) : m_LastCoinAt + new Vector2(0f, 0.8f);
        Cue.TextPopup(at, Gain(m_UnshownGold), MetaColors.Gold, scale: m_UnshownGold < MuchGold ? 0.85f : 1.1f);
        // Clearing the sum closes the stream; the next coin opens a new one.
        m_UnshownGold = 0;
    }
}
