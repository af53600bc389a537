using System.Globalization;

namespace Brightfen;

/// <summary>A build as it is stored and travels: a header, then five fields for each shape, all joined by commas.</summary>
public static class MorphText
{
    public const string Header = "Brightfen_MorphManager_Ranges";

    /// <summary>The numbers stay as they were written, so that a complaint can quote them.</summary>
    public sealed record Entry(string Mesh, string Shape, string Min, string Max, string Value)
    {
        public Entry(string mesh, string shape, float min, float max, float value) : this(mesh, shape, Text(min), Text(max), Text(value)) { }

        /// <summary>None when one of the three is no number.</summary>
        public (float Min, float Max, float Value)? Numbers =>
            (Min.AsFloat(), Max.AsFloat(), Value.AsFloat()) is ({ } min, { } max, { } value) ? (min, max, value) : null;
    }

    public static string Write(IEnumerable<Entry> entries) =>
        Header + string.Concat(entries.Select(entry => $",{entry.Mesh},{entry.Shape},{entry.Min},{entry.Max},{entry.Value}"));

    public static bool HasHeader(string text) => text.Split(',', 2)[0] == Header;

    /// <summary>An entry that is cut off at the end is left out.</summary>
    public static IEnumerable<Entry> Entries(string text) =>
        from fields in text.Split(',').Skip(1).Chunk(5)
        where fields.Length == 5
        select new Entry(fields[0], fields[1], fields[2], fields[3], fields[4]);

    static string Text(float number) => number.ToString(CultureInfo.InvariantCulture);
}
