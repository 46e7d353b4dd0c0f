namespace Veyldrift.Net;

/// <summary>Keeps the game running while its window is hidden, for as long as anybody holds it: the partner plays on.</summary>
public static class NetBackground
{
    private static int s_Holders;
    private static bool s_Previous;

    public static void Hold()
    {
        if (s_Holders++ > 0)
            return;

        s_Previous = App.RunsInBackground;
        App.RunsInBackground = true;
    }

    public static void Release()
    {
        if (s_Holders > 0 && --s_Holders == 0)
            App.RunsInBackground = s_Previous;
    }

    internal static void ResetStatics() => s_Holders = 0;
}
