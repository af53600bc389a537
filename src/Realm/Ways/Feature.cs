using System.Text.Json;

namespace Realm;

/// <summary>Marks a <see cref="Feature"/> that every realm has.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FeatureAttribute : Attribute;

/// <summary>
/// The server's side of one activity. Its marked methods are its ways in; no two of them, in whatever feature, ever run at the same time.
/// </summary>
public abstract class Feature(World world)
{
    protected World World { get; } = world;
    protected Ledger Ledger => World.Ledger;
    protected RealmClock Clock => World.Clock;

    /// <summary>Its own file: <c>Data/features/guild-shop.json</c> for a class <c>GuildShop</c>. Empty when there is none.</summary>
    protected Definition Data => World.Book.OfFeature(JsonNamingPolicy.KebabCaseLower.ConvertName(GetType().Name));

    /// <summary>False in the bare realm, which has no people, gifts or events.</summary>
    protected bool IsInhabited { get; private set; }

    /// <summary>Replies say yes and no in numbers.</summary>
    protected static int Flag(bool yes) => yes ? 1 : 0;

    /// <summary>Brings in what the feature adds to the inhabited realm. It runs at every start, also on a saved state.</summary>
    protected virtual void Inhabit() { }

    /// <summary>Sets up what the feature has on the map of one instance. In the inhabited realm each gets its own, also the private copies made later.</summary>
    protected virtual void Furnish(Instance instance) { }

    internal void InhabitOnce()
    {
        if (IsInhabited) return;
        IsInhabited = true;
        Inhabit();
        foreach (var instance in World.Instances) Furnish(instance);
    }

    internal void FurnishCopy(Instance copy)
    {
        if (IsInhabited) Furnish(copy);
    }
}
