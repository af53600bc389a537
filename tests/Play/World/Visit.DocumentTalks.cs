using Selvane;

namespace Tests;

// Speaking to the people of the world with --ui documents.
public sealed partial class Visit
{
    public static UISelvaneDialoguePanel DocumentTalk => Find<UISelvaneDialoguePanel>();

    /// <summary>Calls somebody, and speaks to him by holding the key.</summary>
    public async Task<SelvaneObjectNode> MeetInDocuments(string name)
    {
        var npc = await Summon(name, new(0, 0, 2));
        await SpeakInDocuments();
        return npc;
    }

    /// <summary>The same to whoever stands nearest. The key rests for two seconds after each use.</summary>
    public async Task SpeakInDocuments()
    {
        await Game.Point(InputKind.PointerMove, new(Screen.Width / 2f, Screen.Height / 2f));
        await Game.Seconds(2);
        await Game.Until(() => DocumentUi.Panel.Root.Descendants.Any(static element => element is { Name: "InteractText", IsShown: true }));
        await Game.Hold(Key.T, 2);
        await Game.Until(static () => DocumentTalk.IsVisible);
        await Painted();
    }

    /// <summary>Clicks the reply whose words begin so, where the list is scrolled to it.</summary>
    public async Task AnswerInDocuments(string words)
    {
        var list = DocumentTalk.uiDocument!.Root!.Need<ListView>("dialogue-option-list");
        var place = list.Items.Cast<NpcInteractionEntry>()
            .ToList().FindIndex(reply => QuestTerms.TitleOf(reply).StartsWith(words, StringComparison.Ordinal));
        list.ScrollTo(place);
        await Game.Frames(3);
        await Game.Click(list.FindAll<Label>().First(label => label.IsShown && label.Text.StartsWith(words, StringComparison.Ordinal)));
        await Painted();
    }

    /// <summary>Clicks a button below the talk.</summary>
    public async Task PressBelowTheTalk(string caption)
    {
        await Game.Click(DocumentTalk.uiDocument!.Root!.Need("button-panel")
            .FindAll<Button>().First(button => button.IsShown && Says(button.Text, caption)));
        await Painted();
    }

    /// <summary>Calls somebody, speaks to him, and chooses what he offers.</summary>
    public async Task DealInDocuments(string name, string reply)
    {
        await MeetInDocuments(name);
        await AnswerInDocuments(reply);
    }
}
