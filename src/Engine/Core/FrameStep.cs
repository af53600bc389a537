namespace Diya;

/// <summary>
/// A frame, from top to bottom. A part of the engine or of the game works in one of its steps by <see cref="Engine.Each"/>, behind what is
/// there already. What must come before something else gets a step of its own.
/// </summary>
public enum FrameStep
{
    // What has happened since the last frame, so that this one answers it.

    /// <summary>Whether memory runs short is known before anything asks for more.</summary>
    Memory,
    /// <summary>The system tells of keys, pointers and the window. Everything below finds the screen as large as it is now.</summary>
    SystemEvents,
    /// <summary>Canvases fit the screen, and show what the last frame changed, before somebody points at them.</summary>
    CanvasPlaces,
    /// <summary>Keys and pointers are as they stay for this frame.</summary>
    Input,
    /// <summary>Pictures that were read beside the frames are handed over, some in each frame.</summary>
    Pictures,
    /// <summary>A scene that has been fetched takes the last one's place, whose windows hear of no more clicks.</summary>
    Scenes,

    // Who gets the pointer and the keys: the nearest window first, and the world last.

    /// <summary>Elements that went with their window let go of pointer and keyboard, or they would take what is meant for others.</summary>
    LettingGo,
    /// <summary>Windows get clicks and keys, from the nearest to the farthest.</summary>
    Windows,
    /// <summary>A tooltip follows the pointer, which is known to be over its element only now.</summary>
    Hints,
    /// <summary>Things in the world get the pointer where no window has it.</summary>
    WorldPointer,

    // The game itself.

    /// <summary>New components begin, so that none meets a step or a frame before its <see cref="Component.OnStarted"/>.</summary>
    FirstFrames,
    /// <summary>
    /// As often as the clock demands: <see cref="Component.OnFixedStep"/>, then bodies move and collide, then routines that wait for such a
    /// step.
    /// </summary>
    FixedSteps,
    /// <summary><see cref="Component.OnFrame"/>, then routines, then what was awaited: they see where the fixed steps have led.</summary>
    Frames,
    /// <summary>Distant things take a coarser form, or a finer one, before they are moved.</summary>
    Detail,
    /// <summary>Skeletons move, and so do effects of the UI, which are styled further down in the same frame.</summary>
    Animation,
    /// <summary><see cref="Component.OnLateFrame"/>, as for cameras that follow somebody: everybody has moved.</summary>
    LateFrames,

    // Everything has its place in the world, and finds it on the screen.

    /// <summary>Canvases are laid out, and those in the world turn to the camera.</summary>
    CanvasLayout,
    /// <summary>Sounds come from where their sources have gone, to where the listener is.</summary>
    Sound,
    /// <summary>Parts of a sketch that were not said again this frame leave it, before it is laid out.</summary>
    Sketches,
    /// <summary>Documents do what they have scheduled, and are styled and laid out.</summary>
    DocumentLayout,
    /// <summary>Names, bars and numbers over things in the world are arranged around the windows, which have their places now.</summary>
    Arrangement,

    // Drawing. To change a picture that is in use, a software renderer first finishes all that it has begun: what others show comes first.

    /// <summary>The last picture is shown if it had to wait, and it is decided whether this frame needs a new one.</summary>
    NewPicture,
    /// <summary>Canvases in the world are painted, and those on the screen tell what they will show.</summary>
    Canvases,
    /// <summary>Where windows hide the world it need not be drawn: known before any camera begins.</summary>
    HiddenWorld,
    /// <summary>Cameras draw what windows show, such as a person on a stage.</summary>
    Stages,
    /// <summary>Windows are painted, on a layer of their own.</summary>
    WindowPainting,
    /// <summary>Cameras draw the world onto the screen.</summary>
    World,
    /// <summary>Right after the start, darkness lies over a world that is not complete yet, and below the windows.</summary>
    Opening,
    /// <summary>The layer of the windows is laid over everything.</summary>
    WindowLayer,
    /// <summary>Routines that wait for the frame's end find its picture finished, as for a screenshot.</summary>
    EndOfFrame,

    // The player sees it.

    /// <summary>Changed preferences are written beside the frames, beginning before this one waits for its time.</summary>
    Saving,
    /// <summary>The picture goes to the window, and the frame waits until the next one is due.</summary>
    Showing,
    /// <summary>Memory that nobody uses is given back, when nobody waits for a picture.</summary>
    Upkeep,
    /// <summary>Destroyed objects go at last, so that everybody above could still ask for them.</summary>
    Removals,
}
