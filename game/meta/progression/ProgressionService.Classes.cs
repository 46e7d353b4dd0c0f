/*
 * Decides which classes are open, opens them by purchase, gift or condition, and keeps the
 * selected one. A class counts as open through its save, its unlock flag or a condition that holds
 * now. TryUnlockClass, UnlockClassFree and RefreshAutoUnlocks all end in Unlock, which writes save
 * and flag and announces a class only the first time.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

// Which heroes may go.
public sealed partial class ProgressionService
{
    private const string ByCondition = "condition";

    public string SelectedClass
    {
        get
        {
            string saved = Profile.Data.SelectedClass;
            // A saved class that isn't open is replaced by the open one with the lowest SortOrder,
            // for this reading only; the profile keeps its value. If none is open, the saved or
            // default id is given all the same.
            if (IsClassUnlocked(saved))
                return saved;

            var first = ContentDB.Classes.All.Where(hero => IsClassUnlocked(hero.Id)).MinBy(static hero => hero.SortOrder);
            return first?.Id ?? (string.IsNullOrEmpty(saved) ? SaveData.DefaultClass : saved);
        }
        set
        {
            // Compared with the saved value, not with the getter's, so picking the class that
            // merely stands in still stores it.
            if (value == Profile.Data.SelectedClass || !IsClassUnlocked(value))
                return;

            Profile.Data.SelectedClass = value;
            Profile.MarkDirty();
            EventBus.Publish(new HeroChosenEvent(value));
        }
    }

    public bool IsClassUnlocked(string? classId) => ContentDB.Classes.TryGet(classId, out var hero) &&
        (Saved(classId) is { Unlocked: true } || Profile.Data.HasFlag(ClassUnlockRules.UnlockFlag(hero.Id)) || IsConditionMet(hero));

    public bool TryUnlockClass(string? classId, bool useGems)
    {
        if (!ContentDB.Classes.TryGet(classId, out var hero))
            return false;

        // An open class costs nothing. Unlock still runs, because the class may be open by
        // condition alone and not yet be written to its save.
        if (IsClassUnlocked(hero.Id))
        {
            Unlock(hero, ByCondition, announce: true);
            return true;
        }

        string currency = useGems ? "gems" : "gold";
        int price = useGems ? ClassUnlockRules.GemPrice(hero) : ClassUnlockRules.GoldPrice(hero);
        // A price of 0 means this currency can't buy the class, and must be caught before
        // TrySpend, or it would count as a free purchase.
        if (price < 1 || !Profile.TrySpend(currency, price, "class_unlock"))
        {
            Cue.UiSound("sfx.ui_error");
            return false;
        }

        Cue.UiSound("sfx.ui_purchase");
        Unlock(hero, currency, announce: true);
        return true;
    }

    public void UnlockClassFree(string? classId, string? reason)
    {
        if (ContentDB.Classes.TryGet(classId, out var hero))
            Unlock(hero, string.IsNullOrEmpty(reason) ? "free" : reason, announce: true);
        else
            Log.Warning($"[Meta] UnlockClassFree: unknown class '{classId}'");
    }

    /// <summary>Opens every class whose condition has come true.</summary>
    internal void RefreshAutoUnlocks(bool announce)
    {
        if (!Profile.IsLoaded)
            return;

        foreach (var hero in ContentDB.Classes.All)
        {
            // Asks the save alone, since IsClassUnlocked is already true once the condition holds
            // and would hide the classes still to be written.
            bool isOpen = Saved(hero.Id) is { Unlocked: true };
            // Free classes are opened without a message even when the caller wants them announced.
            if (!isOpen && (IsConditionMet(hero) || Profile.Data.HasFlag(ClassUnlockRules.UnlockFlag(hero.Id))))
                Unlock(hero, ByCondition, announce && hero.Unlock.Kind != UnlockKind.Free);
        }
    }

    private bool IsConditionMet(ClassDef hero) => ClassUnlockRules.IsMet(hero, Profile.Data, Level);

    /// <summary>Also mends a profile that has lost the flag or the save of an open class.</summary>
    private static void Unlock(ClassDef hero, string reason, bool announce)
    {
        var saved = Profile.Data.GetClass(hero.Id);
        // Remembered before the save is changed. The writes below run either way, while the event,
        // the tracking and the message are only for a class that wasn't open.
        bool wasOpen = saved.Unlocked;
        saved.Unlocked = true;
        saved.Level = Math.Max(1, saved.Level);
        Profile.Data.SetFlag(ClassUnlockRules.UnlockFlag(hero.Id));
        Profile.MarkDirty();
        if (wasOpen)
            return;

        EventBus.Publish(new ClassUnlockedEvent(hero.Id));
        MetaRefs.Track("class_unlocked", ("class", hero.Id), ("reason", reason));
        if (!announce)
            return;

        Cue.UiSound("sfx.ui_reward");
        Cue.Tell(Loc.T("msg.meta.class_unlocked", MetaText.Name(hero)), color: hero.Color);
    }
}
