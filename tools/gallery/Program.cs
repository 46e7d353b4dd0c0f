/*
 * Lists the marked scenes, plays one in a window, or steps one without drawing until it is ready
 * and saves its picture. The exit code is 0 on success, 1 if the wait runs out and 2 for an
 * unknown scene.
 */
using System.Reflection;
using Veyldrift.Core;
using Veyldrift.Gallery;

// Of play, which passes faster while nothing is drawn.
const double LongestWait = 120;
const double FrameSeconds = 1.0 / 60;

var scenes = (
    from type in typeof(SceneAttribute).Assembly.GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
    let mark = method.GetCustomAttribute<SceneAttribute>()
    where mark != null
    orderby mark.Name
    select (Mark: mark, Build: method)).ToList();

if (args is [] or ["list"])
{
    scenes.ForEach(entry => Console.WriteLine($"{entry.Mark.Name,-24}{entry.Mark.Description}"));
    return 0;
}

// Without a match Find gives the default tuple, whose mark is null.
var (scene, build) = scenes.Find(entry => entry.Mark.Name == args[0]);
if (scene is null)
{
    Console.Error.WriteLine($"There is no scene '{args[0]}'. Use: list | NAME [FILE] [--size WxH] [--time S] [--guest 1]");
    return 2;
}

// Without a file the scene plays in its window until that is closed.
string? file = args.Length > 1 && !args[1].StartsWith("--") ? args[1] : null;
var options = new SceneOptions(args);
int[] size = [.. options.Text("size", scene.Size).Split('x').Select(int.Parse)];
string[]? fontFolders = options.Text("fonts", "") is { Length: > 0 } folder ? [folder] : null;

bool isPhone = options.Text("form", "") == "phone";
using var host = new Host(new HostOptions
{
    Title = scene.Name,
    Size = new(size[0], size[1]),
    Seed = 1,
    KeepsSize = true,
    FontFolders = fontFolders,
    IsPhoneForm = isPhone,
    MouseIsTouch = isPhone,
});
host.Start(new StartStages { Resets = Startup.Stages.Resets });
// Runs after the host has started. An exception of the scene comes through as itself, not wrapped
// by reflection.
object? built = build.Invoke(null, BindingFlags.DoNotWrapExceptions, null, build.GetParameters().Length == 0 ? null : [options], null);

if (file is null)
{
    host.Run();
    return 0;
}

var guest = options.Number("guest", 0) == 0 ? null : GuestMatch.Watch();

// Only a scene that returned a Func<bool> is waited for; any other result, or none, counts as
// ready at once.
if (!PlayWhile(() => built is Func<bool> isReady && !isReady()))
    return 1;

// At least one step, even for a time of 0; the default 0.1 seconds make 6.
host.Step(Math.Max(1, (int)Math.Round(options.Number("time", scene.Time) / FrameSeconds)), FrameSeconds, draws: false);
if (!PlayWhile(static () => FilmStrip.IsShooting))
    return 1;

guest.OrNone()?.Compare(host);
Graphics.SavePicture(file);
return 0;

bool PlayWhile(Func<bool> isUnfinished)
{
    // Counts played frames, not the clock: the limit is reached after about 120 * 60 = 7200 steps.
    // The question comes before each step, so what is already finished costs none.
    for (double waited = 0; isUnfinished(); waited += FrameSeconds)
    {
        if (waited > LongestWait)
        {
            Console.Error.WriteLine($"The scene was not ready after {LongestWait} seconds of play. What it logged above may say why.");
            return false;
        }

        host.Step(1, FrameSeconds, draws: false);
    }

    return true;
}
