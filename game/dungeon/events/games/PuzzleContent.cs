/*
 * Plays a memory game with four braziers and a stone that shows the order. m_State leads through
 * it: StartShow goes from Idle to Showing, Tick flares the fires of m_Riddle in turn and then
 * opens Input, and Press compares each fed fire with the one wanted next. A wrong fire goes
 * through Fail back to Idle, where the stone can be asked again. The last right one goes through
 * Solve, which drops the chest and ends in Solved.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>A riddle stone among four fires. They flare up one after another, and want to be fed in the same order.</summary>
[Event(RoomVariant.EventPuzzle, Width = 15, Height = 15, FromFloor = 8, Weight = 0.8f)]
internal sealed class PuzzleContent : EventContent
{
    private const int ShortestRiddle = 3;
    private const int LongerAfterFloor = 8;
    private const int LongestAfterFloor = 11;
    private const int GoldChestAfterFloor = 7;

    private const float SecondsToFirstFlare = 0.7f;
    private const float SecondsBetweenFlares = 0.8f;

    // Of two presses so soon after each other, the second counts if the riddle wants the same fire again. Else it was only a habit.
    private const float HabitSeconds = 0.35f;

    /// <summary>As shares of full health.</summary>
    private const float Burn = 0.06f;
    private const float SparesBelow = 0.12f;

    private static readonly Color s_StoneLight = new(1f, 0.8f, 0.5f);
    private static readonly Color s_WrongToast = new(1f, 0.45f, 0.4f);
    private static readonly Color s_SolvedToast = new(1f, 0.9f, 0.5f);

    private static readonly (Color Color, Vector2 FromStone)[] s_Fires =
    [
        (new(1f,    0.35f, 0.3f),  new(-3f, 2f)),
        (new(0.4f,  0.65f, 1f),    new(3f,  2f)),
        (new(0.45f, 0.95f, 0.5f),  new(-3f, -2.5f)),
        (new(1f,    0.9f,  0.35f), new(3f,  -2.5f)),
    ];

    private State m_State;
    private int[]? m_Riddle;
    private int m_Matched;
    private int m_Shown;
    private float m_NextFlare;
    private int m_LastFed;
    private Countdown m_Habit;

    private enum State { Idle, Showing, Input, Solved }

    private Vector2 Middle => new(CenterCell.X + 0.5f, CenterCell.Y + 0.05f);

    /// <summary>
    /// Nine by seven cells around the center hold the stone and all its fires, which stand 3 to
    /// either side, 2 above and 2.5 below. Move a fire in s_Fires further out and this must grow
    /// with it.
    /// </summary>
    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 4, CenterCell.Y - 3, 9, 7));

    public override void Build()
    {
        RoomKit.Surround(Room, Middle, "prop.around_riddle");
        RoomKit.Place(Room, new Station("RiddleStone", Middle)
        {
            Pictures = ["prop.ombrel.stele", "prop.shrine", "prop.column"],
            Light = s_StoneLight,
            Prompt = () => Loc.T("ui.dungeon.event.prompt.riddle"),
            OnUse = _ => StartShow(),
            CanUse = () => m_State == State.Idle,
            IsForGood = false,
        }, out var stone);
        RoomKit.Unlight(stone);
        for (int i = 0; i < s_Fires.Length; i++)
        {
            // A copy for each turn of the loop. The lambdas would otherwise share i, which is 4
            // once the loop is over, and a press would then name a fire that does not exist.
            int fire = i;
            var brazier = RoomKit.Place(Room, new Station($"Brazier{fire}", Middle + s_Fires[fire].FromStone)
            {
                Pictures = ["prop.ombrel.post_cauldron", "prop.ombrel.cauldron_a", "prop.lava.torch", "prop.column"],
                Tint = s_Fires[fire].Color,
                Light = s_Fires[fire].Color,
                Prompt = () => Loc.T("ui.dungeon.event.prompt.brazier"),
                OnUse = _ => Press(fire),
                CanUse = () => m_State == State.Input,
                IsForGood = false,
            }, out _);
            // A riddle may want the same fire twice in a row, so quick presses have to reach
            // Press, which sorts out the habitual ones by itself.
            brazier.Get<WorldInteractable>()!.Cooldown = 0f;
        }
    }

    public override void Tick(float deltaTime)
    {
        // Ticks ahead of the state check, because the habit must run out during Input, when the
        // rest of this method is skipped.
        m_Habit.Tick(deltaTime);
        if (m_State != State.Showing)
            return;

        m_NextFlare -= deltaTime;
        if (m_NextFlare > 0f)
            return;

        // A riddle of three flares at about 0.7, 1.5 and 2.3 seconds. Input opens at 3.1, one more
        // gap after the last flare, so that flare can fade before the hero's turn.
        if (m_Shown < m_Riddle!.Length)
        {
            Flare(m_Riddle[m_Shown++], intensity: 1.8f);
            m_NextFlare = SecondsBetweenFlares;
            return;
        }

        m_Matched = 0;
        m_State = State.Input;
    }

    /// <summary>However often the stone is asked, the riddle stays the same.</summary>
    private void StartShow()
    {
        if (m_State != State.Idle)
            return;

        m_Riddle ??= MakeRiddle();
        m_Shown = 0;
        m_NextFlare = SecondsToFirstFlare;
        m_State = State.Showing;
    }

    /// <summary>
    /// Three fires up to floor 8, four on floors 9 to 11, five from floor 12 on. Each is drawn on
    /// its own, so a fire can come up again, even right after itself.
    /// </summary>
    private int[] MakeRiddle()
    {
        int length = ShortestRiddle;
        if (Floor.GlobalFloor > LongerAfterFloor)
            length++;
        if (Floor.GlobalFloor > LongestAfterFloor)
            length++;

        var riddle = new int[length];
        for (int i = 0; i < length; i++)
            riddle[i] = Rng.Range(0, s_Fires.Length);
        return riddle;
    }

    private void Press(int fire)
    {
        // With the riddle 2, 2, 0, two quick presses on fire 2 both count. A third within the time
        // is dropped, as 0 is wanted now; after it, the same press would fail. A quick press on
        // another fire is always judged.
        if (m_State != State.Input || (m_Habit.IsRunning && fire == m_LastFed && fire != m_Riddle![m_Matched]))
            return;

        m_LastFed = fire;
        // A dropped press never gets here, so hammering one fire does not stretch the time.
        m_Habit.Start(HabitSeconds);
        Flare(fire, intensity: 1.4f);
        // The count reaches the length only with the last right fire, and Solve leaves Input at
        // that moment. So no later press reads past the end of the riddle.
        if (fire != m_Riddle![m_Matched])
            Fail();
        else if (++m_Matched == m_Riddle.Length)
            Solve();
    }

    private void Flare(int fire, float intensity)
    {
        var (color, fromStone) = s_Fires[fire];
        var flame = Middle + fromStone + new Vector2(0f, 0.9f);
        Cue.LightFlash(flame, color, intensity, radius: 3.2f, seconds: 0.55f);
        Cue.Fx("fx.sparkle", flame, scale: 2.2f, tint: color);
        Cue.Sfx("sfx.telegraph", flame, volume: 0.8f);
    }

    private void Fail()
    {
        // m_Matched may keep its old value here, since Tick sets it to 0 before the next Input.
        m_State = State.Idle;
        Cue.Toast(Loc.T("ui.dungeon.event.puzzle.wrong"), color: s_WrongToast);
        Cue.Sfx("sfx.ui_error");

        var hero = Party.Acting.Hero;
        // The burn is skipped for a hero who is gone, dead or at 12 percent health or less. Of 100
        // health, a hero with 12 is spared, and one with 13 takes a hit of 6.
        if (!hero.Exists() || !hero.Health.Exists() || !hero.Health.IsAlive || hero.Health.Current <= SparesBelow * hero.Health.Max)
            return;

        var burn = DRefs.HazardHit(Burn * hero.Health.Max, Room.SceneObject, Element.Fire);
        DRefs.Try((hero.Health, burn), static it => it.Health.TakeDamage(it.burn), "event.puzzle.burn");
    }

    private void Solve()
    {
        m_State = State.Solved;
        m_Used = true;
        for (int fire = 0; fire < s_Fires.Length; fire++)
            Flare(fire, intensity: 1.6f);
        Cue.Toast(Loc.T("ui.dungeon.event.puzzle.solved"), color: s_SolvedToast);
        Cue.Sfx("sfx.secret", Room.Center);
        RoomKit.Chest(Middle + new Vector2(0f, -1.6f), Floor.GlobalFloor > GoldChestAfterFloor ? "gold" : "iron");
    }
}
