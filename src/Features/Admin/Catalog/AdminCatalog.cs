using Selvane;

namespace Qel;

/// <summary>One reading of a catalogue: its entries by name, those that a search leaves, and their icons.</summary>
public sealed class AdminCatalog
{
    /// <summary>Every answer of the server lets missing icons be asked for again: one that it lacks would be asked for without end.</summary>
    const int MostAsks = 2;

    readonly List<CatalogEntry> all = [];
    readonly Dictionary<int, Picture> icons = [];
    readonly Dictionary<int, int> asks = [];
    /// <summary>The ids whose icon was asked for since the server's last answer.</summary>
    readonly HashSet<int> iconAsked = [];

    /// <param name="sorted">By name, in place of the catalogue's own order.</param>
    public AdminCatalog(CatalogKind kind, bool sorted = true)
    {
        Kind = kind;
        try
        {
            foreach (var entry in kind.Read() ?? []) all.Add(entry);
        }
        catch (Exception failure)
        {
            Log.Warning("[QEL Admin] catalogue read failed", failure);
        }
        if (sorted) all.Sort(static (a, b) =>
            StringComparer.OrdinalIgnoreCase.Compare(a.Name, b.Name) is not 0 and var order ? order : a.Id.CompareTo(b.Id));
    }

    public CatalogKind Kind { get; }
    public int Count => all.Count;

    public CatalogEntry? FindEntry(int id) => all.Find(entry => entry.Id == id);

    /// <summary>Those with the text in their name, in any case, or in their id.</summary>
    public List<CatalogEntry> Filter(string query)
    {
        var lower = query.ToLowerInvariant();
        return all.FindAll(entry => entry.Matches(lower));
    }

    /// <summary>Only a real icon is kept, so a stand-in gives way when that comes.</summary>
    public Picture? IconFor(CatalogEntry? entry)
    {
        if (entry is null or { IsGone: true }) return null;
        if (icons.TryGetValue(entry.Id, out var kept)) return kept;
        var icon = LateIcon.Usable<Picture>(SelvanePrefabManager.Instance?.GetIcon(entry.IconPath)) ?? LateIcon.Usable(Fetch(entry.Id));
        return icon is null ? Kind.StandInIcon : icons[entry.Id] = icon;
    }

    /// <summary>The server has answered: what is still missing may be asked for again.</summary>
    public void RefreshIcons() => iconAsked.Clear();

    Picture? Fetch(int id)
    {
        var asked = asks.GetValueOrDefault(id);
        if (asked >= MostAsks || !iconAsked.Add(id)) return null;
        asks[id] = asked + 1;
        return Kind.FetchIcon(id);
    }
}
