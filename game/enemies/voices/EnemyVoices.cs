/*
 * Decides which enemy cries are heard, when and at what pitch. RequestSpawn only gathers
 * newcomers; Tick, which must run regularly, lets Welcome choose a few of them after a short wait
 * and then plays the queued cries that are due. Hurt and death cries are tried at once, and a
 * refused death cry joins the same queue to try again. All of them end in Play, which checks the
 * budget of voices already sounding. ResetStatics empties the shared lists and times, those of the
 * bosses included.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Enemies;

/// <summary>
/// The cries of enemies and bosses. Every kind has a pitch of its own, the large ones lower; of a crowd only a few are heard at once.
/// </summary>
public static partial class EnemyVoices
{
    // How many enemy voices may sound before one more is refused.
    private const int GroupBudget = 4;
    /// <summary>
    /// For hurt cries and for spawn cries played at once.
    /// </summary>
    private const int UsualBudget = 5;
    /// <summary>
    /// The highest budget, so a death can still be heard when hurt and spawn cries are already
    /// refused.
    /// </summary>
    private const int DeathBudget = 7;
    /// <summary>
    /// Makes Play skip the count altogether.
    /// </summary>
    private const int NoLimit = int.MaxValue;

    private const float GatherSeconds = 0.05f;
    private const int MostRequests = 64;
    private const int MostWaiting = 24;
    private const int MostTries = 4;

    private const float SecondsBetweenHurts = 0.07f;
    private const float RefusedHurtSeconds = 0.12f;
    private const float QuietAfterSpawn = 0.6f;

    private const string FamilyPrefix = "sfx.ev.";
    private const string BossLinePrefix = "sfx.bv.";
    private const string PlainDeath = "sfx.enemy_die";

    /// <summary>
    /// Indexed by the number of the family, so VoiceFamily has to count from 0 without gaps. Flesh,
    /// for example, has the stem "sfx.ev.flesh".
    /// </summary>
    private static readonly VoiceKeys[] s_Keys = [.. Enum.GetNames<VoiceFamily>().Select(name => new VoiceKeys(FamilyPrefix + name.ToLowerInvariant()))];

    private static readonly Guard s_Guard = new("Enemies");
    private static readonly List<Newcomer> s_Newcomers = new(MostRequests);
    private static readonly List<Waiting> s_Queue = new(MostWaiting);

    /// <summary>
    /// When the first newcomer of the present batch came.
    /// </summary>
    private static double s_GatheredSince;
    /// <summary>
    /// Shared by all ordinary enemies, in Clock.PreciseTime; each enemy's own VoiceNextHurt is in
    /// Clock.Time. The two must not be compared with each other.
    /// </summary>
    private static double s_NextHurt;

    /// <summary>
    /// Welcome steps through these by value, so their order is the order of preference.
    /// </summary>
    private enum Choice { Elites, NewFamilies, Anyone }

    public static VoiceFamily FamilyOf(EnemyDef? def) => VoiceFamilies.Of(def);

    public static VoiceFamily FamilyOf(BossDef? def) => VoiceFamilies.Of(def);

    /// <summary>
    /// A null def falls to the last row. A heavy at scale 1.44 has 0.86 / 1.2, about 0.72, before
    /// its species offset; as an elite it drops to about 0.70, with volume 1.15 and 0.95 seconds
    /// between cries.
    /// </summary>
    public static EnemyVoiceProfile ProfileFor(EnemyDef? def, bool elite, float visualScale)
    {
        var (pitch, volume, hurtInterval) = def?.Tier switch
        {
            EnemyTier.Fodder   => (1.12f, 0.75f, 0.5f),
            EnemyTier.Heavy    => (0.86f, 1f,    0.85f),
            EnemyTier.Elite    => (0.84f, 1.05f, 0.8f),
            EnemyTier.MiniBoss => (0.76f, 1.1f,  1f),
            _                  => (1f,    0.9f,  0.65f),
        };
        pitch *= SpeciesOffset(def?.Id) / MathF.Sqrt(MathF.Max(0.3f, visualScale));
        if (elite)
        {
            pitch *= 0.97f;
            volume *= 1.15f;
            hurtInterval += 0.1f;
        }

        return new(FamilyOf(def), Maths.Clamp(pitch, 0.55f, 1.6f), Maths.Clamp(volume, 0.3f, 1.25f), hurtInterval);
    }

    /// <summary>Whether the health is an enemy's, whose death cry is played here.</summary>
    public static bool VoicesDeathOf(Health? health) => health.Exists() && health.SceneObject.Get<EnemyController>().Exists();

    /// <summary>Those that come at the same moment are gathered, and a few of them cry. A sting is the one sound that they share.</summary>
    public static void RequestSpawn(EnemyController enemy, Vector2 position, bool sting)
    {
        // Only the first of a batch starts the wait, so a steady stream of newcomers cannot put it
        // off.
        if (s_Newcomers.Count == 0)
            s_GatheredSince = Clock.PreciseTime;
        // Those beyond the limit come silently, and their sting is not counted either.
        if (s_Newcomers.Count < MostRequests)
            s_Newcomers.Add(new Newcomer(new EnemyLife(enemy), position, sting));
    }

    /// <summary>
    /// Skips the gathering and the queue. The quiet after it is set even when the cry was refused.
    /// </summary>
    public static void PlaySpawnNow(EnemyController enemy, float volumeMul)
    {
        var voice = enemy.Voice;
        Play(KeysOf(voice).Spawn, enemy.Center, volumeMul * voice.Volume, voice.Pitch, UsualBudget);
        enemy.VoiceNextHurt = Clock.Time + QuietAfterSpawn;
    }

    /// <summary>
    /// Both the enemy's own pause and the shared one must be over. A started cry sets both; a
    /// refused one sets only a short pause of the enemy's own, so that it soon tries again without
    /// holding back others.
    /// </summary>
    public static void PlayHurt(EnemyController enemy, bool crit)
    {
        if (Clock.Time < enemy.VoiceNextHurt || Clock.PreciseTime < s_NextHurt)
            return;

        var voice = enemy.Voice;
        float pause = RefusedHurtSeconds;
        if (Play(KeysOf(voice).Hurt, enemy.Center, voice.Volume * (crit ? 1.15f : 1f), voice.Pitch * (crit ? 1.04f : 1f), UsualBudget))
        {
            s_NextHurt = Clock.PreciseTime + SecondsBetweenHurts;
            pause = voice.HurtInterval * SharedRandom.Range(0.85f, 1.3f);
        }

        enemy.VoiceNextHurt = Clock.Time + pause;
    }

    public static void PlayDeath(EnemyController enemy, Vector2 position, float volumeMul)
    {
        var voice = enemy.Voice;
        // The profile is a value type, so this changes a local copy and not the enemy's voice.
        voice.Volume *= volumeMul;
        CryInDeath(new Waiting(null, position, voice, Clock.PreciseTime, MostTries));
    }

    public static void Tick()
    {
        if (s_Newcomers.Count > 0 && Clock.PreciseTime - s_GatheredSince >= GatherSeconds)
        {
            // The chosen cries go into the queue below, and the first is due at once, so it can
            // sound in this same Tick.
            Welcome();
            s_Newcomers.Clear();
        }

        // Runs backwards, because entries are removed on the way and CryInDeath may add new ones
        // at the end; those wait for the next Tick.
        for (int index = s_Queue.Count - 1; index >= 0; index--)
        {
            var cry = s_Queue[index];
            if (cry.At > Clock.PreciseTime)
                continue;

            s_Queue.RemoveAt(index);
            // A newcomer that is gone by now is dropped. One that goes on cries from where it is
            // now, not from where it was chosen, and does not try again if refused.
            if (cry.Newcomer is not { } life)
                CryInDeath(cry);
            else if (life.GoesOn)
                Play(KeysOf(cry.Voice).Spawn, life.Body.Center, cry.Voice.Volume, cry.Voice.Pitch, GroupBudget);
        }
    }

    /// <summary>
    /// A time left over from before could lie ahead of a clock that starts anew and keep hurt cries
    /// silent.
    /// </summary>
    internal static void ResetStatics()
    {
        s_Newcomers.Clear();
        s_Queue.Clear();
        s_BossNextHurt.Clear();
        s_GatheredSince = s_NextHurt = 0;
    }

    /// <summary>No two species have quite the same pitch, and each keeps its own for ever.</summary>
    internal static float SpeciesOffset(string? id) =>
        string.IsNullOrEmpty(id) ? 1f : 0.94f + 0.12f * ((uint)Maths.StableHash(id) % 1000) / 1000f;

    private static VoiceKeys KeysOf(EnemyVoiceProfile voice) => s_Keys[(int)voice.Family];

    /// <summary>Elites cry first, then one of each family; the cries follow each other.</summary>
    private static void Welcome()
    {
        if (s_Newcomers.Exists(static newcomer => newcomer.Sting))
        {
            var middle = Vector2.Zero;
            foreach (var newcomer in s_Newcomers)
                middle += newcomer.Position / s_Newcomers.Count;
            Cue.Sfx("sfx.enemy_spawn", middle, volume: 0.6f);
        }

        // One newcomer gives 1 cry, two or three give 2, four or five give 3, and six or more give
        // 4.
        int left = 1 + Math.Min(3, s_Newcomers.Count / 2);
        double at = Clock.PreciseTime;
        // One bit for each family that already has a cry; the elites' families count too, so the
        // second pass looks for others.
        int voiced = 0;
        for (var choice = Choice.Elites; choice <= Choice.Anyone; choice++)
        {
            // A random start, wrapping round, keeps the earliest newcomers from being preferred.
            int first = SharedRandom.Range(0, s_Newcomers.Count);
            for (int step = 0; step < s_Newcomers.Count && left > 0; step++)
            {
                int index = (first + step) % s_Newcomers.Count;
                var life = s_Newcomers[index].Life;
                if (s_Newcomers[index].HasCried || !life.GoesOn || !Suits(choice, life.Body, voiced))
                    continue;

                left--;
                voiced |= 1 << (int)life.Body.Voice.Family;
                // Stored back into the list so that a later pass does not choose the same one
                // again.
                s_Newcomers[index] = s_Newcomers[index] with { HasCried = true };
                Enqueue(new Waiting(life, life.Body.Pos, life.Body.Voice, at, Tries: 1));
                // Spaces the cries, so the last of four comes 0.24 to 0.48 seconds after the
                // first.
                at += SharedRandom.Range(0.08f, 0.16f);
            }
        }
    }

    private static bool Suits(Choice choice, EnemyController enemy, int voicedFamilies) => choice switch
    {
        Choice.Elites      => enemy.IsElite,
        Choice.NewFamilies => (voicedFamilies & (1 << (int)enemy.Voice.Family)) == 0,
        _                  => true,
    };

    /// <summary>One that is drowned out by others tries again a few times.</summary>
    private static void CryInDeath(Waiting cry)
    {
        // With MostTries at 4, this is the first attempt and up to three more follow, each 0.05 to
        // 0.11 seconds after the last.
        bool played = Play(KeysOf(cry.Voice).Death, cry.Position, cry.Voice.Volume, cry.Voice.Pitch, DeathBudget, PlainDeath);
        if (!played && cry.Tries > 1)
            Enqueue(cry with { At = Clock.PreciseTime + SharedRandom.Range(0.05f, 0.11f), Tries = cry.Tries - 1 });
    }

    /// <summary>
    /// A full queue drops the cry without a word to the caller.
    /// </summary>
    private static void Enqueue(Waiting cry)
    {
        if (s_Queue.Count < MostWaiting)
            s_Queue.Add(cry);
    }

    /// <summary>True when a voice was started.</summary>
    private static bool Play(string key, Vector2 at, float volume, float pitch, int budget, string? fallbackKey = null)
    {
        if (GameServices.Get<IAudioService>() is not { } audio)
            return false;

        // An unregistered key is no error: the fallback, if there is one, plays at its usual pitch
        // and without regard to the budget.
        if (AudioRegistry.Get(key) is null)
            return fallbackKey is not null && Start(audio, fallbackKey, at, MathF.Min(1f, volume), 1f, IAudioService.UsualPitchVariance);

        // Only a service that can count its voices can be crowded; with another one the budget has
        // no effect.
        bool isCrowded = budget != NoLimit && audio is IPitchedAudio pitched && pitched.CountPlayingPrefix(FamilyPrefix) >= budget;
        // Boss lines get no random variance in pitch, other cries a slight one.
        return !isCrowded && Start(audio, key, at, volume, pitch, key.StartsWith(BossLinePrefix, StringComparison.Ordinal) ? 0f : 0.06f);
    }

    /// <summary>
    /// The values travel in a tuple so that the static lambda captures nothing.
    /// </summary>
    private static bool Start(IAudioService audio, string key, Vector2 at, float volume, float pitch, float variance) => s_Guard.Ask(
        (audio, key, at, volume, pitch, variance),
        static it =>
        {
            if (it.audio is IPitchedAudio pitched)
                return pitched.PlaySfxPitched(it.key, it.at, it.volume, it.pitch, it.variance);

            // A plain service ignores the pitch and reports nothing back, so the voice counts as
            // started.
            it.audio.PlaySfx(it.key, it.at, it.volume, it.variance);
            return true;
        },
        "voice", false);

    private readonly record struct Newcomer(EnemyLife Life, Vector2 Position, bool Sting, bool HasCried = false);

    /// <param name="Newcomer">None for a cry of death, which outlives its body.</param>
    private readonly record struct Waiting(EnemyLife? Newcomer, Vector2 Position, EnemyVoiceProfile Voice, double At, int Tries);

    /// <summary>
    /// Builds the keys once, so that playing a cry does not join strings.
    /// </summary>
    private sealed class VoiceKeys(string stem)
    {
        public readonly string Spawn = stem + ".spawn";
        public readonly string Hurt = stem + ".hurt";
        public readonly string Death = stem + ".death";
        public readonly string Phase = stem + ".phase";
    }
}
