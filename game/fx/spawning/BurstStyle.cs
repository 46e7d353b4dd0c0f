namespace Veyldrift.FX;

/// <summary>How a burst looks that stands in for an effect without art.</summary>
internal enum BurstStyle { Spark, CritSpark, Explosion, Puff, Heal, Sparkle, Dust, Shards, Blood, Element, Rise, Ring }
