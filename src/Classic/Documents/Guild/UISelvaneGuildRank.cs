namespace Selvane;

/// <summary>A rank of the guild. The master gives it another name, and does away with the last.</summary>
public sealed class UISelvaneGuildRank
{
    readonly Label rankIdText;
    readonly UITextField rankName;
    readonly Button deleteButton;
    GuildOffice? office;
    int rankId = -1;

    public UISelvaneGuildRank(Element root)
    {
        Root = root;
        root.UserData = this;
        rankIdText = root.Need<Label>("rank-id");
        rankName = root.Need<UITextField>("rank-name");
        deleteButton = root.Need<Button>("delete-button");
        rankName.On<ValueChange<string>>(change => office?.Rename(rankId, change.Value));
        deleteButton.Clicked += () => office?.Delete(rankId);
    }

    public Element Root { get; }

    public void Show(SelvaneGuildRank rank, GuildOffice office)
    {
        this.office = office;
        rankId = rank.rankLevel;
        var place = office.Ranks.TakeWhile(other => other != rank).Count();
        rankIdText.Text = $"{Translations.Say("Rank")} {place + 1}:";
        // News must not take the pen out of the player's hand.
        if (!rankName.IsFocused) rankName.SetSilently(rank.rankName);
        rankName.Enabled = office.MayRename(place);
        deleteButton.Enabled = office.MayDelete(place);
    }
}
