using Qel;
using Selvane;

namespace Tests;

// The party's frames and window, and the karma board.
public sealed partial class Visit
{
    public Element PartyFrames => QelPartyFrame.Instance!.Get<Document>()!.Root!;
    public Element PartyWindow => QelPartyWindow.Instance!.Root;
    public Element KarmaBoard => QelKarmaBoardWindow.Instance!.Root;

    public string[] PartyMates => [.. SelvaneGroup.Instance!.Members.Select(static member => member.name)];

    /// <summary>Calls these companions into the realm, and into the player's party.</summary>
    public async Task GatherParty(params string[] names)
    {
        InRealm(world => Array.ForEach(names, name => world.Companion(name)));
        await Try($"party {string.Join(' ', names)}");
        await Game.Until(() => names.All(PartyMates.Contains));
    }

    /// <summary>A companion, two steps from the player.</summary>
    public async Task<SelvaneObjectNode> MeetCompanion(string name)
    {
        long id = 0;
        InRealm(world =>
        {
            var companion = world.Companion(name);
            world.TakeTo(companion, Guest.Instance, Guest.Place + Guest.Turn.Forward * 2);
            id = companion.Id;
        });
        await Game.Until(() => ClientAPI.GetObjectNode(id)?.SceneObject is not null);
        await Answered();
        return ClientAPI.GetObjectNode(id)!;
    }

    public Task OpenParty() => OpenPartyBy(() => PartyFrames.Need("pf_arrow"));

    public async Task OpenLobbyBoard()
    {
        await OpenPartyBy(() => Hud.Need("hud_party"));
        await Game.Until(() => PartyWindow.Need("lb_post").Enabled || !PartyWindow.Need("lb_form").Displayed);
    }

    /// <summary>Clicks in the party's window, and waits for what the realm says to it.</summary>
    public async Task ClickInParty(string name, Element? within = null)
    {
        await Game.Click((within ?? PartyWindow).Need(name));
        await Answered();
        // A question comes in, and the next click is not the second of a double one.
        await Game.Seconds(0.6);
    }

    /// <summary>The row of one of the window's lists that names somebody.</summary>
    public Element? PartyRowOf(string list, string name) =>
        PartyWindow.Need(list).Children.FirstOrDefault(row => row.FindAll<Label>().Exists(label => label.Text == name));

    async Task OpenPartyBy(Func<Element> button)
    {
        await Game.Until(() => QelPartyFrame.Instance is not null && button().IsShown);
        await Game.Frames(2);
        await Game.Click(button());
        await Game.Until(() => QelPartyWindow.IsOpen);
        await Game.Seconds(0.6);
    }
}
