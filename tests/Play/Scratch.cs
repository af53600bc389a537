using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>
/// All temporary files of a test program lie in one folder, which goes when the program ends. Of one that was killed it goes when the next
/// one starts.
/// </summary>
static class Scratch
{
    const string Prefix = "qel-run-";

    [ModuleInitializer]
    internal static void Begin()
    {
        var common = Path.GetTempPath();
        foreach (var left in Directory.GetDirectories(common, $"{Prefix}*"))
            if (!IsInUse(left)) Remove(left);
        var own = Directory.CreateDirectory(Path.Combine(common, $"{Prefix}{Environment.ProcessId}")).FullName;
        Environment.SetEnvironmentVariable(OperatingSystem.IsWindows() ? "TMP" : "TMPDIR", own);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Remove(own);
    }

    static bool IsInUse(string folder)
    {
        if (!int.TryParse(Path.GetFileName(folder)[Prefix.Length..], CultureInfo.InvariantCulture, out var process)) return true;
        try
        {
            using (Process.GetProcessById(process)) return process != Environment.ProcessId;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    /// <summary>Removes what can be removed now; the rest goes with the program's own folder.</summary>
    public static void Remove(string folder)
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another program that starts just now has been quicker, or something in it is still open. Content that a game had begun to read
            // when it ended even makes its folder anew.
        }
    }
}
