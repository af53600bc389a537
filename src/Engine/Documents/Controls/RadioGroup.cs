/*
 * Offers labelled choices of which one can be taken, with its position as the value. Setting
 * Choices builds a button for each, and clicks and arrow keys both assign Value. Limit turns a
 * position without a choice into -1, and ShowValue marks the button that matches.
 */
namespace Diya;

/// <summary>Some choices of which one is taken; -1 when none is. The taken one has the class "radio--on".</summary>
public class RadioGroup : Control<int>
{
    public const string ClassName = "radio-group";
    readonly List<Element> buttons = [];
    IReadOnlyList<string> choices = [];

    public RadioGroup() : base(-1)
    {
        Classes.Add(ClassName);
        Focusable = true;
    }

    public IReadOnlyList<string> Choices
    {
        get => choices;
        set
        {
            choices = value;
            foreach (var button in buttons) button.RemoveFromParent();
            buttons.Clear();
            for (var i = 0; i < value.Count; i++) AddButton(i);
            // The new buttons have no mark yet, and the old value may lie past the new end: 4
            // among three choices is limited to -1.
            SetSilently(Value);
        }
    }

    // Comes after the choices, since layout documents set attributes in this order.
    public override int Value { get => base.Value; set => base.Value = value; }

    void AddButton(int index)
    {
        var button = Part(new Element(), "radio", ignoresPointer: false);
        var box = Part(new Element(), "radio__box");
        box.Add(Part(new Element(), "radio__mark"));
        button.Add(box);
        button.Add(Part(new Label(choices[index]), "radio__text"));
        // The parameter gives each handler its own position; a loop's counter would be shared.
        button.On<Click>(_ => Value = index);
        buttons.Add(button);
        AddInner(button);
    }

    protected override int Limit(int value) => value >= 0 && value < choices.Count ? value : -1;

    protected override void ShowValue()
    {
        for (var i = 0; i < buttons.Count; i++) buttons[i].Classes.Set("radio--on", i == Value);
    }

    protected internal override void Respond(UiEvent happened)
    {
        if (happened is not KeyDown { Modifiers: Modifiers.None } key || happened.Target != this || choices.Count == 0) return;
        var step = key.Key switch { Key.LeftArrow or Key.UpArrow => -1, Key.RightArrow or Key.DownArrow => 1, _ => 0 };
        if (step == 0) return;
        // Stops at the ends without wrapping; from -1, either direction takes the first choice.
        Value = Math.Clamp(Value + step, 0, choices.Count - 1);
        happened.Prevent();
    }
}
