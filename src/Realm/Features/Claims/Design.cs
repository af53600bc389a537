using System.Numerics;

namespace Realm;

/// <summary>Something that can be built: what it takes, in how many stages, and how much room it needs.</summary>
sealed class Design
{
    const string Finished = "Buildings/", Rising = "Scaffolds/";

    /// <summary>A stage of a building: the materials that make it of the one before, and its look then.</summary>
    public sealed record Stage(string Model, (string Name, long Count)[] Needs)
    {
        /// <summary>While it is being built.</summary>
        public string Scaffold => Model.Replace(Finished, Rising);
    }

    public Design(Definition sheet)
    {
        Sheet = sheet;
        Stages = [.. sheet.Parts("stages").Prepend(sheet).Select(static stage => new Stage(stage.Text("model"), stage.Goods("items")))];
        if (Stages.FirstOrDefault(static stage => !stage.Model.StartsWith(Finished, StringComparison.Ordinal)) is { } lost)
            throw sheet.Fault($"looks like \"{lost.Model}\", which is not in {Finished}");
        var corners = sheet.Places("fills");
        if (corners.Length != 2) throw sheet.Fault("does not say by two corners what it \"fills\"");
        Lowest = corners[0];
        Highest = corners[1];
    }

    public Definition Sheet { get; }
    public IReadOnlyList<Stage> Stages { get; }
    Place Lowest { get; }
    Place Highest { get; }

    public int Health => Sheet.Int("health", 100);
    /// <summary>In milliseconds.</summary>
    public long BuildTime => Sheet.Thousandths("seconds", 5);
    /// <summary>Somebody has to stand by while it rises.</summary>
    public bool NeedsBuilder => Sheet.Flag("needs a builder");
    public string[] States => Sheet.Texts("states");

    /// <summary>The upright box that it fills at a place.</summary>
    public (Vector3 Min, Vector3 Max) Room(Place at, Turn turn)
    {
        var low = Of(Lowest);
        var high = Of(Highest);
        var turned = Quaternion.Normalize(new(turn.X, turn.Y, turn.Z, turn.W));
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        for (var corner = 0; corner < 8; corner++)
        {
            var point = new Vector3((corner & 1) == 0 ? low.X : high.X, (corner & 2) == 0 ? low.Y : high.Y, (corner & 4) == 0 ? low.Z : high.Z);
            point = Vector3.Transform(point, turned);
            (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        }
        return (min + Of(at), max + Of(at));
    }

    static Vector3 Of(Place place) => new(place.X, place.Y, place.Z);
}
