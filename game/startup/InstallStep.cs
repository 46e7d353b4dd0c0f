namespace Veyldrift.Core;

/// <summary>One row of the <see cref="ServiceTable"/>.</summary>
internal delegate void InstallStep(GameRoot root);
