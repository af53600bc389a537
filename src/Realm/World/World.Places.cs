namespace Realm;

public sealed partial class World
{
    /// <summary>How long a private copy waits for its first player, in seconds.</summary>
    const int PatienceOfACopy = 120;

    readonly Dictionary<string, Map> maps = new(StringComparer.OrdinalIgnoreCase);
    readonly List<Instance> instances = [];

    /// <summary>By their scenes.</summary>
    public IReadOnlyDictionary<string, Map> Maps => maps;

    /// <summary>The public ones, and the private ones that have not ended.</summary>
    public IReadOnlyList<Instance> Instances => instances;

    /// <summary>Where new characters arrive.</summary>
    public Instance Home { get; set; } = null!;

    /// <summary>Null for a scene without a map, or with private copies only.</summary>
    public Instance? PublicInstance(string scene) =>
        instances.Find(instance => !instance.IsPrivate && instance.Map.Scene.Equals(scene, StringComparison.OrdinalIgnoreCase));

    /// <summary>Makes a private copy.</summary>
    public Instance Open(Map map)
    {
        var copy = new Instance(this, map, isPrivate: true);
        instances.Add(copy);
        copy.After(PatienceOfACopy, () => EndIfEmpty(copy));
        foreach (var feature in features.Values) feature.FurnishCopy(copy);
        return copy;
    }

    /// <summary>Takes a player to another place on the same map.</summary>
    public void SetDown(Player player, Place place)
    {
        player.PutAt(place);
        var moment = player.StampMove();
        player.Send(player.Movement(moment, corrects: true));
        if (player.IsPresent) player.Instance.TellAll(player.Movement(moment), except: player);
    }

    /// <summary>
    /// Takes a player into an instance, to its gate unless a place is named, and beside whoever stands there.
    /// When the client has loaded it, all is shown anew.
    /// </summary>
    public void TakeTo(Player player, Instance instance, Place? place = null)
    {
        // A party or a timer may still hold one who has logged out.
        if (player.HasLeft) return;
        if (instance.HasEnded) throw new InvalidOperationException($"This copy of {instance.Map.Scene} has ended.");
        var from = player.Instance;
        var goal = instance.FreePlace(player, place ?? instance.Gate);
        if (from == instance)
        {
            SetDown(player, goal);
            return;
        }
        player.NoteWhereabouts();
        Raise(new Departing(player));
        from.Dismiss(player, travelsOn: true);
        instance.Admit(player);
        // Every gate opens to the north, and nobody should arrive with his face to the wall behind it.
        if (place is null || place == instance.Gate) player.Turn = Realm.Turn.None;
        player.SendScene();
        SetDown(player, goal);
        EndIfEmpty(from);
        if (player is Companion) Enter(player);
    }

    /// <summary>Brings one of the "creatures" into the world: where the map has it, else at the gate.</summary>
    public Creature Spawn(string name, Instance? instance = null, Place? place = null) =>
        Do(_ => Get<Inhabitants>().Spawn(name, instance ?? Home, place));

    void OpenMaps()
    {
        foreach (var map in Map.ReadAll(Options.Maps, Book))
        {
            if (map.Id != 0 && maps.Values.FirstOrDefault(other => other.Id == map.Id) is { } twin)
                throw map.Sheet.Fault($"has the id {map.Id}, which {twin.Scene} has too");
            maps[map.Scene] = map;
            if (!map.IsPrivate) instances.Add(new(this, map, isPrivate: false));
        }
        Home = PublicInstance(Options.Scene) ?? throw new InvalidDataException($"maps: there is no public map {Options.Scene} to start in.");
    }

    internal void EndIfEmpty(Instance instance)
    {
        if (!instance.IsPrivate || instance.IsKept || instance.Players.Count > 0 || !instances.Remove(instance)) return;
        instance.End();
        Raise(new InstanceEnded(instance));
    }
}
