using System.Globalization;

namespace Qel;

/// <summary>One row of a list that travels as text: fields between '|'. A field that is no number reads as 0.</summary>
public readonly struct TextRow(string row)
{
    readonly string[] fields = row.Split('|');

    public int Count => fields.Length;

    /// <summary>Empty beyond the last field.</summary>
    public string this[int field] => field < fields.Length ? fields[field] : "";

    public int Int(int field) => TextList.Int(this[field]);
    public long Long(int field) => TextList.Long(this[field]);
    public bool Flag(int field) => this[field] == "1";

    /// <summary>0 also for a number that is not finite.</summary>
    public float Float(int field) => Parsed(field) is var number && float.IsFinite(number) ? number : 0;

    /// <summary>Three fields in a row.</summary>
    public Vector3 Point(int first) => new(Float(first), Float(first + 1), Float(first + 2));

    /// <summary>False when one of so many fields holds an infinite number, or one that says it is none.</summary>
    public bool IsFinite(int first, int count)
    {
        for (var field = first; field < first + count; field++)
            if (!float.IsFinite(Parsed(field))) return false;
        return true;
    }

    float Parsed(int field) => float.TryParse(this[field], NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
