/*
 * Shows the canvas kit on its own: beside a document with the same controls, standing in the world
 * before the camera, and as a shared frame among the game's windows. Make builds a canvas from an
 * embedded layout, under a parent or alone, and stations elsewhere use it too. Touch presses many
 * buttons at once by feeding raw pointer input.
 */
using Selvane;

static class CanvasKitStations
{
    [Station(1, Scene = "Yard")]
    static async Task Every_canvas_control_beside_its_document_counterpart(Tour tour)
    {
        var canvas = Make("canvas-controls");
        var panel = new Panel("Counterparts") { Order = 100 };
        var document = new SceneObject("Counterparts")
            .Add<Document>(made =>
            {
                made.Layout = Layout.Parse(Read("canvas-counterparts"));
                made.Panel = panel;
            });
        var window = document.Root!.Find("window")!;
        window.Style.Position = Placement.Absolute;
        window.Style.Right = 50;
        window.Style.Top = 150;
        window.Style.Width = 880;
        window.Find("column")!.Style.Grow = 1;

        (string Name, int Depth, bool Folds)[] tree = [("Weapons", 0, true), ("Swords", 1, false), ("Bows", 1, false), ("Armour", 0, true)];
        var rows = canvas.FindFirst("Tree")!.GetAllInChildren<CanvasMenuSlot>();
        // Zip pairs rows and nodes in order and stops at the shorter list. Swords and Bows, at
        // depth 1, are handed the Weapons row, rows[0], while Weapons and Armour, at depth 0, get
        // null.
        foreach (var (row, node) in rows.Zip(tree))
            row.Setup(node.Name, node.Depth, "", "", null, "", 0, node.Folds, node.Depth > 0 ? rows[0] : null);
        rows[1].Show();
        rows[1].Selected(true);
        await tour.PointAt(canvas.FindFirst("Sort")!.Box!);
        await tour.Save("canvas-controls");

        await tour.Click(canvas.FindFirst("Letter")!.Box!);
        await tour.Press(Key.LeftArrow, Modifiers.Shift | Modifiers.Control);
        await tour.Save("canvas-controls-writing");

        // Fingers can press many things at once.
        var pressed = canvas.GetAllInChildren<CanvasButton>();
        Touch(InputKind.PointerDown, pressed);
        await tour.Save("canvas-controls-pressed");
        // The same list is cancelled as was pressed, so each finger that went down is taken up
        // again.
        Touch(InputKind.PointerCancel, pressed);

        await tour.Click(canvas.FindFirst("Language")!.Box!);
        await tour.Save("canvas-controls-open");
        await tour.Press(Key.Escape);

        // Each over the other.
        canvas.FindFirst("Window")!.Box!.AnchoredPosition += new Vector2(300, 0);
        await tour.Save("canvas-below-document");
        // The document's panel has Order 100, so 101 is enough to bring the canvas above it.
        canvas.Get<Canvas>()!.Order = 101;
        await tour.Save("canvas-above-document");
    }

    [Station(2, Scene = "Yard")]
    static async Task A_canvas_in_the_world_faces_the_camera(Tour tour)
    {
        await tour.Frames(5);
        var sign = Make("canvas-sign");
        var eye = Camera.Main!.Object;
        sign.Position = eye.Position + eye.Forward * 4 + eye.Right * 1.2f;
        // At this scale 250 canvas units make one unit of the world.
        sign.LocalScale = Vector3.One * 0.004f;
        var oil = sign.FindFirst("Oil")!.Get<CanvasSlider>()!;
        // This ties the button to the slider, so the wait for a value of 1 shows that a click in
        // the world reached the button.
        sign.FindFirst("Fill")!.Get<CanvasButton>()!.Clicked += () => oil.Value = 1;
        await tour.Save("canvas-in-the-world");

        await tour.Click(sign.FindFirst("Fill")!.Box!);
        await tour.Until(() => oil.Value == 1, seconds: 1);
        await tour.Save("canvas-in-the-world-clicked");
    }

    [Station(3, Ui = "canvas")]
    static async Task A_shared_frame_is_paged_and_resized(Tour tour)
    {
        await tour.EnterWorld();
        var shell = Make("canvas-shell", Scenes.Find("CanvasWindows"));
        CanvasBox Named(string name) => Scenes.Find("Canvas")!.FindFirst(name)!.Box!;
        await tour.Frames(2);
        await tour.Click(Named("Open tales"));
        // The skill bar has a button of that name, too.
        await tour.Click(shell.FindFirst("Next")!.Box!);
        // Read once before the drag, because the grip moves along as the frame is resized.
        var grip = Visitor.PlaceOf(Named("grip"));
        await tour.Drag(grip, grip + new Vector2(100, 40));
        await tour.Save("canvas-shared-frame");

        await tour.Click(Named("Open dyes"));
        await tour.Save("canvas-mini-tooltip");
        // The shell hangs under an object that this station did not make, so it is removed by
        // hand.
        shell.Destroy();
    }

    internal static SceneObject Make(string layout, SceneObject? parent = null) => CanvasLayouts.Parse(Read(layout), layout).Make(parent);

    static string Read(string layout)
    {
        // The layout canvas-sign is read from the resource canvas-sign.xml. For a name that is not
        // embedded the stream is null, and the reader throws.
        using var text = new StreamReader(typeof(CanvasKitStations).Assembly.GetManifestResourceStream(layout + ".xml")!);
        return text.ReadToEnd();
    }

    static void Touch(InputKind kind, List<CanvasButton> buttons)
    {
        // Index counts from 0 and the pointers from 1, so three buttons get fingers 1, 2 and 3.
        foreach (var (finger, button) in buttons.Index())
            Input.Feed(new(kind) { Pointer = finger + 1, Device = PointerDevice.Touch, Position = Visitor.PlaceOf(button) });
    }
}
