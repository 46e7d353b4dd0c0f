using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// What some rooms have in the middle of their north wall, so that they can be told from the next. Every lord's hall has a thing of its own
// there, and another in the floor beneath him. All of it is flat, and blocks nothing.
public sealed partial class FloorDecorator
{
    /// <summary>Of the rooms whose north wall is whole enough, which makes about one room in five.</summary>
    private const float LandmarkShare = 0.4f;

    private const int LandmarkOrder = DungeonPainter.WallDecorOrder + 1;
    private const float LordsFloorAlpha = 0.95f;

    /// <summary>The faces of the north wall that the current room's landmark covers.</summary>
    private RectInt m_LandmarkFaces;

    private void RaiseLandmark(RoomPlan room, bool boss)
    {
        m_LandmarkFaces = default;
        bool hasOne = boss || (room.Type is not (RoomType.Secret or RoomType.Shop) &&
            CellHash.Roll(room.Rect.XMin, room.Rect.YMax, m_Seed) < LandmarkShare);
        var sprite = hasOne ? m_Theme.KitSprite(boss ? "lord_wall" : "landmark") : null;
        if (!sprite.Exists())
            return;

        float middle = room.WorldCenter.X, reach = sprite.Bounds.Size.X / 2f;
        int first = Maths.FloorToInt(middle - reach), end = Maths.CeilToInt(middle + reach);
        var faces = new RectInt(first, room.Rect.YMax, end - first, 1);
        if (!faces.Cells().All(face => IsBareFace(room, face)))
            return;

        m_LandmarkFaces = faces;
        var center = new Vector2(middle, room.Rect.YMax - sprite.Bounds.Min.Y);
        PropFactory.Flat(m_Props, "Landmark", sprite, center, m_Theme.WallTint, DrawLayers.Entities, LandmarkOrder);
    }

    private bool IsBareFace(RoomPlan room, Vector2Int face) =>
        IsPlainFace(face.X, face.Y) && !m_Painter.HasFaceOverride(face) && !NearDoor(room, face.X, face.Y, distance: 1);

    /// <summary>
    /// A torch in the wall. Behind the landmark only its light remains, and whatever minds torches finds the room as it would be without one.
    /// </summary>
    private void TorchOrLandmark(Vector2Int face)
    {
        if (!m_LandmarkFaces.Contains(face))
        {
            Torch(face);
            return;
        }

        m_Grid.AddFlags(face.X, face.Y, CellFlags.WallDecor);
        Kindle(new SceneObject("LandmarkLight", m_Props, face + s_TorchOffset), TorchIntensity, TorchRadius);
    }

    /// <summary>
    /// The wall behind the landmark is plain, and nothing else will hang there. It comes last: what was drawn for these faces still counts,
    /// so that all later props stay where they are.
    /// </summary>
    private void ClearBehindLandmark()
    {
        foreach (var face in m_LandmarkFaces.Cells())
            m_Painter.SetFaceOverride(face, m_Theme.WallSprite(WallPiece.Face));
    }

    /// <summary>It reaches from the north wall to beneath the lord.</summary>
    private void LayLordsFloor(RoomPlan room)
    {
        var sprite = m_Theme.KitSprite("lord_floor");
        if (!sprite.Exists())
            return;

        var center = new Vector2(room.WorldCenter.X, room.Rect.YMax - sprite.Bounds.Max.Y);
        PropFactory.Flat(
            m_Props, "LordsFloor", sprite, center, m_Theme.FloorTint.WithAlpha(LordsFloorAlpha), DrawLayers.Floor, InlayOrder);
    }
}
