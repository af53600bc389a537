namespace Qel;

/// <summary>A card over the menu. Its cross and a press beside it put it away.</summary>
abstract class MenuSheet
{
    /// <param name="prefix">Of its names in the layout: "notes" for "notes_scrim" and "notes_x".</param>
    protected MenuSheet(Element root, Wiring wiring, string prefix)
    {
        Scrim = root.Need($"{prefix}_scrim");
        Scrim.Displayed = false;
        wiring.Tap(Scrim.Need<Button>($"{prefix}_x"), Hide);
        wiring.On<PointerDown>(Scrim, down =>
        {
            if (down.Target == Scrim) Hide();
        });
    }

    public bool IsShown => Scrim.Displayed;

    protected Element Scrim { get; }

    public virtual void Show()
    {
        Scrim.Displayed = true;
        Scrim.FindByClass("mnu-sheet")?.PlayIn("k-in");
        Paint();
    }

    public void Hide()
    {
        if (Scrim.Holds(KeyboardFocus.Element)) KeyboardFocus.Element!.Blur();
        Scrim.Displayed = false;
    }

    public abstract void Paint();

    protected Label Label(string name) => Scrim.Need<Label>(name);
}
