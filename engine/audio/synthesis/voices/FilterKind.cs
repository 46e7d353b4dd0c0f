/*
 * Chooses the output mix in StateFilter.Tune, where anything but Low or Band acts as High.
 */
namespace Veyldrift.Engine.Synthesis;

internal enum FilterKind { Low, High, Band }
