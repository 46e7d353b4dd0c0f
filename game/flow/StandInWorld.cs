using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Flow;

/// <summary>
/// What the game shows in place of the hub and the title screen: a floor of some place, and a spirit that leads the camera through
/// its rooms. It goes together with its row in the service table and <see cref="GameFlow.RestsAtTitle"/>.
/// </summary>
internal sealed class StandInWorld : Component
{
    private const int LastOpenAct = 7;
    private const float CellsPerSecond = 1.8f;
    private const float CornerSeconds = 1.2f;
    private const float NameSeconds = 4f;
    private const double MusicLeadSeconds = 0.4;

    // So near to a room's north wall, its torches are in view.
    private const float CellsBelowNorthWall = 4.5f;

    private static readonly Color s_Glow = new(1f, 0.72f, 0.45f);

    private readonly List<Vector2> m_Tour = [];
    private SpriteRenderer? m_Spirit;
    private int m_NextStop;
    private Vector2 m_Lead;
    private Vector2 m_Velocity;

    protected override void OnCreated()
    {
        FlowRuntime.Flow!.RestsAtTitle = true;
        EventBus.Subscribe<GameStateChangedEvent>(OnStateChanged);
    }

    protected override void OnDestroyed() => EventBus.Unsubscribe<GameStateChangedEvent>(OnStateChanged);

    /// <summary>The lead runs the tour in straight lines; the spirit trails it, and so rounds every corner.</summary>
    protected override void OnTick(float deltaTime)
    {
        if (!m_Spirit.Exists() || deltaTime <= 0f)
            return;

        m_Lead = Vector2.MoveTowards(m_Lead, m_Tour[m_NextStop], CellsPerSecond * deltaTime);
        if (m_Lead == m_Tour[m_NextStop])
            m_NextStop = (m_NextStop + 1) % m_Tour.Count;
        m_Spirit.Transform.Position = Vector2.SmoothDamp(m_Spirit.Transform.Position, m_Lead, ref m_Velocity, CornerSeconds, deltaTime);
        m_Spirit.FlipX = m_Velocity.X < -CellsPerSecond / 4f;
    }

    private static IEnumerator<Wait> ShowName()
    {
        var canvas = UIKit.CreateCanvas("Name", sortingOrder: 0);
        var name = canvas.Rect.AddChild<Image>("Wordmark");
        name.Sprite = Resources.Load<Sprite>("Cinematics/logo_wordmark");
        name.Rect.Place(anchor: new(0.5f, 0.12f), size: name.Sprite.Exists() ? name.Sprite.Rect.Size : Vector2.Zero, pivot: new(0.5f, 0f));

        yield return Wait.Seconds(NameSeconds);
        for (float alpha = 1f; alpha > 0f; alpha -= Clock.DeltaTime)
        {
            name.Color = Color.White.WithAlpha(Maths.SmoothStep(alpha));
            yield return Wait.NextFrame;
        }

        canvas.SceneObject.Destroy();
    }

    /// <summary>Each take begins on the sample after the one before, and the last one loops.</summary>
    private static void PlayTitleMusic(SceneObject parent)
    {
        if (AudioRegistry.Get("music.title") is not { Clips: { } takes } music)
            return;

        float setting = Maths.Clamp01(Profile.Data.Settings.MusicVolume);
        double start = SoundSystem.Time + MusicLeadSeconds;
        foreach (var (index, take) in takes.OfType<SoundClip>().Index())
        {
            var voice = new SceneObject("Music", parent).Add<SoundVoice>();
            (voice.Clip, voice.Volume, voice.Loop) = (take, music.Volume * setting * setting, index == takes.Length - 1);
            voice.PlayAt(start);
            start += (double)take.SampleCount / take.Rate;
        }
    }

    private void OnStateChanged(GameStateChangedEvent change)
    {
        if (change.To != GameState.Title)
            return;

        var places = ContentDB.Biomes.All.Where(biome => biome.Act is >= 1 and <= LastOpenAct).ToList();
        var place = places[SharedRandom.Range(0, places.Count)];
        if (GameServices.Get<IDungeonService>() is not DungeonService dungeon)
            return;

        dungeon.BuildFloor(place, SharedRandom.Range(1, int.MaxValue), place.Act, floorInAct: 1, bossFloor: false, RunMode.Normal);
        if (dungeon.Floor is not { } floor)
            return;

        m_Tour.Clear();
        PlanTour(floor.Plan, floor.Plan.Rooms[floor.Plan.StartRoom], seen: []);
        (m_Lead, m_NextStop, m_Velocity) = (m_Tour[0], 0, Vector2.Zero);

        var spirit = PropFactory.FlatAnim(
            floor.Root, "Spirit", "enemy.qo.spirit.idle", null, m_Lead, Color.White, DrawLayers.Overhead, order: 0, PropFactory.Unlit);
        m_Spirit = spirit.SceneObject.Get<SpriteRenderer>();
        var glow = Color.Lerp(s_Glow, place.TorchColor, 0.4f);
        DungeonLights.CreateLocal(spirit.SceneObject, glow, intensity: 0.65f, radius: 8f, flicker: true);
        FlowRuntime.Camera!.Follow(spirit.Transform, snap: true);
        StartRoutine(ShowName());
        PlayTitleMusic(floor.Root);
    }

    /// <summary>Into every room behind this one and back again, so that the tour ends where it began.</summary>
    private void PlanTour(FloorPlan plan, RoomPlan room, HashSet<RoomPlan> seen)
    {
        var view = new Vector2(room.WorldCenter.X, room.Rect.YMax - CellsBelowNorthWall);
        seen.Add(room);
        m_Tour.Add(view);
        foreach (var door in room.Doorways.Where(door => !door.Sealed))
        {
            var corridor = plan.Corridors[door.CorridorIndex];
            var next = plan.Rooms[corridor.RoomA == room.Index ? corridor.RoomB : corridor.RoomA];
            if (next.Hidden || seen.Contains(next))
                continue;

            var farDoor = next.Doorways.First(other => other.CorridorIndex == corridor.Index);
            m_Tour.AddRange(door.WorldCenter, farDoor.WorldCenter);
            PlanTour(plan, next, seen);
            m_Tour.AddRange(farDoor.WorldCenter, door.WorldCenter, view);
        }
    }
}
