/*
 * Turns a realm's entry into a button row, and tells whether the realm can be connected to. The
 * current world's name decides first: that realm is marked as current and is no goal for a
 * connection, whatever its status.
 */
using Selvane;

namespace Qel;

/// <summary>A realm as the hall's list shows it.</summary>
public sealed class RealmRow(WorldServerEntry entry, string currentWorld)
{
    public string Name => entry.Name;

    /// <summary>A full realm can be chosen, too: it has a queue.</summary>
    public bool RealmSelectable => !IsCurrent && entry.Status.Equals("Online", StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// The current realm reads CURRENT even if its status is empty; elsewhere "" gives OFFLINE and
    /// "Online" gives ONLINE.
    /// </summary>
    public string RealmStatus => IsCurrent ? "CURRENT" : entry.Status.Length == 0 ? "OFFLINE" : entry.Status.ToUpperInvariant();
    public string RealmLoadLabel => WorldLoad.Word(entry.Load).ToUpperInvariant();

    bool IsCurrent => Name == currentWorld;

    /// <summary>The whole row is one button.</summary>
    public Button Build(int index, bool isSelected, Action chosen)
    {
        // The current realm can be clicked too, so that the selection can return to it. ViewKey
        // lets the panel find the row again after a rebuild.
        var row = new Button("", chosen) { Name = $"qel_cs_realmRow_{index}", ViewKey = Name, Enabled = IsCurrent || RealmSelectable };
        row.Classes.Add("qel-cs-realm-row");
        row.Classes.Set("qel-cs-realm-row--selected", isSelected);
        row.Classes.Set("qel-cs-realm-row--disabled", !RealmSelectable);

        var identity = new Element();
        var name = new Label { Plain = IsCurrent ? Name + " (current)" : Name };
        var meta = new Label($"{InWords.Counted(entry.CharacterCount, "CHARACTER")} · POP {entry.Population} · QUEUE {entry.Queue} · {RealmLoadLabel}");
        var status = new Label { Plain = QelLocalize.T(RealmStatus) };
        AddPart(row, identity, $"qel_cs_realmRowIdentity_{index}", "qel-cs-realm-row__identity");
        AddPart(identity, name, $"qel_cs_realmRowName_{index}", "qel-cs-realm-row__name");
        AddPart(identity, meta, $"qel_cs_realmRowMeta_{index}", "qel-cs-realm-row__meta");
        AddPart(row, status, $"qel_cs_realmRowStatus_{index}", "qel-cs-realm-row__status");
        // Load changes only the look, from 1 upwards; RealmSelectable does not ask for it.
        status.Classes.Set("qel-cs-realm-row__status--full", entry.Load >= 1);
        status.Classes.Set("qel-cs-realm-row__status--offline", !row.Enabled);
        return row;
    }

    static void AddPart(Element parent, Element part, string name, string look)
    {
        part.Name = name;
        // The pointer passes through the parts, so that a click on a text reaches the row's
        // button.
        part.IgnoresPointer = true;
        part.Classes.Add(look);
        parent.Add(part);
    }
}
