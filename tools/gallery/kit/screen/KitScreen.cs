using Veyldrift.Data;
using Veyldrift.UI;
using static Veyldrift.Gallery.KitPage;

namespace Veyldrift.Gallery;

/// <summary>The whole interface kit on five pages, built as a screen of the game would be. The game's tests click through it too.</summary>
internal sealed class KitScreen
{
    private readonly CanvasText m_Echo;

    public KitScreen(int page)
    {
        ContentDB.EnsureInitialized();
        var canvas = UIKit.CreateCanvas("Kit", 20).Rect;
        CoreWidgets.Dimmer(canvas, 0.1f);
        CoreWidgets.Vignette(canvas, Color.White.WithAlpha(0.4f));
        var sheet = UIKit.SafeArea(canvas).AddChild("Sheet").Place(Vector2.Half, UIKit.ReferenceSize);
        CoreSafeAreaComplement.Create(canvas, Color.Black);

        m_Echo = CoreWidgets.Label(sheet, "", 8f, UITheme.TextDim, TextAlignment.Right, "Echo");
        At(m_Echo.Rect, 432f, 334f, 200f, 20f);
        Popup = UIKit.Rect(UIKit.CreateCanvas("Popups", 30).Rect, "Popup").Add<KitPopup>();
        Popup.Setup(ui: null!);

        KitPage[] pages = [AddPage<BagPage>(sheet), AddPage<ButtonsPage>(sheet), AddPage<PiecesPage>(sheet), AddPage<TextsPage>(sheet), AddPage<HubPage>(sheet)];
        string[] names = [Say("A screen", "Экран"), Say("Buttons", "Кнопки"), Say("Pieces", "Детали"), Say("Texts", "Надписи"), Say("Town", "Город")];
        PageTabs = UIKit.Tabs(At(sheet.AddChild("Pages"), 8f, 334f, 320f, 20f), names, Turn, page);

        void Turn(int index)
        {
            Array.ForEach(pages, other => other.Close());
            pages[index].Open();
        }
    }

    public KitPopup Popup { get; }

    public IReadOnlyList<Button> PageTabs { get; }

    /// <summary>An action for a control with nothing else to do: its name appears in the screen's corner.</summary>
    public Action Echo(string name) => () => m_Echo.Text = name;

    private T AddPage<T>(UIRect sheet) where T : KitPage, new()
    {
        var root = UIKit.Rect(sheet, typeof(T).Name);
        var page = root.Add<T>();
        page.Screen = this;
        page.Init(root);
        return page;
    }
}
