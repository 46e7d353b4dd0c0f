namespace Veyldrift.Contracts;

/// <summary>News of what one hero has done. It names the hero, since two may play and their news must not be mixed up.</summary>
public interface IHeroEvent
{
    /// <summary>None where there is no hero in the world, as when a chest is opened in a menu.</summary>
    IPlayer? Player { get; }
}
