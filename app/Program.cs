/*
 * Leads from the command line to an exit code: it parses and checks the options, reads the script,
 * starts the host and runs it. The callback before each frame plays due input and ends the run at
 * the time limit. A StartException from any step is printed and gives its own code.
 */
using Veyldrift.Core;
using Veyldrift.Launcher;
using Veyldrift.Net;

// Declared outside the try for the catch to see. It stays null if Parse throws, and then no
// message box appears.
StartOptions? options = null;
try
{
    options = StartOptions.Parse(args);
    if (options.WantsHelp)
    {
        Console.WriteLine(StartOptions.Usage);
        return (int)ExitCode.Success;
    }

    options.CheckFolders();
    var script = options.InputFile is null ? null : InputScript.Load(options.InputFile);

    using var host = new Host(options.Host);
    host.Start(Startup.Stages);
    if (options.Online is not null)
        OnlineServer.Use(options.Online);

    double firstFrameAt = Clock.ProcessTime;
    host.Run(beforeFrame: () =>
    {
        double seconds = Clock.ProcessTime - firstFrameAt;
        script?.PlayUntil(seconds);
        // Without --seconds the limit is null, and a comparison with null is false.
        if (seconds >= options.Seconds)
            App.Quit();
    });

    if (options.PictureFile is not null)
        Graphics.SavePicture(options.PictureFile);
    return (int)ExitCode.Success;
}
catch (StartException failure)
{
    Console.Error.WriteLine(failure.Message);
    if (options is { IsUnattended: false })
        failure.ShowMessageBox(StartOptions.GameName);
    return (int)failure.Code;
}
