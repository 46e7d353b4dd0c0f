namespace Veyldrift.Contracts;

/// <summary>The consent step before the title.</summary>
public interface IConsentService
{
    void RequestIfNeeded(Action? onDone);
}
