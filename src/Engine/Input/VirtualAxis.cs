namespace Diya;

/// <summary>A named value from -1 to 1 that an on-screen stick writes and the player's movement reads.</summary>
public sealed class VirtualAxis
{
    static readonly Dictionary<string, VirtualAxis> known = [];

    int holders;

    VirtualAxis(string name) => Name = name;

    public string Name { get; }
    public float Value { get; set; }

    /// <summary>
    /// The axis of that name, made when there is none. Several sticks share one: it goes when each that registered it has removed it.
    /// </summary>
    public static VirtualAxis Register(string name)
    {
        var axis = Find(name) ?? (known[name] = new(name));
        axis.holders++;
        return axis;
    }

    /// <summary>Registers it for as long as a wiring lasts.</summary>
    public static VirtualAxis Register(string name, Wiring wiring)
    {
        wiring.AtEnd(() => Remove(name));
        return Register(name);
    }

    public static VirtualAxis? Find(string name) => known.GetValueOrDefault(name);

    public static void Remove(string name)
    {
        if (Find(name) is { } axis && --axis.holders <= 0) known.Remove(name);
    }

    /// <summary>The stick's value; 0 while nobody has registered the axis.</summary>
    public static float Read(string name) => Find(name)?.Value ?? 0;

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => known.Clear();
}
