/*
 * Decides which biome an act is played in, from the content database where it can and from built
 * stand-by biomes where it cannot. PickFirst opens a run and NextActChoices offers the ways
 * between acts; both draw on OptionsForAct, which filters by act and by visited ids. BehindGate
 * and RiftBiomes cover the secret act and the rifts. The stand-by biomes are kept in one shared
 * dictionary until ResetStatics clears it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>Which biomes a run can be played in. There is always an answer: an unknown id gets a plain stand-by biome.</summary>
public static class RunBiomes
{
    private const string FirstBiome = "crypts";
    private const string SecretBiome = "hollow";
    private const int ChoicesBetweenActs = 2;

    //                                                     act 1   2       3         4       5        6         7         8
    private static readonly string[] s_DefaultIds = [FirstBiome, "wood", "cinder", "mire", "reach", "wastes", "trench", SecretBiome];

    /// <summary>
    /// Keyed by id, so that asking twice for the same unknown id gives the same object.
    /// </summary>
    private static readonly Dictionary<string, BiomeDef> s_Fallbacks = [];

    /// <summary>
    /// Acts count from 1: act 2 gives "wood" and act 8 the secret biome. Act 0 or 9 lies outside
    /// the table and gives the first biome.
    /// </summary>
    public static string DefaultIdForAct(int act) => s_DefaultIds.ElementAtOrDefault(act - 1) ?? FirstBiome;

    public static BiomeDef ResolveOrFallback(string? id, int act) =>
        ContentDB.Biomes.TryGet(id, out var biome) ? biome : Fallback(string.IsNullOrEmpty(id) ? DefaultIdForAct(act) : id, act);

    /// <summary>
    /// The act only matters on the first call for an id; later calls get the stored biome whatever
    /// act they name.
    /// </summary>
    public static BiomeDef Fallback(string id, int act)
    {
        if (!s_Fallbacks.TryGetValue(id, out var biome))
        {
            s_Fallbacks[id] = biome = new BiomeDef
            {
                Id = id,
                Tileset = "duskit",
                Act = Math.Clamp(act, 1, RunMath.SecretAct),
                FloorsBeforeBoss = RunMath.RegularFloors(act),
                MusicKey = MusicFor(id),
            };
        }

        return biome;
    }

    /// <summary>The first biome of a run. <paramref name="avoidHash"/> is the hash of the id that the last run began with.</summary>
    public static BiomeDef PickFirst(RunMode mode, Rng rng, long avoidHash)
    {
        bool isTutorial = mode == RunMode.Tutorial;
        // The tutorial has a fixed start and draws nothing from the rng. Without that biome it
        // takes the first of act 1 below.
        if (isTutorial && ContentDB.Biomes.TryGet(FirstBiome, out var crypts))
            return crypts;

        var biomes = OptionsForAct(1, visited: null, rng: null, max: int.MaxValue);
        if (biomes.Count == 0)
            return AnyBiome();
        if (isTutorial)
            return biomes[0];

        // A hash of 0 means there is nothing to avoid. The last biome left is never removed, so
        // the draw below has something to pick from. Going backwards keeps the indexes right after
        // a removal, and the list is a fresh one, so the content stays whole.
        for (int i = biomes.Count - 1; i >= 0 && avoidHash != 0 && biomes.Count > 1; i--)
        {
            if (RunMath.Hash(biomes[i].Id) == avoidHash)
                biomes.RemoveAt(i);
        }

        return biomes[rng.Range(0, biomes.Count)];
    }

    /// <summary>In the order of the table. Visited biomes come only when the act has no others; a max of 0 or less means all.</summary>
    public static List<BiomeDef> OptionsForAct(int act, IList<string>? visited, Rng? rng, int max)
    {
        var ofAct = ContentDB.Biomes.All.Where(biome => biome.Act == act).ToList();
        var options = ofAct.FindAll(biome => !Contains(visited, biome.Id));
        // When every biome of the act has been visited, all of them are open again.
        if (options.Count == 0)
            options = ofAct;
        if (max <= 0 || max >= options.Count)
            return options;

        // The shuffled copy only decides who is in; filtering the options restores the table's
        // order. From A, B, C, D with a max of 2, a shuffle that begins D, B gives B, D. Without
        // an rng the first ones of the table are taken.
        var drawn = options.ToList();
        rng?.Shuffle(drawn);
        return options.FindAll(drawn[..max].Contains);
    }

    /// <summary>There is always at least one.</summary>
    public static List<BiomeDef> NextActChoices(int nextAct, IList<string>? visited, Rng? rng) =>
        OptionsForAct(nextAct, visited, rng, ChoicesBetweenActs) is { Count: > 0 } options
            ? options
            : [Fallback(DefaultIdForAct(nextAct), nextAct)];

    /// <summary>The secret act's biome, if the run has the sigils to go there.</summary>
    public static BiomeDef? BehindGate(RunState run) => run.Sigils >= RunMath.SigilsOfGate ? SecretActBiome() : null;

    public static List<BiomeDef> RiftBiomes() => ContentDB.Biomes.All.Where(biome => biome.IsRift).ToList();

    /// <summary>
    /// An id outside this list plays the first biome's music, as does an unknown or missing one.
    /// </summary>
    private static string MusicFor(string? biomeId) => "music." + (biomeId is "cathedral" or "rift_veil" or "wastes" or "rift_astral"
        or "rift_flesh" or "reach" or "mire" or "trench" or "stormspire" or "rift_wound" or "rift_rainbow" or "citadel" or "garden"
        or "hollow" or "wood" or "sewers" or "cinder" or "necropolis" or "frost" or "rift_gilded" ? biomeId : FirstBiome);

    /// <summary>The colour of the particles that drift through the biome.</summary>
    public static Color AmbientTint(BiomeDef? biome)
    {
        if (biome is null)
            return Color.White;
        // An alpha above 0 marks a tint that the biome sets itself. It is made opaque and goes
        // before the colour chosen by the kind of ambient.
        if (biome.AmbientTint.A > 0f)
            return biome.AmbientTint.WithAlpha(1f);

        return biome.Ambient switch
        {
            AmbientKind.Fireflies => new(0.75f, 1f, 0.45f),
            AmbientKind.Snow => new(0.92f, 0.96f, 1f),
            AmbientKind.Embers => biome.TorchColor,
            AmbientKind.Spores => Color.Lerp(biome.AmbientColor, new(0.7f, 1f, 0.6f), 0.5f),
            AmbientKind.Sand => new(0.9f, 0.8f, 0.6f),
            AmbientKind.Rain => new(0.65f, 0.72f, 0.85f),
            AmbientKind.Stars => new(0.8f, 0.6f, 1f),
            AmbientKind.Bubbles => new(0.55f, 0.85f, biome.Id == "trench" ? 1.9f : 0.45f),
            _ => Color.Lerp(biome.AmbientColor, Color.White, 0.45f),
        };
    }

    /// <summary>
    /// A missing list contains nothing, which is why callers may pass null for the visited biomes.
    /// </summary>
    public static bool Contains(IList<string>? list, string? id) => id is not null && list?.Contains(id) == true;

    internal static void ResetStatics() => s_Fallbacks.Clear();

    /// <summary>
    /// Null when neither the named biome nor any other of the secret act exists; BehindGate then
    /// offers no way, even with enough sigils.
    /// </summary>
    private static BiomeDef? SecretActBiome() => ContentDB.Biomes.TryGet(SecretBiome, out var hollow)
        ? hollow
        : ContentDB.Biomes.All.FirstOrDefault(biome => biome.Act == RunMath.SecretAct);

    /// <summary>
    /// Secret and rift biomes are passed over here, since a run must not begin in one by accident.
    /// </summary>
    private static BiomeDef AnyBiome() => ContentDB.Biomes.TryGet(FirstBiome, out var crypts)
        ? crypts
        : ContentDB.Biomes.All.FirstOrDefault(biome => biome.Act != RunMath.SecretAct && !biome.IsRift) ?? Fallback(FirstBiome, 1);
}
