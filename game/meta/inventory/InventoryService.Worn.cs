/*
 * Keeps which item uid each class wears in each slot, as part of the saved class data; putting an
 * item on does not move it out of its bag. Equip validates through CanEquip, takes the uid off the
 * other classes and then writes the slot, while Unequip empties one. Equipped resolves a saved uid
 * back to its item, and ActiveSets builds on it to count the pieces of each set.
 */
using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// What the classes wear.
public sealed partial class InventoryService
{
    public ItemInstance? Equipped(string? classId, GearSlot slot)
    {
        if (!GearSlots.IsEquipment(slot) || SaveOf(classId)?.Equipped is not { } worn || !worn.TryGetValue(slot, out long uid))
            return null;
        if (Profile.Data.FindItem(uid) is { } item)
            return item;

        // The item is gone, and so is the entry.
        worn.Remove(slot);
        // Even a read can change the save here. It is marked dirty without raising Changed, so a
        // listener that reads worn gear does not set off Changed again.
        Profile.MarkDirty();
        return null;
    }

    public bool CanEquip(string? classId, ItemInstance? item, out string? reasonLocKey)
    {
        // The order matters: each test relies on the ones before it having found an item and its
        // definition. Wrong class covers two cases, a definition bound to another class and an
        // item whose owner in the profile is not this class.
        reasonLocKey = !Owns(item) ? "msg.meta.item_missing"
            : DefOf(item) is not { } def || !GearSlots.IsEquipment(def.Slot) ? "msg.meta.item_unknown"
            : !ContentDB.Classes.Has(classId) ? "msg.meta.class_unknown"
            : (!string.IsNullOrEmpty(def.ClassId) && def.ClassId != classId) || Profile.Data.OwnerOf(item.Uid) != classId
                ? "msg.meta.item_wrong_class"
            : null;
        return reasonLocKey is null;
    }

    public bool Equip(string? classId, long uid)
    {
        var item = Profile.Data.FindItem(uid);
        if (!CanEquip(classId, item, out _))
        {
            Cue.UiSound("sfx.ui_error");
            return false;
        }

        // A broken profile may let several classes wear it.
        foreach (var (other, saved) in Profile.Data.Classes.Where(hero => hero.Key != classId))
        {
            // ToList takes the matches first, because TakeOff removes from the dictionary being
            // read.
            foreach (var (slot, _) in (saved?.Equipped ?? []).Where(worn => worn.Value == uid).ToList())
                TakeOff(other, slot);
        }

        var hero = Profile.Data.GetClass(classId);
        var itsSlot = DefOf(item)!.Slot;
        // Wearing it already counts as success, but publishes no event and leaves the new mark
        // alone.
        if (hero.EquippedUid(itsSlot) == uid)
            return true;

        // Whatever was worn here is simply overwritten; the one event names the new uid and not
        // the old.
        hero.Equipped[itsSlot] = uid;
        item!.IsNew = false;
        EventBus.Publish(new ItemEquippedEvent(classId!, itsSlot, uid));
        AnnounceChange();
        return true;
    }

    public void Unequip(string? classId, GearSlot slot)
    {
        if (SaveOf(classId)?.Equipped.ContainsKey(slot) != true)
            return;

        Cue.UiSound("sfx.ui_click");
        TakeOff(classId!, slot);
        AnnounceChange();
    }

    public bool IsEquippedByAnyone(long uid) => TryGetWearer(uid, out _, out _);

    public bool TryGetWearer(long uid, [NotNullWhen(true)] out string? classId, out GearSlot slot)
    {
        (classId, slot) = (null, default);
        // Zero stands for no item, so it must not match a slot saved with 0.
        if (uid == 0)
            return false;

        foreach (var (id, hero) in Profile.Data.Classes)
        {
            foreach (var (worn, wornUid) in hero?.Equipped ?? [])
            {
                if (wornUid != uid)
                    continue;

                (classId, slot) = (id, worn);
                return true;
            }
        }

        return false;
    }

    /// <summary>Also names a set of which too little is worn for a bonus.</summary>
    public IReadOnlyList<SetBonusState> ActiveSets(string? classId)
    {
        List<SetBonusState> sets = [];
        var pieces = GearSlots.Equipment.Select(slot => DefOf(Equipped(classId, slot))?.SetId).Where(id => !string.IsNullOrEmpty(id));
        foreach (var (setId, count) in pieces.CountBy(id => id!))
        {
            // With three pieces worn of a set whose bonuses need 2 and 4, the state holds a count
            // of 3 and only the first bonus.
            if (ContentDB.Sets.TryGet(setId, out var set))
                sets.Add(new(set, count, [.. set.Bonuses.Where(bonus => bonus.Pieces <= count).OrderBy(bonus => bonus.Pieces)]));
        }

        return sets;
    }

    private static ClassSave? SaveOf(string? classId) => Profile.Data.Classes.GetValueOrDefault(classId ?? "");

    private static void TakeOff(string classId, GearSlot slot)
    {
        Profile.Data.GetClass(classId).Equipped.Remove(slot);
        Profile.MarkDirty();
        // Uid 0 tells listeners that the slot is now empty.
        EventBus.Publish(new ItemEquippedEvent(classId, slot, 0));
    }
}
