namespace Veyldrift.Playtest;

/// <summary>Looks for one kind of fault while the game is played.</summary>
internal abstract class Watch(Session session) : IDisposable
{
    protected Session Session => session;

    protected Subscriptions Heard { get; } = new();

    /// <summary>After every frame.</summary>
    public virtual void Look() { }

    /// <summary>Once for each second of play, for what is dear to look at.</summary>
    public virtual void LookClosely() { }

    public void Dispose() => Heard.Clear();

    protected void Report(string what) => session.Findings.Add(what);
}
