/*
 * Spawns the device's own hero and a second one through the shared Make, which resolves the class,
 * builds the controller, gives it weapons and restores what a run has saved. Each spawn first
 * removes the earlier hero of its kind, then enters the new one in Party before finishing it. Only
 * the own hero calls a pet, leads the camera and is announced on the EventBus. Spawn the own hero
 * first if both share a class, since the second one's skin is chosen by looking at Party.Own.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Player;

/// <summary>Makes and removes heroes. There is at most one of each kind: this device's own, and a second one.</summary>
public sealed class PlayerFactory : IPlayerFactory
{
    private PlayerController? m_Own;
    private PlayerController? m_Friend;

    public IPlayer Spawn(string? classId, Vector2 position, RunState? runOrNull) => Spawn(classId, position, runOrNull, isGuestOwn: false);

    /// <summary>The online guest's own hero, whom the host has the last word on.</summary>
    public PlayerController SpawnGuestOwn(string? classId, Vector2 position, RunState? runOrNull) =>
        Spawn(classId, position, runOrNull, isGuestOwn: true);

    public void Despawn() => Remove(ref m_Own);

    /// <summary>A second hero, who reads its player's wishes from the given source.</summary>
    /// <param name="remote">The build that an online guest brings along; one of another class is left aside.</param>
    public PlayerController SpawnFriend(
        string? classId, Vector2 position, RunState? runOrNull, Func<PlayerIntent> intent, GuestLoadout? remote = null)
    {
        DespawnFriend();
        var hero = Make("Hero2_", classId, position, runOrNull, intent, remote);
        m_Friend = hero;
        Party.Friend.Hero = hero;
        // The hero is already in Party when its loadout effects are synced, and the spawn is
        // completed after that. Without a run the sync is left out.
        if (runOrNull is not null)
            hero.SyncLoadoutEffects();
        hero.CompleteSpawn();
        return hero;
    }

    public void DespawnFriend() => Remove(ref m_Friend);

    private PlayerController Spawn(string? classId, Vector2 position, RunState? runOrNull, bool isGuestOwn)
    {
        Despawn();
        var hero = Make("Hero_", classId, position, runOrNull);
        if (isGuestOwn)
            hero.MakeGuestOwn();
        m_Own = hero;
        Party.Own.Hero = hero;
        if (runOrNull is not null)
            hero.SyncLoadoutEffects();

        hero.CallPet();
        hero.CompleteSpawn();
        hero.LeadCamera();
        // Published last, so that listeners meet a hero who is registered and fully spawned. The
        // second event tells them of the weapon in hand at the start.
        EventBus.Publish(new PlayerSpawnedEvent(hero));
        EventBus.Publish(new WeaponChangedEvent(hero.Weapons.Current, hero.Weapons.ActiveSlot, hero));
        return hero;
    }

    private static PlayerController Make(
        string namePrefix, string? classId, Vector2 position, RunState? run, Func<PlayerIntent>? intent = null, GuestLoadout? remote = null)
    {
        ContentDB.EnsureInitialized();
        var heroClass = PlayerLoadout.ResolveClass(ref classId);
        // Compared only after ResolveClass, which may have changed classId. A build for another
        // class is dropped whole: stats, skin and weapon.
        if (remote?.ClassId != classId)
            remote = null;

        var world = PlayerServices.Ask(GameServices.Get<IGameFlow>(), static flow => flow.WorldRoot, "flow.WorldRoot", null);
        var body = new SceneObject(namePrefix + classId, world, position);
        PlayerServices.Tell(
            GameServices.Get<ICombatComponents>(), body, static (combat, body) => combat.AttachStatus(body), "combat.AttachStatus");
        var hero = body.Add<PlayerController>();
        // A guest's build goes first for stats and skin; an empty skin name counts as none.
        // Otherwise a hero with an intent source gets the second hero's skin, one without gets the
        // usual skin.
        hero.Build(new PlayerSetup
        {
            ClassId = classId!,
            Class = heroClass,
            Stats = remote?.BuildSheet() ?? PlayerLoadout.BuildStats(classId, heroClass),
            SpriteSet = remote is { SpriteSet: { Length: > 0 } skin } ? skin :
                intent is null ? PlayerLoadout.ResolveSpriteSet(classId, heroClass) : PlayerLoadout.ResolveFriendSpriteSet(classId, heroClass),
            Run = run,
            Intent = intent,
            Remote = remote,
        });

        hero.RefreshGearLook();
        hero.InitLoadout(
            PlayerLoadout.ResolveSignatureWeapon(classId, heroClass, run, remote),
            PlayerLoadout.ResolveFoundWeapon(run),
            run?.ActiveWeaponSlot ?? 0);
        if (run is null)
            return hero;

        // Curses enter the stats before RestoreVitals, so the saved vitals are restored with the
        // weaknesses already counted.
        foreach (var (source, weaknesses) in run.Curses)
            hero.Stats.SetMods(source, weaknesses);
        hero.RestoreVitals(run);
        return hero;
    }

    private static void Remove(ref PlayerController? hero)
    {
        // The field is emptied before the teardown, so the factory no longer holds the hero while
        // it is taken apart. A hero that is missing or already destroyed ends here.
        var old = hero;
        hero = null;
        if (!old.Exists())
            return;

        old.Teardown();
        old.SceneObject.Active = false;
        old.SceneObject.Destroy();
    }
}
