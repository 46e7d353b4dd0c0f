/*
 * Plays out the opening of a chest after Interact has marked it busy and noted who opened it. Open
 * shows the burst and the lid, then calls PayOut. Bite drops the guise and tries to put a real
 * enemy in the chest's place; if that fails, it may hurt the hero and then ends in PayOut as well.
 * Both are routines that wait between steps, so the hero can move, die or be gone before they
 * finish.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Meta;

// What happens to whoever lifts the lid.
public sealed partial class LootChest
{
    private const float BiteRange = 2.2f;
    private const float BiteKnockback = 5f;

    private static readonly Color s_Wood = new(0.55f, 0.36f, 0.2f);
    private static readonly Color s_DarkWood = new(0.4f, 0.26f, 0.16f);

    private IEnumerator<Wait> Open()
    {
        m_Squash = 1f;
        yield return Wait.Seconds(0.08f);

        Burst(isGreat: Tier is ChestTiers.Boss or ChestTiers.Rift);
        // The loot waits for the lid, and for half a second at the least, even when the animation
        // is missing.
        yield return Wait.For(PlayLid(minSeconds: 0.5f));

        PayOut();
    }

    private void Burst(bool isGreat)
    {
        var at = Transform.Position;
        var color = m_Look.Glow;
        Cue.Sfx("sfx.chest_open", at, pitchVariance: 0.05f);
        Cue.Shake(m_Look.OpenShake);
        Cue.LightFlash(LootOrigin, color, intensity: isGreat ? 2.4f : 1.5f, radius: isGreat ? 5f : 3f, seconds: 0.45f);
        Cue.Fx("fx.sparkle", LootOrigin + new Vector2(0f, 0.2f), scale: isGreat ? 1.5f : 1f, tint: color);
        Cue.Vibrate(isGreat ? 0.45f : 0.25f, seconds: 0.05f);
        Cue.Debris(new(at, Height: 0.45f, Vector2.Up, Count: isGreat ? 12 : 8, s_Wood, s_DarkWood, Glows: false, Power: 0.9f, Spread: 160f));
        Cue.Debris(
            new(at, Height: 0.5f, Vector2.Up, Count: isGreat ? 14 : 8, color, Color.White, Glows: true, Power: isGreat ? 1.1f : 0.8f, Spread: 120f));
        Cue.Shockwave(at, color, radius: isGreat ? 1.8f : 1.2f, seconds: 0.4f);
    }

    /// <summary>The chest turns into the enemy that it was; without one, it bites and pays like a chest.</summary>
    private IEnumerator<Wait> Bite(IPlayer hero)
    {
        var at = Transform.Position;
        DropGuise();
        m_Wobble.Start(WobbleSeconds);
        m_Squash = 1f;
        Cue.Sfx("sfx.chest_open", at, volume: 0.8f, pitchVariance: 0.2f);
        Cue.Sfx("sfx.enemy_spawn", at, pitchVariance: 0.05f);
        Cue.Shake(0.25f);
        Cue.LightFlash(LootOrigin, m_Look.Glow, intensity: 1.8f, radius: 3.5f, seconds: 0.35f);
        Cue.Popup(at + new Vector2(0f, 1.6f), "ui.meta.chest.mimic", MetaColors.Bad, scale: 1.1f);
        yield return Wait.Seconds(0.35f);

        // The enemy begins as a closed chest too, and opens its mouth by itself.
        if (SpawnMimic(at))
        {
            // The enemy drops loot of its own, so PayOut is skipped here or the mimic would pay
            // twice. The event goes out before the chest is destroyed.
            Opened = true;
            AnnounceOpening(at);
            SceneObject.Destroy();
            yield break;
        }

        if (Art.Anim("prop.chest_mimic_open") is { } maw)
            m_Visual.Sprite = maw.Frames[^1];
        // The hero has had 0.35 seconds to step back since lifting the lid, so presence, life and
        // distance are checked only now.
        if (hero.Exists() && hero.IsAlive && LootService.IsWithin(hero, at, BiteRange))
            Hurt(hero);
        yield return Wait.Seconds(0.3f);

        PayOut();
    }

    /// <summary>
    /// True only when an enemy really stands there. Without a mimic in the data, or when the spawn
    /// yields nothing, Bite carries on with the chest itself.
    /// </summary>
    private static bool SpawnMimic(Vector2 at) => MetaRefs.Guard.Ask(
        GameServices.Get<IEnemyService>(),
        enemies => FindMimic() is { } def
            && enemies.Spawn(def, at, new EnemySpawnOptions { Parent = MetaRefs.WorldRoot, DropsLoot = true }).Exists(),
        "mimic", false);

    /// <summary>That of the run's biome, if it has one of its own.</summary>
    private static EnemyDef? FindMimic()
    {
        var mimics = ContentDB.Enemies.All.Where(static enemy => enemy.Archetype == EnemyArchetype.Mimic).ToList();
        string? biome = Party.Run?.BiomeId;
        // With no match for the biome, the first mimic in the table serves; null means there is
        // none at all.
        return mimics.Find(enemy => enemy.Biomes.Contains(biome)) ?? mimics.FirstOrDefault();
    }

    private void Hurt(IPlayer hero)
    {
        Vector2 at = Transform.Position, way = hero.Position - at;
        // A hero right on top of the chest gives no usable direction, so the push goes down.
        var direction = way.LengthSquared > 0.0001f ? way.Normalized : Vector2.Down;
        // 10 in act 1, 18 in act 3.
        float damage = 4f * LootService.CurrentAct() + 6f;
        // The damage model has the first say. If it gives no hit, a plain one is built, scaled by
        // the run's enemy damage, or by 1 outside a run.
        var hit = MetaRefs.Guard.Ask(
            GameServices.Get<IDamageModel>(),
            model => model?.FromEnemy(SceneObject, damage, Element.Physical, DamageFlags.Melee | DamageFlags.Contact), "mimic bite", null)
            ?? DamageInfo.Simple(
                damage * MathF.Max(0.1f, MetaRefs.RunService?.EnemyDamageMultiplier ?? 1f), Team.Enemy, SceneObject, direction, Element.Physical);
        // Set for both kinds of hit. The knockback is only ever raised to the minimum; a stronger
        // one from the model stays.
        hit.Direction = direction;
        hit.Knockback = MathF.Max(BiteKnockback, hit.Knockback);
        hero.Health.TakeDamage(hit);
        Cue.Sfx("sfx.hit", hero.Position);
        Cue.Fx("fx.slash", at + 0.6f * way, direction.Angle, tint: MetaColors.Bad);
    }

    private IEnumerator<Wait> PlayLid(float minSeconds)
    {
        float played = 0f;
        if (Art.Anim(ChestArt) is { } clip)
        {
            foreach (var frame in clip.Frames)
            {
                m_Visual.Sprite = frame;
                played += clip.FrameDuration;
                yield return Wait.Seconds(clip.FrameDuration);
            }
        }

        // Fills up what the frames left over: four frames of 0.1 seconds are followed by another
        // 0.1 when the minimum is 0.5.
        if (played < minSeconds)
            yield return Wait.Seconds(minSeconds - played);
    }

    private void AnnounceOpening(Vector2 at)
    {
        // Time has passed since the lid was lifted, so the opener is made the acting member again;
        // the hero in the event is read inside that scope.
        using (Party.Act(m_Opener))
            EventBus.Publish(new ChestOpenedEvent(Tier, at, Party.Acting.Hero));
    }

    private void PayOut()
    {
        m_Service.SpawnChestLoot(this);
        AnnounceOpening(LootOrigin);

        // From now on it lies behind everything, or it would hide the loot that lands beyond it.
        m_Group.SortingOrder = -1;
        // Opened is set before the busy mark is cleared, so IsClosed does not turn true again in
        // between.
        Opened = true;
        m_IsBusy = false;
        PutOut();
        // A mimic keeps its open maw. Other chests show the last frame of the empty one, or stay
        // as the lid left them if that art is missing.
        if (Tier != ChestTiers.Mimic && Art.Anim("prop.chest_empty_open") is { } empty)
            m_Visual.Sprite = empty.Frames[^1];
    }
}
