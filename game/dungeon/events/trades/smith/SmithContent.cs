/*
 * Puts a smith and his anvil into an event room and opens a choice of services when the hero uses
 * him. Build places both; using the smith calls Talk, which hands the opening of the services to a
 * tutorial card or, if none is shown, opens them itself. ShowServices then reads the acting hero's
 * run, weapon and weakest piece, prices the work and passes the cards to Choose. The callback acts
 * on the index of the chosen card, so the order of the cards and the cases of the switch must be
 * kept in step.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>
/// A smith on the road, who works for the run's gold as often as it lasts: he hones the weapon in hand, reinforces the weakest piece of
/// gear, and buys what the hero can spare.
/// </summary>
[Event(RoomVariant.EventSmith, FromFloor = 4, Weight = 1.5f)]
internal sealed partial class SmithContent : EventContent
{
    private const string TutorialTopic = "run_smith";

    private static readonly Color s_Light = new(1f, 0.5f, 0.2f);
    private static readonly Color s_HoneColor = new(1f, 0.6f, 0.25f);
    private static readonly Color s_ReinforceColor = new(0.55f, 0.8f, 1f);
    private static readonly Color s_Coin = new(1f, 0.85f, 0.4f);
    private static readonly Color s_SparkTint = new(1f, 0.7f, 0.3f);
    private static readonly Color s_SparkLight = new(1f, 0.6f, 0.25f);

    public override void Build()
    {
        RoomKit.Surround(Room, StationFeet, "prop.around_smith");
        var smith = RoomKit.PlaceMoving(Room, new Station("Smith", StationFeet)
        {
            Pictures = ["npc.blacksmith.idle", "npc.butcher.idle", "npc.townsfolk_m.idle"],
            Light = s_Light,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.smith"),
            OnUse = _ => Talk(),
            CanUse = () => !m_Busy,
            IsForGood = false,
            FacesHero = true,
        }, out _);
        string role = Loc.Has("ui.slot.smith.role") ? "ui.slot.smith.role" : "ui.dungeon.event.role.smith";
        RoomKit.Label(smith, "ui.dungeon.event.name.smith", role, height: 1.9f);
        PlaceAnvil();
    }

    private static string Cost(int gold) => Loc.T("ui.dungeon.event.cost_gold", Loc.Num(gold));

    private void PlaceAnvil()
    {
        // Without an anvil picture a crate stands in for it; with neither there is no prop and no
        // blocker either.
        var look = Icon("prop.anvil").OrNone() ?? Icon("prop.ombrel.crate_a");
        if (!look.Exists())
            return;

        var anvil = PropFactory.Standing(
            Room.SceneObject, "Anvil", look, StationFeet + new Vector2(1.4f, -0.1f), Color.White, shadowWidth: 0.8f);
        PropFactory.Blocker(PropFactory.RootOf(anvil)!, new Vector2(0.7f, 0.4f), new Vector2(0f, 0.2f));
    }

    /// <summary>The first smith of all explains himself before he works.</summary>
    private void Talk()
    {
        // Stays false when a guest acts, when there is no tutorial service or when the call fails
        // before it returns, and the services then open at once.
        bool isExplained = false;
        var open = Party.Wrap(ShowServices);
        if (!Party.IsGuestActing && GameServices.Get<ITutorials>() is { } cards)
            DRefs.Try(() => isExplained = cards.ShowOnce(TutorialTopic, open), $"tutorial.{TutorialTopic}");
        if (!isExplained)
            open();
    }

    private void ShowServices()
    {
        if (Party.Acting.Run is not { } run)
            return;

        var weapon = Weapons?.Current;
        var piece = WeakestWorn(run);
        // The same two numbers go to the cards and to the work, so the price shown and the price
        // passed on cannot drift apart while the choice is open.
        int honing = HonePrice(weapon?.Instance), reinforcing = ReinforcePrice(piece);
        ChoiceOption[] cards =
        [
            HoneCard(weapon, run.Act, honing),
            ReinforceCard(piece, reinforcing),
            .. SaleCards(),
        ];
        Choose(Loc.T("ui.dungeon.event.name.smith"), Loc.T("ui.dungeon.event.smith.sub"), cards, card =>
        {
            // The sale cards follow the two work cards, so the first of them has index 2 and the
            // second index 3. A card put in before them would shift both.
            switch (card)
            {
                case 0: Hone(weapon?.Instance, honing); break;
                case 1: Reinforce(piece, reinforcing); break;
                case 2: ChooseRarity(); break;
                case 3: Confirm(Loc.T("ui.dungeon.event.smith.all"), CollectAll); break;
            }
        });
    }

    private void StrikeSparks()
    {
        // The same 1.4 to the side as in PlaceAnvil, but 0.6 higher than the anvil's foot; move
        // both together.
        var anvil = StationFeet + new Vector2(1.4f, 0.5f);
        Cue.Fx("fx.sparkle", anvil, scale: 1.2f, tint: s_SparkTint);
        Cue.LightFlash(anvil, s_SparkLight, intensity: 1.4f, radius: 3f, seconds: 0.3f);
        Cue.Sfx("sfx.ui_upgrade", anvil);
    }
}
