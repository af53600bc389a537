/// <summary>
/// Lays out one window with the kit's controls in their various states and pictures it at rest,
/// pressed, being written in, focused by keyboard and with a list open. The window comes from the
/// Controls markup, and code then fills in what the markup leaves empty, such as list items and
/// tree nodes. The steps share that one window, so their order matters: what a step leaves behind
/// shows in the pictures after it. Touch feeds raw pointer input, which lets many controls be held
/// down at the same moment.
/// </summary>
static class ControlStations
{
    /// <summary>
    /// The station looks up "window", "list", "tree", "letter", "name" and "language" by these
    /// names and the columns by the class win__column, so renaming one breaks it. Disabled twins
    /// stand beside the enabled controls to show both looks. In the letter, &amp;#10; is a line
    /// break.
    /// </summary>
    const string Controls = """
        <Layout sheets="kit">
          <Element class="scrim scrim--window"/>
          <Element class="win" name="window">
            <Element class="win__head">
              <Label class="win__title" text="Controls"/>
            </Element>
            <Element class="win__body">
              <Element class="win__column" name="buttons">
                <Button class="k-b k-b--go" text="Hand in"/>
                <Button class="k-b" text="Sort"/>
                <Button class="k-b k-b--danger" text="Leave"/>
                <Button class="k-b" text="Not yet" enabled="false"/>
                <Button class="k-b k-b--go" text="Not enough gold" enabled="false"/>
                <Element class="k-grid">
                  <Button class="k-tab k-tab--on" text="Gear"/>
                  <Button class="k-tab" text="Jewels"/>
                  <Button class="k-tab" text="Pet"/>
                </Element>
                <Element class="k-grid">
                  <Button class="k-chip k-chip--on" text="All"/>
                  <Button class="k-chip" text="Swords"/>
                </Element>
              </Element>
              <Element class="win__column" name="fields">
                <Element class="k-field">
                  <Label class="k-field__label" text="Name"/>
                  <TextField name="name" placeholder="How you will be called"/>
                </Element>
                <Element class="k-field">
                  <Label class="k-field__label" text="Password"/>
                  <TextField name="password" password="true" value="lotus under moon"/>
                </Element>
                <Element class="k-field k-field--bad">
                  <Label class="k-field__label" text="Code"/>
                  <TextField value="AB12"/>
                  <Label class="k-field__note" text="Codes have twelve letters."/>
                </Element>
                <TextField name="letter" multiLine="true" value="The lamps are lit on the causeway.&#10;Come before the moon stands over the temple."/>
                <TextField value="Locked" enabled="false"/>
                <IntegerField number="25"/>
              </Element>
              <Element class="win__column" name="choices">
                <DropDown name="language" choices="English, Deutsch, 日本語, 简体中文, Français, Português" value="2"/>
                <DropDown choices="a" placeholder="Choose a world" enabled="false"/>
                <Toggle text="Show titles over heads" value="true"/>
                <Toggle text="Free camera"/>
                <Toggle class="switch" text="Reduced motion" value="true"/>
                <Toggle class="switch" text="Auto-play"/>
                <Toggle text="Not on this machine" enabled="false"/>
                <RadioGroup choices="Low, Medium, High" value="1"/>
              </Element>
              <Element class="win__column" name="ranges">
                <Slider value="0.7"/>
                <IntegerSlider low="1" high="5" value="2"/>
                <Slider value="0.3" enabled="false"/>
                <ProgressBar class="rw-pb" value="62"/>
                <ListView name="list" rowHeight="96"/>
                <TreeView name="tree"/>
              </Element>
            </Element>
          </Element>
        </Layout>
        """;

    [Station(30, Scene = "Yard")]
    static async Task Every_control_in_every_state(Tour tour)
    {
        var shown = new SceneObject("Controls");
        var panel = new Panel("Controls") { Order = 100 };
        // Layout and panel are set inside the callback because the root is read directly after
        // Add, with no frame in between.
        var document = shown.Add<Document>(made =>
        {
            made.Layout = Layout.Parse(Controls, "controls");
            made.Panel = panel;
        });
        var root = document.Root!;
        var window = root.Find("window")!;
        window.Style.Position = Placement.Absolute;
        window.Style.Inset = 60;
        // Growing from a basis of 0 gives the four columns equal widths. With a basis taken from
        // their content, the widest text would claim more room.
        foreach (var column in root.FindAllByClass("win__column")) (column.Style.Grow, column.Style.Basis) = (1, 0);
        var list = root.Find<ListView>("list")!;
        list.Style.Grow = 1;
        // Eight rows of 96 units make 768, the height the list needs to show them without
        // scrolling.
        list.Items = new List<string> { "Iron sword", "Bow of the lake", "Garnet ring", "Temple key", "Old map", "Lamp oil", "Feather", "Bone dice" };
        list.SelectedIndex = 1;
        var tree = root.Find<TreeView>("tree")!;
        tree.Style.Grow = 1;
        // The seven nodes have distinct ids and go up to three levels deep, and Potions has no
        // children. One branch opened below thus shows open, closed and childless rows together.
        tree.Roots = [new(1, "Weapons", [new(2, "Swords", [new(3, "Two-hand")]), new(4, "Bows")]), new(5, "Armour", [new(6, "Helms")]),
            new(7, "Potions")];
        tree.Open(1);
        tree.SelectedIndex = 2;
        await tour.Frames(10);
        await tour.Save("controls");

        // Fingers can press many things at once.
        var pressed = root.FindAll<Element>()
            .Where(element => element is Button or Toggle or SliderOf<float> or SliderOf<int> && element.EnabledInTree).ToList();
        // The filter keeps only enabled controls: the "or" chain is a single pattern, so the &&
        // after it applies to all four kinds. A control's index in this list is also its finger,
        // and the list is made once so that both loops pair them alike.
        for (var i = 0; i < pressed.Count; i++) Touch(InputKind.PointerDown, i, pressed[i]);
        await tour.Seconds(0.4);
        await tour.Save("controls-pressed");
        // Cancelling lets go without a click. Lifting the fingers would fire the buttons and flip
        // the toggles, and the later pictures would show that.
        for (var i = 0; i < pressed.Count; i++) Touch(InputKind.PointerCancel, i, pressed[i]);
        await tour.Frames(2);

        await tour.Click(root.Find<TextField>("letter")!);
        // Shift and Control with the left arrow select back to the start of a word, so the picture
        // shows a selection as well as the field's focus.
        await tour.Press(Key.LeftArrow, Modifiers.Shift | Modifiers.Control);
        await tour.Seconds(0.4);
        await tour.Save("controls-writing");

        // By keyboard from field to button: the ring shows where it is.
        var first = root.Find<Button>()!;
        root.Find<TextField>("name")!.Focus();
        // The first button is "Hand in", which stands before the name field, so Shift+Tab walks
        // backwards to it. Ten buttons lie in front of that field, so 40 steps are ample, and the
        // limit ends the walk if focus never arrives.
        for (var steps = 0; !first.HasFocus && steps < 40; steps++)
            await tour.Press(Key.Tab, Modifiers.Shift);
        await tour.Seconds(0.4);
        await tour.Save("controls-keys");

        // Opened last, since its list lies over the other controls and stays open until the window
        // is destroyed.
        await tour.Click(root.Find<DropDown>("language")!);
        await tour.Seconds(0.4);
        await tour.Save("controls-open");
        shown.Destroy();
        panel.Destroy();
        await tour.Frames(2);
    }

    /// <summary>
    /// Finger 0 becomes pointer 1, finger 1 pointer 2, and so on. The press and its cancel must
    /// name the same finger to belong together. The element has to be on a panel, because its
    /// centre is converted to screen units through it.
    /// </summary>
    static void Touch(InputKind kind, int finger, Element element) =>
        Input.Feed(new(kind) { Pointer = finger + 1, Device = PointerDevice.Touch, Position = element.Panel!.ToScreen(element.PanelArea.Centre) });
}
