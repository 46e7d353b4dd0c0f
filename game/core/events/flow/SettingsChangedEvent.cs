namespace Veyldrift.Contracts;

/// <summary>The settings in the profile changed; listeners read them again.</summary>
public readonly record struct SettingsChangedEvent;
