using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Keys;

/// <summary>Somebody asks for a key.</summary>
/// <param name="Asker">A row, or a file and its line.</param>
/// <param name="HasFallback">This asker knows what to do without it.</param>
internal sealed record Request(Shelf Shelf, string Key, string Asker, bool HasFallback = false)
{
    public bool IsMet =>
        (Shelf.HasFlag(Shelf.Art) && IsDrawn) ||
        (Shelf.HasFlag(Shelf.Sound) && AudioRegistry.Get(Key) is not null) ||
        (Shelf.HasFlag(Shelf.Texts) && Loc.TOr(Key, null) is not null);

    private bool IsDrawn => Art.HasSprite(Key) || Art.HasSprite(IdleClipOf(Key)) || Resources.Has<Sprite>(Key) || Art.Font(Key).Exists();

    /// <summary>The one clip that a figure must have; it stands in for the others.</summary>
    public static string IdleClipOf(string figure) => figure + ".idle";
}
