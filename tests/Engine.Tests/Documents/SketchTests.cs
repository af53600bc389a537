/*
 * Checks tools that describe their controls anew in each frame through Sketch calls. Those calls
 * keep real elements in a panel and hand back what the player did, so the test works the elements
 * and reads the tool's fields a few frames later.
 */
namespace Tests.Documents;

public class SketchTests
{
    sealed class Tool : Component
    {
        public int Clicks, Items = 3;
        public string Beast = "Wolf";
        public bool IsChest;

        protected internal override void OnFrame()
        {
            using (Sketch.Area(new(10, 10, 300, 300)))
            {
                using (Sketch.Row())
                {
                    Beast = Sketch.Field(Beast);
                    IsChest = Sketch.Toggle("Chest", IsChest);
                }
                for (var i = 0; i < Items; i++) Sketch.Label($"Item {i}");
                // Button answers true for one frame per click, so the count reaches exactly 1
                // although several frames pass.
                if (Sketch.Button("Add")) Clicks++;
            }
            Sketch.Box(new(400, 10, 100, 20));
        }
    }

    [Fact]
    public void A_tool_says_in_every_frame_what_is_there_and_hears_what_the_player_did() => Play(async game =>
    {
        var tool = new SceneObject("Tool").Add<Tool>();
        await game.Frames(3);
        var root = Panel.TopDown[0].Root;
        Assert.Equal(["Chest", "Item 0", "Item 1", "Item 2", ""], root.FindAll<Label>().Select(label => label.Text));
        await game.Click(root.Find<Button>()!);
        await game.Frames(3);
        Assert.Equal(1, tool.Clicks);
        await game.Click(root.Find<Toggle>()!);
        await game.Click(root.Find<TextField>()!);
        await game.Press(Key.End);
        await game.Type("hound");
        // The tool's own word counts as well.
        tool.Items = 1;
        await game.Frames(2);
        // The three labels are "Chest", "Item 0" and the one with empty text.
        Assert.Equal((true, "Wolfhound", 3), (tool.IsChest, tool.Beast, root.FindAll<Label>().Count));
        // The field is given the tool's value in each frame, so this replaces what was typed.
        tool.Beast = "Bear";
        await game.Frames(2);
        Assert.Equal("Bear", root.Find<TextField>()!.Value);
        tool.Destroy();
        await game.Frames(3);
        // Without OnFrame nothing is described any more, so the elements go.
        Assert.Empty(root.Children);
    });
}
