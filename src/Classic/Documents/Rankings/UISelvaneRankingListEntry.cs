namespace Selvane;

/// <summary>A place in a ranking, and who holds it.</summary>
public sealed class UISelvaneRankingListEntry
{
    readonly Label idText, playerNameText, valueFieldText;

    public UISelvaneRankingListEntry(Element root)
    {
        (Root, root.UserData) = (root, this);
        (idText, playerNameText, valueFieldText) = (root.Need<Label>("id"), root.Need<Label>("name"), root.Need<Label>("level"));
    }

    public Element Root { get; }

    public void UpdateInfo(RankingListEntry place)
    {
        (idText.Text, valueFieldText.Text) = ($"{place.id}", place.value);
        playerNameText.Plain = place.name;
        playerNameText.Style.Colour = Colour.TryParse(place.color, out var own) ? own : null;
    }
}
