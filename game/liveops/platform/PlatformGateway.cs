/*
 * Wraps an optional account provider so that one that is missing or throws becomes a neutral value
 * or a false answer. Properties are read through the guard, and commands go through Tell, which
 * catches what they throw. Sign-in requests queue their callbacks and share one attempt, which
 * OnSignInResult ends by emptying the queue. The two UI calls sign in first when nobody is signed
 * in yet.
 */
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>Stands before the account provider of the store, whose failures never reach the game.</summary>
public sealed class PlatformGateway(IPlatformService? inner) : IPlatformService
{
    private const int HighestFloor = 32;
    /// <summary>
    /// The other two limits are ceilings, this one is a floor: a win of 240,000 ms, four minutes,
    /// passes, and one of 239,999 is held back.
    /// </summary>
    private const long ShortestWinMs = 240_000;
    private const int HighestGloom = 10;

    private static readonly Guard s_Guard = new("Monetization");

    private List<Action<bool>> m_PendingCallbacks = [];
    private bool m_SigningIn;
    private bool m_WasSignedIn;

    /// <summary>Raised at the first sign-in with each provider.</summary>
    public event Action? SignedIn;

    public IPlatformService? Inner { get; private set; } = inner;

    public bool IsSignedIn => s_Guard.Ask(Inner, static platform => platform.IsSignedIn, "IsSignedIn", neutral: false);

    public string? PlayerName => s_Guard.Ask(Inner, static platform => platform.PlayerName, "PlayerName", neutral: null);

    public void SetInner(IPlatformService? provider)
    {
        // Null leaves the present provider in place. Only a different one clears m_WasSignedIn,
        // which lets SignedIn be raised again.
        if (provider is null || provider == Inner)
            return;

        Inner = provider;
        m_WasSignedIn = false;
    }

    /// <summary>Requests that come while one runs share its answer.</summary>
    public void SignIn(bool silent, Action<bool>? onDone)
    {
        if (Inner is null)
        {
            Mz.Invoke(onDone, false, "SignIn");
            return;
        }

        // The callback is queued before the check for a running attempt, so a request that comes
        // meanwhile is answered with it. Its own value of silent then has no effect.
        if (onDone is not null)
            m_PendingCallbacks.Add(onDone);
        if (m_SigningIn)
            return;

        // Set before the call because a provider may answer inside SignIn. Set afterwards, the
        // flag would stay true and later requests would only queue.
        m_SigningIn = true;
        if (!Tell(platform => platform.SignIn(silent, OnSignInResult), "sign-in"))
            OnSignInResult(false);
    }

    public void UnlockAchievement(string achievementKey)
    {
        if (achievementKey.Length > 0)
            Tell(platform => platform.UnlockAchievement(achievementKey), "UnlockAchievement");
    }

    public void ReportScore(string leaderboardKey, long score)
    {
        if (leaderboardKey.Length == 0 || score < 0)
            return;

        if (IsPlausible(leaderboardKey, score))
            Tell(platform => platform.ReportScore(leaderboardKey, score), "ReportScore");
        else
            Log.Warning($"[Monetization] Implausible score {score} for '{leaderboardKey}' not reported.");
    }

    public void ShowAchievementsUI() => WhenSignedIn(static platform => platform.ShowAchievementsUI(), "ShowAchievementsUI");

    public void ShowLeaderboardUI(string? leaderboardKey) =>
        WhenSignedIn(platform => platform.ShowLeaderboardUI(leaderboardKey), "ShowLeaderboardUI");

    public void SaveToCloud(byte[] data, string description, Action<bool>? onDone)
    {
        if (!Tell(platform => platform.SaveToCloud(data, description, stored => Mz.Invoke(onDone, stored, "SaveToCloud")), "SaveToCloud"))
            Mz.Invoke(onDone, false, "SaveToCloud");
    }

    public void LoadFromCloud(Action<bool, byte[]?>? onDone)
    {
        // Folds the two results into one call without arguments for Mz.Invoke, and serves both the
        // provider's answer and the failure below.
        void Answer(bool loaded, byte[]? bytes) => Mz.Invoke(() => onDone?.Invoke(loaded, bytes), "LoadFromCloud");

        if (!Tell(platform => platform.LoadFromCloud(Answer), "LoadFromCloud"))
            Answer(loaded: false, bytes: null);
    }

    /// <summary>No board shows a score that the game cannot give.</summary>
    private static bool IsPlausible(string leaderboardKey, long score) => leaderboardKey switch
    {
        "best_floor"    => score <= HighestFloor,
        "fastest_win"   => score >= ShortestWinMs,
        "highest_gloom" => score <= HighestGloom,
        _               => true,
    };

    private void OnSignInResult(bool succeeded)
    {
        // The list is swapped and the flag cleared before any callback runs. One that calls SignIn
        // again thus starts a new attempt and adds to the new list, not to the one in the loop
        // below.
        var waiting = m_PendingCallbacks;
        m_PendingCallbacks = [];
        m_SigningIn = false;
        // Listeners of SignedIn hear of it before the waiting callbacks do. A failed attempt
        // leaves m_WasSignedIn alone, so a later success still raises the event.
        if (succeeded && !m_WasSignedIn)
        {
            m_WasSignedIn = true;
            Mz.Invoke(SignedIn, "Platform.SignedIn");
        }

        foreach (var callback in waiting)
            Mz.Invoke(callback, succeeded, "SignIn callback");
    }

    private void WhenSignedIn(Action<IPlatformService> show, string what)
    {
        if (IsSignedIn)
        {
            Tell(show, what);
            return;
        }

        // This sign-in is not silent, as the player asked to see something. If it fails, nothing
        // is shown.
        SignIn(silent: false, succeeded =>
        {
            if (succeeded)
                Tell(show, what);
        });
    }

    /// <summary>Answers false without a provider, and when the call fails.</summary>
    private bool Tell(Action<IPlatformService> call, string what)
    {
        try
        {
            if (Inner is null)
                return false;

            call(Inner);
            return true;
        }
        catch (Exception exception)
        {
            Log.Warning($"[Monetization] Platform {what} threw: {exception.Message}");
            return false;
        }
    }
}
