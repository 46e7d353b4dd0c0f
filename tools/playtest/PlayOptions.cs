using System.Globalization;
using Veyldrift.Net;

namespace Veyldrift.Playtest;

internal sealed record PlayOptions
{
    public const string Usage = """
        run [--class ID] [--gloom N] [--acts N] [--sigils N]
                                                    from the title to the end of one run; with 0 acts, up to the town
        career [--runs N] [--local] [--close SECONDS]
                                                    run after run with one profile, and the town in between; it closes the game
                                                    now and then, or about so often, and finds what the saves have lost or doubled
        monkey                                      somebody who hammers on everything
        naive [--runs N] [--name KIND]              into every room of real floors, as somebody who knows nothing: runs on, hugs the
                                                    walls, turns back, flees into corners; what of it is unfair is a finding
        screens [--name NAME] [--language L] [--size WxH] [--text-size 0..3]
                                                    every screen and panel: what cannot be read, what neither mouse
                                                    nor pad gets to, and what a double click presses by mistake; and
                                                    a table of how many presses a pad needs for what each is opened for
        coop [--server] [--acts N] [--latency MS] [--loss P] [--speed N] [--kill SECONDS] [--close SECONDS]
                                                    two games on this machine, each with its own player, by the wall clock;
                                                    they find each other on the network, or through a server. The guest's game
                                                    may be killed so often, and the host's closed and continued about so often
        coop --local [--acts N] [--wild] [--weak host|friend] [--leaves town|fight|screen|door|fallen|alone] [--close SECONDS]
                                                    a friend with a second pad plays along, and may leave at that moment
        hand [--name NAME] [--live] [--phone] [--size WxH]
                                                    by typed commands: keys, mouse, fingers, two pads, pictures; "help" lists them.
                                                    With a name, other shells play it by: say NAME "COMMAND; COMMAND"
        events [--name KIND]                        every event room, with every choice, rich and poor, left, died in and quit
        parity [--name PART,PART] [--breaks] [--seat alone|friend|guest]
                                                    the same deeds by a player who is alone, a friend at the same device and an
                                                    online guest: what comes of them for whoever did them must be the same
        twice [--name PART,PART] [--seat keys|pad|friend|pair|online,...]
                                                    everything that heroes can use, pressed twice within a second, the second time
                                                    also by the other player: it must cost nothing that the first was not meant for
        kills --data FOLDER                         how many foes have fallen in the game of this folder; none is a finding
        All take: --seed N --minutes N --fps N --device pad|mouse --strong --data FOLDER --pictures FOLDER --tell --map SECONDS
                  --seen FILE, which adds up over many plays what they have met, and names the rest
                  --sounds FOLDER, which records what is to be heard; "sound -- heard FOLDER" tells what covers what
        """;

    private static readonly string[] s_Commands = ["run", "career", "monkey", "naive", "screens", "coop", "events", "parity", "twice", "hand", "kills"];

    public required string Command { get; init; }

    public int Seed { get; init; } = 1;

    /// <summary>Of game time; then the tester gives up.</summary>
    public float Minutes { get; init; } = 240f;

    public int FramesPerSecond { get; init; } = 60;

    /// <summary>Else keyboard and mouse.</summary>
    public bool UsesPad { get; init; }

    public string? ClassId { get; init; }

    public int Gloom { get; init; }

    /// <summary>Found before the run begins. Three open the gate to the secret act.</summary>
    public int Sigils { get; init; }

    public int Acts { get; init; } = int.MaxValue;

    public int Runs { get; init; } = 3;

    /// <summary>So much time passes, on average, until the game is closed and started again.</summary>
    public float? CloseSeconds { get; init; }

    /// <summary>The second player sits beside the first, with a pad.</summary>
    public bool IsLocal { get; init; }

    /// <summary>The friend hammers on its pad now and then.</summary>
    public bool IsWild { get; init; }

    /// <summary>Of two heroes, the one who is not <see cref="Strong"/>.</summary>
    public string? Weak { get; init; }

    /// <summary>When the friend has had enough; "alone" is when it is the only one who stands.</summary>
    public string? Leaves { get; init; }

    public string? Name { get; init; }

    public string Language { get; init; } = "en";

    public Vector2Int Size { get; init; } = new(1280, 720);

    /// <summary>The phone's form of the interface, for fingers.</summary>
    public bool IsPhone { get; init; }

    /// <summary>A step of the setting, from the smallest.</summary>
    public int TextSize { get; init; } = 1;

    /// <summary>The hero has health and damage enough to see the end.</summary>
    public bool Strong { get; init; }

    /// <summary>Prints the game's log and what the tester does.</summary>
    public bool Tells { get; init; }

    /// <summary>Prints the floor as the hero finds it at this second.</summary>
    public float? MapAt { get; init; }

    /// <summary>One way, in milliseconds.</summary>
    public float Latency { get; init; }

    /// <summary>How much of what is sent is lost, in percent.</summary>
    public float Loss { get; init; }

    /// <summary>So often the guest's game is killed and started again.</summary>
    public float? KillSeconds { get; init; }

    /// <summary>Of two games that share the wall clock.</summary>
    public float Speed { get; init; } = 1f;

    /// <summary>The two play through a server that is started for them, as over the internet.</summary>
    public bool NeedsServer { get; init; }

    /// <summary>Where that server is, as the first process tells the two players.</summary>
    public OnlineAddress? Online { get; init; }

    /// <summary>Which of two players this is, as the first process tells the two that it starts.</summary>
    public string? Role { get; init; }

    /// <summary>The name under which the host's game is found.</summary>
    public string HostName { get; init; } = "";

    /// <summary>The game goes on by the wall clock while nobody types, as another player's game needs it.</summary>
    public bool IsLive { get; init; }

    /// <summary>The only seat from which deeds are compared.</summary>
    public string? Seat { get; init; }

    /// <summary>After each deed the friend drops out and comes back, and the host closes the game and continues.</summary>
    public bool Breaks { get; init; }

    public string? DataFolder { get; init; }

    /// <summary>Where plays add up what they have met.</summary>
    public string? SeenFile { get; init; }

    public string? PictureFolder { get; init; }

    /// <summary>For a record of all sounds, up to the first restart.</summary>
    public string? SoundFolder { get; init; }

    public bool HasWindow { get => field || PictureFolder is not null; init; }

    /// <summary>For one of several games that all begin with a new profile: it gets a folder of its own within the one that was asked for.</summary>
    public PlayOptions ForNewGame() => DataFolder is not { } all ? this : this with
    {
        DataFolder = Enumerable.Range(1, int.MaxValue).Select(number => Path.Combine(all, $"{number}")).First(static folder => !Directory.Exists(folder)),
    };

    public static PlayOptions Parse(string[] words)
    {
        if (!s_Commands.Contains(words[0]))
            throw new FormatException($"There is no command '{words[0]}'.");

        var options = new PlayOptions { Command = words[0] };
        var rest = new Queue<string>(words.Skip(1));
        while (rest.TryDequeue(out string? name))
            options = options.With(name, () => rest.TryDequeue(out string? value) ? value : throw new FormatException($"{name} needs a value."));
        return options;
    }

    private static T Number<T>(string text) where T : IParsable<T> => T.Parse(text, CultureInfo.InvariantCulture);

    private static Vector2Int SizeOf(string text) =>
        text.Split('x') is [var width, var height] ? new(Number<int>(width), Number<int>(height)) : throw new FormatException($"{text} is no size.");

    private PlayOptions With(string name, Func<string> value) => name switch
    {
        "--seed"     => this with { Seed = Number<int>(value()) },
        "--minutes"  => this with { Minutes = Number<float>(value()) },
        "--fps"      => this with { FramesPerSecond = Number<int>(value()) },
        "--device"   => this with { UsesPad = value() == "pad" },
        "--class"    => this with { ClassId = value() },
        "--gloom"    => this with { Gloom = Number<int>(value()) },
        "--sigils"   => this with { Sigils = Number<int>(value()) },
        "--acts"     => this with { Acts = Number<int>(value()) },
        "--runs"     => this with { Runs = Number<int>(value()) },
        "--close"    => this with { CloseSeconds = Number<float>(value()) },
        "--name"     => this with { Name = value() },
        "--language" => this with { Language = value() },
        "--size"     => this with { Size = SizeOf(value()) },
        "--phone"    => this with { IsPhone = true },
        "--text-size" => this with { TextSize = Number<int>(value()) },
        "--latency"  => this with { Latency = Number<float>(value()) },
        "--loss"     => this with { Loss = Number<float>(value()) },
        "--kill"     => this with { KillSeconds = Number<float>(value()) },
        "--speed"    => this with { Speed = Number<float>(value()) },
        "--server"   => this with { NeedsServer = true },
        "--online"   => this with { Online = OnlineAddress.TryParse(value(), out var address, out string error) ? address : throw new FormatException(error) },
        "--role"     => this with { Role = value() },
        "--host-name" => this with { HostName = value() },
        "--wild"     => this with { IsWild = true },
        "--weak"     => this with { Weak = value() },
        "--leaves"   => this with { Leaves = value() },
        "--live"     => this with { IsLive = true },
        "--seat"     => this with { Seat = value() },
        "--breaks"   => this with { Breaks = true },
        "--local"    => this with { IsLocal = true },
        "--strong"   => this with { Strong = true },
        "--tell"     => this with { Tells = true },
        "--seen"     => this with { SeenFile = value() },
        "--sounds"   => this with { SoundFolder = value() },
        "--map"      => this with { MapAt = Number<float>(value()) },
        "--data"     => this with { DataFolder = value() },
        "--pictures" => this with { PictureFolder = value() },
        _            => throw new FormatException($"There is no option '{name}'."),
    };
}
