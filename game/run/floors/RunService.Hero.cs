/*
 * Keeps the hero and the run state in step across floors. At the start of a floor the hero is
 * spawned or moved, and before a save its health, energy, weapons, flask and blessings are copied
 * back into the run. WriteSnapshot captures those live values first and SaveFloorStart then keeps
 * the resulting JSON both in memory and as the stored run. The copy in memory is what
 * RestoreFloorSnapshot stores again after a survived death. The spawn, removal and event paths
 * share m_Hero and m_HasHero, which must change together.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Run;

public sealed partial class RunService
{
    /// <summary>
    /// Floor for the saved health of a living hero: 1 of 500 health is 0.002, but is saved as 0.01
    /// and so never as nothing.
    /// </summary>
    private const float LeastSavedHealth = 0.01f;
    /// <summary>
    /// With a maximum of 100, energy from 99.99 upward is saved as RunState.FullEnergy instead of
    /// as a number.
    /// </summary>
    private const float AlmostFullEnergy = 0.01f;
    private const int MaxBoughtFlaskCharges = 3;

    // Later floors move the hero instead of making a new one.
    private bool m_HasHero;

    // The run as it was saved when this floor began.
    private string? m_FloorSnapshotJson;

    private void EnsurePlayer(RunState run, Vector2 spawn)
    {
        // Without m_HasHero the lookup is skipped, so a hero left in the party from elsewhere is
        // not moved but a new one requested. A hero that no longer exists also ends in the spawn
        // branch.
        var hero = m_HasHero ? Party.Own.Hero.OrNone() ?? m_Hero.Player.OrNone() : null;
        if (hero.Exists())
        {
            m_Hero.Bind(hero);
            RunRefs.Try(() => hero.Teleport(spawn), "Player.Teleport");
        }
        else
        {
            hero = RunRefs.Ask<IPlayerFactory, IPlayer?>(
                heroes => heroes.Spawn(run.Config.ClassId, spawn, run), "PlayerFactory.Spawn", neutral: null);
            // If the factory yields nothing, the party's own hero is taken. m_HasHero follows from
            // what was really bound, so a failed spawn is tried again on the next call.
            m_Hero.Bind(hero.OrNone() ?? Party.Own.Hero.OrNone());
            m_HasHero = m_Hero.Player.Exists();
            if (!m_HasHero)
                Log.Warning("[Run] There is no hero to play this run.");
        }

        // Reached by moved and new heroes alike, so the same hero's stats pass through
        // ApplyToPlayer again on each floor.
        ApplyGloomModifiers();
    }

    private void RemoveHero()
    {
        m_Hero.Free();
        RunRefs.Tell<IPlayerFactory>(heroes => heroes.Despawn(), "PlayerFactory.Despawn");
        m_Hero.Bind(null);
        m_HasHero = false;
    }

    private void OnPlayerSpawned(PlayerSpawnedEvent notice)
    {
        if (!InRun || !notice.Player.Exists())
            return;

        m_Hero.Bind(notice.Player);
        m_HasHero = true;
        ApplyGloomModifiers();
    }

    private void ApplyGloomModifiers()
    {
        if (InRun && m_Hero.Player.Exists())
            GloomModifiers.ApplyToPlayer(m_Hero.Player.Stats, HostRun.Config.GloomTier);
    }

    private void FollowHero(bool snap)
    {
        if (m_Hero.Player.Exists())
            RunRefs.Tell<ICameraRig>(rig => rig.Follow(m_Hero.Player.Transform, snap), "Camera.Follow");
    }

    /// <summary>Fills the flask for a new run and for every new act.</summary>
    private void RefillFlask()
    {
        foreach (var member in Party.Each)
        {
            RunRefs.Tell<IPotionService>(potions => potions.RefillFlask(), "Potions.RefillFlask");
            if (member != Party.Own)
                continue;

            // Only the fallback for a potion service that gives no answer: a counter of 5 is
            // clamped to 3, which makes 4 charges, and a counter of 0 makes 1.
            int bought = (int)Math.Clamp(Profile.Data.Counter("alchemist.flask_charges"), 0, MaxBoughtFlaskCharges);
            HostRun!.FlaskCharges =
                RunRefs.Ask<IPotionService, int>(potions => Math.Max(0, potions.FlaskMaxCharges), "FlaskMaxCharges", neutral: bought + 1);
        }
    }

    /// <summary>Copies the host's hero as it is now into the run.</summary>
    private void CaptureLiveState()
    {
        using var host = Party.Act(Party.Own);
        var run = HostRun!;
        // Hero, potions and blessings are captured separately, so that one failing does not keep
        // the others from being saved.
        if (m_Hero.Player.Exists())
            RunRefs.Try(() => CaptureHero(run, m_Hero), "Capturing hero state");
        RunRefs.Tell<IPotionService>(potions =>
        {
            run.FlaskCharges = Math.Max(0, potions.FlaskCharges);
            run.PotionId = potions.CarriedPotion?.Id;
        }, "Capturing potion state");
        RunRefs.Tell<IBlessingService>(boons => CaptureBoons(run, boons.Active), "Capturing blessings");
    }

    /// <summary>A dead hero leaves the last living values in place.</summary>
    private static void CaptureHero(RunState run, RunHero held)
    {
        if (held.Health.OrNone() is { IsAlive: true } health)
        {
            // 30 of 120 health gives 0.25. A maximum of 0 would divide by zero, so it counts as
            // full.
            run.HpFraction = health.Max > 0f ? Maths.Clamp(health.Current / health.Max, LeastSavedHealth, 1f) : 1f;
            run.ShieldFraction = health.MaxShield > 0f ? Maths.Clamp01(health.Shield / health.MaxShield) : 1f;
        }

        // Only health and shield depend on the hero being alive; energy and weapons are copied
        // either way.
        var hero = held.Player!;
        run.Energy = hero.Energy < hero.MaxEnergy - AlmostFullEnergy ? MathF.Max(0f, hero.Energy) : RunState.FullEnergy;
        // The index is the slot in both arrays below, and an empty slot stays as null so that the
        // other weapon keeps its place.
        var weapons = Enumerable.Range(0, RunState.WeaponSlots).Select(slot => hero.Weapons.Get(slot)).ToArray();
        run.WeaponIds = Array.ConvertAll(weapons, weapon => weapon?.Id);
        run.WeaponInstances = Array.ConvertAll(weapons, weapon => weapon?.Instance);
        run.ActiveWeaponSlot = hero.Weapons.ActiveSlot > 0 ? 1 : 0;
    }

    /// <summary>A service that knows of no boon at all has not been told yet, and must not wipe those of the run.</summary>
    private static void CaptureBoons(RunState run, IReadOnlyDictionary<string, int> active)
    {
        // The service may hold the run's own dictionary, and then there is nothing to copy.
        if (active.Count == 0 || ReferenceEquals(active, run.Blessings))
            return;

        run.Blessings = active.Where(boon => boon.Key.Length > 0 && boon.Value > 0).ToDictionary();
    }

    private void WriteSnapshot()
    {
        if (!InRun)
            return;

        CaptureLiveState();
        SaveFloorStart(HostRun);
    }

    private void SaveFloorStart(RunState run)
    {
        // If the run cannot be serialized, the previous snapshot and the stored run both stay as
        // they were.
        if (RunSnapshot.Serialize(run) is not { } json)
            return;

        m_FloorSnapshotJson = json;
        Profile.BeginFloor();
        StoreRun(json);
    }

    /// <summary>What holds even if the floor is begun anew.</summary>
    private void AmendFloorStart(Action<RunState> amend)
    {
        if (RunSnapshot.Deserialize(m_FloorSnapshotJson) is not { } entered)
            return;

        amend(entered);
        m_FloorSnapshotJson = RunSnapshot.Serialize(entered) ?? m_FloorSnapshotJson;
    }

    /// <summary>After a survived death the saved run is again the one that entered this floor, not the dying one.</summary>
    private void RestoreFloorSnapshot(bool reviveUsed)
    {
        // The snapshot is older than the revive, so the flag has to be written into it, or storing
        // it again would forget that the revive was used.
        if (reviveUsed)
            AmendFloorStart(static entered => entered.ReviveUsed = true);
        ClearDyingFlag();
        StoreRun(m_FloorSnapshotJson ?? Profile.Data.ActiveRunJson);
    }
}
