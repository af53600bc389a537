/*
 * Brings the framework's windows, notices and frames into chosen states and saves a named picture
 * of each. A station enters the world, causes a state by input, a client event or an arranged
 * realm command, waits for it to show, and then calls Save. The first two start from Enter, which
 * gives the player items and opens the coffer; the others enter the world themselves. Sampler is a
 * window that exists for the controls station alone, with layout and style read from the
 * assembly's resources. Steps build on what earlier ones left on screen, so their order matters.
 */
using Qel;
using Sample;
using Selvane;

/// <summary>The framework's own windows and what stands around them.</summary>
static class FrameworkStations
{
    /// <summary>
    /// Id of the build object template that fills the build row of Sampler.
    /// </summary>
    const int LampPost = 1;

    [Station(1, Ui = "documents", With = typeof(CofferWindow))]
    static async Task A_window_that_is_dragged_about(Tour tour)
    {
        var (visit, coffer) = await Enter(tour);
        await tour.Save("window");

        await tour.PointAt(coffer.Slots[0]);
        // Press, move and release are sent as separate events, so the item is still held when
        // "dragged" is saved; the release follows the picture.
        await tour.PointAt(coffer.Slots[0], InputKind.PointerDown);
        await tour.PointAt(coffer.Slots[10]);
        await tour.Seconds(0.3);
        await tour.Save("dragged");
        await tour.PointAt(coffer.Slots[10], InputKind.PointerUp);
        await visit.Answered();

        // The drag ended on this slot, so the answer awaited above has to arrive before the click
        // can find the item here.
        await tour.Click(coffer.Slots[10]);
        await tour.Seconds(0.5);
        await tour.Save("card");
    }

    [Station(2, Ui = "documents", With = typeof(CofferWindow))]
    static async Task Questions_and_the_way_out(Tour tour)
    {
        var (visit, coffer) = await Enter(tour);
        await tour.PointAt(coffer.Slots[0]);
        await tour.PointAt(coffer.Slots[0], InputKind.PointerDown);
        // A tenth across and halfway down, so (192, 540) on a screen of 1920 by 1080. The item is
        // let go there instead of over another slot, which is what raises the question.
        var beside = new Vector2(Screen.Width * 0.1f, Screen.Height * 0.5f);
        await tour.Point(InputKind.PointerMove, beside);
        await tour.Point(InputKind.PointerUp, beside);
        await tour.Seconds(0.6);
        await tour.Save("question");
        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);

        // Raised directly with a callback that does nothing, so whatever answer Escape gives has
        // no effect on the realm.
        UISelvaneConfirmationPanel.Instance!.ShowConfirmationBox("Ana challenges you to a duel.", null, (_, _) => { }, 30);
        await tour.Seconds(0.5);
        await tour.Save("countdown");
        await tour.Press(Key.Escape);

        // This press has to bring up the game menu, whose logout button is sought below, so the
        // presses before it must have closed the question and the countdown.
        await tour.Press(Key.Escape);
        await tour.Seconds(0.6);
        await tour.Save("game-menu");
        // Walks the panels from the top and takes the first that has the button; panels without it
        // yield null and are passed over. First throws if the menu is not up.
        await tour.Click(Panel.TopDown.Select(panel => panel.Root.Find("logout-button")).First(button => button is not null)!);
        await visit.Answered();
        await tour.Save("logout");
        await tour.Press(Key.Escape);
        await visit.Answered();
    }

    [Station(3, Ui = "documents")]
    static async Task Notices_of_every_kind(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // With the button of an outlaw.
        await visit.Arrange("karma 10");
        // These go straight to the client's event system, with no wait between them, so that one
        // picture holds all five kinds together.
        SelvaneEventSystem.DispatchEvent(EVENTS.ADMIN_MESSAGE, "The gates close for an hour at midnight.");
        SelvaneEventSystem.DispatchEvent(EVENTS.REGION_MESSAGE, "Zurorud Village");
        SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, "Item Created Lamp Post x2");
        SelvaneEventSystem.DispatchEvent(EVENTS.PVP_MESSAGE, "Ana has won a duel against <b>Belan</b>.");
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Target is too far away");
        await tour.Seconds(1);
        await tour.Save("notices");
    }

    [Station(4, Ui = "documents")]
    static async Task Every_framework_control(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Style and layout share the name that Sampler passes to its base constructor, and both
        // have to be registered before the scene gets a Sampler.
        Resources.Add("framework-sampler", StyleSheet.Parse(Read("framework-sampler.css"), "framework-sampler.css"));
        Resources.Add("framework-sampler", Layout.Parse(Read("framework-sampler.xml"), "framework-sampler.xml"));
        Scenes.Active.Add("Sampler", owner => owner.Add<Sampler>());
        await visit.Painted();
        await tour.Seconds(0.5);
        await tour.PointAt(Shown("craft"));
        await tour.Seconds(0.3);
        await tour.Save("controls");

        await tour.Click(Shown("quality"));
        await tour.Seconds(0.3);
        await tour.Save("controls-open");

        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);
        ClientAPI.SetTarget((await visit.Summon("Practice dummy", new(0, 0, 3))).Oid);
        // The document is shown on the owner before the bar is added to it. With forTarget set the
        // bar follows the target's health against its health-max, which is why a dummy is summoned
        // and targeted first.
        Scenes.Active.Add("Stat bar", static owner =>
        {
            DocumentUi.Show(owner, "framework/stat-bar", DocumentUi.Hud);
            owner.Add<UISelvaneStatBar>(static bar =>
            {
                bar.prop = "health";
                bar.propMax = "health-max";
                bar.forTarget = true;
            });
        });
        await tour.Seconds(0.5);
        await tour.Save("stat-bar");
    }

    [Station(5, Ui = "documents")]
    static async Task Portraits_of_player_target_and_party(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The length of the name gives x: Ana has 3 letters and stands at -1.5, Belan and Chiro
        // have 5 and stand at 0.5.
        foreach (var name in new[] { "Ana", "Belan", "Chiro" }) await visit.Bring(name, new(name.Length - 4.5f, 0, 4));
        await visit.Arrange("as Ana effect Iron Skin", "as Ana effect Poisoned");
        ClientAPI.SetTarget(visit.World.GetMobNodes().First(node => node.Name == "Ana").Oid);
        await tour.Frames(5);
        await tour.PointAt(In("Target", "Icon"));
        // Button 1 goes down and up where the pointer already rests, on the icon of the target
        // frame, and so opens the menu that holds InviteToGroup.
        await tour.Point(InputKind.PointerDown, Input.Pointer, button: 1);
        await tour.Point(InputKind.PointerUp, Input.Pointer, button: 1);
        await visit.Answered();
        await tour.Save("target-menu");

        await tour.Click(Shown("InviteToGroup"));
        // The invitation travels through the realm, so the group is polled until a member appears.
        await tour.Until(() => SelvaneGroup.Instance!.Members.Count > 0);
        foreach (var name in new[] { "Belan", "Chiro" })
        {
            // Ana was invited through the menu; these two are invited by message, and each must
            // have joined before the next is asked.
            SelvaneGroup.Instance!.SendInviteRequestMessage(new(visit.World.GetMobNodes().First(node => node.Name == name).Oid));
            await tour.Until(() => SelvaneGroup.Instance!.Members.Any(member => member.name == name));
        }
        await visit.Arrange("effect Swift", "effect Blessing of the Lake", "as Belan effect Iron Skin");
        var foe = await visit.Summon("Practice dummy", new(0, 0, 3));
        await visit.Attack(foe);
        // Holds until the first blow has cost the dummy some health, so the picture shows a fight
        // under way.
        await tour.Until(() => QelSafeClient.Stat(foe, "health") < QelSafeClient.Stat(foe, "health-max"));
        SelvaneEventSystem.DispatchEvent(EVENTS.TimerStart, "125");
        SelvaneEventSystem.DispatchEvent(EVENTS.START_POWER_UP, "1", "3000");
        await tour.Seconds(1);
        await tour.Save("party-fight");

        static Element In(string frame, string part) => Shown(frame).Need(part);
    }

    [Station(13, Ui = "documents")]
    static async Task The_frames_of_a_full_party(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("party full");
        // The loop over members below reads this list, so it has to be complete first.
        await tour.Until(() => SelvaneGroup.Instance!.Members.Count == 7);
        string[] effects = ["Veiled", "Swift", "Blessing of the Lake", "Iron Skin", "Poisoned", "Burning", "Still Water"];
        foreach (var effect in effects) await visit.Arrange($"effect {effect}");
        // Three members get effects and the rest none, which puts both kinds of frame into one
        // picture.
        foreach (var member in SelvaneGroup.Instance!.Members.Take(3))
            await visit.Arrange($"as {member.name} effect Iron Skin", $"as {member.name} effect Poisoned");
        await tour.Seconds(1);
        await tour.Save("party-full");
    }

    /// <summary>Holds one of each control and row, also of those that no window uses yet.</summary>
    sealed class Sampler() : UISelvaneWindowBase("framework-sampler")
    {
        protected override void OnStarted()
        {
            // The rest of the method fills uiWindow, which may be null earlier, so the base start
            // and Show come first.
            base.OnStarted();
            Show();
            var pages = uiWindow!.Find<UIButtonToggleGroupPanel>("pages")!;
            var rows = uiWindow.Need("rows");
            // The label is filed under 1 and page 1 is then selected; the two numbers have to
            // agree for the label to be seen.
            pages.AddItem(new Label("What the merchant gives for it."), 1);
            pages.SelectPanel(1);
            uiWindow.Find<UIProgressBar>("craft")!.Value = 40;

            // Each entry object gets its element first and its data second, since the data is
            // shown through that element.
            var item = new UISelvaneItemSlotDisplay();
            item.SetElement(Add("item-display"));
            item.SetItemData(Visit.Piece("Ember Garnet", gems => gems.count = 6));
            ((LootListEntryDocument)Add("loot-row").Children[0]).SetLootEntryDetails(Visit.Piece("Nightwarden"));
            var build = new UISelvaneBuildObject();
            build.SetElement(Add("build-row"));
            build.UpdateBuildObjectInfo(WorldBuilder.Instance!.GetBuildObjectTemplate(LampPost)!);
            new UISelvaneLimitDisplay(Layout.Need("framework/limit-row").CreateOne(), rows).Display("3/10", "Lamps");
            Say(new() { interactionType = "Ability", interactionTitle = "Teach me", currency = 1, currencyAmmount = 250 });
            Say(new() { interactionType = "Quest", interactionTitle = "A Light for the Ford (Complete)" });

            // Creates a layout by its short name, "loot-row" being "framework/loot-row", and
            // appends it to the rows. What returns is the element around the content, which is why
            // the loot entry is reached through Children[0].
            Element Add(string layout)
            {
                var row = Layout.Need($"framework/{layout}").Create();
                rows.Add(row);
                return row;
            }

            // Every call makes its own row, so two calls give two options under each other.
            void Say(NpcInteractionEntry entry)
            {
                var option = new UISelvaneDialogueOptionEntry();
                option.SetElement(Add("dialogue-option"));
                option.SetData(entry);
            }
        }
    }

    /// <summary>
    /// Passes over hidden elements of the same name and throws when none is visible, so the window
    /// has to be up before this is called.
    /// </summary>
    static Element Shown(string name) => DocumentUi.Panel.Root.Descendants.First(element => element.Name == name && element.IsShown);

    /// <summary>
    /// The file name is the full resource name within this assembly; for an unknown name the stream
    /// is null and the reader's constructor throws.
    /// </summary>
    static string Read(string file)
    {
        using var text = new StreamReader(typeof(FrameworkStations).Assembly.GetManifestResourceStream(file)!);
        return text.ReadToEnd();
    }

    /// <summary>
    /// Items are given before F9 opens the window, so the slots are filled when it is painted. The
    /// window object is found while still closed, and its slots are pointed at only after Painted.
    /// </summary>
    static async Task<(Visit Visit, CofferWindow Coffer)> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Nightwarden 1 +9", "give Small Amrita 18", "give Ember Garnet 6", "give Lampwort 37");
        var coffer = Find<CofferWindow>();
        await tour.Press(Key.F9);
        await visit.Painted();
        return (visit, coffer);
    }
}
