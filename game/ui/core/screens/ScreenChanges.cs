namespace Veyldrift.UI;

/// <summary>Counts whatever opens or closes on the screen and takes presses.</summary>
internal static class ScreenChanges
{
    public static int Count { get; private set; }

    public static void Note()
    {
        Count++;
        SecondClick.NoteChange();
    }
}
