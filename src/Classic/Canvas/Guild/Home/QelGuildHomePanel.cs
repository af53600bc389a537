using Qel;

namespace Selvane;

/// <summary>The player's ashram: its people, its work and its stores, a page each. Whoever is in none never sees it.</summary>
public sealed partial class QelGuildHomePanel : CanvasWindowBase
{
    public CanvasGuildPanel guildPanel = null!;
    public CanvasLabel levelLabel = null!, membersValue = null!, factionValue = null!, levelNeedsLabel = null!, statusLine = null!;
    public CanvasSlider levelBar = null!;
    public CanvasLabel levelBarPct = null!;
    public GuildEmblemView emblemImage = null!;
    public CanvasButton leaveButton = null!, emblemEditorButton = null!;
    public QelGuildEmblemPopup emblemPopup = null!;
    public CanvasGuildPrompt prompt = null!;

    /// <summary>The tab of the roster, with which the window always opens.</summary>
    public CanvasToggle firstTab = null!;

    static GuildSource Guild => CanvasGuildPanel.Guild;

    /// <summary>The guild's name in a sentence. Its colour is for the title.</summary>
    static string HouseName => GuildName.Bare(Guild.GuildName).Clipped();

    GuildPage? Page => GetInChildren<GuildPage>();

    /// <summary>In game time.</summary>
    double spokenAt = double.NegativeInfinity;
    /// <summary>The last frame in which a refusal of it could still come.</summary>
    int awaitedIn = -2;

    /// <summary>
    /// Whether a refusal is about what was last asked here. Its words are an event, which comes a frame after the answer: by then the line has often
    /// moved.
    /// </summary>
    public bool IsRefusalAwaited => IsWaiting || Clock.Frame <= awaitedIn + 2;

    /// <summary>Says what has become of something, or why it cannot be done. Each request says something, if only that nothing is known yet.</summary>
    public void Status(string message)
    {
        statusLine.Plain = message;
        (spokenAt, awaitedIn) = (Clock.Time, Clock.Frame);
    }

    public void OpenClassicPanel()
    {
        Hide();
        guildPanel.Show();
    }

    public void OpenEmblemPanel()
    {
        if (Guild.MyRank == 0) emblemPopup.Open();
        else Status("Only the Maharaja can change the emblem.");
    }

    /// <summary>The player's target, if that is another player; else by name.</summary>
    public void ShowInvitePopup()
    {
        var target = MemberActions.TargetedPlayer;
        prompt.Ask(new("INVITE", "Whoever you have targeted, or anybody by name.", "INVITE")
        {
            Hint = "A player's name", Text = target is null ? "" : QelSafeClient.Target?.Name ?? "",
        }, name =>
        {
            if (name.Length < 2) return "Type a player name first.";
            if (target is not null && name == QelSafeClient.Target?.Name) Guild.Command("invite", target);
            else Guild.InviteByName(name);
            Status($"Invite sent to {name}.");
            return null;
        });
    }

    public void LeaveGuild()
    {
        if (Guild.MyRank == 0)
        {
            Status("The Maharaja must transfer leadership or disband before leaving.");
            return;
        }
        prompt.AskTyped("LEAVE ASHRAM", $"You will leave {HouseName} and lose its rank and perks. Type LEAVE to approve.", "LEAVE", "LEAVE", () =>
        {
            Guild.Command("quit");
            Hide();
        });
    }

    public void DisbandClicked()
    {
        if (Guild.MyRank != 0)
        {
            Status("Only the guild leader can disband.");
            return;
        }
        prompt.AskTyped("DISBAND ASHRAM", $"This permanently disbands {HouseName} for every member. Type DISBAND to approve.",
            "DISBAND", "DISBAND", () =>
            {
                Guild.Command("disband");
                Hide();
            });
    }

    /// <summary>Fills the page anew after something that the player has done.</summary>
    public void Refresh()
    {
        if (IsOpen) Page?.Fill();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.GUILD_UPDATE, ShowHouse);
        wiring.Event(EVENTS.GUILD_RES_UPDATE, ShowHouse);
        wiring.Events([QelGuildNet.ContributionAnswered, QelGuildNet.PurchaseAnswered, QelGuildNet.DungeonAnswered], TakeAnswers);
        // Who was missing may be there again.
        wiring.Event(QelGuildNet.DungeonTold, () => Hindered = []);
        // A refusal also takes back what was said when the request went out. What is refused elsewhere in the game is none.
        wiring.Event(EVENTS.ERROR_MESSAGE, refusal =>
        {
            if (IsOpen && IsRefusalAwaited && refusal.eventArgs is [{ Length: > 0 } why, ..]) Status(Translations.Say(why));
        });
    }

    protected override void Shown()
    {
        if (!Guild.InGuild)
        {
            Hide();
            return;
        }
        Status("");
        Guild.RequestData();
        ShowHouse();
        if (firstTab.IsOn) Page?.Open();
        else firstTab.IsOn = true;
    }

    protected override void Hidden() => Question.WithdrawAll(this);

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsWaiting) TakeAnswers();
        if (!NetworkAPI.HasMovedSince(spokenAt)) awaitedIn = Clock.Frame;
    }

    void ShowHouse()
    {
        if (!IsOpen) return;
        if (!Guild.InGuild)
        {
            Hide();
            return;
        }
        titleBar!.titleText!.Plain = GuildName.Bare(Guild.GuildName);
        emblemImage.ShowFromString(GuildEmblemSet.Active, Guild.Emblem, Guild.FactionId);
        levelLabel.Text = $"GUILD LEVEL {Guild.Level}";
        membersValue.Text = $"{Guild.Members.Count} / {Math.Max(1, Guild.MemberCap)}";
        factionValue.Text = Guild.FactionId < 1 ? "—" : Gods.NameOf(Guild.FactionId, $"{Guild.FactionId}").ToUpperInvariant();
        var isLeader = Guild.MyRank == 0;
        leaveButton.Object.Active = !isLeader;
        emblemEditorButton.Object.Active = isLeader;
        ShowLevel();
    }

    void ShowLevel()
    {
        var levelling = new GuildLevelling(Guild);
        levelBar.Object.Active = levelling.Lines.Length > 0;
        levelBar.SetSilently(levelling.Progress);
        _ = int.TryParse(Guild.Level, out var level);
        levelBarPct.Text = $"{MathF.Round(levelling.Progress * 100)}% TO LEVEL {level + 1}";
        levelNeedsLabel.Plain = levelling.Missing;
    }
}
