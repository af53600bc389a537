/*
 * Opens and closes the target's popup and passes its verbs to the painter's liveSocial. Wire ties
 * the presses, Toggle opens or closes and sets the captions, and Paint, called with each PushLive,
 * closes the menu once the target is gone or SocialOk is false. Without the bar or the menu
 * nothing is wired, and Paint skips what is missing.
 */
namespace Qel;

/// <summary>
/// The menu of another player: whisper, invite, trade and more. A press on their bar or seal opens it, and its verbs slide in one after another.
/// </summary>
sealed class TargetMenu(Element root, QelHudW7Driver state)
{
    const string VerbPrefix = "tgt_act_";
    const float BedAfterMs = 16, FirstVerbAfterMs = 55, NextVerbAfterMs = 45, Slide = 14;

    /// <summary>By verb, in the order of <see cref="QelHudW7Driver.Lang"/>.</summary>
    static readonly Dictionary<string, string[]> LocTable = new()
    {
        ["whisper"] = ["Whisper", "Fluestern", "[Whisper###]"],
        ["party"] = ["Party", "Gruppe", "[Party##]"],
        ["trade"] = ["Trade", "Handeln", "[Trade##]"],
        ["duel"] = ["Duel", "Duell", "[Duel#]"],
        ["add_friend"] = ["Add Friend", "Freund hinzufuegen", "[AddFriend####]"],
        ["add_guild"] = ["Add Guild", "Gilde beitreten", "[AddGuild###]"],
    };

    readonly Element? bar = root.FindByClass("hbar--tgt"), menu = root.Find("hud_tgt_social"), guildVerb = root.Find("tgt_act_add_guild"),
        partyVerb = root.Find("tgt_act_party");

    public void Wire(Wiring wiring)
    {
        if (bar is null || menu is null)
        {
            Log.Warning("[QEL HUD] the target bar or its social menu is missing from this document (hbar--tgt / hud_tgt_social)"
                + " - the target popup cannot open.");
            return;
        }
        Lanes.Open(menu, LaneRank.Menu);
        foreach (var door in new[] { bar, root.FindByClass("tgt__seal") })
            if (door is not null) wiring.On<PointerDown>(door, press => Toggle(menu, press));
        foreach (var verb in menu.FindAll<Button>().Where(button => button.Name.StartsWith(VerbPrefix, StringComparison.Ordinal)))
        {
            wiring.Click(verb, () =>
            {
                // The button tgt_act_trade calls liveSocial with "trade". With no handler the
                // result is null, which is not true, so the menu stays open.
                if (state.liveSocial?.Invoke(verb.Name[VerbPrefix.Length..]) == true) menu.Displayed = false;
            });
        }
    }

    public void Paint()
    {
        if (state.target is not { SocialOk: true }) menu?.Displayed = false;
        // Without a target both patterns fail, so these two verbs are hidden then.
        partyVerb?.Displayed = state.target is { IsMate: false };
        guildVerb?.Displayed = state.target is { CanGuildInvite: true };
    }

    void Toggle(Element menu, PointerDown press)
    {
        if (state.target is not { SocialOk: true })
        {
            var why = state.target is { SocialWhy: { Length: > 0 } given } ? given : "the gate refused (no reason given)";
            Log.Info($"[QEL HUD] target popup withheld: {why}");
            return;
        }
        press.Stop();
        Router.CountOnce();
        menu.Displayed = !menu.Displayed;
        if (!menu.Displayed) return;
        // Captions are set at each opening, so a new language shows at the next one. The enum's
        // number is the index, so each array needs an entry for each Lang, in the same order.
        foreach (var (verb, captions) in LocTable) menu.Find<Label>($"tgt_lbl_{verb}")?.Text = captions[(int)state.language];
        SlideIn(menu);
    }

    static void SlideIn(Element menu)
    {
        var verbs = 0;
        foreach (var child in menu.Children)
        {
            var isBed = child.Classes.Has("hud__target-bed");
            child.Style.Opacity = 0;
            // The bed keeps its place, while the verbs start 14 lower.
            if (!isBed) child.Style.Translate = new LengthPair(0, Slide);
            // The bed comes after 16 ms, the verbs after 55, 100, 145 and so on. A hidden child
            // still takes its turn, which leaves a gap.
            var afterMs = isBed ? BedAfterMs : FirstVerbAfterMs + NextVerbAfterMs * verbs++;
            menu.Schedule.Once(() =>
            {
                child.Style.Opacity = 1;
                child.Style.Translate = new LengthPair(0, 0);
            }, afterMs);
        }
    }
}
