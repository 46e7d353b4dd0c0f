using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Data;

/// <summary>The secret mini-bosses that roam between rooms: which one hunts a floor, and how strong it is in the act.</summary>
public static class SecretMinis
{
    public const int FirstAct = 2;
    public const int LastAct = 8;

    // What dims the hero's light: every hunt, and Mother Hush on top of that.
    public const string GloomSource = "secret.mini.gloom";
    public const string HushSource = "secret.hush";
    public const float GloomLight = -0.28f;
    public const float HushLight = -0.35f;

    private const float DimmestLightToDarken = 0.8f;
    private const float TemplateHealth = 1000f;
    private const float LargestUnscaledDamage = 4f;
    private const float GoldPerAct = 0.1f;
    private const int MinGold = 60;
    private const int MaxGold = 110;
    private const int FirstEpicAct = 5;

    // Read at Ix(act), so the first column never is.
    //                                                     act 1  2      3      4      5      6      7      8
    public static readonly IReadOnlyList<float> BaseHealth  = [0, 850,   994,   1109,  1282,  1397,  1483,  1570];
    public static readonly IReadOnlyList<float> DamageScale = [1, 1.13f, 1.14f, 1.16f, 1.16f, 1.17f, 1.17f, 1.18f];
    public static readonly IReadOnlyList<float> AuthorDepth = [1, 0.88f, 0.94f, 1.00f, 1.06f, 1.10f, 1.14f, 1.18f];
    public static readonly IReadOnlyList<float> Pace        = [1, 0.97f, 0.96f, 0.95f, 0.94f, 0.93f, 0.92f, 0.91f];
    public static readonly IReadOnlyList<int>   Xp          = [0, 150,   165,   180,   195,   210,   225,   240];
    public static readonly IReadOnlyList<int>   Gems        = [0, 4,     4,     5,     5,     6,     6,     8];
    public static readonly IReadOnlyList<int>   Shards      = [0, 15,    20,    25,    30,    35,    40,    50];

    /// <summary>The darkness of the room that is being hunted; 0 outside a hunt.</summary>
    public static float ActiveRoomGloom { get; set; }

    /// <summary>An act's index into the tables.</summary>
    public static int Ix(int act) => Math.Clamp(act, FirstAct, LastAct) - 1;

    /// <summary>An attack's damage in the act, to one decimal. The token damage of a summon or a blink stays as it is.</summary>
    public static float Raw(float authored, int act) =>
        authored <= LargestUnscaledDamage ? authored : MathF.Round(AuthorDepth[Ix(act)] * authored * 10f) / 10f;

    public static BossDef? Template(string? id) => ContentDB.Bosses.TryGet(id, out var boss) && boss.IsSecret ? boss : null;

    /// <summary>A copy of the template for one fight, scaled to the act. It shares the template's id, and so its texts.</summary>
    public static BossDef Build(BossDef template, int act)
    {
        int column = Ix(act);
        float wealth = 1f + GoldPerAct * (act - FirstAct);
        return new()
        {
            Id = template.Id,
            IsSecret = true,
            IsMiniBoss = true,
            SecretActs = template.SecretActs,
            SpriteSet = template.SpriteSet,
            Scale = template.Scale,
            ColliderRadius = template.ColliderRadius,
            Tint = template.Tint,
            LightColor = template.LightColor,
            MusicKey = template.MusicKey,
            ContactDamage = template.ContactDamage,
            Health = MathF.Round(BaseHealth[column] * template.Health / TemplateHealth),
            DamageScale = DamageScale[column],
            Xp = Xp[column],
            Gems = Gems[column],
            Gold = (Maths.RoundToInt(MinGold * wealth), Maths.RoundToInt(MaxGold * wealth)),
            GuaranteedDrop = act >= FirstEpicAct ? Rarity.Epic : Rarity.Rare,
            Phases = [.. template.Phases.Where(phase => phase.MinAct <= act).Select(phase => Scaled(phase, act))],
        };
    }

    /// <summary>The hunter for a floor of the act: one that this run has not met yet, if any is left.</summary>
    public static string? PickFor(int act, IReadOnlyCollection<string>? metThisRun, Rng rng)
    {
        var all = ContentDB.Bosses.All.Where(boss => Roams(boss, act)).Select(boss => boss.Id).ToList();
        var fresh = all.Except(metThisRun ?? []).ToList();
        return rng.Pick(fresh.Count > 0 ? fresh : all);
    }

    /// <summary>The profile's mark of one that has ever hunted the player.</summary>
    public static string MetFlag(string id) => "secret.met." + id;

    /// <summary>The player has slain it at least once.</summary>
    public static bool IsKnown(string id) => Profile.IsLoaded && Profile.Data.Counter("boss." + id) > 0;

    /// <summary>Its name must not be shown yet.</summary>
    public static bool IsHidden(BossDef? boss) => boss is { IsSecret: true } && !IsKnown(boss.Id);

    /// <summary>Dims the hero's light under the source, unless something other than the hunt has made it dim already.</summary>
    public static void ApplyHeroLight(StatSheet? stats, string? source, float flat)
    {
        if (stats is null || string.IsNullOrEmpty(source))
            return;

        stats.RemoveSource(source);
        float undimmed = stats.Get(StatType.LightRadius);
        if (stats.HasSource(GloomSource))
            undimmed -= GloomLight;
        if (stats.HasSource(HushSource))
            undimmed -= HushLight;

        if (1f + undimmed > DimmestLightToDarken)
            stats.SetMods(source, StatMod.Flat(StatType.LightRadius, flat));
    }

    public static void ReleaseHeroLight(StatSheet? stats)
    {
        stats?.RemoveSource(GloomSource);
        stats?.RemoveSource(HushSource);
    }

    internal static bool Roams(BossDef boss, int act) => boss.IsSecret && boss.SecretActs.First <= act && act <= boss.SecretActs.Last;

    internal static void ResetStatics() => ActiveRoomGloom = 0f;

    private static BossPhaseDef Scaled(BossPhaseDef phase, int act) => phase with
    {
        AttackInterval = phase.AttackInterval * Pace[Ix(act)],
        Attacks = [.. phase.Attacks.Select(attack => attack with { Damage = Raw(attack.Damage, act) })],
    };
}
