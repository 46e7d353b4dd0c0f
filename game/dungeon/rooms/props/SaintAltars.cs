using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>The broken altars of a forgotten saint, who remembers a party that kneels at three of them in one run.</summary>
internal static class SaintAltars
{
    private const int PrayersWanted = 3;

    /// <summary>Tells an online guest's game that the saint has heard the party, so that it answers there too.</summary>
    public const string FoundFlag = "secret.saints_altars";

    public const string SecretId = "saints_ember";

    private static readonly Color s_Stone = new(0.48f, 0.46f, 0.5f);
    private static readonly Color s_Awake = new(0.85f, 0.78f, 0.62f);
    private static readonly Color s_Holy = new(1f, 0.85f, 0.5f);

    private static string? Armour => ContentDB.Skins.All.FirstOrDefault(skin => skin.Id.Contains("saint", StringComparison.Ordinal))?.Id;

    public static void Create(SceneObject room, Vector2Int cell)
    {
        var sprite = Art.FirstSprite("prop.shrine", "prop.statue");
        if (!sprite.Exists())
            return;

        var altar = PropFactory.Standing(room, "BrokenAltar", sprite, new Vector2(cell.X + 0.5f, cell.Y + 0.02f), s_Stone, shadowWidth: 1f);
        var root = PropFactory.RootOf(altar)!;
        PropFactory.Blocker(root, new Vector2(0.9f, 0.6f), new Vector2(0f, 0.3f));

        bool isAwake = false;
        var use = WorldInteractable.Add(
            root, "ui.dungeon.prompt.kneel", _ => Kneel(), radius: 0.9f, new Vector2(0f, 0.3f), UsePriority.Altar, isForGood: false);
        use.CanInteractFn = () => !isAwake;

        void Kneel()
        {
            isAwake = true;
            altar.Color = s_Awake;
            Bless(root.Transform.Position);
        }
    }

    /// <summary>
    /// Gives the saint's armour to this device's player, once. True when that has just been done; should it fail, the next prayer of this
    /// kind tries again.
    /// </summary>
    public static bool Answer()
    {
        using var host = Party.ActUnheard();
        bool isFirst = Profile.Data.SetFlag(FoundFlag);
        string? armour = Armour;
        bool isDue = armour is not null && (isFirst || !Owns(armour));
        if (isDue)
            DRefs.Try(armour, static skin => DRefs.Rewards?.Grant(RewardDef.Skin(skin!), "secret." + SecretId), "reward.saint");

        if (isFirst)
        {
            Profile.MarkDirty();
            EventBus.Publish(new SecretFoundEvent(SecretId));
        }

        if (!isDue || !Owns(armour!))
            return false;

        Cue.Toast(Loc.T("msg.dungeon.saint_blessing"), color: s_Holy);
        Cue.Sfx("sfx.secret");
        return true;
    }

    private static void Bless(Vector2 at)
    {
        Cue.LightFlash(at + Vector2.Up, s_Holy, intensity: 1.4f, radius: 3.5f, seconds: 1.2f);
        Cue.Fx("fx.holy", at + new Vector2(0f, 0.8f));
        Cue.Sfx("sfx.shrine", at);
        Pray();
    }

    /// <summary>Whoever kneels, it is one count for the party.</summary>
    private static void Pray()
    {
        using var host = Party.Act(Party.Own);
        if (Party.Own.Run is not { } run)
            return;

        // A friend from elsewhere may still hear the saint for the first time.
        bool isOver = Armour is { } armour && Owns(armour) && !Party.Friend.IsOnline;
        run.Prayers = Math.Min(run.Prayers + 1, PrayersWanted);
        bool isHeard = run.Prayers == PrayersWanted;
        if (isHeard)
            Party.ShareFlag(FoundFlag);
        if (!isHeard || !Answer())
            Cue.Toast(isOver ? Loc.T("msg.dungeon.altar_again") : Loc.T("msg.dungeon.altar_prayed", run.Prayers, PrayersWanted));
    }

    private static bool Owns(string skin) => Profile.Data.OwnedSkins.Contains(skin);
}
