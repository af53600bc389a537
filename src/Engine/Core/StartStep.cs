namespace Diya;

/// <summary>
/// The start of the game, from top to bottom. Methods that are marked <see cref="OnLoadAttribute"/> run in their step. Within it their full
/// names decide, so those of one step may not rely on each other.
/// </summary>
public enum StartStep
{
    /// <summary>
    /// The log and the resources are empty, since everything below writes and registers there. What takes long and needs nothing, such as
    /// finding fonts, begins beside the start.
    /// </summary>
    Groundwork,
    /// <summary>The content folder is known, and so is the player's own, which can be written to.</summary>
    Files,
    /// <summary>Long work that needs no more than files begins beside the start, while the window opens.</summary>
    WorkAhead,
    /// <summary>The machine and the player's preferences are known: the window opens as they say.</summary>
    Preferences,
    /// <summary>The window opens, and the graphics processor is ready for whoever makes a picture.</summary>
    Screen,
    /// <summary>The parts of the engine are as in a fresh process, before the game sets anything on them.</summary>
    EngineParts,
    /// <summary>
    /// The parts of the game are as in a fresh process, too, and makers of resources are registered; nobody asks for one yet. At the end,
    /// scenes and templates are known by their names.
    /// </summary>
    GameParts,
    /// <summary>Services stand that any scene may need. At the end, the first one is loaded.</summary>
    BeforeFirstScene,
    /// <summary>Watchers that look for the first scene's objects begin, and so does all that can wait for it.</summary>
    AfterFirstScene,
}

/// <summary>Marks a static method without arguments that runs once at every start of the engine.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class OnLoadAttribute(StartStep step) : Attribute
{
    public StartStep Step { get; } = step;
}
