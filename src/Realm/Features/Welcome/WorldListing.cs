namespace Realm;

/// <summary>A world as the lists of worlds name it.</summary>
public sealed record WorldListing(string Name)
{
    /// <summary>Anything but "Online" closes it.</summary>
    public string Status { get; init; } = "Online";

    /// <summary>In thousandths; 1000 is full.</summary>
    public int Load { get; init; } = 120;

    public int Population { get; init; } = 1;
    public int Queue { get; init; }

    internal Properties Describe(int port) => new()
    {
        ["name"] = Name, ["hostname"] = "127.0.0.1", ["port"] = port,
        ["status"] = Status, ["load"] = Load, ["population"] = Population, ["queue"] = Queue,
    };
}
