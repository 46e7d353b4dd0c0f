/*
 * Keeps three by three cells free around the middle of the room, then builds a glowing rune there,
 * candles on both sides and a chest of the rift tier on top.
 */
using Veyldrift.Contracts;
using Veyldrift.Gfx;
using Veyldrift.Meta;

namespace Veyldrift.Dungeon;

/// <summary>The treasure of a rift: its chest on a rune, between pale candles.</summary>
internal sealed class RiftReliquaryContent : RoomContent
{
    private const string CandleKey = "prop.ombrel.candles_c";

    public override void Reserve() => ReserveRect(RectInt.Around(CenterCell, 1));

    public override void Build()
    {
        var at = CellGrid.CellCenter(CenterCell);
        PropFactory.Rune(Room.SceneObject, at, ChestTiers.GlowColor(ChestTiers.Rift).WithAlpha(0.8f), scale: 1.4f);
        // The candles are mere decoration: without their art they are left out, and the chest
        // still comes.
        if (Art.HasSprite(CandleKey))
        {
            PlaceCandles(at + new Vector2(-1.5f, -0.1f));
            PlaceCandles(at + new Vector2(1.5f, -0.1f));
        }

        // The position is handed in as an argument because a static lambda cannot capture it.
        DRefs.Try(at, static at => DRefs.Loot?.SpawnChest(at, ChestTiers.Rift), "loot.rift_reliquary");
    }

    private void PlaceCandles(Vector2 feet) =>
        PropFactory.StandingAnim(Room.SceneObject, "ReliquaryCandles", CandleKey, null, feet, Color.White, shadowWidth: 0.4f);
}
