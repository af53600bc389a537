namespace Diya;

/// <summary>An entry of a <see cref="TreeView"/>, with the entries below it.</summary>
public sealed record TreeItem(int Id, object Data, IReadOnlyList<TreeItem> Children)
{
    public TreeItem(int id, object data) : this(id, data, []) { }

    public override string ToString() => Data.ToString() ?? "";
}
