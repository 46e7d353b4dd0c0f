namespace Veyldrift.UI;

public sealed class CoreToastQueue : UIComponent
{
    public static CoreToastQueue Create(UIRect parent) => UIKit.Rect(parent, "ToastQueue").Add<CoreToastQueue>();

    public void Enqueue(string? text, Sprite? icon, Color color) { }
}
