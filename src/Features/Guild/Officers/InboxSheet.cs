/*
 * Opens the desk's sheet with the pending applications, each with a button to accept and one to
 * decline. Both only send a request, and the list follows Src.Applications.
 */
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>The sheet of those who ask to join the house.</summary>
sealed class InboxSheet(AshramDesk desk)
{
    GuildSource Src => desk.Src;

    public void OpenInbox()
    {
        Src.RequestApplications();
        // Rows is a function over Src.Applications, so applications that arrive after the opening
        // appear when the sheet calls it again.
        desk.Sheet.Show(new("APPLICATIONS",
            "Oldest first. Accepting seats them at the lowest rank; declining tells them.", AshramSheet.Done, static () => true)
        {
            Empty = "No pending applications.",
            Rows = () => Src.Applications.Select(one => new SheetRow($"{one.id}",
                Joined(one.name, LevelText(one.level), Upper(one.aclass.Length > 0 ? one.aclass : one.race)),
                Joined(one.message.Length > 0 ? one.message.Clipped(LongestText) : "(no message)", one.created),
                Go: "ACCEPT", Accept: () =>
                {
                    // The row is not removed here; it goes when the application leaves the source.
                    Src.Accept(one.id);
                    desk.Say($"{one.name} accepted - the roster follows the server.");
                },
                Stop: "DECLINE", Decline: () =>
                {
                    Src.Decline(one.id);
                    desk.Say($"{one.name}'s application declined.");
                })),
        });
    }
}
