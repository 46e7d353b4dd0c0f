namespace Veyldrift.Abilities;

/// <summary>Named sums by which effects change skills, such as "fireball.split". Both heroes share them.</summary>
internal static class AbilityMods
{
    private const float Nothing = 0.0001f;

    private static readonly Dictionary<string, float> s_Values = [];

    /// <summary>Effects call <see cref="EffectBase.SkillMod"/> instead, which takes the value back in the end.</summary>
    public static void Add(string key, float value)
    {
        float sum = Get(key) + value;
        if (MathF.Abs(sum) < Nothing)
            s_Values.Remove(key);
        else
            s_Values[key] = sum;
    }

    public static float Get(string key) => s_Values.GetValueOrDefault(key);

    public static int GetInt(string key) => Maths.RoundToInt(Get(key));

    internal static void ResetStatics() => s_Values.Clear();
}
