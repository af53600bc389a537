namespace Selvane;

// The ranks of the guild, and what each may do.
public sealed partial class CanvasGuildPanel
{
    public CanvasPopup rankPopup = null!;
    public CanvasDropDown RichRankModDropdown = null!;

    public CanvasGuildRights rights = null!;

    /// <summary>The rows of the ranks, as many as a guild can have.</summary>
    public List<CanvasGuildRank> guildRanks = [];

    public CanvasButton addRankButton = null!;

    int selectedRank;

    GuildOffice Office => new(Guild, selectedRank);

    public void ToggleRankPopup() => rankPopup.Toggle();

    public void ChooseRank(int rank)
    {
        selectedRank = rank;
        UpdateRankDisplay();
    }

    public void AddRankClick() => Office.Add();
    public void RenameRank(int level, string name) => Office.Rename(level, name);
    public void DeleteRank(int level) => Office.Delete(level);

    void UpdateRanks()
    {
        var office = Office;
        // Names of ranks are the master's to write, and a drop-down reads tags.
        RichRankModDropdown.Options = [.. office.Ranks.Select(static rank => RichText.Escape(rank.rankName))];
        foreach (var (place, row) in guildRanks.Index())
            row.Show(office.Ranks.ElementAtOrDefault(place), place, office.MayRename(place), office.MayDelete(place));
        addRankButton.Interactable = office.IsMaster && office.Ranks.Count < guildRanks.Count;
        UpdateRankDisplay();
    }

    void UpdateRankDisplay()
    {
        var office = Office;
        RichRankModDropdown.SetSilently(office.Chosen);
        disbandButton.Interactable = office.IsMaster;
        leaveButton.Interactable = office.MayLeave;
        editMOTDButton.Interactable = office.MayWriteNotice;
        rights.Show(office);
    }
}
