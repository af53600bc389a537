using Selvane;

namespace Tests.Effects;

/// <summary>The player and a stranger ten metres north, between whom a test plays effects of its own making.</summary>
sealed class Stagecraft(Visit visit, SelvaneObjectNode stranger)
{
    /// <summary>Templates that show nothing, and are counted by their names.</summary>
    public static Template Shot => new("Shot", _ => { });
    public static Template Spark => new("Spark", _ => { });

    long lastId = 1000;

    public Visit Visit => visit;
    public Game Game => visit.Game;
    public SelvaneObjectNode Player => visit.Player;
    public SelvaneObjectNode Stranger => stranger;

    public static void Play(Func<Stagecraft, Task> body) => Visit.ToTheYard(async visit =>
    {
        await visit.TakeReins();
        var stranger = await visit.Meet(visit.Guest.Model, new(0, 0, 10), 180);
        await visit.Game.Seconds(0.5);
        await body(new(visit, stranger));
    });

    public static SceneObject[] Copies(string template) => [.. Scenes.Everything.Where(thing => thing.Name == template + "(Clone)")];

    public Dictionary<string, EncodedValue> Order(params (string Key, EncodedValue Value)[] more)
    {
        var order = new Dictionary<string, EncodedValue>
        {
            ["ceId"] = ++lastId,
            ["sourceOID"] = OID.fromLong(Player.Oid),
            ["targetOID"] = OID.fromLong(Stranger.Oid),
        };
        foreach (var (key, value) in more) order[key] = value;
        return order;
    }

    /// <summary>Starts an effect of one part from the player to the stranger, the way a server's would be.</summary>
    public T Start<T>(Action<T> set, params (string Key, EncodedValue Value)[] more) where T : CoordinatedEffect, new()
    {
        var order = Order(more);
        var made = default(T);
        var name = $"Trial{lastId}";
        Resources.Add("Content/CoordinatedEffects/" + name, new Template(name, root => made = root.Add(set)));
        CoordinatedEffectSystem.ExecuteCoordinatedEffect(name, order);
        return made!;
    }

    public static void Cancel(long id) => CoordinatedEffectSystem.ExecuteCoordinatedEffect("", new() { ["ceId"] = id, ["cancel"] = true });
}
