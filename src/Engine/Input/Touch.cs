namespace Diya;

public enum TouchPhase { Began, Moved, Still, Ended, Cancelled }

/// <summary>A finger on the screen. <c>Pointer</c> is its number, also in events; places are in pixels from the bottom left.</summary>
public readonly record struct Touch(int Pointer, TouchPhase Phase, Vector2 Position, Vector2 Step)
{
    public bool IsDown => Phase is not (TouchPhase.Ended or TouchPhase.Cancelled);
}
