/*
 * Takes pictures of the skill tree while skills are chosen, learned, refused and laid on the bar,
 * with the mouse and by touch. Trained prepares a player of level 9 with a few skills bought, and
 * Show chooses one skill and saves its card. The other stations open the tree themselves, to
 * change class or to put in trees of their own. Requests to the realm are followed by Answered or
 * by a condition before a picture relies on their result.
 */
using Qel;
using Selvane;

/// <summary>The skill tree, in both forms of its bar.</summary>
static class SkillTreeStations
{
    /// <summary>
    /// Skill ids that Trained buys. Slash is also the first of the twenty consecutive ids in the
    /// large tree below.
    /// </summary>
    const int Slash = 29001, ThickHide = 29111, Initiation = 29120, VisaCrow = 5199;

    [Station]
    static async Task A_skill_is_learned_and_laid_on_the_bar(Tour tour)
    {
        var visit = await Trained(tour);
        await tour.Save("tree-nothing-chosen");
        await visit.ChooseSkill("Whirl");
        await visit.ClickInTree("dc_learn");
        await tour.Save("tree-sheet");
        await visit.ClickInTree("dc_ask_go");
        await visit.Answered();
        // Equipping takes two steps: this click arms the skill, and the click on a slot lays it
        // there. The picture in between shows the armed state.
        await visit.ClickInTree("dc_equip");
        await tour.Save("tree-armed");
        await visit.ClickInTree("slot_12");
        // ActionOf gives a negative number until the skill has a place, so this waits for the bar
        // itself and not for a fixed time.
        await tour.Until(() => visit.ActionOf("Whirl") >= 0);
        await visit.LearnSkill("Prapad");
        await visit.ClickInTree("dc_equip", "slot_5");
        await visit.Answered();
        await tour.Save("tree-card");
    }

    [Station]
    static async Task The_tree_says_why_it_refuses(Tour tour)
    {
        var visit = await Trained(tour);
        await Show(tour, visit, "Teeth of the Earth", "tree-locked");
        await Show(tour, visit, "Iron Skin", "tree-needs-another-tab");
        await Show(tour, visit, "Initiation", "tree-maxed");
        // These three ranks come before Thick Hide is shown because they use up points, and that
        // picture is about having none left.
        await visit.LearnSkill("Open Palm", ranks: 3);
        await Show(tour, visit, "Thick Hide", "tree-passive-no-points");
        await visit.ChooseSkill("Unfold");
        // Sends the request straight to the realm, past the window's own buttons, so that it is
        // the realm's refusal that gets pictured.
        NetworkAPI.SendRequest(QelDisciplineWindow.GodExt, new() { ["verb"] = "learn", ["data"] = "5500" });
        await visit.Answered();
        await tour.Save("tree-god-refused");
        await visit.Try("level 110");
        await visit.LearnSkill("Gatebreaker", ranks: 4);
        // A game master's gift, without what leads to it: its line is dotted.
        visit.InRealm(world => world.Get<Realm.Skills>().Grant(visit.Guest, world.Book.Find("skills", "Teeth of the Earth")!, 5));
        // Raising the level brings up a card, as it does in Trained, and the picture has to wait
        // until it is gone.
        await tour.Seconds(7);
        await tour.Save("tree-rank-locked");
    }

    [Station]
    static async Task Every_class_has_its_disciplines(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenSkillTree(level: 40);
        await tour.Seconds(6);
        // Classes 3, 7 and 8 are pictured, each with its first and second discipline.
        foreach (var tree in ClassSkillTree.LoadAll().Where(tree => tree.classId is 3 or 7 or 8))
        {
            await visit.Master(tree.classId);
            await visit.SetOwn(("aspect", tree.classId));
            await visit.Try("points 0");
            // The heading is the sign that the window has been repainted for the new class.
            // Without this wait the picture could still show the class before it.
            await tour.Until(() => visit.TreeText("dc_hero_c").StartsWith(tree.className.ToUpperInvariant(), StringComparison.Ordinal));
            await tour.Seconds(1);
            await tour.Save($"tree-{tree.className}-1");
            await visit.ClickInTree("dc_d_1");
            await tour.Save($"tree-{tree.className}-2");
        }
    }

    [Station]
    static async Task A_tree_is_large_or_empty(Tour tour)
    {
        // With four columns, node 9 lies in column 1 of row 2, at (150, -2), and needs node 1
        // directly above. Nodes 0 to 7 need nothing. No tree below has class 99, which gives the
        // picture without a class.
        const int Columns = 4, Nobody = 99;
        var visit = await tour.EnterWorld();
        // Each needs the one two rows above, so that every line has a node in its way.
        var large = Enumerable.Range(0, 20).Select(n => new SkillTreeNodeData
        {
            skillId = Slash + n,
            position = new(n % Columns * 150, -(n / Columns)),
            prereqSkillIds = n < 2 * Columns ? [] : [Slash + n - 2 * Columns],
        });
        List<SkillTreeTab> tabs = [new() { tabName = "All", nodes = [.. large] }, new() { tabName = "Later" }];
        // The trees are replaced before the window is opened, so it is built from these and not
        // from the loaded ones.
        visit.SkillTree.trees = [new() { classId = 1, className = "Banar", tabs = tabs }];
        await visit.OpenSkillTree(level: 1);
        // Pull and LetGo are separate steps of one drag, and the picture is taken a second after
        // the release.
        await visit.Pull(visit.NodeOf("Iron Skin"), right: 0, up: 60);
        await visit.LetGo();
        await tour.Seconds(1);
        await tour.Save("tree-scrolled");
        await visit.ClickInTree("dc_d_1");
        await tour.Save("tree-empty-tab");
        await visit.SetOwn(("aspect", Nobody));
        await visit.Try("points 0");
        await tour.Save("tree-no-class");
        // Pretends that the skills have not arrived yet. PaintSoon then asks for a repaint, so
        // that the window takes notice of the flag.
        Skills.Instance!.skilldataloaded = false;
        visit.SkillTree.PaintSoon();
        await tour.Save("tree-waiting");
    }

    [Station(Touch = true)]
    static async Task A_finger_picks_up_a_slot_in_the_tree(Tour tour)
    {
        var visit = await Trained(tour);
        await visit.Tap(visit.SkillTree.Need("slot_1"));
        await tour.Seconds(0.3);
        await tour.Save("tree-touch-moving");
        await visit.ChooseSkill("Visa Crow");
        await visit.ClickInTree("dc_equip");
        await tour.Save("tree-touch-armed");
        // Holding for 0.7 seconds turns the tap into a long press.
        await visit.Tap(visit.NodeOf("Prapad"), seconds: 0.7);
        await tour.Seconds(0.3);
        await tour.Save("tree-long-press");
    }

    static async Task<Visit> Trained(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenSkillTree(level: 9);
        // Thick Hide is listed twice to get two ranks. The five increases go out one by one in
        // this order, and the answer is awaited once, after the last.
        var skills = new[] { ThickHide, ThickHide, Initiation, Slash, VisaCrow };
        foreach (var skill in skills) PaidRequests.InOneAct(skills, () => Skills.Instance!.IncreaseSkill(skill));
        await visit.Answered();
        // The card of the new level has to pass.
        await tour.Seconds(6);
        return visit;
    }

    static async Task Show(Tour tour, Visit visit, string skill, string picture)
    {
        await visit.ChooseSkill(skill);
        await tour.Save(picture);
    }
}
