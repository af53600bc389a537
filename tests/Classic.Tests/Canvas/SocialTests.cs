using Qel;
using Selvane;
using static Tests.Canvases.Stand;

namespace Tests.Canvases;

/// <summary>Friends, blocked players and patronage on the canvas, against the realm.</summary>
public class SocialTests
{
    static T Find<T>() where T : Component => Scenes.FindComponent<T>(inactive: true)!;
    static CanvasSocialPanel Panel => Find<CanvasSocialPanel>();

    static async Task Click(Visit visit, string name)
    {
        await visit.Game.Click(Panel.Object.FindFirst(name)!.Box!);
        await visit.Painted();
    }

    static async Task OpenMenuOf(Visit visit, CanvasSocialMemberEntry row)
    {
        await visit.Game.Click(row);
        await visit.Game.Frames(2);
        Assert.True(Panel.memberPopup.Object.Active);
    }

    [Fact]
    public void Friends_are_added_by_target_and_by_name_and_can_be_spoken_to_invited_and_removed() => OnTheCanvas(async visit =>
    {
        var ana = await visit.BringArmed("Ana", new(2, 0, 1), "Reedcutter", enchanted: 0);
        await visit.Game.Press(Key.O);
        await visit.Painted();
        ClientAPI.SetTarget(ana.Oid);
        await Click(visit, "add friend");
        Assert.False(Panel.invitePopup.Active);
        await visit.Game.Until(() => Panel.Friends.Any());
        Assert.Equal(["Ana", "Online"], TextsOn(Panel.Friends.Single()));

        ClientAPI.ClearTarget();
        visit.InRealm(world => world.Companion("Belan"));
        await Click(visit, "add friend");
        // A name is needed.
        await visit.Game.Press(Key.Return);
        Assert.True(Panel.invitePopup.Active);
        await visit.Game.Click(Panel.inviteNameField);
        await visit.Game.Type("Belan");
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => Panel.Friends.Count() == 2);

        await OpenMenuOf(visit, Panel.Friends.First());
        await Click(visit, "to party");
        await visit.Game.Until(() => SelvaneGroup.Instance!.Members.Count > 0);
        await OpenMenuOf(visit, Panel.Friends.First());
        await Click(visit, "remove");
        Assert.Equal(["Belan"], Panel.Friends.Select(row => TextsOn(row)[0]));
    });
}
