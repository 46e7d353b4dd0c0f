/*
 * Finds the marked methods of this assembly by reflection, then lists them or runs those that the
 * first argument names. It returns 2 if no benchmark has that name, otherwise 0.
 */
using System.Globalization;
using System.Reflection;
using Veyldrift.Bench;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

// NonPublic is needed because the benchmarks are private methods.
var benchmarks = (
    from type in typeof(BenchmarkAttribute).Assembly.GetTypes()
    from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
    let mark = method.GetCustomAttribute<BenchmarkAttribute>()
    where mark != null
    orderby mark.Name
    select (mark.Name, mark.Description, Method: method)).ToList();

if (args is [] or ["list"])
{
    benchmarks.ForEach(benchmark => Console.WriteLine($"{benchmark.Name,-28}{benchmark.Description}"));
    return 0;
}

var chosen = benchmarks.FindAll(benchmark => args[0] == "all" || benchmark.Name == args[0]);
if (chosen.Count == 0)
{
    Console.Error.WriteLine($"There is no benchmark '{args[0]}'. Use: list | all | NAME [ARGUMENTS]");
    return 2;
}

// DoNotWrapExceptions lets a benchmark's own exception out unwrapped. "boss reach" passes
// ["reach"] on, and "all" alone an empty array.
foreach (var (_, _, method) in chosen)
    method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? null : [args[1..]], null);
return 0;
