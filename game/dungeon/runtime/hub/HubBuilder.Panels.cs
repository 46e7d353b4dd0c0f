using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

// What all that can be used in the town has in common.
public sealed partial class HubBuilder
{
    /// <summary>While anything lies over the town, nothing in it can be used. The guest's panels open on the guest's own device.</summary>
    public static bool UiBusy => !Party.IsGuestActing && !InputFocus.IsInWorld;

    /// <summary>The first time, the card that explains the panel comes before it.</summary>
    /// <param name="panel">None opens nothing.</param>
    /// <param name="classId">The hero whom it is opened for.</param>
    public static void OpenPanel(HubPanel panel, string? classId = null)
    {
        if (panel == HubPanel.None || DRefs.UI is not { } ui || UiBusy)
            return;

        void Open() => DRefs.Try((ui, panel, classId), static it => it.ui.OpenHubPanel(it.panel, it.classId), $"ui.open.{panel}");

        bool isExplained = false;
        if (!Party.IsGuestActing && GameServices.Get<ITutorials>() is { } cards)
            DRefs.Try(() => isExplained = cards.ShowOnce(cards.ForHubPanel(panel), Party.Wrap(Open)), $"tutorial.{panel}");
        if (!isExplained)
            Open();
    }

    private static bool IsAtEase() => !UiBusy;

    /// <summary>The host's hero is chosen among all of them. A friend at this device takes the one before whose statue they stand.</summary>
    private static void ChooseHero(ClassDef? hero)
    {
        if (!TownSeat.IsFriends || hero is null)
        {
            OpenPanel(HubPanel.ClassSelect, hero?.Id);
        }
        else if (IsUnlocked(hero.Id))
        {
            Party.ChooseClass(hero.Id);
        }
        else
        {
            Cue.Toast(Loc.T("ui.hub.class.locked"));
            Cue.Sfx("sfx.ui_error");
        }
    }

    /// <summary>Whoever was freed introduces himself to the host once; false when that is done, or there is nothing to say.</summary>
    private static bool Introduce(Speaker speaker, HubPanel panel)
    {
        string introducedFlag = $"npc.{speaker.NpcId}.introduced";
        string introduction = Loc.TOr($"ui.npcx.{speaker.NpcId}.intro", "");
        if (Party.IsGuestActing || !Profile.IsLoaded || Profile.Data.HasFlag(introducedFlag) || introduction.Length == 0 || DRefs.UI is not { } ui)
            return false;

        Profile.Data.SetFlag(introducedFlag);
        Profile.Data.SetFlag(HubArrivals.ArrivedFlag(speaker.NpcId));
        Profile.MarkDirty();
        return DRefs.Try(
            () => ui.ShowDialogue(Loc.T(speaker.NameKey), introduction, speaker.Portrait, () => OpenPanel(panel)), "ui.npcx.intro");
    }
}
