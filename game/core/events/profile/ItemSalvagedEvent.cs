/*
 * Identifies the salvaged item by uid and gives the shards involved.
 */
namespace Veyldrift.Contracts;

public readonly record struct ItemSalvagedEvent(long Uid, int Shards);
