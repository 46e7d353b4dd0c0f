using Veyldrift.Playtest;

if (args is [] or ["--help"])
{
    Console.WriteLine(PlayOptions.Usage);
    return 0;
}

PlayOptions options;
try
{
    options = PlayOptions.Parse(args);
}
catch (FormatException failure)
{
    Console.Error.WriteLine($"{failure.Message}\n{PlayOptions.Usage}");
    return 2;
}

using var session = new Session(options);
string summary = options.Command switch
{
    "career" => new CareerPlay(session, options).Play(),
    "monkey" => new MonkeyPlay(session, options).Play(),
    _        => new RunPlay(session, options).Play(),
};

session.Findings.Print();
Console.WriteLine($"{summary}: {session.Findings.Count} findings");
return session.Findings.Count == 0 ? 0 : 1;
