/*
 * Checks the command line before its words take effect, and writes the help text. Check walks the
 * words as pairs of name and value, and TypeOf finds each name by reflection among the properties
 * of ServerSettings and ServerLimits. A property added there is thus an option at once. Nothing is
 * stored here: a bad word ends in a FormatException, which the program turns into exit code 2.
 */
using System.Globalization;
using System.Reflection;

namespace Veyldrift.Server;

/// <summary>The words behind the program's name. The framework would take a mistyped one without a word.</summary>
internal static class ServerOptions
{
    private const string LimitPrefix = "Limits:";

    // The framework's own, such as a certificate.
    private static readonly string[] s_OpenSections = ["Kestrel:", "Logging:"];

    /// <summary>
    /// The defaults and the list of limits are read from fresh instances, so they follow the code.
    /// The other options are written by hand: a new property of ServerSettings needs its own line
    /// here.
    /// </summary>
    public static string Usage => $"""
        Brings together players who cannot reach each other.

        Options:
          --Port N              of TCP and UDP, instead of {new ServerSettings().Port}
          --Data FOLDER         keep the certificate and the key of the sign-ins there, instead of
                                {new ServerSettings().Data}
          --RelayHost NAME      the public name or address, if players ask by another one
          --Proxy ADDRESS       believe this reverse proxy when it tells the players' addresses
          --CodePrefix LETTERS  how this server's codes begin
          --Limits:NAME N       another limit:
        {string.Join('\n', Limits.Select(static limit => $"      {limit.Name,-22} {limit.GetValue(new ServerLimits())}"))}
          --{Certificate.Section}:Path FILE
                                a certificate of your own, as PEM or PFX
          --{Certificate.Section}:KeyPath FILE
                                its key, if the PEM file does not hold it
          --{Certificate.Section}:Password WORD
                                opens the PFX, or the key
          --help                list these options
        """;

    /// <summary>
    /// Constants such as BodyBytes are fields, not properties, and so cannot be set as options.
    /// </summary>
    private static PropertyInfo[] Limits => typeof(ServerLimits).GetProperties();

    public static bool AsksForHelp(string[] arguments) => arguments.Any(static word => word is "--help" or "-h" or "-?" or "/?");

    /// <exception cref="FormatException">An option that does not exist, or lacks its value.</exception>
    public static void Check(string[] arguments)
    {
        var words = new Queue<string>(arguments);
        while (words.TryDequeue(out string? word))
        {
            // Splits at the first equals sign only, so a value may hold more of them: --Data=a=b
            // gives --Data and a=b.
            string[] parts = word.Split('=', 2);
            string name = parts[0];
            if (!name.StartsWith("--", StringComparison.Ordinal) || !Exists(name[2..]))
                throw new FormatException($"{name}: There is no such option. --help lists all.");

            // Without an equals sign the next word is used up as the value, so --Port 5000 and
            // --Port=5000 mean the same.
            string? value = parts.Length > 1 ? parts[1] : words.TryDequeue(out string? next) ? next : null;
            // In --Port --Data x the second word counts as an option, so --Port is reported
            // instead of taking --Data as its value.
            if (string.IsNullOrEmpty(value) || value.StartsWith("--", StringComparison.Ordinal))
                throw new FormatException($"{name}: Its value is missing.");
            CheckNumber(name, value);
        }
    }

    /// <summary>
    /// The bare name Limits is a property too, but holds the whole group, so it is refused. Names
    /// in the open sections pass whatever follows the colon.
    /// </summary>
    private static bool Exists(string name) =>
        (TypeOf(name) is { } type && type != typeof(ServerLimits)) ||
        s_OpenSections.Any(section => name.StartsWith(section, StringComparison.OrdinalIgnoreCase));

    private static void CheckNumber(string name, string value)
    {
        // Text options stop here, and so do the open sections, for which TypeOf gives null.
        if (TypeOf(name[2..]) != typeof(int))
            return;

        bool isLimit = name[2..].StartsWith(LimitPrefix, StringComparison.OrdinalIgnoreCase);
        // Limits start at 1, so --Limits:Lobbies 0 fails here. --Port -1 is a number and passes;
        // its range is the business of ServerSettings.Check.
        if (!int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) || (isLimit && number < 1))
            throw new FormatException($"{name}: '{value}' is not a number{(isLimit ? " from 1 on" : "")}.");
    }

    private static Type? TypeOf(string name)
    {
        bool isLimit = name.StartsWith(LimitPrefix, StringComparison.OrdinalIgnoreCase);
        var properties = isLimit ? Limits : typeof(ServerSettings).GetProperties();
        return Array.Find(properties, property => property.Name.Equals(isLimit ? name[LimitPrefix.Length..] : name, StringComparison.OrdinalIgnoreCase))
            ?.PropertyType;
    }
}
