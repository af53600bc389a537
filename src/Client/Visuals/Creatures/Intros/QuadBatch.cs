namespace Qel;

/// <summary>The quads of one material in one frame.</summary>
sealed class QuadBatch
{
    public const int Capacity = 128;

    readonly Matrix[] places = new Matrix[Capacity];
    readonly Vector4[] colours = new Vector4[Capacity];
    readonly PropertyBlock values = new();
    readonly Material material;

    public QuadBatch(Material source)
    {
        material = new(source) { Name = source.Name + " (runtime)" };
        values.Set("_InstColor", colours);
    }

    public int Count { get; private set; }

    /// <summary>Adds one, unless the batch is full.</summary>
    public void Add(in Matrix place, Colour colour)
    {
        if (Count == Capacity) return;
        places[Count] = place;
        colours[Count] = colour;
        Count++;
    }

    /// <summary>Hands them to that camera alone, and is empty for the next frame.</summary>
    public void Flush(Camera? camera)
    {
        if (camera is not null) Instances.Draw(OndaraFxEffect.Quad(), material, places.AsSpan(0, Count), overrides: values, only: camera);
        Count = 0;
    }
}
