namespace Veyldrift.Gfx;

public static class AudioKeys
{
    /// <summary>The music to play when the key has no clip, or none. It is one step: a fallback's own fallback is not followed.</summary>
    public static string? MusicFallback(string? key) => key switch
    {
        "music.mire"                => "music.sewers",
        "music.mire.combat"         => "music.sewers.combat",
        "music.garden"              => "music.wood",
        "music.garden.combat"       => "music.wood.combat",
        "music.rift_flesh"          => "music.wood",
        "music.rift_flesh.combat"   => "music.wood.combat",
        "music.reach"               => "music.cinder",
        "music.reach.combat"        => "music.cinder.combat",
        "music.rift_wound"          => "music.cinder",
        "music.rift_wound.combat"   => "music.cinder.combat",
        "music.cathedral"           => "music.citadel",
        "music.cathedral.combat"    => "music.citadel.combat",
        "music.rift_gilded"         => "music.cathedral",
        "music.rift_gilded.combat"  => "music.cathedral.combat",
        "music.rift_veil"           => "music.frost",
        "music.rift_veil.combat"    => "music.frost.combat",
        "music.rift_astral"         => "music.frost",
        "music.rift_astral.combat"  => "music.frost.combat",
        "music.rift_rainbow"        => "music.hub",
        "music.rift_rainbow.combat" => "music.shop",
        "music.boss_reaper"         => "music.boss_final",
        "music.secret_mini"         => "music.boss",
        _                           => null,
    };

    public static class BossVoice
    {
        /// <summary>The key of a boss's own line for "intro", "phase" or "death".</summary>
        public static string For(string bossId, string moment) => $"sfx.bv.{bossId}.{moment}";
    }
}
