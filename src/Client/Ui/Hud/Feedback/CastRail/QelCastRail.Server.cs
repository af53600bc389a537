/*
 * Turns the server's news about casts into calls on the rail. Ability casts pass through Concerns,
 * which turns them away while a recall, an unstuck or a handed-in cast has the bar. Recall and
 * unstuck share StandStill and the flag unstuckActive. That flag falls with Hide, but not with
 * Break, so whoever breaks such a cast clears it too.
 */
using Selvane;

namespace Qel;

// The casts that the server times: abilities, tasks, the recall and getting unstuck.
public sealed partial class QelCastRail
{
    /// <summary>A shorter cast would only flash by.</summary>
    const float HideBarBelowSeconds = 1.5f;
    const float UsualRecallSeconds = 20;

    /// <summary>An unstuck or a recall shows, which no ability's cast replaces.</summary>
    bool unstuckActive;

    public void ShowUnstuck(float seconds) => StandStill("UNSTUCK", "", seconds, "Stand still — moving cancels it.");

    public void CancelUnstuck()
    {
        // Once the time is up there is nothing left to interrupt, and the bar goes by itself.
        if (unstuckActive && HasTimeLeft) Break();
        unstuckActive = false;
    }

    void StandStill(string verb, string name, float seconds, string note)
    {
        Begin(verb, name, seconds);
        // Only after Begin, whose Hide clears the flag and the note.
        unstuckActive = true;
        bar?.ShowNote(note);
    }

    void OnCastingStarted(SelvaneEventData news)
    {
        if (!Concerns(news)) return;
        var seconds = CombatArgs.ParseSeconds(news.eventArgs.FirstOrDefault());
        // A cast of 1.4 seconds gets no bar, and also takes away the one in sight.
        if (seconds < HideBarBelowSeconds)
        {
            Hide();
            return;
        }
        // The third argument is the ability's id. Without a known ability the bar has no name and
        // says CHANNELING.
        var abilityId = CombatArgs.ParseId(news.eventArgs.ElementAtOrDefault(2));
        var ability = abilityId > 0 ? Abilities.Instance?.GetAbility(abilityId) : null;
        var name = ability?.name ?? "";
        Begin(name.Length > 0 ? "CASTING" : "CHANNELING", name, seconds, ability?.Icon);
    }

    void OnCastingCancelled(SelvaneEventData news)
    {
        if (Concerns(news)) BreakOrHide();
    }

    /// <summary>A cast that names nobody is the player's.</summary>
    bool Concerns(SelvaneEventData news)
    {
        // Cancellations are turned away here as well, so a failed ability cannot break a recall or
        // the opening of a door.
        if (unstuckActive || explicitSpec is not null) return false;
        var caster = CombatArgs.ParseOid(news.eventArgs.ElementAtOrDefault(1));
        return caster == 0 || !QelSafeClient.HasPlayer || caster == QelSafeClient.PlayerOid;
    }

    void HandleRecall(ReplyReader reply)
    {
        switch (reply.Text("state"))
        {
            case "start":
                var seconds = reply.Float("seconds", UsualRecallSeconds);
                // An endless or NaN length would give a cast whose end never comes.
                if (!float.IsFinite(seconds)) seconds = UsualRecallSeconds;
                StandStill("RETURNING", "to Zurorud", seconds, "Stand still — a step or a hit cancels it.");
                // The check turns false as soon as the recall is hidden, replaced or cancelled.
                HandWork.Begin(() => unstuckActive);
                break;
            case "cancel":
                var why = Interruption(reply.Text("reason"));
                BreakOrHide();
                // Break leaves the flag set, and until the broken bar was hidden Concerns would
                // turn the next cast away.
                unstuckActive = false;
                // After BreakOrHide, since hiding would take the note away again.
                bar?.ShowNote(why);
                SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, why);
                break;
            case "done":
                Hide();
                break;
        }
    }

    static string Interruption(string reason) => reason switch
    {
        "moved" => "Recall interrupted — you moved.",
        "hit" => "Recall interrupted — you were hit.",
        "dead" => "Recall interrupted — you fell.",
        "left" => "Recall interrupted — you left the battlefield.",
        _ => "Recall interrupted.",
    };
}
