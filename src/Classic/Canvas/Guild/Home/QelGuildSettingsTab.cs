/*
 * Shows the guild's ranks and the rights of the selected one, and lets the player set the launch
 * right and the recruitment. Selecting a rank changes selectedRank and fills the page again; each
 * Office is built from that number and the current guild. Launch rights go through Home.LaunchRank
 * and show the wanted value until it is done, while recruitment edits stay in their fields until
 * SaveRecruitment sends them.
 */
using Qel;

namespace Selvane;

/// <summary>The rights of each rank, whether the ashram takes new members, and its end.</summary>
public sealed class QelGuildSettingsTab : GuildPage
{
    public SceneObject rankButtonContent = null!;
    public CanvasGuildRankChoice rankButtonTemplate = null!;
    public CanvasGuildRights rights = null!;
    public CanvasToggle launchToggle = null!, recruitToggle = null!;
    public CanvasLabel launchLabel = null!;
    public CanvasField recruitBlurbInput = null!;
    public CanvasButton saveRecruitment = null!, disbandButton = null!;

    readonly List<CanvasGuildRankChoice> ranks = [];

    /// <summary>Its place among the guild's ranks.</summary>
    int selectedRank;

    /// <summary>The right to launch that was asked for, and its rank, until the answer comes.</summary>
    (int Level, bool On) desiredLaunch;

    /// <summary>The values to which the fields were last set. Other news leaves changes there that the player has not saved yet.</summary>
    (bool IsOpen, string Blurb)? recruitment;

    protected override string[] News => [EVENTS.GUILD_UPDATE, QelGuildNet.DungeonTold];

    GuildOffice Office => new(Guild, selectedRank);

    protected override void Ask()
    {
        // Forgets what the fields were set to, so the next Fill writes the guild's values into
        // them again.
        recruitment = null;
        Guild.RequestDungeon();
    }

    public override void Fill()
    {
        var office = Office;
        ranks.Fit(rankButtonContent, rankButtonTemplate, office.Ranks.Count);
        foreach (var (place, (row, rank)) in ranks.Zip(office.Ranks).Index())
            row.Show($"{rank.rankLevel} — {rank.rankName.ToUpperInvariant()}", place == office.Chosen);
        rights.Show(office);
        ShowLaunchRank(office);

        var recruits = May(SelvaneGuildRankPermission.invite);
        recruitToggle.Interactable = recruitBlurbInput.Interactable = saveRecruitment.Interactable = recruits;
        ShowRecruitment();
        disbandButton.Object.Active = IsLeader;
    }

    public void SelectRank(CanvasGuildRankChoice row)
    {
        selectedRank = ranks.IndexOf(row);
        Fill();
    }

    public void SetLaunchRank(bool on)
    {
        // Without ranks there is no level to send, so nothing happens.
        if (Office is not { Ranks: { Count: > 0 } all, Chosen: var place }) return;
        var level = all[place].rankLevel;
        // The wish is noted only if the request began; otherwise the one under way would show the
        // wrong value.
        if (Home.LaunchRank.Begin((net, uuid) => net.SetDungeonLaunchRank(uuid, level, on))) desiredLaunch = (level, on);
        Fill();
    }

    public void SaveRecruitment()
    {
        Guild.SetRecruiting(recruitToggle.IsOn, recruitBlurbInput.Text.Trim());
        Home.Status(recruitToggle.IsOn ? "Recruitment opened — your guild now appears in the browser." : "Recruitment closed.");
    }

    /// <summary>
    /// Handed over as a function, so the rights work with the rank selected at that moment and not
    /// with the one at creation.
    /// </summary>
    protected override void OnCreated() => rights.Granting = () => Office;

    void ShowRecruitment()
    {
        var told = (Guild.Recruiting, Guild.RecruitBlurb);
        if (recruitment == told) return;
        // Noted even if the field below is skipped for its focus, so the same news does not
        // replace the player's text once the focus is gone.
        recruitment = told;
        recruitToggle.SetSilently(Guild.Recruiting);
        if (!recruitBlurbInput.IsFocused) recruitBlurbInput.SetSilently(Guild.RecruitBlurb);
    }

    void ShowLaunchRank(GuildOffice office)
    {
        // 0 stands for no rank at that place; the toggle then shows as on.
        var level = office.Ranks.ElementAtOrDefault(office.Chosen)?.rankLevel ?? 0;
        var isWaiting = Home.LaunchRank.IsBusy && desiredLaunch.Level == level;
        // While the answer for this very rank is awaited, the wish is shown; other ranks go by the
        // list from the server. If level 3 was just switched on, it reads on before launchRanks
        // contains 3.
        launchToggle.SetSilently(level == 0 || (isWaiting ? desiredLaunch.On : Guild.Dungeon.launchRanks.Contains(level)));
        // One request at a time: while it runs, the toggle is locked for every rank.
        launchToggle.Interactable = office.MayChangeRights && !Home.LaunchRank.IsBusy;
        launchLabel.Text = $"Allow this rank to start the Weekly Guild Dungeon{(isWaiting ? "…" : "")}";
    }
}
