using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

internal static class Delay
{
    /// <summary>Does it after so many seconds of game time, but not if the hero, where one is given, is dead by then.</summary>
    public static void Run(float seconds, Action action, IPlayer? hero = null)
    {
        bool needsHero = hero.Exists();
        AbilityRunner.Begin(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Seconds(seconds);
            if (!needsHero || PlayerUtil.Alive(hero))
                action();
        }
    }
}
