using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Plays the game with keys and mouse alone; it may look at everything.</summary>
internal sealed class Tester(Session session)
{
    private const float ThinkSeconds = 0.05f;
    private const float ClickGapSeconds = 0.35f;
    private const float FightRange = 9f;
    private const float TooNear = 2f;
    private const float LaneWidth = 0.2f;
    private const float LowEnergy = 8f;
    private const float PatienceSeconds = 2f;
    private const float StandstillSeconds = 30f;

    private readonly Hands m_Hands = new();
    private readonly Errands m_Errands = new();
    private readonly Rng m_Rng = new(session.Frame + 7);
    private double m_NextThought;
    private double m_NextClick;
    private IInteractable? m_LastUsed;
    private Vector2 m_LastPlace;
    private double m_StillSince;

    public void Step()
    {
        if (session.Seconds >= m_NextThought)
        {
            m_NextThought = session.Seconds + ThinkSeconds;
            Think();
        }

        session.Step();
        m_Hands.EndTaps();
    }

    private static Vector2? NearestFoe(IPlayer hero)
    {
        var boss = GameServices.Get<IBossService>()?.Active;
        if (boss.Exists() && boss.IsAlive)
            return boss.Transform.Position;

        var enemy = GameServices.Get<IEnemyService>()?.Nearest(hero.Position, FightRange, requireLineOfSight: true);
        return enemy.Exists() ? enemy.Transform.Position : null;
    }

    private void Think()
    {
        if (AnswerScreen())
            return;

        var hero = PlayerRef.Host;
        if (!hero.Exists() || !hero.IsAlive)
        {
            m_Hands.LetGo();
            return;
        }

        if (NearestFoe(hero) is { } foe)
            Fight(hero, foe);
        else
            Explore(hero);
    }

    /// <summary>Presses any button of what lies on top.</summary>
    private bool AnswerScreen()
    {
        var buttons = new List<Selectable>();
        foreach (var control in Selectable.All)
        {
            if (control is Button && control.Interactable && IsOnTop(control))
                buttons.Add(control);
        }

        bool mustAnswer = GameServices.Get<IUIService>() is { } ui && (ui.AnyPanelOpen || ui.RunChoiceOpen) || !PlayerRef.Host.Exists();
        if (buttons.Count == 0 || !mustAnswer)
            return false;

        m_Hands.LetGo();
        if (session.Seconds >= m_NextClick)
        {
            m_NextClick = session.Seconds + ClickGapSeconds;
            m_Hands.Click(m_Rng.Pick(buttons)!.Rect.ScreenRect.Center);
        }

        return true;
    }

    private static bool IsOnTop(Selectable control)
    {
        var hit = EventSystem.HitAt(control.Rect.ScreenRect.Center);
        return hit.Exists() && hit.SceneObject.GetInParents<Selectable>() == control;
    }

    private void Fight(IPlayer hero, Vector2 foe)
    {
        m_Hands.Aim(foe + CombatMiddle);
        m_Hands.Fire(hero.Weapons.Charge01 < 1f);
        var away = hero.Position - foe;
        var side = new Vector2(-away.Y, away.X).Normalized;
        m_Hands.Walk(away.Length < TooNear ? away.Normalized + side : side);
        if (m_Rng.Chance(0.05f))
            m_Hands.Tap(Key.Space);
        if (hero.Skill.Ready && m_Rng.Chance(0.3f))
            m_Hands.Tap(Key.Q);
        if (hero.Health.Normalized < 0.4f)
            m_Hands.Tap(Key.F);
        if (hero.Energy < LowEnergy && m_Rng.Chance(0.1f))
            m_Hands.Tap(Key.Tab);
    }

    private static Vector2 CombatMiddle => new(0f, 0.35f);

    private void Explore(IPlayer hero)
    {
        m_Hands.Fire(false);
        var anyRoom = GameServices.Get<IDungeonService>()?.Rooms.OfType<RoomController>().FirstOrDefault();
        if (!anyRoom.Exists())
        {
            m_Hands.LetGo();
            return;
        }

        var way = m_Errands.Next(anyRoom.Floor, hero, session.Seconds);
        NoticeStandstill(hero, way);
        if (way is null or [])
        {
            m_Hands.LetGo();
            m_Hands.Tap(Key.E);
            var offered = (hero as PlayerController).OrNone()?.CurrentInteractable;
            if (offered.Exists() && offered != m_LastUsed)
                session.TakePicture($"use-{offered.SceneObject.Name}");
            m_LastUsed = offered;
            m_Errands.NotePress(offered);
            return;
        }

        Walk(hero, way[0]);
    }

    private void Walk(IPlayer hero, Vector2Int next)
    {
        var direction = StepTowards(hero.Position, next);
        m_Hands.Walk(direction);

        // A barrel may stand in the way.
        m_Hands.Aim(CellGrid.CellCenter(next));
        m_Hands.Fire(session.Seconds - m_StillSince > PatienceSeconds && hero.Weapons.Charge01 < 1f);
        var (x, y) = next - CellGrid.WorldToCell(hero.Position);
        bool isAtPit = Math.Abs(x) + Math.Abs(y) > 1 && direction == new Vector2(Math.Sign(x), Math.Sign(y));
        if (isAtPit && hero.DashCharges > 0)
            m_Hands.Tap(Key.Space);
        else if (isAtPit)
            m_Hands.LetGo();
    }

    /// <summary>A player who gets nowhere for that long has found a fault of the game, or of this tester.</summary>
    private void NoticeStandstill(IPlayer hero, List<Vector2Int>? way)
    {
        if (Vector2.Distance(hero.Position, m_LastPlace) > 1f)
        {
            m_LastPlace = hero.Position;
            m_StillSince = session.Seconds;
        }

        if (session.Seconds - m_StillSince < StandstillSeconds)
            return;

        m_StillSince = session.Seconds;
        session.Findings.Add($"The hero gets nowhere at {hero.Position}, {(way is null ? "without a way" : $"with {way.Count} cells to go")}.");
        session.TakePicture("standstill");
    }

    /// <summary>Into the lane between the walls first, then along it; straight at the next cell one would catch on corners.</summary>
    private static Vector2 StepTowards(Vector2 feet, Vector2Int next)
    {
        var way = CellGrid.CellCenter(next) - feet;
        bool isSideways = next.Y == CellGrid.WorldToCell(feet).Y;
        float aside = isSideways ? way.Y : way.X;
        if (MathF.Abs(aside) < LaneWidth)
            return isSideways ? new Vector2(MathF.Sign(way.X), 0f) : new Vector2(0f, MathF.Sign(way.Y));
        return isSideways ? new Vector2(0f, MathF.Sign(aside)) : new Vector2(MathF.Sign(aside), 0f);
    }
}
