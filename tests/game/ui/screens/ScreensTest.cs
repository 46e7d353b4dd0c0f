using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>A test on the real interface service, with a note of every answer that it gives.</summary>
public abstract class ScreensTest : KitTest
{
    protected ScreensTest(bool isPhone = false) : base(isPhone)
    {
        ContentDB.EnsureInitialized();
        Audio = Fake.Register<IAudioService>();
        Ui = new SceneObject("UIService").Add<UIService>();
        GameServices.Register<IUIService>(Ui);
    }

    protected UIService Ui { get; }

    protected Fake Audio { get; }

    protected List<string> Answers { get; } = [];

    protected IEnumerable<object?> Sounds => Audio.CallsOf("PlayUi").Select(call => call[0]);

    protected Action Note(string answer) => () => Answers.Add(answer);

    /// <summary>The elements of a view that can be seen and are called so, but for a number at the end.</summary>
    protected static List<UIRect> ShownIn(Component view, string name) =>
        AllIn<UIRect>(view).FindAll(rect => rect.SceneObject.IsActiveInScene && rect.SceneObject.Name.TrimEnd([.. "0123456789"]) == name);

    /// <summary>Clicks the button whose label reads so.</summary>
    protected void Press(string label)
    {
        Step();
        var button = AllIn<Button>(Ui).Find(button => button.Rect.SceneObject.IsActiveInScene && UIKit.LabelOf(button).OrNone()?.Text == label);
        Assert.True(button.Exists(), $"There is no button '{label}'.");
        Click(button.Rect);
    }
}
