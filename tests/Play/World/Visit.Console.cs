using Qel;

namespace Tests;

// Working the console of the game masters.
public sealed partial class Visit
{
    public Element AdminConsole => QelAdminWindow.Instance!.Root;

    public string ConsoleText(string name) => AdminConsole.Need<Label>(name).Text;

    /// <summary>Makes the player a game master, who opens the console by the HUD's button.</summary>
    public async Task OpenConsole(int adminLevel = 5)
    {
        await Game.Until(() => GameWindow.IsWorldReady);
        await Try($"admin {adminLevel}");
        await Game.Until(() => Hud.Need("hud_admin").IsShown);
        await Game.Frames(2);
        await Game.Click(Hud.Need("hud_admin"));
        await Game.Until(() => QelAdminWindow.IsOpen);
        await Game.Seconds(0.5);
    }

    /// <summary>Clicks one element after another, and waits for the realm and for the page to come to rest.</summary>
    public async Task InConsole(params string[] names)
    {
        foreach (var name in names)
        {
            await Game.Click(AdminConsole.Need(name));
            await Answered();
            await Game.Seconds(0.4);
        }
    }

    /// <summary>Writes over what a field holds. The keyboard stays there.</summary>
    public async Task WriteInConsole(string field, string text)
    {
        await Game.Click(AdminConsole.Need(field));
        AdminConsole.Need<TextField>(field).SelectAll();
        await Game.Press(Key.Backspace);
        if (text.Length > 0) await Game.Type(text);
        await Game.Frames(2);
    }

    /// <summary>Writes into a field, presses Return, and waits for the realm.</summary>
    public async Task EnterInConsole(string field, string text)
    {
        await WriteInConsole(field, text);
        await Game.Press(Key.Return);
        await Answered();
    }

    /// <summary>Opens a drop-down and clicks the choice that begins with a text.</summary>
    public async Task ChooseInConsole(string dropDown, string beginning)
    {
        var list = AdminConsole.Need<DropDown>(dropDown);
        await Game.Until(() => list.Choices.Any(choice => choice.StartsWith(beginning, StringComparison.Ordinal)));
        await Game.Click(list);
        await Game.Frames(3);
        var index = list.Choices.ToList().FindIndex(choice => choice.StartsWith(beginning, StringComparison.Ordinal));
        await Game.Click(list.Panel!.Root.FindAll<Element>("drop-down__item")[index]);
        await Game.Frames(2);
    }
}
