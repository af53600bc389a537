using Qel;

namespace Tests;

// The window of the player's ashram.
public sealed partial class Visit
{
    public Element Ashram => QelGuildWindow.Instance!.Root;

    /// <summary>What the receipt line says.</summary>
    public string GuildReceipt => AshramText("gl_rct");

    public string AshramText(string name) => Ashram.Need<Label>(name).Text;

    public async Task OpenAshram()
    {
        await Game.Until(() => Hud.IsShown);
        await Game.Press(Key.G);
        await Painted();
        await Game.Seconds(0.6);
        await Painted();
    }

    /// <summary>A button of the bar at the window's foot.</summary>
    public Element GuildVerb(string label) => Ashram.Need("gl_verbs").Children.First(verb => verb.Need<Label>("text").Text == label);

    /// <summary>A row of the register or of the petitions sent.</summary>
    public Element House(string name) => AshramRow("gl_houses", "gl__hrow", name);

    public Element MemberRow(string name) => AshramRow("gl_members", "gl__mrow", name);

    Element AshramRow(string list, string look, string name) =>
        Ashram.Need(list).FindAllByClass(look).First(row => row.IsShown && row.Need<Label>("name").Text == name);

    public Task ChooseRoom(string name) =>
        Press(Ashram.Need("gl_rtabs").Children.First(tab => tab.Need<Label>("title").Text == name));

    /// <summary>What has this name in one of the rooms' lists.</summary>
    public Element Plate(string list, string name) => Ashram.Need(list).Children.First(plate => Says(plate.Need<Label>("name").Text, name));

    public Task AgreeInAshram() => Press(Ashram.Need("gl_askgo"));
}
