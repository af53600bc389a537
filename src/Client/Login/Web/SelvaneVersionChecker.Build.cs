using System.Globalization;

namespace Qel;

// The number by which the web site compares builds: 1.2.3 is 10203.
public sealed partial class SelvaneVersionChecker
{
    static int? stampedBuild;

    /// <summary>The stamp that the build has left, such as "1.2 (7)"; empty when there is none.</summary>
    public static string BuildStamp => Resources.Load<string>("UI/QelBuildStamp")?.Trim() ?? "";

    /// <summary>The stamp's number takes the place of a third part that the version leaves at 0.</summary>
    public static int ClientBuild
    {
        get
        {
            var number = BuildNumber(Engine.Options.Version);
            return number >= 1 && number % 100 == 0 && StampedBuild <= 99 ? number + StampedBuild : number;
        }
    }

    /// <summary>The number in the stamp's brackets; 0 without one.</summary>
    public static int StampedBuild => stampedBuild ??=
        BuildStamp.Split('(', 2) is [_, var rest] && rest.Split(')', 2) is [var digits, _]
        && int.TryParse(digits, CultureInfo.InvariantCulture, out var number) ? Math.Max(0, number) : 0;

    /// <summary>Reads up to three numbers with dots between, from wherever they begin. One large number alone is a build number already.</summary>
    public static int BuildNumber(string? version)
    {
        const int longest = 99_999;
        Span<int> parts = [0, 0, 0];
        var index = 0;
        var hasDigit = false;
        foreach (var sign in version ?? "")
        {
            if (char.IsAsciiDigit(sign))
            {
                if (parts[index] <= longest) parts[index] = parts[index] * 10 + (sign - '0');
                hasDigit = true;
            }
            else if (sign == '.' && index < parts.Length - 1) index++;
            else if (sign == '.' || hasDigit) break;
        }
        return index == 0 && parts[0] >= 1000 ? parts[0] : parts[0] * 10_000 + parts[1] * 100 + parts[2];
    }
}
