using Selvane;

namespace Qel;

/// <summary>A realm as the hall's list shows it.</summary>
public sealed class RealmRow(WorldServerEntry entry, string currentWorld)
{
    const string Look = "qel-cs-realm-row";

    public string Name => entry.Name;

    /// <summary>A full realm can be chosen, too: it has a queue.</summary>
    public bool IsSelectable => !IsCurrent && entry.Status.Equals("Online", StringComparison.OrdinalIgnoreCase);

    public string RealmStatus => IsCurrent ? "CURRENT" : entry.Status.Length == 0 ? "OFFLINE" : entry.Status.ToUpperInvariant();
    public string RealmLoadLabel => WorldLoad.Word(entry.Load).ToUpperInvariant();

    bool IsCurrent => Name == currentWorld;

    /// <summary>The whole row is one button.</summary>
    public Button Build(int index, bool isSelected, Action chosen)
    {
        var row = new Button("", chosen) { Name = $"qel_cs_realmRow_{index}", ViewKey = Name, Enabled = IsCurrent || IsSelectable };
        row.Classes.Add(Look);
        row.Classes.Set(Look + "--selected", isSelected);
        row.Classes.Set(Look + "--disabled", !IsSelectable);

        var identity = AddPart(row, new Element(), "Identity");
        AddPart(identity, new Label { Plain = IsCurrent ? Name + " (current)" : Name }, "Name");
        AddPart(identity, new Label($"{entry.CharacterCount} CHARACTERS · POP {entry.Population} · QUEUE {entry.Queue} · {RealmLoadLabel}"), "Meta");
        var status = AddPart(row, new Label { Plain = QelLocalize.T(RealmStatus) }, "Status");
        status.Classes.Set(Look + "__status--full", entry.Load >= 1);
        status.Classes.Set(Look + "__status--offline", !row.Enabled);
        return row;

        Element AddPart(Element parent, Element part, string role)
        {
            (part.Name, part.IgnoresPointer) = ($"qel_cs_realmRow{role}_{index}", true);
            part.Classes.Add($"{Look}__{role.ToLowerInvariant()}");
            parent.Add(part);
            return part;
        }
    }
}
