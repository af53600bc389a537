using System.Globalization;

namespace Qel;

/// <summary>A page of the console. It finds and wires its elements when it is made, and keeps what was typed into them.</summary>
abstract class AdminPage(QelAdminWindow console, string name)
{
    public Element Root { get; } = console.Need(name);

    protected QelAdminWindow Console => console;

    protected bool IsShown => QelAdminWindow.IsOpen && Root.Classes.Contains("page--on");

    /// <summary>At each click on its rail button, and when the console opens on it.</summary>
    public virtual void Show() { }

    /// <summary>Four times a second while it is shown.</summary>
    public virtual void PaintReadouts() { }

    /// <summary>The console has closed, on whatever page.</summary>
    public virtual void Closed() { }

    protected T Need<T>(string element) where T : Element, new() => Root.Need<T>(element);

    /// <summary>Lets a button, and Return in a field, do the same.</summary>
    protected void OnEnterOrClick(Wiring wiring, TextField field, string button, Action action)
    {
        wiring.Return(field, action);
        wiring.Click(Need<Button>(button), action);
    }

    protected static string Text(TextField field) => field.Value.Trim();

    protected static int ParseInt(TextField field, int fallback) =>
        int.TryParse(field.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    protected static void Fill(TextField field, int number) => field.SetSilently(number.ToString(CultureInfo.InvariantCulture));
}
