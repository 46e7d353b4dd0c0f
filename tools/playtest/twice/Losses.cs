using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Meta;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>All that the players part with, counted as it goes. What comes in at the same time does not make up for it.</summary>
internal sealed class Losses
{
    // Of health, as a share. A little comes and goes by itself.
    private const double Least = 0.03;

    private static readonly string[] s_Currencies = ["gold", "gems", "shards"];

    private readonly List<PickupBase> m_Finds = [];
    private readonly Dictionary<string, double> m_Gone = [];
    private Dictionary<string, double> m_GoneByFirst = [];
    private Dictionary<string, double> m_Had;

    public Losses() => m_Had = Count();

    /// <summary>Call it after each frame.</summary>
    public void Look()
    {
        var has = Count();
        foreach (var (what, before) in m_Had)
        {
            double less = before - has.GetValueOrDefault(what);
            if (less > Least)
                m_Gone[what] = m_Gone.GetValueOrDefault(what) + less;
        }

        m_Had = has;
    }

    /// <summary>Call it before the second press. What has gone by then is the doing of the first.</summary>
    public void EndFirst() => m_GoneByFirst = new(m_Gone);

    /// <summary>The first press has cost nothing beyond that.</summary>
    public bool BeginLike(Losses usual) => !Compare(m_GoneByFirst, usual).Any();

    /// <summary>In words, what has gone beyond that.</summary>
    public string Beyond(Losses usual) => string.Join(", ", Compare(m_Gone, usual)
        .Select(static loss => loss.More == 1 ? loss.What : string.Create(CultureInfo.InvariantCulture, $"{loss.More:0.##} {loss.What}")));

    private static IEnumerable<(string What, double More)> Compare(Dictionary<string, double> gone, Losses usual) => gone
        .Select(loss => (What: loss.Key, More: loss.Value - usual.m_Gone.GetValueOrDefault(loss.Key))).Where(static loss => loss.More > Least);

    private Dictionary<string, double> Count()
    {
        var all = new Dictionary<string, double>();
        if ((GameServices.Get<IRunService>() as RunService).OrNone() is { HostRun: { } run, Phase: RunPhase.Playing or RunPhase.Choosing })
            all[$"floor {run.GlobalFloor}"] = 1;
        foreach (string currency in s_Currencies)
            all[$"{currency} at home"] = Profile.Get(currency);
        foreach (var member in Party.Each)
            Count(member, all);

        // What is swapped lies on the floor then, and can be taken up again.
        Scene.FindAll(m_Finds);
        foreach (var find in m_Finds.Where(static find => find.Live))
            Add(all, find is WeaponPickup { Weapon: { } weapon } ? weapon.Id : find is PotionPickup { Potion: { } potion } ? potion.Id : null);
        return all;
    }

    private static void Count(Member member, Dictionary<string, double> all)
    {
        if (member.Run is not { } seat || !member.Hero.Exists())
            return;

        string whose = member == Party.Own ? "" : " of the friend's";
        all[$"health{whose}"] = member.Hero.Health.Normalized;
        all[$"gold{whose}"] = seat.Gold;
        all[$"gems{whose}"] = seat.Gems;
        all[$"shards{whose}"] = seat.Shards;
        all[$"keys{whose}"] = seat.Keys;
        all[$"gear{whose}"] = seat.LootBag.Count;
        all[$"flasks{whose}"] = seat.FlaskCharges;
        all[$"freedom{whose} from curses"] = -seat.Curses.Count;
        foreach (string? thing in seat.WeaponIds.Append(seat.PotionId))
            Add(all, thing);
    }

    private static void Add(Dictionary<string, double> all, string? thing)
    {
        if (thing is not null)
            all[thing] = all.GetValueOrDefault(thing) + 1;
    }
}
