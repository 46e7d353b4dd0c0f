using Veyldrift.Localization;

namespace Veyldrift.Contracts;

/// <summary>The party: whether a second hero is in it, and what that does to the fights.</summary>
public static class CoopState
{
    private const float PairEnemyHealth = 1.6f;
    private const float PairBossHealth = 1.7f;
    private const float PairWaveCount = 1.2f;

    private static bool s_FailureLogged;

    /// <summary>The second hero: a second player on this device, or the online guest.</summary>
    public static IPlayer? Companion { get; set; }

    public static bool CompanionOnline { get; set; }

    /// <summary>As the second player calls itself; none for a player on this device.</summary>
    public static string? CompanionName { get; set; }

    /// <summary>What has come to the online guest's own profile that comes once for each.</summary>
    public static IReadOnlyCollection<string> GuestMarks { get; set; } = [];

    /// <summary>What the second player is called on the screen.</summary>
    public static string CompanionLabel => CompanionName ?? Loc.T("ui.coop.p2");

    /// <summary>The host is down, but the run goes on while the companion can still revive them.</summary>
    public static bool HostDeathHeld { get; set; }

    /// <summary>A companion counts even while down.</summary>
    public static int PartySize => Companion.Exists() ? 2 : 1;

    public static float EnemyHealthFactor => PartySize > 1 ? PairEnemyHealth : 1f;

    public static float BossHealthFactor => PartySize > 1 ? PairBossHealth : 1f;

    public static float WaveCountFactor => PartySize > 1 ? PairWaveCount : 1f;

    /// <summary>The nearer of the living heroes; a tie goes to the host.</summary>
    public static IPlayer? NearestAlive(Vector2 from)
    {
        IPlayer? host = IfAlive(PlayerRef.Host), companion = IfAlive(Companion);
        if (!companion.Exists())
            return host;
        if (!host.Exists())
            return companion;
        return (host.Position - from).LengthSquared <= (companion.Position - from).LengthSquared ? host : companion;
    }

    internal static void ResetStatics()
    {
        Companion = null;
        CompanionOnline = false;
        CompanionName = null;
        GuestMarks = [];
        HostDeathHeld = false;
        s_FailureLogged = false;
    }

    private static IPlayer? IfAlive(IPlayer? hero)
    {
        try
        {
            return hero.Exists() && hero.IsAlive ? hero : null;
        }
        catch (Exception exception)
        {
            if (!s_FailureLogged)
                Log.Warning($"[Player] A hero that cannot say whether it lives counts as dead: {exception}");
            s_FailureLogged = true;
            return null;
        }
    }
}
