namespace Qel;

// Where the blade has been, and the mesh through those places.
public sealed partial class QelSlashTrail
{
    /// <param name="Strength">0 to 1, by the speed of the tip.</param>
    readonly record struct Sample(Matrix Place, double Time, float Strength);

    const string RibbonName = "~slashtrail";
    /// <summary>In seconds.</summary>
    const float Lifetime = 0.2f;
    /// <summary>The speed of the tip at which the ribbon is at its brightest, in metres a second.</summary>
    const float FullSpeed = 3;
    const float Intensity = 2.2f;
    const int MaxSamples = 24, RowsOfASample = 3;

    static readonly ShaderProperty colourValue = "_Color", intensityValue = "_Intensity";
    static Material? mat;

    /// <summary>The oldest first.</summary>
    readonly List<Sample> samples = new(MaxSamples);
    MeshWriter? writer;
    MeshRenderer? ribbon;

    /// <summary>Null while none shows.</summary>
    public MeshRenderer? Ribbon => ribbon is { Destroyed: false, Enabled: true } ? ribbon : null;

    public void Clear() => samples.Clear();

    public void Draw()
    {
        if (samples.Count < 2)
        {
            ribbon.Live()?.Enabled = false;
            return;
        }
        var shown = EnsureRibbon();
        shown.Enabled = true;
        shown.Mesh = Weave(writer ??= new(RibbonName));
        shown.Overrides.Set(colourValue, tint);
        shown.Overrides.Set(intensityValue, Intensity);
    }

    /// <summary>Gives up the ribbon and its mesh.</summary>
    public void ProbeRelease()
    {
        ribbon.Live()?.Object.Destroy();
        writer?.Mesh.Destroy();
        ribbon = null;
        writer = null;
        Clear();
    }

    /// <summary>Notes where the blade is now, once that has been found.</summary>
    public void Push()
    {
        if (part is null) return;
        var place = part.ToWorld;
        var strength = 1f;
        var tip = blade.Points[^1];
        if (samples is [.., var last])
        {
            var speed = Vector3.Distance(place.Point(tip), last.Place.Point(tip)) / (float)Math.Max(Now - last.Time, 0.001);
            strength = Maths.Clamp01(speed / FullSpeed);
            // In a pause no time passes, and samples of one place would push the ribbon out.
            if (Now == last.Time && speed == 0) return;
        }
        if (samples.Count == MaxSamples) samples.RemoveAt(0);
        samples.Add(new(place, Now, strength));
    }

    void DropOldSamples()
    {
        while (samples is [var oldest, ..] && Now - oldest.Time > Lifetime) samples.RemoveAt(0);
    }

    /// <summary>From the newest sample back, with rows between two samples: a fast swing would be all corners without them.</summary>
    Mesh Weave(MeshWriter mesh)
    {
        mesh.Begin();
        var rows = RowsOfASample * (samples.Count - 1) + 1;
        for (var row = 0; row < rows; row++) AddRow(mesh, samples.Count - 1 - row / RowsOfASample, row % RowsOfASample / (float)RowsOfASample);

        var across = blade.Points.Length;
        for (var row = 0; row < rows - 1; row++)
            for (var corner = row * across; corner < (row + 1) * across - 1; corner++)
            {
                mesh.Triangle(corner, corner + 1, corner + across);
                mesh.Triangle(corner + 1, corner + across + 1, corner + across);
            }
        return mesh.End();
    }

    /// <param name="share">How far the row lies from that sample towards the one before it.</param>
    void AddRow(MeshWriter mesh, int sample, float share)
    {
        var newer = Nearest(sample);
        var older = Nearest(sample - 1);
        var age = Maths.Clamp01((float)(Now - double.Lerp(newer.Time, older.Time, share)) / Lifetime);
        var colour = Colour.White.WithAlpha(float.Lerp(newer.Strength, older.Strength, share));
        for (var point = 0; point < blade.Points.Length; point++)
            mesh.Add(CR(sample, blade.Points[point], share), colour, new(age, point / (blade.Points.Length - 1f)));
    }

    /// <summary>A point of the blade on a Catmull-Rom curve through its samples.</summary>
    Vector3 CR(int sample, Vector3 point, float u)
    {
        var (p0, p1) = (Nearest(sample + 1).Place.Point(point), Nearest(sample).Place.Point(point));
        var (p2, p3) = (Nearest(sample - 1).Place.Point(point), Nearest(sample - 2).Place.Point(point));
        return (p1 * 2 + (p2 - p0) * u + (p0 * 2 - p1 * 5 + p2 * 4 - p3) * (u * u) + (p1 * 3 - p0 - p2 * 3 + p3) * (u * u * u)) / 2;
    }

    Sample Nearest(int sample) => samples[Math.Clamp(sample, 0, samples.Count - 1)];

    /// <summary>Without a parent, since its mesh lies in the world.</summary>
    MeshRenderer EnsureRibbon()
    {
        if (ribbon.Live() is { } known) return known;
        mat = mat.Live() ?? Resources.Load<Material>(Folder + "QelSlashTrail") ?? new("Qel/SlashTrail");
        return ribbon = new SceneObject(RibbonName) { Layer = Object.Layer }
            .Add<MeshRenderer>(static renderer =>
            {
                renderer.Material = mat;
                renderer.CastsShadow = false;
                renderer.TakesShadow = false;
            });
    }
}
