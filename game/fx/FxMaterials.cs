using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>How effects are drawn: with the art registry's materials, else with plain ones of the same kind.</summary>
public static class FxMaterials
{
    private static readonly string[] s_Clouds = ["smoke", "dust", "death_puff"];
    private static readonly string[] s_DarkThings = ["blood", "poison", "shadow", "explosion", "blast"];

    private static readonly Dictionary<(Texture Texture, ParticleBlend Blend), Material> s_Particle = [];

    private static Material? s_OwnAdditive;
    private static Material? s_OwnUnlit;
    private static Material? s_OwnLit;

    public enum ParticleBlend { Additive, Alpha, Lit }

    public static Material Additive => Find(Art.Registry?.SpriteAdditiveMaterial, Shaders.SpriteAdditive, ref s_OwnAdditive).OrNone() ?? Unlit;

    public static Material Unlit => Find(Art.Registry?.SpriteUnlitMaterial, Shaders.SpriteUnlit, ref s_OwnUnlit).OrNone() ?? Material.Default;

    public static Material Lit => Find(Art.Registry?.SpriteLitMaterial, Shaders.SpriteLit, ref s_OwnLit).OrNone() ?? Unlit;

    public static bool CanFlash(Material? material) =>
        material.Exists() && material.Has(SpriteProperties.FlashAmount) && material.Has(SpriteProperties.FlashColor);

    public static bool IsUnlit(Material? material) => material.Exists() &&
        (material.Program.Name.Contains("Unlit", StringComparison.OrdinalIgnoreCase) ||
        material.Program.Name.Contains("Additive", StringComparison.OrdinalIgnoreCase));

    /// <summary>All particles with the same picture share one material.</summary>
    public static Material Particle(Texture texture, ParticleBlend blend)
    {
        if (s_Particle.TryGetValue((texture, blend), out var known) && known.Exists())
            return known;

        var source = blend switch
        {
            ParticleBlend.Additive => Additive,
            ParticleBlend.Alpha    => Unlit,
            _                      => Lit,
        };
        var material = source.Copy($"{source.Name} [{texture.Name}]");
        material.Set(SpriteProperties.MainTexture, texture);
        return s_Particle[(texture, blend)] = material;
    }

    /// <summary>
    /// Most effects are light and add to the picture. What is darker than the floor has to cover it, and a cloud that did not take the
    /// light of the room would glow in the dark.
    /// </summary>
    public static Material ForFxKey(string key) => HasAny(key, s_Clouds) ? Lit : HasAny(key, s_DarkThings) ? Unlit : Additive;

    internal static void ResetStatics()
    {
        s_Particle.Clear();
        s_OwnAdditive = s_OwnUnlit = s_OwnLit = null;
    }

    private static bool HasAny(string key, string[] words)
    {
        foreach (string word in words)
        {
            if (key.Contains(word, StringComparison.Ordinal))
                return true;
        }

        return false;
    }

    private static Material? Find(Material? registered, ShaderProgram program, ref Material? own)
    {
        if (registered.Exists())
            return registered;

        return own.Exists() ? own : own = Shaders.MaterialOn(program, $"{program.Name} (runtime)");
    }
}
