/*
 * Keeps one game of ours on the server's list: enters it, sends heartbeats, passes on whether it
 * is full, and enters it again when the server no longer knows it. The outer class calls Create
 * once, then Tick every frame, and End last. The requests are not awaited by their callers, so Id
 * and m_IsEnded may change during any await, and code after one checks them before it acts on the
 * entry. s_IsFull and s_Leftover belong to the outer class and outlive a single entry.
 */
namespace Veyldrift.Net;

public static partial class OnlineLobby
{
    /// <summary>
    /// One entry of ours, from the first question to its end. What is asked of the server overlaps, so each answer first looks whether it
    /// still matters.
    /// </summary>
    private sealed class Listing(string? name, string? password, string? hostName, string? code)
    {
        private const double BeatSeconds = 15;
        private const double FailedBeatSeconds = 3;
        private const double FirstPauseSeconds = 5;
        private const double LongestPauseSeconds = 60;

        private string m_Code = code ?? "";
        private double m_NextBeat;

        /// <summary>When to try again; none while a try is under way or nothing has failed.</summary>
        private double? m_NextTry;
        private double m_PauseSeconds = FirstPauseSeconds;

        /// <summary>What the list was last told.</summary>
        private bool m_ToldFull;

        /// <summary>The list has forgotten our game, which is to stand there again once it has room for a guest.</summary>
        private bool m_IsForgotten;
        private bool m_IsEnded;

        /// <summary>The list's name for it; none while it does not stand there.</summary>
        public string? Id { get; private set; }

        /// <summary>The text key that tells why it could not be listed.</summary>
        public string? Error { get; private set; }

        public async void Create()
        {
            // Cleared before the first await, or Tick would start another try on the next frame.
            m_NextTry = null;
            try
            {
                await OnlineRelay.SignIn();
                if (s_Leftover is { } leftover)
                {
                    // Emptied first, because Delete fills it again if the server is still
                    // unreachable. Delete swallows its failures, so a leftover does not keep the
                    // new game from being listed.
                    s_Leftover = null;
                    await Delete(leftover);
                }

                string title = CleanName(name) ?? hostName ?? NamelessGame;
                bool hasPassword = !string.IsNullOrEmpty(password);
                string id = await OnlineServer.ListGameAsync(title, hasPassword ? ServersPassword(password) : null, VersionKey, hostName ?? "", m_Code);
                // End had no Id to delete while this request was under way, so the new entry is
                // taken off here.
                if (m_IsEnded)
                {
                    await Delete(id);
                    return;
                }

                Id = id;
                Error = null;
                m_PauseSeconds = FirstPauseSeconds;
                // Reset for the new entry, so that the TellFull below sends a lock only if the
                // game is full by now.
                m_ToldFull = false;
                m_NextBeat = Clock.ProcessTime + BeatSeconds;
                Log.Info($"[Net] Listed \"{title}\"{(hasPassword ? " (password)" : "")}.");
                TellFull();
            }
            catch (Exception failure)
            {
                Log.Warning($"[Net] Lobby create failed: {failure.GetType().Name}: {failure.Message}");
                Error = FailedKey;
                m_NextTry = Clock.ProcessTime + m_PauseSeconds;
                // Failures in a row wait 5, 10, 20, 40 and then 60 seconds; a success starts again
                // at 5.
                m_PauseSeconds = Math.Min(2 * m_PauseSeconds, LongestPauseSeconds);
            }
        }

        public void Retry()
        {
            if (m_NextTry is null)
                return;

            Error = null;
            Create();
        }

        /// <summary>
        /// Needs a listed game, which Open checks first. The code is stored before the request, so
        /// a new listing carries it even if the request fails.
        /// </summary>
        public async void ChangeCode(string? newCode)
        {
            string id = Id!;
            m_Code = newCode ?? "";
            try
            {
                await OnlineServer.ChangeCodeAsync(id, m_Code);
            }
            catch (Exception failure)
            {
                Log.Warning($"[Net] Lobby code update: {failure.Message}");
                LoseIfForgotten(id, failure);
            }
        }

        public void Tick()
        {
            // False while m_NextTry is null. A try that falls due while the game is full waits
            // until there is room.
            if (Clock.ProcessTime >= m_NextTry && !m_IsEnded && !s_IsFull)
                Create();
            if (Id is null || Clock.ProcessTime < m_NextBeat)
                return;

            m_NextBeat = Clock.ProcessTime + BeatSeconds;
            Beat(Id);
        }

        public async void TellFull()
        {
            if (Id is not { } id)
            {
                if (!s_IsFull && m_IsForgotten)
                    Relist();
                return;
            }

            bool isFull = s_IsFull;
            if (isFull == m_ToldFull)
                return;

            // Set before the await, so a repeated call does not send the same thing twice. A
            // failure turns it back, unless another entry has taken the place of this one.
            m_ToldFull = isFull;
            if (!await Try(OnlineServer.LockGameAsync(id, isFull), "lock") && id == Id)
                m_ToldFull = !isFull;
        }

        public async void End()
        {
            string? id = Id;
            // Cleared before the await: beats stop at once, and late failures no longer match.
            Id = null;
            m_IsForgotten = false;
            m_IsEnded = true;
            if (id is not null)
                await Delete(id);
        }

        private async void Beat(string id)
        {
            try
            {
                await OnlineServer.KeepGameAsync(id);
            }
            catch (Exception failure)
            {
                var reason = (failure as OnlineException)?.Reason;
                string kind = reason is null ? $": {failure.GetType().Name}" : $" ({reason})";
                Log.Warning($"[Net] Lobby heartbeat failed{kind}: {failure.Message}");
                // Replaces the 15 seconds that Tick has set, so the next beat comes sooner.
                m_NextBeat = Clock.ProcessTime + FailedBeatSeconds;
                LoseIfForgotten(id, failure);
            }
        }

        private void LoseIfForgotten(string id, Exception failure)
        {
            // When a beat and a code change both report the game unknown, the first clears Id and
            // the second stops here, so it is listed again only once.
            if (id != Id || failure is not OnlineException { Reason: ServerReason.UnknownGame })
                return;

            Id = null;
            m_IsForgotten = true;
            // When full, m_IsForgotten stays set until TellFull finds room.
            if (!s_IsFull)
                Relist();
        }

        private void Relist()
        {
            m_IsForgotten = false;
            Log.Info("[Net] Lobby lost our listing: listing again.");
            Create();
        }
    }
}
