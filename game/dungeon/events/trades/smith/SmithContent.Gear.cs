/*
 * Raises a worn piece by one level for gold, up to three times per smith. WeakestWorn finds the
 * piece, ReinforceCard turns it into an offer, and Reinforce checks again, pays and raises the
 * level. The gain is then recorded in one of two ways: through the guest's bag if there is one,
 * otherwise by Lend in run and profile. m_News keeps the last notice, so that an outdated one can
 * be taken back.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// A reinforced piece keeps its new level for the run. Run and profile count the levels, and take them back at its end.
internal sealed partial class SmithContent
{
    private const int MostReinforcements = 3;
    private const int BestLevel = 10;

    private static readonly Color s_ReinforcedToast = new(0.6f, 0.85f, 1f);

    private int m_Reinforcements;
    private (ItemInstance Piece, string Text)? m_News;

    /// <summary>The piece of the lowest level that the class wears and that can get better.</summary>
    private ItemInstance? WeakestWorn(RunState run)
    {
        // Null stands for every reason to make no offer; ReinforceCard shows it as a disabled card
        // without a price.
        if (m_Reinforcements >= MostReinforcements || run.Config.ClassId is not { Length: > 0 } classId
            || GameServices.Get<IInventoryService>() is not { } inventory)
            return null;

        // OfType drops the nulls, whether from an empty slot or from the guard's neutral answer.
        // Of levels 4, 2 and 2, MinBy takes the first 2 in slot order; if no piece is left, it
        // gives null.
        return GearSlots.Equipment
            .Select(slot => DRefs.Guard.Ask(inventory, inventory => inventory.Equipped(classId, slot), "event.smith.worn", neutral: null))
            .OfType<ItemInstance>()
            .Where(piece => piece.Upgrade < BestLevel && inventory.DefOf(piece) is not null)
            .MinBy(piece => piece.Upgrade);
    }

    /// <summary>
    /// The base is 35 at level 0 and 20 * 4 + 35 = 115 at level 4, before RunPrice applies the
    /// floor.
    /// </summary>
    private int ReinforcePrice(ItemInstance? piece) => MetaTuning.RunPrice(20f * (piece?.Upgrade ?? 0) + 35f, Floor.GlobalFloor);

    private ChoiceOption ReinforceCard(ItemInstance? piece, int price)
    {
        var card = Opt(
            Loc.T("ui.dungeon.event.smith.upgrade"), ReinforceText(piece),
            RoomKit.ItemIcon(piece).OrNone() ?? Icon("icon.496.e_metal02"), s_ReinforceColor,
            piece is null ? null : Cost(price), disabled: piece is null || RoomKit.Gold < price);
        card.Reinforces = piece?.Uid ?? 0;
        return card;
    }

    private string ReinforceText(ItemInstance? piece)
    {
        if (piece is null)
        {
            bool isTired = m_Reinforcements >= MostReinforcements;
            return Loc.T(isTired ? "ui.dungeon.event.smith.upgrade_spent" : "ui.dungeon.event.smith.upgrade_none");
        }

        string change = Loc.T("ui.dungeon.event.smith.upgrade_desc", RoomKit.ItemName(piece), piece.Upgrade, piece.Upgrade + 1);
        return $"{change}\n{Loc.T("ui.dungeon.event.smith.upgrade_left", MostReinforcements - m_Reinforcements)}";
    }

    private void Reinforce(ItemInstance? piece, int price)
    {
        // PayGold stands last, so no gold is taken if another condition fails.
        if (piece is null || piece.Upgrade >= BestLevel || m_Reinforcements >= MostReinforcements || !RoomKit.PayGold(price))
            return;

        m_Reinforcements++;
        piece.Upgrade++;
        if (RoomKit.GuestBag is { } remote)
            DRefs.Try((remote, piece), static it => it.remote.RunUpgrade(it.piece), "event.smith.remote");
        else
            Lend(piece);
        // Built after the level was raised, so it names the new one.
        string news = Loc.T("ui.dungeon.event.smith.upgraded", RoomKit.ItemName(piece), piece.Upgrade);

        // While his cards lie there, notices wait. Of one piece only the last is still true.
        if (m_News is { } older && older.Piece == piece)
            DRefs.Try(() => DRefs.UI?.TakeBackToast(older.Text), "event.smith.news");
        m_News = (piece, news);
        Cue.Tell(news, RoomKit.ItemIcon(piece), s_ReinforcedToast);
        StrikeSparks();
    }

    private static void Lend(ItemInstance piece)
    {
        if (Party.Acting.Run is not { } run)
            return;

        // Both tables count the borrowed levels, not the level reached: a piece raised from 4 to 6
        // in this run stands at 2, which is what has to come off again.
        run.RunUpgrades[piece.Uid] = run.RunUpgrades.GetValueOrDefault(piece.Uid) + 1;
        var lent = Profile.Data.RunSmithLevels;
        lent[piece.Uid] = lent.GetValueOrDefault(piece.Uid) + 1;
        Profile.MarkDirty();

        // Whoever wears it feels the new level at once.
        if (run.Config.ClassId is { } classId && ContentDB.Items.TryGet(piece.DefId, out var def))
            EventBus.Publish(new ItemEquippedEvent(classId, def.Slot, piece.Uid));
    }
}
