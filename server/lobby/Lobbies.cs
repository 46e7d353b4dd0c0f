using System.Security.Cryptography;
using Microsoft.AspNetCore.Identity;
using Microsoft.Extensions.Options;

namespace Veyldrift.Server;

/// <summary>The list of open games.</summary>
internal sealed class Lobbies(ServerSettings settings, Origins origins, Rooms rooms, TimeProvider time)
{
    private const int MostListed = 30;
    private const int IdDigits = 20;

    // The hashes live no longer than the game is open, and whoever tries a password waits for it.
    private const int HashRounds = 10_000;

    private static readonly TimeSpan s_Forgotten = TimeSpan.FromSeconds(45);
    private static readonly TimeSpan s_Visit = TimeSpan.FromSeconds(10);

    private readonly Lock m_Lock = new();
    private readonly PasswordHasher<string> m_Hasher = new(Options.Create(new PasswordHasherOptions { IterationCount = HashRounds }));
    private readonly List<Lobby> m_Lobbies = [];

    public string Create(string owner, Origin origin, NewLobby wanted)
    {
        CheckTexts(wanted.Name, wanted.Ver, wanted.Host, wanted.Code, wanted.Password ?? "");
        if (wanted.Name == "" || wanted.Password == "")
            throw new RefusedException(ServerReason.BadField);

        string id = RandomNumberGenerator.GetHexString(IdDigits, lowercase: true);
        var lobby = new Lobby
        {
            Id = id,
            Owner = owner,
            Origin = origin,
            Name = wanted.Name,
            Version = wanted.Ver,
            Host = wanted.Host,
            Code = wanted.Code,
            PasswordHash = wanted.Password is null ? null : m_Hasher.HashPassword(id, wanted.Password),
            LastHeard = time.GetTimestamp(),
        };

        lock (m_Lock)
        {
            Forget();
            if (m_Lobbies.Count >= settings.Limits.Lobbies)
                m_Lobbies.Remove(origins.MakeRoom(m_Lobbies, "games on the list"));
            m_Lobbies.Add(lobby);
        }

        return id;
    }

    /// <summary>
    /// The newest of each address, then all others, so that nobody can hide the games of others behind many of his own. Where there are too
    /// many, each player sees others of them. Without full ones, without those that nobody could join, and without the player's own.
    /// </summary>
    public List<ListedLobby> List(string player, string version)
    {
        lock (m_Lock)
        {
            Forget();
            return
            [
                .. Enumerable.Reverse(m_Lobbies)
                    .Where(lobby => lobby.Version == version && lobby.Owner != player && !lobby.IsLocked && IsHosted(lobby) && !IsTaken(lobby, player))
                    .Select(static (lobby, age) => (Lobby: lobby, Age: age))
                    .GroupBy(static it => it.Lobby.Origin)
                    .SelectMany(static group => group.Select(static (it, place) => (it.Lobby, it.Age, Place: place)))
                    .OrderBy(static it => it.Place).ThenBy(it => HashCode.Combine(it.Lobby.Id, player))
                    .Take(MostListed)
                    .OrderBy(static it => it.Place).ThenBy(static it => it.Age)
                    .Select(static it => Describe(it.Lobby)),
            ];
        }
    }

    public void Change(string id, string owner, LobbyChange change)
    {
        CheckTexts(change.Code ?? "");
        Use(id, owner, lobby =>
        {
            lobby.Code = change.Code ?? lobby.Code;
            lobby.IsLocked = change.Locked ?? lobby.IsLocked;
        });
    }

    public void Keep(string id, string owner) => Use(id, owner, lobby => lobby.LastHeard = time.GetTimestamp());

    public void Delete(string id, string owner) => Use(id, owner, lobby => m_Lobbies.Remove(lobby));

    /// <summary>Lets a player in, and gives the code.</summary>
    public string Enter(string id, string player, Origin origin, string password)
    {
        CheckTexts(password);
        var lobby = Open(id, player);
        if (!TriesOf(lobby, origin).TryTake())
            throw new RefusedException(ServerReason.ListTooOften);

        // It takes a while, and the list must not stand still for it.
        if (lobby.PasswordHash is { } hash && m_Hasher.VerifyHashedPassword(id, hash, password) == PasswordVerificationResult.Failed)
            throw new RefusedException(ServerReason.WrongPassword);

        lock (m_Lock)
        {
            lobby = Open(id, player);

            // Whoever knows the password is about to join. Anybody can enter without one, and must not hide the game from others.
            if (lobby.PasswordHash is not null)
                lobby.Guest = (player, time.GetTimestamp() + Ticks(s_Visit));
            return lobby.Code;
        }
    }

    public void Leave(string id, string player, string leaver)
    {
        lock (m_Lock)
        {
            if (player != leaver || Find(id) is not { Guest: { } guest } lobby || guest.Player != player)
                throw new RefusedException(ServerReason.UnknownGame);

            lobby.Guest = null;
        }
    }

    private static ListedLobby Describe(Lobby lobby)
    {
        bool hasPassword = lobby.PasswordHash is not null;
        return new(lobby.Id, lobby.Name, lobby.Host, hasPassword ? null : lobby.Code, hasPassword);
    }

    private static void CheckTexts(params ReadOnlySpan<string> texts)
    {
        foreach (string text in texts)
        {
            if (text.Length > ServerLimits.TextLetters)
                throw new RefusedException(ServerReason.BadField);
        }
    }

    private long Ticks(TimeSpan span) => (long)(span.TotalSeconds * time.TimestampFrequency);

    private void Forget() => m_Lobbies.RemoveAll(lobby => time.GetElapsedTime(lobby.LastHeard) >= s_Forgotten);

    private Lobby? Find(string id)
    {
        Forget();
        return m_Lobbies.Find(lobby => lobby.Id == id);
    }

    private Allowance TriesOf(Lobby lobby, Origin origin)
    {
        lock (m_Lock)
        {
            if (!lobby.Tries.TryGetValue(origin, out var tries))
                lobby.Tries.Add(origin, tries = new Allowance(settings.Limits.PasswordTries, settings.Limits.PasswordTries / 60.0, time));
            return tries;
        }
    }

    /// <summary>Whether the code leads to a game of whoever has listed it. Those of other servers are known only there.</summary>
    private bool IsHosted(Lobby lobby) => lobby.Code.StartsWith(settings.CodePrefix, StringComparison.Ordinal)
        ? rooms.IsHosted(lobby.Code, lobby.Owner, lobby.Origin)
        : Rooms.IsCode(lobby.Code);

    private bool IsTaken(Lobby lobby, string player) =>
        lobby.Guest is { } guest && guest.Player != player && time.GetTimestamp() < guest.Deadline;

    /// <summary>The lobby, if this player could enter now.</summary>
    private Lobby Open(string id, string player)
    {
        lock (m_Lock)
        {
            var lobby = Find(id) ?? throw new RefusedException(ServerReason.UnknownGame);
            if (lobby.IsLocked)
                throw new RefusedException(ServerReason.GameLocked);
            return IsTaken(lobby, player) ? throw new RefusedException(ServerReason.GameFull) : lobby;
        }
    }

    private void Use(string id, string owner, Action<Lobby> use)
    {
        lock (m_Lock)
        {
            if (Find(id) is not { } lobby || lobby.Owner != owner)
                throw new RefusedException(ServerReason.UnknownGame);

            use(lobby);
        }
    }
}
