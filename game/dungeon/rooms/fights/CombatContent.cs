using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A room with a fight: its doors close, waves come, and the last of them opens the doors and pays.</summary>
public class CombatContent : RoomContent
{
    protected const int Idle = 0;
    protected const int Opening = 1;
    protected const int Fighting = 2;
    protected const int BetweenWaves = 3;
    protected const int Special = 4;
    protected const int Finished = 5;

    protected int Phase;

    /// <summary>Seconds left of a delay.</summary>
    protected float Timer;

    public override bool StartsCleared => false;

    public override bool InCombat => Phase is not (Idle or Finished);

    /// <summary>An elite room of this kind pays a chest.</summary>
    protected virtual bool PaysEliteChest => true;

    public override void OnFirstEnter() => BeginEncounter();

    /// <summary>The living enemies that keep the room shut.</summary>
    protected static int AliveCounting() => DRefs.Enemies?.AliveCountingForRoom ?? 0;

    /// <summary>Starts the fight in waves, once.</summary>
    protected virtual void BeginEncounter() { }

    /// <summary>Closes the room for an encounter of its own, which <see cref="TickSpecial"/> runs after the delay.</summary>
    protected void BeginClosedSpecial(float delay) { }

    /// <summary>Turns an encounter that cannot be held into a fight in waves.</summary>
    protected void FallbackToWaves() { }

    protected void EnterSpecial() => Phase = Special;

    protected virtual void TickSpecial(float deltaTime) { }

    /// <summary>Brings back who got out of the room, and ends a fight that no longer moves.</summary>
    protected void Watchdog(float deltaTime, int alive) { }

    protected int SpawnWave(int index) => 0;

    protected int SpawnGroup(int size, int forcedElitesInPack) => 0;

    protected Vector2 SpawnPoint(Vector2 avoid) => Center;

    protected void SpawnChestAtCenter(string tier) { }

    protected Vector2 ClampInside(Vector2 point) => Room.ClampInside(point, 1.5f);

    protected virtual void Finish() { }

    protected virtual void Reward() { }
}
