using System.Globalization;

namespace Selvane;

public partial class SelvaneObjectNode
{
    const string StatPrefix = "S_", TimeSuffix = "_t";

    /// <summary>The listeners to each property. Registering makes a new array, so that a change is told to those who listened when it came.</summary>
    readonly Dictionary<string, PropertyChangeEventHandler[]> propertyChangeHandlers = [];

    /// <summary>
    /// All that the server has told of the object. Beside each property stands when it came, in seconds of game time, under its name with "_t"
    /// behind.
    /// </summary>
    public Dictionary<string, EncodedValue> Properties { get; } = [];

    public List<string> PropertyNames => [.. Properties.Keys];

    public bool PropertyExists(string name) => Properties.ContainsKey(name);

    /// <summary>True when the property is there and holds the boolean true.</summary>
    public bool CheckBooleanProperty(string name) => Properties.TryGetValue(name, out var value) && value.Is(out bool flag) && flag;

    /// <summary>The value; none, with a warning, when there is no such property.</summary>
    public EncodedValue GetProperty(string name)
    {
        if (Properties.TryGetValue(name, out var value)) return value;
        SelvaneLogger.LogWarning($"No Property {name}");
        return default;
    }

    /// <summary>The value as players see it: servers send stats as whole numbers.</summary>
    public float GetPropertyStatWithPrecision(string name)
    {
        var value = GetProperty(name);
        if (value.IsNull) return 0;
        return SelvanePrefabManager.Instance?.GetStatValueWithPrecision(name, (int)value) ?? (int)value;
    }

    public void SetProperty(string name, EncodedValue value)
    {
        Properties[name] = value;
        OnPropertyChange(name);
    }

    /// <summary>Applies what the server sent together. Who listens to one of the properties finds all of them changed.</summary>
    public void UpdateProperties(Dictionary<string, EncodedValue> changes)
    {
        var now = (float)Clock.Time;
        foreach (var (key, value) in changes)
        {
            var name = StoredName(key);
            Properties[name] = value;
            Properties[name + TimeSuffix] = now;
            if (key == "follow_terrain") FollowTerrain = CheckBooleanProperty(key);
        }
        foreach (var key in changes.Keys) OnPropertyChange(StoredName(key));
    }

    /// <summary>Definitions have arrived: stats that came before them are still kept under their numbers.</summary>
    internal void NameStats()
    {
        var named = Properties.Keys.Where(static key => StoredName(key) != key).ToArray();
        foreach (var key in named)
        {
            foreach (var suffix in (ReadOnlySpan<string>)["", TimeSuffix])
                if (Properties.Remove(key + suffix, out var value)) Properties[StoredName(key) + suffix] = value;
        }
        foreach (var key in named) OnPropertyChange(StoredName(key));
    }

    /// <summary>Calls the handler whenever the property changes; twice when it is registered twice.</summary>
    public void RegisterPropertyChangeHandler(string name, PropertyChangeEventHandler handler) => Handlers.Add(propertyChangeHandlers, name, handler);

    public void RemovePropertyChangeHandler(string name, PropertyChangeEventHandler handler) =>
        Handlers.Remove(propertyChangeHandlers, name, handler);

    public virtual void OnPropertyChange(string name)
    {
        if (propertyChangeHandlers.TryGetValue(name, out var handlers))
        {
            var args = new PropertyChangeEventArgs(name);
            foreach (var handler in handlers)
            {
                if (handler.Target is Component { Destroyed: true }) RemovePropertyChangeHandler(name, handler);
                else Tell(handler, args);
            }
        }
        WorldManager.OnObjectPropertyChange(name, this);
    }

    void Tell(PropertyChangeEventHandler handler, PropertyChangeEventArgs args)
    {
        try
        {
            handler(this, args);
        }
        catch (Exception failure)
        {
            Log.Error($"Exception OnPropertyChange :{failure.Message}\n\n {failure.StackTrace}\n\n {failure.InnerException}");
        }
    }

    /// <summary>Stats come under their number and are kept under their name; one that has no definition yet keeps its number.</summary>
    internal static string StoredName(string key)
    {
        var isStat = key.StartsWith(StatPrefix, StringComparison.Ordinal);
        return isStat && int.TryParse(key.AsSpan(StatPrefix.Length), CultureInfo.InvariantCulture, out var id)
            && SelvanePrefabManager.Instance?.FindStat(id) is { } stat
            ? stat.name
            : key;
    }
}
