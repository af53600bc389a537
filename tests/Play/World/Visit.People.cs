using Qel;
using Selvane;

namespace Tests;

// Speaking to the people of the world.
public sealed partial class Visit
{
    public Element Dialogue => QelDialogueWindow.Instance!.Root;

    /// <summary>The titles of the rows, with the goodbye at the end.</summary>
    public string[] Replies => [.. Dialogue.FindAll<Label>("rep__t").Select(title => title.Text)];

    public string DialogueText(string name) => Dialogue.Need<Label>(name).Text;

    /// <summary>Calls one of the realm's people to the player, and opens the talk with the key.</summary>
    public async Task<SelvaneObjectNode> Address(string name)
    {
        var npc = await Summon(name, new(1.2f, 0, 2));
        await TalkTo(npc);
        return npc;
    }

    /// <summary>In whichever set of windows: calls somebody to the player, and gives the reply of a kind once it is offered.</summary>
    public async Task<NpcInteractionEntry> Speak(string name, string kind)
    {
        var npc = await Summon(name, new(1.2f, 0, 2));
        var talk = NpcInteraction.Instance!;
        talk.GetInteractionOptionsForNpc(npc.Oid);
        await Game.Until(() => talk.NpcId?.ToLong() == npc.Oid && talk.InteractionOptions.Exists(IsMeant), what: $"{name} offers \"{kind}\"");
        return talk.InteractionOptions.Find(IsMeant)!;

        bool IsMeant(NpcInteractionEntry offer) => offer.interactionType == kind;
    }

    public async Task TalkTo(SelvaneObjectNode npc)
    {
        await Game.Until(() => InteractWithObject.Instance is { HasTarget: true } finder && finder.NearestObjectNode?.Oid == npc.Oid);
        await Game.Press(Key.F);
        await Game.Until(() => QelDialogueWindow.IsOpen);
        await DialogueAtRest();
    }

    /// <summary>Clicks the row whose title begins so, in English or in what the player has chosen.</summary>
    public async Task Reply(string title)
    {
        HashSet<string> titles = [.. Translations.Terms.Where(term => term.English.StartsWith(title, StringComparison.Ordinal)).Select(term => term.Text)];
        var row = Dialogue.FindAll<Label>("rep__t")
            .First(label => label.Text.StartsWith(title, StringComparison.Ordinal) || titles.Contains(label.Text)).Parent!.Parent!;
        Dialogue.Need<ScrollView>("dlg_rows").ScrollTo(row);
        await Game.Frames(2);
        await Game.Click(row);
        await DialogueAtRest();
    }

    public async Task ClickInDialogue(string name)
    {
        await Game.Click(Dialogue.Need(name));
        await DialogueAtRest();
    }

    public async Task DialogueAtRest()
    {
        await Answered();
        await Game.Seconds(0.6);
    }
}
