using System.Diagnostics.CodeAnalysis;
using Veyldrift.Localization;

namespace Veyldrift.Contracts;

/// <summary>
/// One of the two players of a <see cref="Party"/>, with all that is theirs. Their hero may be made anew while a question is open, so what
/// waits for an answer keeps the member.
/// </summary>
public sealed class Member(int index, Color color)
{
    private static readonly Guard s_Guard = new("Party");

    private readonly Dictionary<Type, object> m_Services = [];

    private IPlayer? m_Hero;
    private RunState? m_Run;

    /// <summary>0 or 1, for what is kept for each of the two.</summary>
    public int Index => index;

    /// <summary>In which everything is drawn that belongs to this player.</summary>
    public Color Color => color;

    /// <summary>None while nobody plays.</summary>
    public IPlayer? Hero { get => m_Hero.OrNone(); set => m_Hero = value; }

    /// <summary>None while the hero is down.</summary>
    public IPlayer? LivingHero
    {
        get
        {
            try
            {
                return Hero.OrNone() is { IsAlive: true } hero ? hero : null;
            }
            catch (Exception exception)
            {
                s_Guard.LogOnce(exception, "A hero that cannot say whether it lives");
                return null;
            }
        }
    }

    /// <summary>
    /// What the player has in the run: gold, keys, boons and weapons. None between runs, and on an online guest's device, where a
    /// <see cref="RunRef"/> shows it.
    /// </summary>
    public RunState? Run => this == Party.Own ? GameServices.Get<IRunService>() is { InRun: true } runs ? runs.HostRun : null : m_Run;

    /// <summary>The hero is down, but the run goes on while the friend can still help.</summary>
    public bool AwaitsHelp { get; set; }

    /// <summary>Plays on another device.</summary>
    public bool IsOnline { get; set; }

    /// <summary>As an online player calls itself.</summary>
    public string? Name { get; set; }

    /// <summary>What has come to an online player's own profile that comes once for each.</summary>
    public IReadOnlyCollection<string> Marks { get; set; } = [];

    /// <summary>What the player is called on the screen.</summary>
    public string Label => Name ?? Loc.T(this == Party.Own ? "ui.coop.p1" : "ui.coop.p2");

    /// <summary>The screen of an online player, while their game is joined; none for whoever looks at this one.</summary>
    public IGuestUI? Screen { get; set; }

    /// <summary>What happens now is this player's doing, or for them.</summary>
    public bool IsActing => Party.IsActing(this);

    /// <summary>Gives the player a service of their own in place of the shared one; none takes it away again.</summary>
    public void Serve<T>(T? service) where T : class
    {
        if (service is null)
            m_Services.Remove(typeof(T));
        else
            m_Services[typeof(T)] = service;
    }

    public T? Service<T>() where T : class => (T?)m_Services.GetValueOrDefault(typeof(T));

    internal bool TryGetService(Type type, [NotNullWhen(true)] out object? service) => m_Services.TryGetValue(type, out service);

    internal void Take(RunState? run) => m_Run = run;

    internal void Reset()
    {
        m_Services.Clear();
        m_Run = null;
        Hero = null;
        AwaitsHelp = false;
        IsOnline = false;
        Name = null;
        Marks = [];
        Screen = null;
    }
}
