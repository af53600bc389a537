namespace Diya;

/// <summary>A named value from -1 to 1 that an on-screen stick writes and the player's movement reads.</summary>
public sealed class VirtualAxis
{
    static readonly Dictionary<string, VirtualAxis> known = [];

    VirtualAxis(string name) => Name = name;

    public string Name { get; }
    public float Value { get; set; }

    /// <summary>The axis of that name, made when there is none.</summary>
    public static VirtualAxis Register(string name) => Find(name) ?? (known[name] = new(name));
    public static VirtualAxis? Find(string name) => known.GetValueOrDefault(name);
    public static void Remove(string name) => known.Remove(name);

    /// <summary>What the stick says; 0 while nobody has registered the axis.</summary>
    public static float Read(string name) => Find(name)?.Value ?? 0;

    [OnLoad(LoadPhase.Reset, -900)]
    static void Reset() => known.Clear();
}
