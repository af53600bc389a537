// Measures frame times and allocations of heavy screens, and the protocol's throughput:
//   dotnet run -c Release --project bench [name of a measurement …]
// Each is found by its mark, [Measures("…")].
using System.Diagnostics;
using System.Reflection;
using Bench;

// What measures the game's own start is named by its place, since a search would count as a part of that.
if (args is [var place, .. var values] && place.Split('.') is [var owner, var part])
{
    Type.GetType($"{nameof(Bench)}.{owner}")!.GetMethod(part)!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, values, null);
    return;
}

var found = from type in typeof(MeasuresAttribute).Assembly.GetTypes()
            where type is { IsAbstract: true, IsSealed: true }
            from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
            let mark = method.GetCustomAttribute<MeasuresAttribute>()
            where mark is not null
            select (mark.What, mark.IsPart, Method: method);

if (args is [var name, .. var rest] && found.FirstOrDefault(one => one.What == name).Method is { } only && only.GetParameters().Length == rest.Length)
{
    only.Invoke(null, BindingFlags.DoNotWrapExceptions, null, rest, null);
    return;
}
var all = found.OrderBy(static one => one.What, StringComparer.Ordinal).ToArray();
if (args.Except(all.Select(one => one.What)).ToArray() is [_, ..] unknown)
{
    Console.WriteLine($"Nothing measures {string.Join(", ", unknown)}. There are: {string.Join(", ", all.Where(one => !one.IsPart).Select(one => one.What))}.");
    return;
}
// A process has room for one client.
foreach (var what in args.Length > 0 ? args : [.. all.Where(one => !one.IsPart).Select(one => one.What)])
{
    using var child = Process.Start(Environment.ProcessPath!, [what]);
    child.WaitForExit();
}
