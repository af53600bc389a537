namespace Selvane;

/// <summary>Up to the threshold, so many points of a stat count as one unit.</summary>
public readonly record struct StatThreshold(int threshold, int numPerPoint);

/// <summary>How a stat of the player scales the range, the cost or the cast time of abilities.</summary>
public sealed record StatBands(string Stat, IReadOnlyList<StatThreshold> Thresholds)
{
    public static StatBands None { get; } = new("", []);

    public static StatBands Read(ReplyReader reply) => new(
        reply.Need<string>("stat"),
        [.. reply.NeedRows("num").Select(i => new StatThreshold(reply.Need<int>($"def{i}T"), reply.Need<int>($"def{i}P")))]);

    /// <summary>The units that a value is worth. The last band has no end.</summary>
    public long Sum(int value)
    {
        var (sum, counted) = (0L, 0L);
        foreach (var band in Thresholds)
        {
            if (band.threshold >= value && value < counted) break;
            var end = Math.Min(band.threshold, value);
            sum += Units(end - counted, band);
            counted = end;
        }
        return Thresholds is [.., var last] && counted < value ? sum + Units(value - counted, last) : sum;
    }

    static long Units(long points, StatThreshold band) => band.numPerPoint == 0 ? 0 : points / band.numPerPoint;
}
