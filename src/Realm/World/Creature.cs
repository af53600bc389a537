namespace Realm;

/// <summary>Lives in the world by itself: it walks from mark to mark and rests at each.</summary>
public sealed class Creature(long id, string name, string model) : Thing(id, name, ThingKind.Npc, model)
{
    const long Rest = 3000;

    long restsUntil;
    int next;

    /// <summary>In metres a second.</summary>
    public float Speed { get; init; } = 2;
    public Place[] Marks { get; init; } = [];

    /// <summary>Goes on with its walk; gives a message when it sets out.</summary>
    public Writer? Live(long now)
    {
        if (Marks.Length == 0 || now < restsUntil) return null;
        var from = Place;
        Place = Marks[next];
        next = (next + 1) % Marks.Length;
        restsUntil = now + (long)((Place - from).Length / Speed * 1000) + Rest;
        return Say(MessageType.Path).Long(now).Text("linear").Float(Speed).Text("").Int(2).Place(from).Place(Place).Flag(false).Text("");
    }
}
