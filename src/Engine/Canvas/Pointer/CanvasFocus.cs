namespace Diya;

/// <summary>
/// The one selected element of all canvases. It shares the keyboard with the documents: who takes it there takes it from here.
/// </summary>
public static class CanvasFocus
{
    static SceneObject? selected;

    public static SceneObject? Selected
    {
        get => selected.Live();
        set
        {
            if (selected == value && value is not null) return;
            Lose();
            var typedIn = value?.Get<CanvasField>() is { IsUsable: true } usable ? usable : null;
            Router.Keyboard = typedIn?.Box.Canvas?.Input;
            selected = value;
            Field = typedIn;
            typedIn?.BeginTyping();
        }
    }

    /// <summary>The field that keys write in.</summary>
    public static CanvasField? Field { get; private set; }

    /// <summary>Lets go of the selected element, and of the keyboard if a canvas has it.</summary>
    internal static void Lose()
    {
        var left = Field;
        selected = null;
        Field = null;
        if (Router.Keyboard is CanvasInput) Router.Keyboard = null;
        left?.EndTyping();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        selected = null;
        Field = null;
        // A field that is hidden with its window must not go on taking the game's keys.
        Engine.Each(FrameStep.LettingGo, static () =>
        {
            if (Field is { } typedIn && !(typedIn.IsUsable && typedIn.Box.IsShown)) Lose();
        });
    }
}
