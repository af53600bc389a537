using Selvane;

namespace Qel;

/// <summary>One row of a list of finds.</summary>
/// <param name="Key">Stays the same from one list to the next.</param>
/// <param name="Item">What its card tells of; null for money.</param>
sealed record Drop(string Key, string Name, string Line, int Count, Colour Frame, Func<Picture?> Icon, SelvaneInventoryItem? Item, Action Take)
{
    /// <summary>Words for the second line: those that are not empty, in capitals.</summary>
    public static string Words(params string?[] words) => string.Join(" - ", words.Where(static word => word is { Length: > 0 })).ToUpperInvariant();
}

/// <summary>Finds that are taken by a tap and read by resting on them. One that was asked for waits, greyed, for the server's next list.</summary>
sealed class DropRows
{
    const float LongPressMs = 450;

    readonly HashSet<string> pending = [];
    readonly KeyedList<string, Drop> list;
    ScheduledJob? longPress;
    bool longPressed;
    /// <summary>A finger leaves the row as it is lifted. The card that it opened stays until the next press.</summary>
    bool staysOpen;
    Element? read;

    /// <param name="asked">A drop has been asked for.</param>
    public DropRows(Element host, Action asked) => list = new(host, MakeRow, static drop => drop.Key, Fill)
    {
        SelectedClass = null,
        Clicked = (drop, _) =>
        {
            if (longPressed || !pending.Add(drop.Key)) return;
            drop.Take();
            QelUIAudio.Tick();
            asked();
        },
    };

    public int Count => list.Items.Count;
    public IEnumerable<Drop> Unasked => list.Items.Where(drop => !pending.Contains(drop.Key));
    public bool HasUnasked => Unasked.Any();

    public void Show(IEnumerable<Drop> drops)
    {
        list.Show(drops);
        if (read is { Parent: null }) HideCard();
    }

    public void MarkAllAsked() => pending.UnionWith(list.Items.Select(static drop => drop.Key));
    public void ForgetAsked() => pending.Clear();

    /// <summary>Also one that a long press has opened, which outlasts the pointer's leaving.</summary>
    public void HideCard()
    {
        longPress?.Pause();
        if (read is not null) QelTooltip.HideForOtherStack();
        read = null;
    }

    void Leave()
    {
        longPress?.Pause();
        if (!staysOpen) QelTooltip.Hide();
        staysOpen = false;
        if (!QelTooltip.Visible) read = null;
    }

    Element MakeRow()
    {
        var row = Resources.Load<Layout>("loot/row")!.CreateOne();
        // A finger that taps takes the drop, and need not see its card for that moment.
        row.On<PointerEnter>(enter =>
        {
            if (enter.Device == PointerDevice.Mouse) ShowCard(row);
        });
        row.On<PointerDown>(_ =>
        {
            longPressed = staysOpen = false;
            longPress?.Pause();
            longPress = row.Schedule.Once(() => longPressed = staysOpen = ShowCard(row), LongPressMs);
        });
        row.On<PointerUp>(_ => longPress?.Pause());
        row.On<PointerLeave>(_ => Leave());
        return row;
    }

    bool ShowCard(Element row)
    {
        if (list.Items.FirstOrDefault(drop => list.RowOf(drop.Key) == row)?.Item is not { } item) return false;
        if (!QelTooltip.IsKeptByPress) read = row;
        QelTooltip.ShowItem(item, row);
        return true;
    }

    void Fill(Element row, Drop drop)
    {
        row.Classes.Set("lrow--taken", pending.Contains(drop.Key));
        row.Classes.Set("lrow--coin", drop.Item is null);
        row.Need("frame").Style.BorderColour = drop.Frame;
        LateIcon.Show(row.Need("icon"), drop.Icon);
        row.Need<Label>("count").Text = drop.Count > 1 ? QelNum.N(drop.Count) : "";
        row.Need<Label>("name").Text = RichText.Escape(drop.Name);
        row.Need<Label>("line").Plain = drop.Line;
    }
}
