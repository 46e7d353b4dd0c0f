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
    "run" => new RunPlay(session, options).Play(),
    _ => throw new InvalidOperationException(),
};

session.Findings.Print();
Console.WriteLine(summary);
return session.Findings.Count == 0 ? 0 : 1;
