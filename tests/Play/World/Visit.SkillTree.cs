using Qel;
using Selvane;

namespace Tests;

// The skill tree, worked by pointer.
public sealed partial class Visit
{
    public QelDisciplineWindow SkillTree => QelDisciplineWindow.Instance!;

    public string TreeText(string label) => SkillTree.Need<Label>(label).Text;

    /// <summary>Brings the character to a level, with all the points of it, and opens the tree by the HUD's button.</summary>
    public async Task OpenSkillTree(int level)
    {
        await Settle();
        await Try($"level {level}");
        await Game.Until(() => Hud.IsShown && Skills.Instance!.TotalSkillPoints >= level);
        await Game.Click(Hud.Need("hud_skills"));
        await Game.Until(() => QelDisciplineWindow.IsOpen);
        await Game.Seconds(0.6);
    }

    public async Task ClickInTree(params string[] names)
    {
        foreach (var name in names)
        {
            await Game.Until(() => SkillTree.Need(name).Enabled, what: $"{name} can be pressed");
            await Game.Click(SkillTree.Need(name));
            // Two quick clicks on a slot count once.
            await Game.Seconds(0.4);
        }
    }

    public Element NodeOf(string skill) => SkillTree.Root.FindAll<Button>("dc-nd").First(node => Says(node.Need<Label>("name").Text, skill));

    /// <summary>Turns to a skill's discipline and chooses it, unless it is chosen: a second click would take it off the bar.</summary>
    public async Task ChooseSkill(string skill)
    {
        var node = NodeOf(skill);
        if (!node.IsShown) await ClickInTree(node.Parent!.Name.Replace("dc_tree_", "dc_d_"));
        if (!node.Classes.Has("dc-nd--on")) await ClickInTree(node.Name);
    }

    public async Task LearnSkill(string skill, int ranks = 1)
    {
        await ChooseSkill(skill);
        for (var i = 0; i < ranks; i++)
        {
            var before = TreeText("dc_c_r");
            await ClickInTree("dc_learn", "dc_ask_go");
            await Game.Until(() => TreeText("dc_c_r") != before, what: $"{skill} has a rank more");
            await Answered();
        }
    }
}
