/*
 * Keeps shader values in a small unsorted array, one entry for each property number. Setters reach
 * their entry through Slot, which appends it when it is missing; readers go through Find and get
 * zero or null for what is absent. Along the way the vector and texture setters gather the shader
 * features that their values need. These only add up until Clear empties them or CopyFrom takes
 * over those of another block.
 */
namespace Diya;

/// <summary>
/// Values for shaders: those of a material, those that a renderer puts over its materials' own, or those that hold for everything drawn.
/// </summary>
public sealed class PropertyBlock
{
    /// <summary>
    /// The three kinds of value lie side by side under one number: setting a texture leaves the
    /// vector of the same property as it was.
    /// </summary>
    struct Entry
    {
        public int Id;
        public Vector4 Value;
        public Texture? Texture;
        public Vector4[]? Values;
    }

    /// <summary>
    /// Entries from count onwards are always blank. Slot relies on that, as it writes only the
    /// number into a new one.
    /// </summary>
    Entry[] entries = [];
    int count;

    public bool IsEmpty => count == 0;

    /// <summary>The features that a shader needs for these values to show.</summary>
    internal ShaderFeature Features { get; private set; }

    public bool Has(ShaderProperty property) => Find(property.Id) >= 0;

    public void Set(ShaderProperty property, float value) => Set(property, new Vector4(value, 0, 0, 0));
    public void Set(ShaderProperty property, int value) => Set(property, new Vector4(value, 0, 0, 0));
    public void Set(ShaderProperty property, Colour value) => Set(property, (Vector4)value);

    public void Set(ShaderProperty property, Vector4 value)
    {
        Slot(property.Id).Value = value;
        // W alone does not count: (0, 0, 0, 1), an opaque black, asks for no feature.
        if (value.X != 0 || value.Y != 0 || value.Z != 0) Features |= ShaderFeatures.NeededBy(property.Id);
    }


    public void Set(ShaderProperty property, Texture? value)
    {
        Slot(property.Id).Texture = value;
        if (value is not null) Features |= ShaderFeatures.NeededBy(property.Id);
    }

    /// <summary>
    /// Stored as four vectors in a new array, so each call allocates.
    /// </summary>
    public void Set(ShaderProperty property, in Matrix value) => Slot(property.Id).Values = [value.X, value.Y, value.Z, value.W];
    /// <summary>A row of values; the array itself is used, not a copy.</summary>
    public void Set(ShaderProperty property, Vector4[] values) => Slot(property.Id).Values = values;

    public float Float(ShaderProperty property) => Vector(property).X;
    public int Int(ShaderProperty property) => (int)Vector(property).X;
    public Colour Colour(ShaderProperty property) => Vector(property);
    public Vector4 Vector(ShaderProperty property) => Find(property.Id) is >= 0 and var at ? entries[at].Value : default;
    public Texture? Texture(ShaderProperty property) => Find(property.Id) is >= 0 and var at ? entries[at].Texture : null;

    public void Remove(ShaderProperty property)
    {
        var at = Find(property.Id);
        if (at < 0) return;
        // The last entry fills the gap, so order is not kept: removing the first of three moves
        // the third to the front. The freed place is then blanked, which also lets go of its
        // texture and array.
        entries[at] = entries[--count];
        entries[count] = default;
    }

    public void Clear()
    {
        Array.Clear(entries, 0, count);
        count = 0;
        Features = ShaderFeature.None;
    }

    /// <summary>Makes this block hold just what another one holds.</summary>
    public void CopyFrom(PropertyBlock other)
    {
        Clear();
        if (entries.Length < other.count) entries = new Entry[other.entries.Length];
        // Copies the entries but not the arrays in them: both blocks then share each row of
        // values.
        Array.Copy(other.entries, entries, other.count);
        count = other.count;
        Features = other.Features;
    }

    /// <summary>Whether both hold the same values.</summary>
    public bool Matches(PropertyBlock other)
    {
        if (count != other.count) return false;
        // With equal counts and no number twice in a block, looking one way is enough. Rows are
        // compared by content, and a missing row equals an empty one.
        foreach (var entry in entries.AsSpan(0, count))
            if (other.Find(entry.Id) is not (>= 0 and var at) || other.entries[at] is var twin && !(entry.Value.Equals(twin.Value)
                && entry.Texture == twin.Texture && entry.Values.AsSpan().SequenceEqual(twin.Values))) return false;
        return true;
    }

    /// <summary>
    /// True means that the property has an entry, even if only another kind of value was set; the
    /// result is then zero, or null in the overloads below.
    /// </summary>
    internal bool TryGet(int id, out Vector4 value)
    {
        var at = Find(id);
        value = at < 0 ? default : entries[at].Value;
        return at >= 0;
    }

    internal bool TryGet(int id, out Texture? texture)
    {
        var at = Find(id);
        texture = at < 0 ? null : entries[at].Texture;
        return at >= 0;
    }

    internal bool TryGet(int id, out Vector4[]? values)
    {
        var at = Find(id);
        values = at < 0 ? null : entries[at].Values;
        return at >= 0;
    }

    internal bool Has(int id) => Find(id) >= 0;

    // A block holds a dozen values at most, so looking through them beats a dictionary.
    int Find(int id)
    {
        for (var i = 0; i < count; i++)
            if (entries[i].Id == id) return i;
        return -1;
    }

    /// <summary>
    /// Use the reference at once: the next new property may resize the array, and writes through
    /// the old reference would be lost.
    /// </summary>
    ref Entry Slot(int id)
    {
        var at = Find(id);
        if (at >= 0) return ref entries[at];
        // Room grows from 0 to 8, then 16, 32 and so on.
        if (count == entries.Length) Array.Resize(ref entries, Math.Max(8, count * 2));
        entries[count].Id = id;
        return ref entries[count++];
    }
}
