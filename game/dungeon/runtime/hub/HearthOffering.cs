using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>The fire of the town takes gold once a day. After ten offerings it gives something back.</summary>
public static class HearthOffering
{
    public const int Price = 1000;

    private const string Gold = "gold";
    private const byte HearthStation = 1;
    private const int DaysToSecret = 10;
    private const string LastDayKey = "hearth.offer_last_day";
    private const string DaysKey = "hearth.offer_days";
    private const string SecretId = "hearth_coins";
    private const string SecretFlag = "secret." + SecretId;
    private const string OldSecretFlag = "secret.hearth_wisp";

    private static readonly Color s_Thanks = new(1f, 0.85f, 0.5f);

    /// <summary>The fire has had enough and takes no more gold.</summary>
    public static bool Sated => Profile.Data.HasFlag(SecretFlag) || Profile.Data.HasFlag(OldSecretFlag);

    // Counted from 1, so that 0 means never.
    public static bool OfferedToday => Profile.Data.Counter(LastDayKey) == Profile.UtcDay + 1;

    /// <summary>Only whoever can pay is asked for gold. Nobody here knows what a guest owns.</summary>
    public static string Prompt => Party.IsGuestActing || Sated || OfferedToday || !Profile.CanAfford(Gold, Price)
        ? Loc.T("ui.dungeon.prompt.listen")
        : Loc.T("ui.dungeon.prompt.offer", Loc.Num(Price));

    /// <summary>The secret is found, but its pet could not be given then.</summary>
    private static bool OwesPet => Profile.Data.HasFlag(SecretFlag) && FindWispPet() is { } pet && !Profile.Data.OwnedPets.Contains(pet);

    public static void Interact(Vector2 hearth)
    {
        // The guest pays on the own device, out of the own purse.
        if (Party.IsGuestActing)
        {
            DRefs.Try(hearth, static hearth => Party.Friend.Screen?.UseStation(HearthStation, hearth), "hearth.remote");
            return;
        }

        if (OwesPet && GivePet())
            Cue.Tell(Loc.T("msg.dungeon.hearth_wisp"), color: s_Thanks);
        else if (Sated)
            Cue.Tell(Loc.T("msg.dungeon.hearth_sated"), color: s_Thanks);
        else if (OfferedToday)
            Cue.Tell(Loc.T("msg.dungeon.hearth_today", Profile.Data.Counter(DaysKey), DaysToSecret));
        else if (!Profile.CanAfford(Gold, Price))
            Cue.Tell(Loc.T("msg.dungeon.hearth_no_gold", Loc.Num(Price)), color: s_Thanks);
        else
            Ask(hearth);
    }

    /// <summary>Asks for everything again: the question may have stood open for long.</summary>
    public static void Offer(Vector2 hearth)
    {
        if (Sated || OfferedToday || !Profile.TrySpend(Gold, Price, "hearth_offering"))
            return;

        Profile.Data.Counters[LastDayKey] = Profile.UtcDay + 1;
        long days = Profile.Data.AddCounter(DaysKey, 1);
        Profile.MarkDirty();
        FlareUp(hearth);
        if (days >= DaysToSecret && Profile.Data.SetFlag(SecretFlag))
            RevealSecret();
        else
            Cue.Tell(Loc.T("msg.dungeon.hearth_offered", days, DaysToSecret), color: new Color(1f, 0.8f, 0.5f));
    }

    /// <summary>The pet's id in the content.</summary>
    public static string? FindWispPet() => ContentDB.Pets.TryGet("hearth_wisp", out var pet)
        ? pet.Id
        : ContentDB.Pets.All.FirstOrDefault(static other => other.Id.Contains("wisp", StringComparison.OrdinalIgnoreCase))?.Id;

    private static void Ask(Vector2 hearth)
    {
        if (DRefs.UI is not { } ui)
        {
            Offer(hearth);
            return;
        }

        DRefs.Try(() => ui.ShowConfirm(
            Loc.T("ui.dungeon.hearth.title"), Loc.T("ui.dungeon.hearth.body", Loc.Num(Price)), Loc.T("ui.dungeon.hearth.confirm"),
            () => Offer(hearth)), "ui.confirm.hearth");
    }

    private static void FlareUp(Vector2 hearth)
    {
        Cue.Fx("fx.fire", hearth + new Vector2(0f, 0.8f), scale: 1.8f);
        Cue.Fx("fx.coin_pickup", hearth + new Vector2(0f, 0.6f), scale: 1.4f);
        Cue.LightFlash(hearth + new Vector2(0f, 1f), new Color(1f, 0.7f, 0.3f), intensity: 2.2f, radius: 9f, seconds: 1f);
        Cue.Sfx("sfx.fire", hearth);
        Cue.Shake(0.15f);
    }

    /// <summary>The secret counts as found in any case; a pet that could not be given follows at the next visit.</summary>
    private static void RevealSecret()
    {
        Profile.MarkDirty();
        bool hasPet = GivePet();
        EventBus.Publish(new SecretFoundEvent(SecretId));
        Cue.Sfx("sfx.secret");
        if (hasPet)
            Cue.Tell(Loc.T("msg.dungeon.hearth_wisp"), color: s_Thanks);
    }

    private static bool GivePet()
    {
        if (FindWispPet() is not { } pet || DRefs.Rewards is not { } rewards)
            return false;

        DRefs.Try((rewards, pet), static it => it.rewards.Grant(RewardDef.Pet(it.pet), SecretFlag), "reward.wisp");
        return Profile.Data.OwnedPets.Contains(pet);
    }
}
