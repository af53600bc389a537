namespace Selvane;

/// <summary>The open page of a talk.</summary>
public enum TalkPage
{
    /// <summary>Its window is closed.</summary>
    None,
    /// <summary>Somebody's words, with the replies to them.</summary>
    Words,
    Offer,
    Progress,
    Conclusion,
}

/// <summary>A button below a talk, with its caption in the player's language.</summary>
public sealed record TalkButton(string Caption, DialogueButtonFunction Press, bool IsEnabled = true);

/// <summary>
/// A talk with one of the people of the world, as the older windows lead it. The server turns the pages, and the buttons do what the page
/// asks for; the window only draws them.
/// </summary>
/// <param name="show">Opens the window, or brings it to the front, and draws it.</param>
/// <param name="paint">Draws the page that is open once more.</param>
/// <param name="hide">Closes the window, which then calls <see cref="End"/>.</param>
public sealed class Conversation(Action show, Action paint, Action hide)
{
    /// <summary>A quest that was accepted and is not in the log yet.</summary>
    OID? accepted;

    public TalkPage Page { get; private set; }
    public IReadOnlyList<NpcInteractionEntry> Replies { get; private set; } = [];

    /// <summary>The name of the one who is spoken to; empty when he is no longer there.</summary>
    public static string Partner => People?.Npc is { } npc ? Portrayed.TranslatedNameOf(npc) : "";
    public static string Line => QuestTerms.Say(People?.Dialogue?.text);

    /// <summary>The quest that the page is about.</summary>
    public QuestLogEntry? Quest => Page switch
    {
        TalkPage.Offer => Quests.Instance?.GetQuestOfferedInfo(0),
        TalkPage.Progress or TalkPage.Conclusion => Quests.Instance?.GetQuestProgressInfo(0),
        _ => null,
    };

    public IReadOnlyList<TalkButton> Buttons => Page switch
    {
        TalkPage.Words => [Button("Close", hide.Invoke)],
        TalkPage.Offer => [Button("Accept", AcceptQuest), Button("Decline", DeclineQuest), .. WayBack],
        TalkPage.Progress => [Button("Continue", ShowConcludeQuestPanel, Quest is { Complete: true }), Button("Cancel", hide.Invoke), .. WayBack],
        TalkPage.Conclusion => [Button("Complete", CompleteQuest), Button("Cancel", hide.Invoke), .. WayBack],
        _ => [],
    };

    /// <summary>The way back to what else there is to talk about, if anything.</summary>
    TalkButton[] WayBack => People is { InteractionOptions.Count: > 1 } ? [Button("Back", ShowOptions)] : [];

    static NpcInteraction? People => NpcInteraction.Instance;

    public void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.NPC_INTERACTIONS_UPDATE, ShowOptions);
        wiring.Event(EVENTS.DIALOGUE_UPDATE, ShowChat);
        wiring.Event(EVENTS.QUEST_OFFERED_UPDATE, () => Turn(TalkPage.Offer));
        wiring.Event(EVENTS.QUEST_PROGRESS_UPDATE, () => Turn(TalkPage.Progress));
        wiring.Event(EVENTS.QUEST_LOG_UPDATE, FollowAccepted);
        wiring.Event(EVENTS.MERCHANT_UI_OPENED, hide);
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            if (NpcInteraction.Ends(end, NpcInteraction.Dealing.Talk)) hide();
        });
        wiring.Events([EVENTS.UPDATE_LANGUAGE, EVENTS.QUEST_ITEM_UPDATE], () =>
        {
            if (Page != TalkPage.None) paint();
        });
    }

    public void ShowOptions() => Speak(People?.InteractionOptions);

    public void ShowChat()
    {
        People?.PlayVoice(People.Dialogue?.audioClip);
        Speak(People?.Dialogue?.actions);
    }

    public void ShowConcludeQuestPanel() => Turn(TalkPage.Conclusion);

    public void AcceptQuest()
    {
        accepted = Quest?.QuestId;
        Quests.Instance!.AcceptQuest(0);
        hide();
    }

    public void DeclineQuest()
    {
        Quests.Instance!.DeclineQuest(0);
        hide();
    }

    /// <summary>Hands the quest in, once a reward is chosen where there is a choice.</summary>
    public void CompleteQuest()
    {
        if (Quests.Instance?.CompleteQuest() is true) hide();
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You must select an item reward before completing this Quest."));
    }

    /// <summary>Picks one of the rewards that the quest leaves to the player.</summary>
    public void ItemChosen(SelvaneInventoryItem? reward)
    {
        if (reward is null || Quest is not { } quest) return;
        quest.itemChosen = reward.templateId;
        paint();
    }

    public void End() => Page = TalkPage.None;

    /// <summary>A new quest is followed at once, as long as there is room for it.</summary>
    void FollowAccepted()
    {
        if (Quests.Instance is not { } quests || quests.FindInLog(accepted) is not { } quest) return;
        accepted = null;
        if (quests.GetSelectedListQuestLog().Count < SelvaneSettings.Instance!.GetQuestPrevLimit) Quests.Track(quest, follow: true);
    }

    void Speak(IReadOnlyList<NpcInteractionEntry>? replies)
    {
        Replies = replies ?? [];
        Turn(TalkPage.Words);
    }

    void Turn(TalkPage page)
    {
        Page = page;
        show();
    }

    static TalkButton Button(string caption, DialogueButtonFunction press, bool isEnabled = true) => new(Translations.Say(caption), press, isEnabled);
}
