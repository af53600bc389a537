namespace Realm;

/// <summary>Names an object of the world.</summary>
public readonly record struct Oid(long Value);

/// <summary>A point or a direction.</summary>
public readonly record struct Place(float X, float Y, float Z)
{
    public static Place operator +(Place a, Place b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Place operator -(Place a, Place b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Place operator *(Place a, float by) => new(a.X * by, a.Y * by, a.Z * by);
    public float Length => MathF.Sqrt(X * X + Y * Y + Z * Z);
    internal System.Numerics.Vector2 OnGround => new(X, Z);
}

/// <summary>A rotation.</summary>
public readonly record struct Turn(float X, float Y, float Z, float W)
{
    public static Turn None => new(0, 0, 0, 1);

    /// <summary>About the upright axis: 0 looks along +Z, 90 along +X.</summary>
    public static Turn Facing(float degrees) => new(0, float.SinPi(degrees / 360), 0, float.CosPi(degrees / 360));

    /// <summary>Where it looks, along the ground.</summary>
    public Place Forward => new(2 * (X * Z + W * Y), 0, 1 - 2 * (X * X + Y * Y));

    public static Turn Towards(Place way) => Facing(float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
}

/// <summary>
/// Named values: null, string, long, int, bool, float, double, byte, short, <see cref="Oid"/>, <see cref="Place"/>, <see cref="Turn"/>, a
/// byte array, a list of values or further named values.
/// </summary>
public sealed class Properties : Dictionary<string, object?>
{
    public Properties() { }
    public Properties(IDictionary<string, object?> values) : base(values) { }

    /// <summary>A value that must be there; its absence is the client's fault.</summary>
    public T Need<T>(string key) => TryGetValue(key, out var value) && value is T match ? match
        : throw new ProtocolFault($"\"{key}\" should hold a {typeof(T).Name} and holds {value ?? "nothing"}.");

    public T? Find<T>(string key) => TryGetValue(key, out var value) && value is T match ? match : default;

    /// <summary>Sets the values of one row of a list, each under the prefix and its own name: "item_3" and "Count".</summary>
    public void AddRow(string prefix, Properties row)
    {
        foreach (var (key, value) in row) this[prefix + key] = value;
    }
}

/// <summary>The client did something that the protocol does not allow.</summary>
public sealed class ProtocolFault(string message) : Exception(message);
