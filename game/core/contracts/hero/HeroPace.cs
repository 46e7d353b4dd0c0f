namespace Veyldrift.Contracts;

/// <summary>How much damage a second the hero has been measured to deal to a single target.</summary>
public static class HeroPace
{
    private static bool s_FailureLogged;

    /// <summary>Set once, by the boss damage meter.</summary>
    public static Func<float>? SingleTargetDps { get; set; }

    /// <summary>0 when there is nothing to go by.</summary>
    public static float Dps
    {
        get
        {
            try
            {
                return SingleTargetDps?.Invoke() is > 0f and float dps ? dps : 0f;
            }
            catch (Exception exception)
            {
                if (!s_FailureLogged)
                    Log.Warning($"[Player] Measuring the hero's damage failed: {exception}");
                s_FailureLogged = true;
                return 0f;
            }
        }
    }

    internal static void ResetStatics()
    {
        SingleTargetDps = null;
        s_FailureLogged = false;
    }
}
