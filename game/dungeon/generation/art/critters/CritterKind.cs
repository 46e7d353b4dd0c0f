/*
 * Names the kinds of critter whose frames and colours are kept apart.
 */
namespace Veyldrift.Dungeon;

public enum CritterKind : byte
{
    Beetle, Roach, Spider, PaleSpider, BloodSpider, Centipede, Scarab, Maggot, Crab, SnowMite, VioletMite, EmberBeetle,
    Moth, PaleMoth, Butterfly, BlueButterfly, RainbowButterfly, Firefly,
}
