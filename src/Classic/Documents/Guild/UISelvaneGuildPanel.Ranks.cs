/*
 * Runs the guild's settings popup, with one page for the names of ranks and one for their rights,
 * and the buttons that depend on the player's office. RegisterRanks must come first, since it
 * finds the elements the rest uses. UpdateRanks renews names and rows and then calls
 * UpdateRankDisplay, which sets buttons and switches for the chosen rank. The popup and the
 * resource panel take turns: opening one closes the other.
 */
namespace Selvane;

// The ranks of the guild, and what each may do.
public sealed partial class UISelvaneGuildPanel
{
    const int NamesPage = 0, RightsPage = 1;

    public int maxNumberOfRanks = 10;

    Element settingsPanel = null!, rankListPanel = null!, rankPermissionsPanel = null!;
    Button addRankButton = null!, disbandButton = null!, leaveButton = null!, editMotdButton = null!;
    UIDropdown settingsType = null!, rankListDropdown = null!;
    (GuildOffice.Right Right, Toggle Toggle)[] rights = [];
    Qel.KeyedList<int, SelvaneGuildRank> rankRows = null!;
    /// <summary>
    /// The index last picked in the dropdown. What is shown as chosen comes from Office.Chosen.
    /// </summary>
    int selectedRank;

    /// <summary>
    /// Made anew at each use from the guild and the selected rank, so a method that asks several
    /// things keeps one in a local.
    /// </summary>
    GuildOffice Office => new(Guild, selectedRank);

    public void ToggleRankPopup()
    {
        if (settingsPanel.Displayed)
        {
            HideRankPopup();
            return;
        }
        CloseResources();
        settingsPanel.Displayed = true;
        // A silent change does not reach the handler, so the page is switched by the call below.
        settingsType.SetSilently(RightsPage);
        ShowRankSettings(RightsPage);
        UpdateRankDisplay();
    }

    public void ShowRankSettings(int page)
    {
        rankListPanel.Displayed = page == NamesPage;
        rankPermissionsPanel.Displayed = page == RightsPage;
        addRankButton.Style.Visibility = page == NamesPage ? Visibility.Visible : Visibility.Hidden;
    }

    public void RankDropdownClicked(int rank)
    {
        selectedRank = rank;
        UpdateRankDisplay();
    }

    public void AddRankClick() => Office.Add();

    void RegisterRanks(Element window)
    {
        settingsPanel = window.Need("guild-settings-panel");
        rankListPanel = settingsPanel.Need("rank-list-panel");
        rankPermissionsPanel = settingsPanel.Need("rank-permissions-panel");
        addRankButton = settingsPanel.Need<Button>("add-rank-button");
        disbandButton = settingsPanel.Need<Button>("disband-guild-button");
        leaveButton = window.Need<Button>("leave-guild-button");
        editMotdButton = settingsPanel.Need<Button>("edit-motd-button");
        settingsType = settingsPanel.Need<UIDropdown>("settings-type");
        rankListDropdown = settingsPanel.Need<UIDropdown>("rank-list-dropdown");
        rankRows = new(rankListPanel.Need("rank-list"), MakeRankRow, static rank => rank.rankLevel, ShowRank) { SelectedClass = null };

        rights = [.. GuildOffice.Rights.Select(right => (right, rankPermissionsPanel.Need<Toggle>(right.Toggle)))];
        // The switch shows what Grant returns, not what the hand wished: if it is turned on and
        // Grant returns false, it goes back off. Setting it silently keeps this handler from
        // running again.
        foreach (var (right, toggle) in rights)
            Wiring.On<ValueChange<bool>>(toggle, change => toggle.SetSilently(Office.Grant(right, change.Value)));
        Wiring.On<ValueChange<int>>(settingsType, change => ShowRankSettings(change.Value));
        Wiring.On<ValueChange<int>>(rankListDropdown, change => RankDropdownClicked(change.Value));
        Wiring.Click(window.Need("guild-settings-button"), ToggleRankPopup);
        Wiring.Click(settingsPanel.Need("Window-close-button"), ToggleRankPopup);
        Wiring.Click(addRankButton, AddRankClick);
        // Comes last, because it touches the panel and both dropdowns found above.
        HideRankPopup();
    }

    void HideRankPopup()
    {
        settingsPanel.Displayed = false;
        settingsType.HidePopup();
        rankListDropdown.HidePopup();
    }

    void UpdateRanks()
    {
        var office = Office;
        // Names of ranks are the master's to write, and a list of choices reads tags.
        string[] names = [.. office.Ranks.Select(static rank => RichText.Escape(rank.rankName))];
        // New options would close the list while the player chooses.
        if (!names.SequenceEqual(rankListDropdown.Choices)) rankListDropdown.Options(names);
        rankRows.Show(office.Ranks);
        // With a limit of 10, the master can still add a rank at nine, and no longer at ten.
        addRankButton.Enabled = office.IsMaster && office.Ranks.Count < maxNumberOfRanks;
        UpdateRankDisplay();
    }

    /// <summary>Switches are set without notice: only a hand on them changes a right.</summary>
    void UpdateRankDisplay()
    {
        var office = Office;
        // A reported change would run RankDropdownClicked, which calls this method again.
        rankListDropdown.SetSilently(office.Chosen);
        disbandButton.Enabled = office.IsMaster;
        leaveButton.Enabled = office.MayLeave;
        editMotdButton.Enabled = office.MayWriteNotice;
        foreach (var (right, toggle) in rights)
        {
            toggle.SetSilently(office.Has(right));
            toggle.Enabled = office.MayChangeRights;
        }
    }

    static Element MakeRankRow() => new UISelvaneGuildRank(Layout.Need("framework/guild-rank").CreateOne()).Root;

    void ShowRank(Element row, SelvaneGuildRank rank) => ((UISelvaneGuildRank)row.UserData!).Show(rank, Office);
}
