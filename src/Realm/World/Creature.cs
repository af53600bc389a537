namespace Realm;

/// <summary>Lives in the world by itself: it stands, or walks from mark to mark and rests at each.</summary>
public sealed class Creature(long id, string name, string model) : Thing(id, name, ThingKind.Npc, model)
{
    const long Rest = 3000;

    Place left;
    long setOut, arrives;
    int next = -1;

    /// <summary>Its entry among the "creatures".</summary>
    public Definition Definition { get; init; } = Definition.Empty;

    /// <summary>What it has to say: features add their replies to these.</summary>
    public string[] Roles { get; init; } = [];

    /// <summary>In metres a second.</summary>
    public float Speed { get; init; } = 2;
    public Place[] Marks { get; init; } = [];

    /// <summary>Goes on with its walk; gives a message when it sets out.</summary>
    internal Writer? Live(long now)
    {
        if (Marks.Length == 0) return null;
        if (now < arrives)
        {
            Place = left + (Marks[next] - left) * ((now - setOut) / (float)(arrives - setOut));
            return null;
        }
        if (next >= 0) Place = Marks[next];
        if (now < arrives + Rest && next >= 0) return null;
        next = (next + 1) % Marks.Length;
        (left, setOut, arrives) = (Place, now, now + (long)((Marks[next] - Place).Length / Speed * 1000));
        return Way(now);
    }

    /// <summary>Who comes while it walks is told where it goes.</summary>
    public override IEnumerable<Writer> Introduction(long now) =>
        now < arrives ? [.. base.Introduction(now), Way(now)] : base.Introduction(now);

    Writer Way(long now) =>
        Say(MessageType.Path).Long(now).Text("linear").Float(Speed).Text("").Int(2).Place(Place).Place(Marks[next]).Flag(false).Text("");
}
