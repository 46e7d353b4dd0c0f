using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>Nothing that the game does needs to be asked for, so the step only notes that it ran.</summary>
public sealed class ConsentService : IConsentService
{
    public void RequestIfNeeded(Action? onDone)
    {
        if (Profile.IsLoaded && !Profile.Data.Settings.ConsentAsked)
        {
            Profile.Data.Settings.ConsentAsked = true;
            Profile.MarkDirty();
        }

        Mz.Invoke(onDone, "consent done");
    }
}
