using System.Reflection;

namespace Realm;

public sealed partial class World
{
    static readonly Lazy<Type[]> featureTypes = new(static () =>
    {
        var types = typeof(World).Assembly.GetTypes();
        Sections.CheckNames(types);
        return [.. types.Where(static type => type.IsDefined(typeof(FeatureAttribute))).OrderBy(static type => type.Name, StringComparer.Ordinal)];
    });

    readonly Dictionary<Type, Feature> features = [];
    readonly List<Type> inTheMaking = [];

    /// <summary>Another feature. One that the realm does not have by itself, such as a test's, is added at the first question.</summary>
    public T Get<T>() where T : Feature => (T)Do(world => world.Get(typeof(T)));

    /// <summary>Tells all features that listen to this type of record.</summary>
    public void Raise(object notice)
    {
        Notices.Raise(notice);
        if (notice is Deed or Dealt) SaveSoon();
    }

    /// <summary>Makes the bare realm the inhabited one.</summary>
    public void Inhabit() => Do(_ =>
    {
        foreach (var type in featureTypes.Value) Get(type).InhabitOnce();
    });

    /// <summary>Brings in the people, gifts or events of one feature.</summary>
    public void Inhabit<T>() where T : Feature => Do(_ => Get<T>().InhabitOnce());

    /// <summary>
    /// Carries out a line of "/try" without asking for the right: <c>Try(player, "level 45")</c>. A bad line ends in a <see cref="Refusal"/>.
    /// </summary>
    public void Try(Player player, string line) => Do(_ => Ways.Practise(player, line));

    void AddFeatures()
    {
        foreach (var type in featureTypes.Value) Get(type);
    }

    Feature Get(Type type)
    {
        if (features.TryGetValue(type, out var feature)) return feature;
        features[type] = feature = Make(type);
        Ways.Register(feature);
        return feature;
    }

    Feature Make(Type type)
    {
        if (inTheMaking.Contains(type))
        {
            var ring = string.Join(", ", inTheMaking.SkipWhile(other => other != type).Select(static other => other.Name));
            throw new InvalidOperationException($"{ring} ask for one another while they are made. Ask where the other one is needed.");
        }
        inTheMaking.Add(type);
        try
        {
            return (Feature)type.GetConstructor([typeof(World)])!.Invoke(BindingFlags.DoNotWrapExceptions, null, [this], null);
        }
        finally
        {
            inTheMaking.Remove(type);
        }
    }
}
