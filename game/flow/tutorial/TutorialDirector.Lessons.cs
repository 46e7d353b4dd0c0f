/*
 * Decides which hint a run calls for, and when the player has learned it. The listeners from
 * ListenForLessons, together with LookAtFeet and LookAtGuestsWounds on each tick, turn events and
 * the hero's state into calls of Queue, QueueFirst or Learn. Hints that have been shown stand in
 * m_Open, which LearnAsked, LookAtFeet and OnGearPutOn consult and TryEnd clears. Queueing here
 * needs Active but learning does not, so a dash in a run without hints still counts.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Flow;

// What there is to teach, and the moments in a run that call for it.
public sealed partial class TutorialDirector
{
    private const float BadlyHurtBelow = 0.5f;
    private const float WalksAbove = 0.5f;

    private static readonly Hint s_Attack  = new("attack",  "ui.btn_attack", IsDeed: true);
    private static readonly Hint s_Swap    = new("swap",    "ui.btn_swap", IsDeed: true);
    private static readonly Hint s_Dash    = new("dash",    "ui.btn_dash", IsDeed: true);
    private static readonly Hint s_Skill   = new("skill",   "ui.btn_skill", IsDeed: true);
    private static readonly Hint s_Flask   = new("flask",   "ui.btn_flask", IsDeed: true);
    private static readonly Hint s_Shield  = new("shield");
    private static readonly Hint s_Loot    = new("loot",    "prop.chest_full_open");
    private static readonly Hint s_Portal  = new("portal",  "prop.portal");
    private static readonly Hint s_Shop    = new("shop",    "icon.496.i_gold_coin");
    private static readonly Hint s_Shrine  = new("shrine",  "prop.shrine");
    private static readonly Hint s_LevelUp = new("levelup", "ui.icon_star");

    /// <summary>The only one that belongs to the town.</summary>
    private static readonly Hint s_HubRites = new("hub_rites");

    /// <summary>
    /// Once all of these are seen, BeginRun leaves Active off. Static fields are set in the order
    /// of the text, so the array must stay below the hints it collects.
    /// </summary>
    private static readonly Hint[] s_RunHints =
        [new("move"), s_Attack, s_Swap, s_Dash, s_Skill, s_Flask, s_Shield, s_Loot, s_Portal, s_Shop, s_Shrine, s_LevelUp];

    private RoomType m_Room;
    private int m_FightRoomsSeen;
    /// <summary>
    /// The second fight came before a second weapon did, so the swap hint waits for
    /// OnWeaponChanged.
    /// </summary>
    private bool m_SwapPending;
    private int m_WeaponSlot;
    /// <summary>
    /// Health and shield at the last look. They start at 0, so the first look finds no loss.
    /// </summary>
    private (float Health, float Shield) m_GuestsVitals;

    private static Hint Move => new("move", GamePlatform.IsMobile ? "ui.stick_base" : null, IsDeed: true);

    /// <summary>
    /// Slots count from 0, so slot 1 is the second weapon.
    /// </summary>
    private static bool HasSecondWeapon =>
        Party.Own.Hero.OrNone() is { Weapons: { SlotCount: > 1 } weapons } && weapons.Get(1) is not null;

    private static bool HasFlask
    {
        get
        {
            // A guest's charges are read from the run of the seat, and no run means no flask.
            if (GuestSeat.Active)
                return GuestSeat.Run is { FlaskCharges: > 0 };

            // The potion service is asked while this player is the acting one. If there is no
            // service, the flask counts as present.
            using var turn = Party.Act(Party.Own);
            return GameServices.Get<IPotionService>() is not { FlaskCharges: <= 0 };
        }
    }

    private static bool IsBadlyHurt =>
        Party.Own.Hero.OrNone() is { IsAlive: true } hero && hero.Health.Normalized < BadlyHurtBelow;

    private void ListenForLessons()
    {
        m_Heard.Listen<RoomEnteredEvent>(room => OnRoomEntered(room.Type, room.FirstVisit));
        m_Heard.Listen<RoomClearedEvent>(OnRoomCleared);
        m_Heard.Listen<WeaponChangedEvent>(OnWeaponChanged);
        m_Heard.Listen<DamageTakenEvent>(OnDamageTaken);
        m_Heard.Listen<LootPickedEvent>(loot => QueueInRun(s_Loot, loot.Kind == LootKind.Gear && !Party.IsFriend(loot.Player)));
        m_Heard.Listen<LevelUpEvent>(_ => QueueInRun(s_LevelUp));

        m_Heard.Listen<PlayerDashedEvent>(dash => LearnOwn(s_Dash, dash));
        m_Heard.Listen<WeaponFiredEvent>(shot => LearnAsked(s_Attack, shot));
        m_Heard.Listen<SkillUsedEvent>(cast => LearnOwn(s_Skill, cast));
        m_Heard.Listen<FlaskUsedEvent>(sip => LearnOwn(s_Flask, sip));
        m_Heard.Listen<ItemEquippedEvent>(_ => OnGearPutOn());
    }

    private void ForgetRooms()
    {
        // Called by BeginRun, so that the order of lessons in EnterFight starts again with each
        // run.
        m_FightRoomsSeen = 0;
        m_SwapPending = false;
    }

    private void QueueInRun(Hint hint, bool isCalledFor = true)
    {
        if (Active && isCalledFor)
            Queue(hint);
    }

    private void OnRoomEntered(RoomType type, bool firstVisit)
    {
        // Set before the early return: a room entered again must also end the hints that belong to
        // another one.
        m_Room = type;
        if (!Active || !firstVisit)
            return;

        switch (type)
        {
            case RoomType.Start: Queue(Move); break;
            case RoomType.Combat or RoomType.Elite: EnterFight(); break;
            case RoomType.Shop: Queue(s_Shop with { Room = type }); break;
            case RoomType.Shrine: Queue(s_Shrine with { Room = type }); break;
            case RoomType.Exit: Queue(s_Portal with { Room = type }); break;
        }
    }

    /// <summary>Each fight teaches one thing more.</summary>
    private void EnterFight()
    {
        // Fight 1 asks for the attack, 2 for the swap, 3 for the dash and later ones for the
        // skill. Queue ignores what is seen, waiting or open, so asking for Move each time is
        // harmless. QueueFirst puts its hint ahead of Move, and asks again for one that is open
        // but no longer on the screen.
        m_FightRoomsSeen++;
        Queue(Move);
        switch (m_FightRoomsSeen)
        {
            case 1: Queue(s_Attack); break;
            case 2 when HasSecondWeapon: Queue(s_Swap); break;
            case 2: m_SwapPending = true; break;
            case 3: QueueFirst(s_Dash); break;
            default: QueueFirst(s_Skill); break;
        }
    }

    private void OnRoomCleared(RoomClearedEvent room)
    {
        QueueInRun(s_Portal with { Room = room.Type }, room.Type == RoomType.Boss);
        // From the second fight room on, a cleared room offers the dash, so it can come before the
        // third fight asks for it.
        QueueInRun(s_Dash, m_FightRoomsSeen > 1);
    }

    private void OnWeaponChanged(WeaponChangedEvent change)
    {
        if (Party.IsFriend(change.Player))
            return;

        // Only a change of slot is a swap; another weapon in the same slot is not. The old slot
        // must be compared before it is overwritten below.
        if (change.Slot != m_WeaponSlot)
            LearnAsked(s_Swap, change);
        m_WeaponSlot = change.Slot;

        // Either the change itself puts a weapon in slot 1, or the hint was held back and a second
        // weapon is there by now.
        bool fillsSecondSlot = change is { Slot: 1, Weapon: not null };
        if (!Active || !(fillsSecondSlot || (m_SwapPending && HasSecondWeapon)))
            return;

        m_SwapPending = false;
        Queue(s_Swap);
    }

    /// <summary>What the friend can do, this player may still have to learn.</summary>
    private void LearnOwn<T>(Hint hint, in T deed) where T : struct, IHeroEvent
    {
        if (!Party.IsFriend(deed.Player))
            Learn(hint);
    }

    /// <summary>Only counts once the player has read how: a stray click teaches nothing.</summary>
    private void LearnAsked<T>(Hint hint, in T deed) where T : struct, IHeroEvent
    {
        if (m_Open.Contains(hint.Id))
            LearnOwn(hint, deed);
    }

    /// <summary>Whoever has put the find on already knows the way into the bag.</summary>
    private void OnGearPutOn()
    {
        // The loot hint is no deed, so its lesson stays up until its id leaves m_Open. Remove
        // therefore closes a hint on show, while Learn drops one that still waits.
        if (Party.IsActing(Party.Own) && (m_Open.Remove(s_Loot.Id) || IsQueued(s_Loot.Id)))
            Learn(s_Loot);
    }

    private void LookAtFeet()
    {
        // Learn only sets the flag. OnTick calls this before TryEnd, which then ends the hint in
        // the same tick.
        if (m_Open.Contains("move") && Party.Own.Hero.OrNone() is { } hero && hero.Velocity.Length > WalksAbove)
            Learn(Move);
    }

    /// <summary>"Here" would mean another place by now.</summary>
    private bool HasLeft(Hint hint) => hint.Room is { } room && room != m_Room;

    /// <summary>True when the player has done it, or it is no longer called for. A wound may call for the flask again.</summary>
    private bool TryEnd(Hint hint)
    {
        // A flask hint ends without its flag when the hero heals to half health or has no charge
        // left.
        bool isOver = IsSeen(hint) || HasLeft(hint) || (hint.Id == s_Flask.Id && !(IsBadlyHurt && HasFlask));
        // Queue refuses an id that is still open, so without this the flask could not be asked for
        // at the next wound.
        if (isOver)
            m_Open.Remove(hint.Id);
        return isOver;
    }

    private void OnDamageTaken(DamageTakenEvent hit)
    {
        // Only hits on this player's own hero count, not those on a friend or an enemy.
        if (!Active || hit.Result.Ignored || Party.Own.Hero.OrNone() is not { } hero || hit.Target != hero.Health)
            return;

        TeachWounded(hasLostShield: hit.Result.ShieldDamage > 0f);
    }

    /// <summary>The blows that an online guest takes fall in the host's game, which tells this one only what is left.</summary>
    private void LookAtGuestsWounds()
    {
        if (!GuestSeat.Active || Party.Own.Hero.OrNone() is not { } hero)
            return;

        var (health, shield) = m_GuestsVitals;
        // Stored even while no hints are raised, so that an old loss is not taken for a new one
        // later.
        m_GuestsVitals = (hero.Health.Current, hero.Health.Shield);
        if (Active && (hero.Health.Current < health || hero.Health.Shield < shield))
            TeachWounded(hasLostShield: hero.Health.Shield < shield);
    }

    private void TeachWounded(bool hasLostShield)
    {
        if (hasLostShield)
            Queue(s_Shield);
        // Being urgent, the flask goes to the front, ahead of a shield hint queued just before.
        if (IsBadlyHurt && HasFlask)
            Queue(s_Flask, isUrgent: true);
    }
}
