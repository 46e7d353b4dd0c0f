namespace Veyldrift.Engine;

/// <summary>What a query may find. A bare layer mask turns into a filter that sees triggers.</summary>
public readonly record struct QueryFilter(int LayerMask, bool SeesTriggers = Physics.QueriesSeeTriggers)
{
    public static implicit operator QueryFilter(int layerMask) => new(layerMask);
}
