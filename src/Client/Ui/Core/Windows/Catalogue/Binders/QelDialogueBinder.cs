/*
 * Shows the current dialogue page of NpcInteraction with its replies as rows. OnPicked only stores
 * the index of the clicked reply, and the choose verb later performs it.
 */
using Selvane;

namespace Qel;

/// <summary>The page that somebody has last spoken. A click marks a reply, and a button gives it.</summary>
public sealed class QelDialogueBinder() : QelListBinder<DialogueAction>("DialogueOptions", "r")
{
    const int None = -1;

    int chosen = None;

    public override string WindowId => QelWindowCatalog.Dialogue;

    protected override string[] Events => ["DIALOGUE_UPDATE", "NPC_INTERACTIONS_UPDATE", "CLOSE_NPC_DIALOGUE"];

    protected override void Refresh()
    {
        if (View is not { } view || NpcInteraction.Instance is not { } talk) return;
        // With no page an empty list is taken, so the replies of the last page do not linger in
        // Shown.
        Take(talk.Dialogue?.actions ?? []);
        if (talk.Dialogue is not { } page)
        {
            SayWhyEmpty("No one is speaking.", "WALK UP TO SOMEONE");
            return;
        }
        view.SetTitle(page.title is "" ? "Someone" : page.title);
        view.SetStatus(page.title);
        view.SetLabel("DialogueText", page.text);
        FillRows();
    }

    protected override QelRowData RowOf(DialogueAction reply, int index) => new()
    {
        Title = reply.interactionTitle is "" ? reply.interactionType : reply.interactionTitle,
        Sub = reply.interactionType,
        Right = $"{index + 1}",
        Selected = index == chosen,
    };

    protected override void OnPicked(int index) => chosen = index;

    protected override void OnAction(string verb)
    {
        // An index of -1 or past the end yields null, so choosing without a marked reply does
        // nothing.
        if (verb != "choose" || NpcInteraction.Instance?.Dialogue is not { } page || Shown.ElementAtOrDefault(chosen) is not { } reply) return;
        page.PerformDialogueAction(reply);
        // Forgets the mark, so a second press needs a new click.
        chosen = None;
    }
}
