using Selvane;

namespace Qel;

/// <summary>One row of a list of finds.</summary>
/// <param name="Key">Stays the same from one list to the next.</param>
/// <param name="Item">What its card tells of; null for money.</param>
sealed record Drop(string Key, string Name, string Line, int Count, Colour Frame, Func<Picture?> Icon, SelvaneInventoryItem? Item, Action Take)
{
    /// <summary>Words for the second line: those that are not empty, in capitals.</summary>
    public static string Words(params string?[] words) => InWords.Joined(" - ", [.. words.Select(static word => word is null ? null : QelLocalize.T(word))]).ToUpperInvariant();
}

/// <summary>Finds that are taken by a tap and read by resting on them. One that was asked for waits, greyed, for the server's next list.</summary>
sealed class DropRows
{
    readonly HashSet<string> pending = [];
    readonly KeyedList<string, Drop> list;
    readonly CardReader reader = new(holdMs: 450, hoverMs: 0);

    /// <param name="asked">A drop has been asked for.</param>
    public DropRows(Element host, Action asked) => list = new(host, MakeRow, static drop => drop.Key, Fill)
    {
        SelectedClass = null,
        Clicked = (drop, _) =>
        {
            if (!reader.IsTap() || !pending.Add(drop.Key)) return;
            drop.Take();
            QelUIAudio.Tick();
            asked();
        },
    };

    public int Count => list.Items.Count;
    public IEnumerable<Drop> Unasked => list.Items.Where(drop => !pending.Contains(drop.Key));
    public bool HasUnasked => Unasked.Any();

    public void Show(IEnumerable<Drop> drops) => list.Show(drops);
    public void MarkAllAsked() => pending.UnionWith(list.Items.Select(static drop => drop.Key));
    public void ForgetAsked() => pending.Clear();

    public void HideCard() => reader.Close();

    Element MakeRow()
    {
        var row = Layout.Need("loot/row").CreateOne();
        reader.Read(row, () => QelTooltip.ShowItem(list.Items.FirstOrDefault(drop => list.RowOf(drop.Key) == row)?.Item, row));
        return row;
    }

    void Fill(Element row, Drop drop)
    {
        row.Classes.Set("lrow--taken", pending.Contains(drop.Key));
        row.Classes.Set("lrow--coin", drop.Item is null);
        row.Need("frame").Style.BorderColour = drop.Frame;
        LateIcon.Show(row.Need("icon"), drop.Icon);
        row.Need<Label>("count").Text = drop.Count > 1 ? QelNum.N(drop.Count) : "";
        row.Need<Label>("name").Text = RichText.Escape(drop.Name);
        row.Need<Label>("line").Plain = QelLocalize.T(drop.Line);
    }
}
