using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.Net;

namespace Veyldrift.Contracts;

/// <summary>
/// Who plays, and whose doing it is what happens now. Inside an <see cref="Act(Member)"/> scope that player acts: <see cref="Acting"/> and the
/// services answer for them, so no other code has to hand a player around. Whoever means somebody else says so: <see cref="Own"/>,
/// <see cref="Friend"/>, <see cref="Each"/> or the <see cref="Nearest"/>.
/// </summary>
public static partial class Party
{
    public const int MostMembers = 2;

    private static readonly Member[] s_Members =
    [
        new(0, new Color(1f, 0.72f, 0.3f)),
        new(1, new Color(0.4f, 0.88f, 1f)),
    ];

    private static Member s_Acting = Own;
    private static int s_Turns;

    /// <summary>Whoever this device belongs to, with its profile and its settings: the host, and on an online guest's device the guest.</summary>
    public static Member Own => s_Members[0];

    /// <summary>Who has joined them here, with a pad or online. An online guest's game knows of nobody else.</summary>
    public static Member Friend => s_Members[1];

    /// <summary>Both places, whether anybody plays there or not.</summary>
    public static ReadOnlySpan<Member> Members => s_Members;

    /// <summary>Runs through all who play, and lets each of them act in their turn: for what they get, pay or are told.</summary>
    public static TurnsOfAll Each => default;

    /// <summary>All heroes who stand, for what only looks at them or hurts them. Nobody acts.</summary>
    public static StandingHeroes Standing => default;

    /// <summary>Where all who play are: act, floor, biome, difficulty. None between runs, nor on an online guest's device.</summary>
    public static ISharedRun? Run => Own.Run;

    /// <summary>A hero counts even while down.</summary>
    public static bool IsPair => Friend.Hero.Exists();

    /// <summary>
    /// Whose doing it is. Alone, it is always the one who plays. In a pair somebody has to act, or the question has no answer: that is an
    /// error, and <see cref="Own"/> stands in.
    /// </summary>
    public static Member Acting
    {
        get
        {
            if (s_Turns == 0 && IsPair)
                UnnamedPlayer.Report();
            return s_Acting;
        }
    }

    /// <summary>Something is done by or for one of the players, and not just by the game, as when a room pays.</summary>
    public static bool IsAnyoneActing => s_Turns > 0;

    /// <summary>An online guest acts, whose profile, bag and screen are on another device.</summary>
    public static bool IsGuestActing => Friend is { IsActing: true, IsOnline: true };

    /// <summary>
    /// Who keeps the keys, shards and gems that the acting player finds: two at one device have them together, and an online guest has its own.
    /// Gold and gear are each player's.
    /// </summary>
    public static Member Keeper => IsGuestActing ? Friend : Own;

    /// <summary>Somebody plays there, whose hero may just be about to be made anew.</summary>
    private static bool IsFriendSeated => Friend.Run is not null || IsPair;

    public static bool IsActing(Member member) => s_Acting == member;

    public static bool TryGetActingService(Type type, [NotNullWhen(true)] out object? service) => s_Acting.TryGetService(type, out service);

    public static bool IsFriend([NotNullWhen(true)] IPlayer? hero) => hero.Exists() && ReferenceEquals(hero, Friend.Hero);

    /// <summary>The hero of an online guest, whose profile is on another device.</summary>
    public static bool IsGuest([NotNullWhen(true)] IPlayer? hero) => Friend.IsOnline && IsFriend(hero);

    /// <summary>Whoever plays the hero.</summary>
    public static Member Of(IPlayer? hero) => IsFriend(hero) ? Friend : Own;

    /// <summary>Whom a view asks. What asks both is the host's.</summary>
    public static Member Of(Asked asked) => asked == Asked.Friend ? Friend : Own;

    /// <summary>Whose hero has this body; none for anybody else's.</summary>
    public static Member? WhoseIs(IDamageable? body)
    {
        foreach (var member in s_Members)
        {
            if (member.Hero.OrNone() is { } hero && ReferenceEquals(hero.Health, body))
                return member;
        }

        return null;
    }

    /// <summary>The other hero; none for a hero who plays alone.</summary>
    public static IPlayer? OtherThan(IPlayer? hero) => IsFriend(hero) ? Own.Hero : Friend.Hero;

    /// <summary>Lets the player act until the scope is disposed. For a friend who has left, the host does.</summary>
    public static Turn Act(Member member)
    {
        var turn = new Turn(s_Acting);
        s_Acting = member == Friend && !IsFriendSeated ? Own : member;
        s_Turns++;
        return turn;
    }

    /// <summary>Lets the player of a hero act who does something right now. Nobody stands for the host.</summary>
    public static Turn Act(IPlayer? hero) => Act(Of(hero));

    /// <summary>
    /// For news of this device's profile, whichever hero has brought them about: until the scope is disposed its owner acts, and the online
    /// guest hears nothing of it.
    /// </summary>
    public static UnheardTurn ActUnheard() => new(Act(Own), NetHooks.Silence());

    /// <summary>Makes a callback run in the turn of whoever acts now, so that an answer reaches the player who was asked.</summary>
    [return: NotNullIfNotNull(nameof(action))]
    public static Action? Wrap(Action? action)
    {
        if (action is null || !IsAnyoneActing)
            return action;

        var asked = s_Acting;
        return () =>
        {
            using (Act(asked))
                action();
        };
    }

    /// <inheritdoc cref="Wrap(Action?)"/>
    [return: NotNullIfNotNull(nameof(action))]
    public static Action<T>? Wrap<T>(Action<T>? action)
    {
        if (action is null || !IsAnyoneActing)
            return action;

        var asked = s_Acting;
        return answer =>
        {
            using (Act(asked))
                action(answer);
        };
    }
}
