using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>The run's bag: the weapons in hand, what the hero wears, and what was found, which can be put on at once and for good.</summary>
public sealed partial class CoreInventoryScreen : CoreRunOverlay
{
    private static readonly Color s_Warning = new(1f, 0.6f, 0.3f);

    // What was taken off here for something better, so that it can be put back on. It lasts as long as the run.
    private readonly List<ItemInstance> m_Replaced = [];
    private RunState? m_Run;
    private readonly HashSet<ItemInstance> m_Seen = new(ReferenceEqualityComparer.Instance);

    /// <summary>What was found in this run since the bag was last open.</summary>
    public int UnseenLoot
    {
        get
        {
            if (CoreRefs.RunState is not { } run)
                return 0;

            Follow(run);
            int unseen = 0;
            foreach (var find in run.LootBag)
                unseen += m_Seen.Contains(find) ? 0 : 1;
            return unseen;
        }
    }

    protected override void Refresh()
    {
        using var turn = Party.Act(Party.Own);
        var run = CoreRefs.RunState!;
        Follow(run);
        m_Seen.UnionWith(run.LootBag);
        HubUI.ScrollToTop(m_Scroll);
        Show(run);
    }

    /// <summary>What is in the bag of a run that is continued was seen before.</summary>
    private void Follow(RunState run)
    {
        if (run == m_Run)
            return;

        m_Run = run;
        m_Seen.Clear();
        m_Seen.UnionWith(run.LootBag);
        m_Replaced.Clear();
    }

    private void Swap()
    {
        if (Party.Own.Hero.OrNone() is { } hero)
            CoreRefs.Guard.Try(hero, static hero => hero.Weapons.Swap(), "IWeaponHolder.Swap");
        ShowHands();
    }

    private void Equip(ItemInstance item)
    {
        if (CoreRefs.Inventory is not { } inventory || !Profile.IsLoaded || !ContentDB.Items.TryGet(item.DefId, out var definition))
            return;

        using var turn = Party.Act(Party.Own);
        UIService.Safe(() => PutOn(inventory, m_Run!, item, definition), "Equip from the run loot");
        Show(m_Run!);
    }

    private void PutOn(IInventoryService inventory, RunState run, ItemInstance found, ItemDef definition)
    {
        string classId = run.Config.ClassId;
        if (LootFit.IsForOtherThan(classId, definition))
        {
            Refuse("ui.core.pause.wrong_class");
            return;
        }

        // What was only carried so far goes into the hero's own bag first, even if that is full.
        var item = Profile.Data.FindItem(found.Uid);
        bool isNew = item is null;
        if (isNew && !inventory.AddFor(classId, item = found, allowOverflow: true))
        {
            Refuse("ui.core.pause.inv_full");
            return;
        }

        var worn = inventory.Equipped(classId, definition.Slot);
        if (worn == item)
            return;

        if (!inventory.CanEquip(classId, item, out string? reason))
        {
            Refuse(reason ?? "ui.core.pause.wrong_class");
            return;
        }

        if (!inventory.Equip(classId, item!.Uid))
            return;

        if (worn is not null && !m_Replaced.Contains(worn))
            m_Replaced.Add(worn);
        if (isNew && Profile.Data.BagOf(classId).Count > inventory.Capacity)
            Cue.Tell(Loc.T("ui.core.pause.inv_over"), color: s_Warning);
    }

    private void Refuse(string reasonKey)
    {
        Cue.UiSound("sfx.ui_error");
        Cue.Tell(Loc.T(reasonKey), color: UITheme.Bad);
    }
}
