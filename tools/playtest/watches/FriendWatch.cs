/*
 * Writes one line of facts about the guest's hero to the console, in the same form on both sides
 * of an online game. LookClosely chooses the side: a game in the guest's seat tells what it reads,
 * and a host with an online friend in a run tells what it holds. Both gather their values in their
 * own way and hand them to Tell, which formats them and adds a moment by which the lines can be
 * matched.
 */
using System.Globalization;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net.Mirror;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>
/// Once a second the host's game writes down what it holds for its online guest, and the guest's game what its player reads of that. Whoever
/// has started the two compares: <see cref="SameStory"/>.
/// </summary>
internal sealed class FriendWatch(Session session) : Watch(session)
{
    public const string Mark = "The guest has: ";

    // The tinted copy of an ailing body covers it exactly, and lets it shine through.
    private const float Covering = 0.1f;
    private const float MostOfTint = 0.75f;

    /// <summary>
    /// On the host, any one of these makes the hero count as ailing; the guest's side judges by the
    /// picture instead.
    /// </summary>
    private static readonly StatusType[] s_Tinting =
    [
        StatusType.Burn, StatusType.Poison, StatusType.Bleed, StatusType.Chill, StatusType.Freeze, StatusType.Shock, StatusType.Weaken,
        StatusType.Curse, StatusType.Haste, StatusType.Regen,
    ];

    private readonly List<SpriteRenderer> m_Pictures = [];
    private readonly List<ItemInstance> m_Loot = [];

    private static IInventoryService? Bag => GameServices.Get<IInventoryService>();

    public override void LookClosely()
    {
        if (GuestSeat.InRun)
            TellWhatIsRead();
        else if (Party.Friend is { IsOnline: true, Run: not null })
            TellWhatIsHeld();
    }

    /// <summary>
    /// The moment is given relative to the machine's uptime, scaled by the speed of the session. A
    /// moment of 130 at speed 2, with the uptime at 50 seconds, is written as 30.
    /// </summary>
    private void Tell(
        IPlayer hero, RunState run, int sigils, IReadOnlyDictionary<string, int>? boons, int gear, bool isAiling, double moment)
    {
        // Curses and boons are sorted before they are written, so that a different order of
        // holding them makes no difference.
        var curses = run.Curses.Values.SelectMany(static curses => curses).Select(static curse => $"{curse.Stat} {curse.Op} {curse.Value:0.###}");
        string[] facts =
        [
            $"class={hero.ClassId}",
            $"gold={run.Gold}",
            $"keys={run.Keys}",
            $"sigils={sigils}",
            $"flask={run.FlaskCharges}",
            $"potion={run.PotionId}",
            $"weapons={hero.Weapons.Get(0)?.Id}, {hero.Weapons.Get(1)?.Id}",
            $"boons={string.Join(", ", (boons ?? new Dictionary<string, int>()).Select(static boon => $"{boon.Value} {boon.Key}").Order())}",
            $"curses={string.Join(", ", curses.Order())}",
            $"pieces of gear={gear}",
            $"ailing={isAiling}",
            string.Create(CultureInfo.InvariantCulture, $"{SameStory.Lead}={moment - Session.Speed * Environment.TickCount64 / 1000:0.000}"),
        ];
        Console.WriteLine(Mark + string.Join(';', facts));
    }

    private void TellWhatIsHeld()
    {
        if (Party.Friend.LivingHero.OrNone() is not { } hero || Party.Friend.Run is not { } run || Party.Own.Run is not { } party)
            return;

        // Held until the method returns, so that the bag and the blessings are read during the
        // guest's turn.
        using var turn = Party.Act(hero);
        (Bag as IGuestBag)?.UnwornLoot(m_Loot, Rarity.Mythic, includeExclusives: true);
        bool isAiling = hero.SceneObject.Get<IStatusReceiver>().OrNone() is { } body && Array.Exists(s_Tinting, body.HasStatus);
        Tell(hero, run, party.Sigils, GameServices.Get<IBlessingService>()?.Active, CountGear() + m_Loot.Count, isAiling, Clock.PreciseRealTime);
    }

    private void TellWhatIsRead()
    {
        // Without a clock there is no moment to give, so nothing is written. The delay is added
        // because the view draws the world that much late.
        if (Party.Own.LivingHero.OrNone() is { } hero && CoreRefs.RunState is { } run && Scene.Find<MirrorView>().OrNone() is { HasClock: true } world)
            Tell(hero, run, run.Sigils, CoreRefs.ActiveBoons, CountGear(), IsCovered(hero), world.RenderTime + world.Delay);
    }

    /// <summary>The host does not ask after loot that is locked.</summary>
    private static int CountGear() => Bag?.Items.Count(static item => !item.Locked) ?? 0;

    private bool IsCovered(IPlayer hero)
    {
        if (hero.FrontRenderer.OrNone() is not { } body)
            return false;

        // Whoever dashes against a wall has afterimages over itself, too.
        Scene.FindAll(m_Pictures);
        // The tint is recognised by its looks: a translucent picture outside the hero's own
        // object, with nearly the same size and centre as its body.
        return m_Pictures.Exists(picture => picture.IsActiveAndEnabled && picture.Color.A < MostOfTint
            && picture.SceneObject.GetInParents<IPlayer>() != hero && picture.SceneObject.Name != "Afterimage"
            && Vector2.Distance(picture.Bounds.Size, body.Bounds.Size) < Covering && Vector2.Distance(picture.Bounds.Center, body.Bounds.Center) < Covering);
    }
}
