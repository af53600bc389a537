namespace Realm;

/// <summary>A crystal, a herb or a fruit, with the items that it comes as.</summary>
public sealed class ResourceFamily(Definition entry, int palette)
{
    public string Key { get; } = entry.Text("key");
    public string Name => entry.Name;
    /// <summary>"crystal", "herb" or "fruit".</summary>
    public string Kind { get; } = entry.Text("kind", "crystal");
    public string Tint { get; } = entry.Text("tint");
    public string Role { get; } = entry.Text("role");
    public string Note { get; } = entry.Text("note");

    /// <summary>The four grades of a crystal; fresh, sacred and essence of a herb; fresh and golden of a fruit.</summary>
    public int[] Forms { get; } = entry.Links("forms", "items");

    /// <summary>0 for one that it does not have.</summary>
    public int Form(int index) => Forms.ElementAtOrDefault(index);

    internal string Row => TextRows.Row(Key, Name, palette, Tint, Form(0), Form(1), Form(2), Form(3), Kind);
}
