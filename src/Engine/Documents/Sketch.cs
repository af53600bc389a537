namespace Diya;

/// <summary>
/// Boxes, texts and controls that are there only in the frames in which somebody asks for them: for tools and trials that want no layout
/// and no wiring. Places are in pixels from the top left of the screen. What stands inside <c>using (Sketch.Area(…))</c> is laid out from
/// top to bottom.
/// </summary>
public static class Sketch
{
    /// <summary>Above every window.</summary>
    const float Order = 100_000;

    static readonly Stack<(Element Inside, int Next)> open = [];
    static Panel? panel;

    /// <summary>Ends an area or a row.</summary>
    public readonly ref struct Scope
    {
        public void Dispose() => Close();
    }

    /// <summary>A box with a ground, into which the next calls write.</summary>
    public static Scope Area(Rect area) => Open(Put<Element>(area, "sketch__area"));

    /// <summary>Puts all that is said until its end side by side.</summary>
    public static Scope Row() => Open(Next<Element>("sketch__row"));

    /// <summary>A list of all that is said until its end. It takes the room that is left, and scrolls when that is too little.</summary>
    public static Scope List() => Open(Next<ScrollView>("sketch__list"));

    /// <summary>Takes the room that is left.</summary>
    public static void Space() => Next<Element>("sketch__space");

    public static void Box(Rect area, string text = "") => Put<Label>(area, "sketch__box").Text = text;
    public static void Label(Rect area, string text) => Put<Label>(area, "sketch__text").Text = text;
    public static void Label(string text) => Next<Label>("sketch__text").Text = text;
    public static void Draw(Picture picture, Rect area) => Put<Element>(area, "sketch__picture").Style.BackgroundImage = picture;

    /// <summary>True once after each click.</summary>
    public static bool Button(string text) => Next<PressedButton>("sketch__button").Read(text);
    public static bool Button(Rect area, string text) => Put<PressedButton>(area, "sketch__button").Read(text);

    /// <summary>Shows the value, or gives the one that the player has chosen since.</summary>
    public static bool Toggle(string text, bool on)
    {
        var toggle = Next<Toggle>("sketch__toggle");
        toggle.Text = text;
        return Edit(toggle, on);
    }

    public static string Field(string text) => Edit(Next<TextField>("sketch__field"), text);

    public static float Slider(float value, float low, float high)
    {
        var slider = Next<Slider>("sketch__slider");
        (slider.Low, slider.High) = (low, high);
        return Edit(slider, value);
    }

    static T Edit<T>(Control<T> control, T value)
    {
        // The player was here when the control has another value than it was given last.
        if (control.UserData is T given && !Equals(control.Value, given)) value = control.Value;
        else control.SetSilently(value);
        control.UserData = control.Value;
        return value;
    }

    sealed class PressedButton : Button
    {
        bool pressed;

        public PressedButton() => Clicked += () => pressed = true;

        public bool Read(string text)
        {
            Text = text;
            var was = pressed;
            pressed = false;
            return was;
        }
    }

    static T Put<T>(Rect area, string look) where T : Element, new()
    {
        // A place on the screen counts from the screen, wherever the call stands.
        var element = Next<T>(look, atRoot: true);
        element.Style.Position = Placement.Absolute;
        element.Style.Left = area.X;
        element.Style.Top = area.Y;
        element.Style.Width = area.Width;
        element.Style.Height = area.Height;
        return element;
    }

    /// <summary>The element that stood here in the last frame, or a new one.</summary>
    static T Next<T>(string look, bool atRoot = false) where T : Element, new()
    {
        if (open.Count == 0)
        {
            panel ??= new("Sketch") { Order = Order, Scaling = PanelScaling.Constant };
            open.Push((panel.Root, 0));
        }
        var (inside, at) = open.Pop();
        if (atRoot && inside != panel!.Root) throw new InvalidOperationException("Inside an area things have no place of their own.");
        open.Push((inside, at + 1));
        if (at < inside.Children.Count && inside.Children[at] is T known && known.Classes.Has(look)) return known;
        var made = new T { IgnoresPointer = look is "sketch__box" or "sketch__text" or "sketch__picture" or "sketch__space" };
        made.Classes.Add(look);
        Shorten(inside, at);
        inside.Add(made);
        return made;
    }

    static Scope Open(Element inside)
    {
        open.Push((inside, 0));
        return default;
    }

    static void Close()
    {
        var (inside, next) = open.Pop();
        Shorten(inside, next);
    }

    static void Shorten(Element inside, int count)
    {
        while (inside.Children.Count > count) inside.Remove(inside.Children[^1]);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        open.Clear();
        panel = null;
        Engine.Each(FrameStep.Sketches, static () =>
        {
            if (panel is null) return;
            if (open.Count == 0) Shorten(panel.Root, 0);
            while (open.Count > 0) Close();
        });
    }
}
