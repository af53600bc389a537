/*
 * Fills one row of a ranking with the place, the name and the value; the row's root carries the
 * entry in UserData for the list that binds it.
 */
namespace Selvane;

/// <summary>A place in a ranking, and who holds it.</summary>
public sealed class UISelvaneRankingListEntry
{
    readonly Label idText, playerNameText, valueFieldText;

    public UISelvaneRankingListEntry(Element root)
    {
        Root = root;
        root.UserData = this;
        idText = root.Need<Label>("id");
        playerNameText = root.Need<Label>("name");
        valueFieldText = root.Need<Label>("level");
    }

    public Element Root { get; }

    public void UpdateInfo(RankingListEntry place)
    {
        idText.Text = $"{place.id}";
        valueFieldText.Text = place.value;
        playerNameText.Plain = place.name;
        // A colour that cannot be parsed gives null, which also removes the colour that an earlier
        // holder left on this row.
        playerNameText.Style.Colour = Colour.TryParse(place.color, out var own) ? own : null;
    }
}
