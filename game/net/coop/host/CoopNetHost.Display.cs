/*
 * Gathers what the guest's display needs into one GuestHud and sends it whole. SendDisplay starts
 * with an empty snapshot, and each Describe method fills in its share by reference; what does not
 * apply, such as a boss or a skill, keeps its default. Hand, boons and curses go out after it, and
 * only in a run.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Net.Mirror;
using Veyldrift.Player;

namespace Veyldrift.Net;

// What the guest's own display shows of its hero and the run.
public sealed partial class CoopNetHost
{
    /// <summary>
    /// Forgives rounding: with 29.9995 energy, a skill that costs 30 still counts as affordable.
    /// </summary>
    private const float EnergySlack = 0.001f;

    /// <summary>
    /// Kept from one snapshot to the next and used for the guest's place alone.
    /// </summary>
    private readonly DungeonService.Framing m_GuestFraming = new();

    /// <summary>
    /// A boss counts only once its intro is over and as long as it lives; otherwise the snapshot
    /// has no boss. A failed question gives none as well.
    /// </summary>
    private static IBoss? ActiveBoss =>
        NetRefs.Ask<IBossService, IBoss?>(static bosses => bosses.Active, "Boss", null).OrNone() is { IsAlive: true, IsIntroPlaying: false } boss
            ? boss : null;

    /// <summary>A run has ended, and the heroes still lie there until its results come.</summary>
    private static bool IsRunOver =>
        GameServices.Get<IRunService>() is { InRun: false } && GameServices.Get<IGameFlow>() is { State: GameState.Run or GameState.Results };

    private void SendDisplay(PlayerController hero)
    {
        // The guest's display stays that of the run while it fades out.
        if (IsRunOver)
            return;

        var hud = new GuestHud { IntentSeq = m_Intents.Applied, HostMs = MirrorCapture.Stamp };
        DescribeHero(hero, ref hud);
        DescribeMotion(hero, ref hud);
        DescribePlace(hero, ref hud);
        DescribeRun(hero, ref hud);
        DescribeBoss(ref hud);
        hud.Write(Begin(CoopMessage.HudSnapshot));
        // A lost snapshot needs no repeat, since the next one holds everything again.
        Send(NetChannel.Unreliable);

        // DescribeRun sets InRun, so this has to come after it.
        if (hud.InRun)
        {
            SendHand(hero);
            SendBoons();
            SendCurses();
        }

        SendCompare(hero, hud.InRun);
    }

    private static void DescribeHero(PlayerController hero, ref GuestHud hud)
    {
        hud.Health = hero.Health.Current;
        hud.MaxHealth = hero.Health.Max;
        hud.Shield = hero.Health.Shield;
        hud.MaxShield = hero.Health.MaxShield;
        hud.Energy = hero.Energy;
        hud.MaxEnergy = hero.MaxEnergy;
        hud.ClassId = hero.ClassId;
        // A guest level of 0 or less, or none, falls back to the level that the host's own
        // progression has for this class.
        hud.Level = CoopService.GuestLevel is > 0 and int level ? level : LevelOf(hero.ClassId);
        hud.Down = hero.IsDown;
        // Down with no living hero on the host's side, so nobody is left to help it up.
        hud.Lost = hero.IsDown && !Party.Own.LivingHero.Exists();
        hud.Faded = hero.Faded;
        hud.Light = hero.LightReach;

        var (first, second) = (hero.Weapons.Get(0), hero.Weapons.Get(1));
        hud.Weapon0 = first?.Id;
        hud.Weapon1 = second?.Id;
        hud.Rarity0 = first?.Rarity ?? default;
        hud.Rarity1 = second?.Rarity ?? default;
        hud.ActiveSlot = hero.Weapons.ActiveSlot;

        hud.DashCharges = hero.DashCharges;
        hud.Dash01 = hero.DashCooldown01;
        // Only skill fields may follow this return, since a hero without a skill gets none of what
        // comes below.
        if (hero.Skill.Equipped is not { } skill)
            return;

        hud.SkillId = skill.Id;
        hud.Skill01 = hero.Skill.Cooldown01;
        hud.SkillRemaining = hero.Skill.CooldownRemaining;
        // Rounded up, so 2.1 seconds show as 3 and the count does not reach 0 before the skill is
        // ready.
        hud.SkillSeconds = hero.Skill.Ready ? 0 : Maths.CeilToInt(hero.Skill.CooldownRemaining);
        hud.SkillAffordable = hero.EnergyCostOf(skill.EnergyCost) <= hero.Energy + EnergySlack;
    }

    /// <summary>
    /// Gives 1 if there is no progression service or if asking it fails.
    /// </summary>
    private static int LevelOf(string classId) =>
        NetRefs.Guard.Ask(classId, static id => GameServices.Get<IProgressionService>()?.Level(id) ?? 1, "Level", 1);

    private static void DescribeMotion(PlayerController hero, ref GuestHud hud)
    {
        hud.MoveSpeed = hero.MoveSpeed;
        // The hero's own traction times that of the ground where it stands. Without a dungeon, a
        // floor or hazards, the ground counts as 1 and changes nothing.
        hud.Traction = hero.MovementTraction * (Dungeon.OrNone()?.Floor?.Hazards.OrNone()?.TractionAt(hero.Position) ?? 1f);
        hud.Locked = hero.MovementLocked;
        hud.AimTarget = hero.AimTarget.Exists();
    }

    private void DescribePlace(PlayerController hero, ref GuestHud hud)
    {
        if (Dungeon.OrNone() is { } dungeon)
        {
            // False as well when the guest's loadout is missing, so an unknown device is framed
            // like a desktop.
            bool isHandheld = CoopService.GuestLoadout is { Desktop: false };
            hud.PlaceZoom = dungeon.FramingFor(hero.Position, m_GuestFraming, isHandheld, out hud.PlaceFight);
            hud.Fighting = dungeon.IsFightAt(hero.Position);
        }

        if (hero.CurrentInteractable.OrNone() is not { } thing)
            return;

        // Prompt and IsForGood are asked on behalf of the guest's hero, and the scope ends that
        // before anything else is read. If a getter fails, its fallback goes into the snapshot and
        // the rest is still sent.
        using (Party.Act(hero))
        {
            hud.Prompt = NetRefs.Guard.Ask(thing, static thing => thing.Prompt, "Prompt", null);
            hud.UseIsForGood = NetRefs.Guard.Ask(thing, static thing => thing.IsForGood, "IsForGood", false);
        }

        hud.UseWaits = !hero.IsUseReady;
        hud.PromptAt = thing.Transform.Position;
        hud.PromptNameHeight = thing.NameHeight;
    }

    private static void DescribeRun(PlayerController hero, ref GuestHud hud)
    {
        // Without a running run InRun stays false, and SendDisplay then leaves out hand, boons and
        // curses.
        if (GameServices.Get<IRunService>() is not { InRun: true, HostRun: { } run })
            return;

        // Gold and keys come from the guest's own share if it has one, and otherwise from the
        // host's run. Act, floor, biome and sigils are those of the host's run in either case.
        var seat = Party.Friend.Run ?? run;
        hud.InRun = true;
        hud.Act = run.Act;
        hud.Floor = run.FloorInAct;
        hud.BiomeId = run.BiomeId;
        hud.Gold = seat.Gold;
        hud.Keys = seat.Keys;
        hud.Sigils = run.Sigils;
        using (Party.Act(hero))
        {
            // Potions, too, are looked up as the guest's hero. Leaving from here still closes the
            // scope.
            if (GameServices.Get<IPotionService>() is not { } potions)
                return;

            hud.PotionId = potions.CarriedPotion?.Id;
            hud.Flask = potions.FlaskCharges;
            hud.FlaskMax = potions.FlaskMaxCharges;
        }
    }

    private static void DescribeBoss(ref GuestHud hud)
    {
        if (ActiveBoss.OrNone() is not { } boss)
            return;

        hud.BossId = boss.Def.Id;
        hud.BossAt = boss.Transform.Position;
        hud.Boss01 = boss.Health.Normalized;
        hud.BossPhase = boss.Phase;
        hud.BossPhases = boss.PhaseCount;
    }
}
