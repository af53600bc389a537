using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>The pointer while the right button turns the view. The turning itself is the input controller's.</summary>
sealed class MouseLook
{
    // How far the picture leans towards the mouse's movement: pixels for each unit of it, and at most.
    const float DriftPerUnit = 3, MostDrift = 14;
    /// <summary>In shares of what is left, a second.</summary>
    const float SpringsBack = 10;

    Vector2 turnAt, turnDrift;

    public bool IsTurning { get; private set; }

    public void TurnCursor()
    {
        if (Input.WasPressed(Key.Mouse1) && Controller is not null && !QelUIPointer.IsOverUI())
        {
            IsTurning = true;
            turnAt = Input.Pointer;
            turnDrift = Vector2.Zero;
            // Not a lock: it lets the mouse move on beyond the window's edge, and come back where it was pressed.
            Cursor.IsStill = true;
        }
        if (!Input.IsHeld(Key.Mouse1)) EndTurn();
        if (!IsTurning) return;

        turnDrift += new Vector2(Input.Axis("Mouse X"), Input.Axis("Mouse Y")) * DriftPerUnit;
        if (turnDrift.Length > MostDrift) turnDrift = turnDrift.Normalised * MostDrift;
        turnDrift *= 1 - Math.Clamp(Clock.UnscaledStep * SpringsBack, 0, 1);
        DrawTurnCursor(turnAt + turnDrift);
    }

    static void DrawTurnCursor(Vector2 at)
    {
        if (Cursors.Turn is not { } picture) return;
        Sketch.Draw(picture, new(at.X - Cursors.hsTurn.X, Screen.Height - at.Y - Cursors.hsTurn.Y, picture.Width, picture.Height));
    }

    public void EndTurn()
    {
        if (IsTurning)
        {
            IsTurning = false;
            Cursor.IsStill = false;
            Cursor.Visible = true;
        }
    }

    public void KeepCursorFree()
    {
        Cursor.Confined = false;
        Cursor.Visible = !IsTurning;
    }
}
