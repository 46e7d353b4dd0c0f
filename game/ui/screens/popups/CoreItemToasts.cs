using Veyldrift.Save;

namespace Veyldrift.UI;

public sealed class CoreItemToasts : UIComponent
{
    public static CoreItemToasts Create(UIRect parent) => UIKit.Rect(parent, "ItemToasts").Add<CoreItemToasts>();

    public void Show(ItemInstance? item) { }

    public void Clear() { }
}
