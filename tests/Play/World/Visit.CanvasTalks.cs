using Selvane;

namespace Tests;

// Speaking to the people of the world on the canvas.
public sealed partial class Visit
{
    public static CanvasDialoguePanel Talk => Scenes.FindComponent<CanvasDialoguePanel>(inactive: true)!;

    /// <summary>Calls somebody to the player, and begins the talk with a click on him.</summary>
    public async Task<SelvaneObjectNode> Accost(string name)
    {
        var npc = await Summon(name, new(1.2f, 0, 2));
        await Settle();
        await Accost(npc);
        return npc;
    }

    public async Task Accost(SelvaneObjectNode npc)
    {
        await ClickAt(OnScreen(npc));
        await Game.Until(() => Talk.IsOpen, what: $"{npc.Name} answers");
        await Painted();
    }

    /// <summary>Clicks the reply whose words begin so.</summary>
    public async Task Answer(string words)
    {
        await Game.Click(Talk.interactionOptions.First(row => row.IsActive && row.RichOptionText!.Text.StartsWith(words, StringComparison.Ordinal)));
        await Painted();
    }

    /// <summary>Clicks a button below the talk.</summary>
    public async Task ClickBelowTheTalk(string caption)
    {
        await Game.Click(Talk.bottomBarButtons.First(button => button.IsActive && button.RichButtonText!.Text == caption));
        await Painted();
    }
}
