namespace Veyldrift.Bosses;

/// <summary>For a boss that is all in its attacks.</summary>
internal sealed class NeutralFlair : BossFlair;
