/*
 * Shows the library of tutorials, or a single card turned to a given page. Library is a marked
 * screen that ScreenScene opens; Card is a scene of its own and starts its own VeteranGame.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Gallery;

internal static class TutorialScreens
{
    private const float SecondsAPage = 0.3f;

    [Screen("tutorials", GameState.Hub, Act = "Topic")]
    private static void Library(VeteranGame game)
    {
        // Marks each topic as seen before the library opens.
        foreach (var topic in TutorialBook.All)
            Profile.Data.SetFlag(TutorialBook.Flag(topic.Id));
        Profile.SaveNow();
        GameServices.Get<ITutorials>()!.ShowLibrary();
    }

    [Scene("tutorial-card", "a tutorial card: --topic smith --page 1 --language ru --text-size 0..3 --pad 1", Time = 2f)]
    private static Func<bool> Card(SceneOptions options)
    {
        var game = new VeteranGame(options);
        bool isOpen = false;
        game.Reach(GameState.Hub, () =>
        {
            GameServices.Get<ITutorials>()!.ShowOnce(options.Text("topic", "smith"));
            game.UI.StartRoutine(TurnTo(options.Number("page", 1)));
            isOpen = true;
        });
        return () => isOpen;
    }

    private static IEnumerator<Wait> TurnTo(int page)
    {
        // The card opens at page 1, so page 3 takes two taps, each after its own wait; 1 or less
        // takes none.
        for (int i = 1; i < page; i++)
        {
            yield return Wait.RealSeconds(SecondsAPage);
            SimulatedInput.Tap(Key.Right);
        }
    }
}
