namespace Qel;

/// <summary>
/// One part of a staged effect. Lengths are in effect units, or in tenths of one where it says so; angles are in radians, times in seconds.
/// </summary>
public sealed class OndaraFxStage
{
    /// <summary>The values of <see cref="type"/>.</summary>
    public const int Particles = 1, Plane = 2, Model = 4, Light = 5, Sound = 6, Control = 7;

    /// <summary>The values of <see cref="shape"/>.</summary>
    public const int Square = 1, Burst = 2, Radial = 3, Cone = 4, OtherSquare = 5;

    /// <summary>The values of <see cref="planeMode"/>.</summary>
    public const int Billboard = 0, Oriented = 1, Decal = 2;

    /// <summary>A <see cref="pos"/> whose X is beyond this means "above the owner's head".</summary>
    public const float OverheadMark = 9999;

    public int type;
    /// <summary>Its number, by which other stages name it in <see cref="parentStage"/>.</summary>
    public int descIndex;
    public float lifeStart, lifeEnd;
    /// <summary>How often the curves repeat during its life.</summary>
    public int cycles = 1;
    /// <summary>The stage that it waits for and hangs on; below 1 there is none.</summary>
    public int parentStage = -1;
    /// <summary>From the anchor; in tenths for particles and models.</summary>
    public Vector3 pos;
    /// <summary>A fixed turn for a model, a turn per second for a plane, and per sixtieth of a second for particles.</summary>
    public Vector3 rot;
    public string texture = "";
    /// <summary>Empty for the socket of the whole effect.</summary>
    public string socket = "";

    // Size and colour, at times that are shares of the period.
    public float[] kf1Times = [], kf1Values = [], kf2Times = [];
    public Colour[] kf2Colors = [];

    /// <summary>Particles stay where they were born.</summary>
    public bool worldSpace;
    public int emitCount = 1;
    public float emitInterval = 0.1f, particleLife = 1;
    public int shape;
    /// <summary>In tenths, as are <see cref="speed"/> and <see cref="accel"/>.</summary>
    public float radius = 1;
    public Vector3 dir = Vector3.Up;
    public float speed;
    public Vector3 accel;
    /// <summary>The share of its speed that a particle keeps in a sixtieth of a second.</summary>
    public float damp;
    public bool additive;
    public float sizeX = 1, sizeY = 1;
    public float birthJitter, spreadJitter, speedJitter;

    /// <summary>With all three parts below -0.5, a plane faces the camera.</summary>
    public Vector3 normal = Vector3.Forward;
    public int planeMode;
    public int meshId, animId, soundId, soundFlag;

    public float Duration => MathF.Max(0, lifeEnd - lifeStart);
    public float Period => cycles < 2 ? Duration : Duration / cycles;

    /// <summary>A copy whose colours are multiplied by the tint's red, green and blue.</summary>
    internal OndaraFxStage Tinted(Colour tint)
    {
        var copy = (OndaraFxStage)MemberwiseClone();
        copy.kf2Colors = Array.ConvertAll(kf2Colors, colour => colour * tint.WithAlpha(1));
        return copy;
    }

    /// <summary>Makes the record safe to play, and tells what was wrong with it.</summary>
    internal string? Mend()
    {
        texture ??= "";
        socket ??= "";
        var isEven = Pair(ref kf1Times, ref kf1Values) & Pair(ref kf2Times, ref kf2Colors);
        float[] numbers = [lifeStart, lifeEnd, emitInterval, particleLife, radius, speed, damp, sizeX, sizeY, birthJitter, speedJitter];
        Vector3[] vectors = [pos, rot, dir, accel, normal];
        if (numbers.Concat(kf1Values).All(float.IsFinite) && vectors.All(vector => vector.IsFinite))
            return isEven ? null : "has a curve with more times than values";

        // It keeps its place in the list, since the assets of the others go by theirs.
        type = Control;
        lifeStart = 0;
        lifeEnd = 0;
        return "has a value that is no number";
    }

    static bool Pair<T>(ref float[] times, ref T[] values)
    {
        times ??= [];
        values ??= [];
        if (values.Length >= times.Length) return true;
        times = times[..values.Length];
        return false;
    }
}
