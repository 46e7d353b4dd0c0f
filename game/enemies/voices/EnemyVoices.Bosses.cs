/*
 * Plays the voices of bosses: a recorded line of the boss's own where one is registered, else the
 * cries of its voice family, mostly layered with a shared boss sound. Everything goes through Play
 * with NoLimit, so a crowd of other voices does not silence a boss. The only state is the time of
 * each boss's next cry of pain, kept by its Health, set in PlayBossHurt and removed in
 * PlayBossDeath.
 */
using Veyldrift.Combat;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

public static partial class EnemyVoices
{
    private const string BossRoar = "sfx.ev.boss.roar";
    private const int MostBosses = 8;

    private static readonly Dictionary<Health, double> s_BossNextHurt = new(MostBosses);

    /// <summary>Whether it has a line of its own for "intro", "phase" or "death".</summary>
    public static bool HasOwnVoice(BossDef? def, string moment) =>
        def is not null && !(def.IsMiniBoss && moment == "intro") && AudioRegistry.Get(AudioKeys.BossVoice.For(def.Id, moment)) is not null;

    /// <summary>Mini-bosses come without a word.</summary>
    public static void PlayBossIntro(BossDef? def, Vector2 position, float visualScale, float volume)
    {
        // The roar also steps in when the line is registered but could not be started.
        if (def is { IsMiniBoss: false } && !PlayOwnLine(def, "intro", position, volume))
            PlayBossRoar(def, position, visualScale, volume);
    }

    public static void PlayBossRoar(BossDef? def, Vector2 position, float visualScale, float volume)
    {
        float pitch = BossPitch(def, visualScale);
        Play(KeysOf(def).Spawn, position, volume, pitch, NoLimit);
        Play(BossRoar, position, 0.8f * volume, 1.25f * pitch, NoLimit);
    }

    /// <summary>One with a line for its phases has just spoken it.</summary>
    public static void PlayBossEnrage(BossDef? def, Vector2 position, float visualScale)
    {
        if (!HasOwnVoice(def, "phase"))
            PlayBossRoar(def, position, visualScale, 0.8f);
    }

    public static void PlayBossPhase(BossDef? def, Vector2 position, float visualScale)
    {
        if (PlayOwnLine(def, "phase", position, 1f))
            return;

        float pitch = BossPitch(def, visualScale);
        // Play is false when the family has no phase cry, and the spawn cry takes its place. The
        // lower bound keeps the phase cry from getting too deep: a boss pitch of 0.5 gives 0.525,
        // raised to 0.7.
        if (!Play(KeysOf(def).Phase, position, 1f, Maths.Clamp(1.05f * pitch, 0.7f, 1.25f), NoLimit))
            Play(KeysOf(def).Spawn, position, 1f, pitch, NoLimit);
        Play(BossRoar, position, 0.35f, 1.2f * pitch, NoLimit);
    }

    public static void PlayBossHurt(BossDef? def, Health health, Vector2 position, float visualScale)
    {
        // A boss not yet in the table has the default time 0.
        if (Clock.PreciseTime < s_BossNextHurt.GetValueOrDefault(health))
            return;

        float pitch = BossPitch(def, visualScale);
        bool played = SharedRandom.Value < 0.35f
            ? Play("sfx.ev.boss.hurt", position, 1f, 1.3f * pitch, NoLimit)
            : Play(KeysOf(def).Hurt, position, 1f, pitch, NoLimit);
        // A cry that did not start sets no pause, so the next hit may try again.
        if (!played)
            return;

        // Bounds the table if bosses go without a death cry. Clearing also forgets the pauses of
        // living bosses, which may then cry a little early.
        if (s_BossNextHurt.Count > MostBosses)
            s_BossNextHurt.Clear();
        // The pause lies between about 1.1 and 1.75 seconds.
        s_BossNextHurt[health] = Clock.PreciseTime + 1.3f * SharedRandom.Range(0.85f, 1.35f);
    }

    public static void PlayBossDeath(BossDef? def, Health health, Vector2 position, float visualScale)
    {
        s_BossNextHurt.Remove(health);
        if (PlayOwnLine(def, "death", position, 1f))
            return;

        float pitch = BossPitch(def, visualScale);
        Play(KeysOf(def).Death, position, 1f, pitch, NoLimit);
        Play("sfx.ev.boss.death", position, 0.9f, 1.3f * pitch, NoLimit);
    }

    /// <summary>
    /// Larger bosses sound lower: scale 2 gives a factor of 1, scale 4 about 0.78. At scale 4 a
    /// full boss thus gets about 0.52 before its species offset. Scales below 1 count as 1.
    /// </summary>
    internal static float BossPitch(BossDef? def, float visualScale)
    {
        float sized = MathF.Pow(2f / MathF.Max(1f, visualScale), 0.35f);
        return Maths.Clamp(sized * (def is { IsMiniBoss: true } ? 0.78f : 0.66f) * SpeciesOffset(def?.Id), 0.45f, 0.95f);
    }

    private static VoiceKeys KeysOf(BossDef? def) => s_Keys[(int)FamilyOf(def)];

    /// <summary>
    /// HasOwnVoice is false for a null def, so def is set when the key is built. The line keeps its
    /// recorded pitch of 1.
    /// </summary>
    private static bool PlayOwnLine(BossDef? def, string moment, Vector2 position, float volume) =>
        HasOwnVoice(def, moment) && Play(AudioKeys.BossVoice.For(def!.Id, moment), position, volume, 1f, NoLimit);
}
