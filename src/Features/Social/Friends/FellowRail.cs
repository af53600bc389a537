/*
 * Shows the rail's entries as a keyed list and runs the Choose action of the one that is clicked.
 * The rail holds no choice of its own: IsOn comes with the items, so the caller has to Show them
 * again after a choice.
 */
namespace Qel;

/// <summary>The rail at the left: circles of people on one page, boards on the other, and the way between the two.</summary>
sealed class FellowRail(Element host)
{
    public const string CountOn = "fw__cnum--on", CountWaiting = "fw__cnum--wait", CountNone = "fw__cnum--none";

    /// <param name="Look">A class for its count.</param>
    public sealed record RailItem(string Key, string Title, string Icon, string Count, bool IsOn, Action Choose, string Look = "", string Hint = "");

    readonly KeyedList<string, RailItem> rail = new(host, "fellow/circle", static item => item.Key, BindRailItem)
    {
        SelectedClass = null,
        Clicked = static (item, _) =>
        {
            // A click on the entry that is already on makes no sound and does not choose again.
            if (item.IsOn) return;
            QelUIAudio.Tick();
            item.Choose();
        },
    };

    public void Show(IEnumerable<RailItem> items)
    {
        rail.Show(items);
        QelRailFx.Attach(host);
    }

    static void BindRailItem(Element element, RailItem item)
    {
        var count = element.Need<Label>("count");
        element.Name = $"fwz_ri_{item.Key}";
        element.Tooltip = item.Hint;
        element.Classes.Set("rw-ri--on", item.IsOn);
        element.Classes.Set("fwz__door", item.Key == "rankings");
        element.Classes.Set("fwz__back", item.Key == "back");
        element.Need<Icon>("icon").Source = $"icon/{item.Icon}";
        element.Need<Label>("title").Text = item.Title;
        count.Text = item.Count;
        // Sets the one look that matches and takes away the others, which a reused row may still
        // carry; an empty Look clears all three.
        foreach (var look in (string[])[CountOn, CountWaiting, CountNone]) count.Classes.Set(look, look == item.Look);
    }
}
