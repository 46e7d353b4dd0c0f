/*
 * Finds the marked methods of the gallery by reflection and runs the one named by --name. Show
 * starts a VeteranGame, lets it reach the state that the mark asks for, and only then opens the
 * screen and starts the check of its texts.
 */
using System.Reflection;
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class ScreenScene
{
    /// <summary>
    /// Must stay below the scene's Time of 2 seconds, which counts from the opening, or the check
    /// may come too late.
    /// </summary>
    private const float CheckAfterSeconds = 0.5f;

    /// <summary>Every screen of the game, with what opens it.</summary>
    public static List<(ScreenAttribute Mark, Action<VeteranGame> Open)> All { get; } = (
        from type in typeof(ScreenAttribute).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let mark = method.GetCustomAttribute<ScreenAttribute>()
        where mark is not null
        orderby mark.Name
        select (mark, method.CreateDelegate<Action<VeteranGame>>())).ToList();

    /// <summary>The time counts from the opening. Texts that do not fit are named in the log.</summary>
    [Scene("screen",
        "a screen of the real game: --name NAME (none lists them) --language ru --text-size 0..3 --pad 1 --form phone --class knight --seed N --gloom N --profile new; 'gear' also takes --item ID",
        Time = 2f)]
    private static Func<bool> Show(SceneOptions options)
    {
        string name = options.Text("name", "");
        var (wanted, open) = All.Find(screen => screen.Mark.Name == name);
        // Find gives a default tuple when nothing matches, so a null mark means an unknown or
        // missing name.
        if (wanted is null)
            throw new ArgumentException($"There is no screen '{name}'. Use one of: {string.Join(' ', All.Select(screen => screen.Mark.Name))}");

        var game = new VeteranGame(options);
        bool isOpen = false;
        game.Reach(wanted.State, () =>
        {
            open(game);
            isOpen = true;
            game.UI.StartRoutine(CheckTexts(game.UI));
        });
        // Stays false until the callback has run, some time after Show has returned.
        return () => isOpen;
    }

    private static IEnumerator<Wait> CheckTexts(UIService ui)
    {
        yield return Wait.RealSeconds(CheckAfterSeconds);
        TextCheck.Report(ui);
    }
}
