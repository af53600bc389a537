namespace Qel;

/// <summary>Lets the caret of the focused text field blink. It stands still while the player types.</summary>
public sealed class QelCaretBlink : Component
{
    /// <summary>Seconds that the caret is shown, and then hidden.</summary>
    public const double Period = 0.53;

    public const string Off = "qel-caret-off";

    TextField? lit;
    double flipAt;

    [OnLoad(StartStep.AfterFirstScene)]
    static void Boot() => Scenes.Kept.Add("Qel Caret Blink", made => made.Add<QelCaretBlink>());

    /// <summary>The text field that an element is, or is a part of.</summary>
    public static TextField? FieldOf(Element? element) => element is null or TextField ? (TextField?)element : FieldOf(element.Parent);

    protected override void OnFrame()
    {
        var field = FieldOf(KeyboardFocus.Element);
        if (field != lit || field is not null && IsTyping()) lit?.Classes.Remove(Off);
        else if (Clock.UnscaledTime >= flipAt) lit?.Classes.Toggle(Off);
        else return;
        lit = field;
        flipAt = Clock.UnscaledTime + Period;
    }

    /// <summary>Asks for more than new presses of keys: one that is held, and an input method, write without any.</summary>
    static bool IsTyping()
    {
        for (var i = 0; i < Input.Events.Count; i++)
            if (Input.Events[i].Kind is InputKind.KeyDown or InputKind.Text or InputKind.Composition) return true;
        return false;
    }
}
