namespace Selvane;

/// <summary>The ways in which the player wants to move. Switching one on switches its opposite off.</summary>
public sealed class MovementFlags
{
    public bool Forward { get; private set; }
    public bool Backward { get; private set; }
    public bool Left { get; private set; }
    public bool Right { get; private set; }
    public bool StrafesLeft { get; private set; }
    public bool StrafesRight { get; private set; }
    public bool Up { get; private set; }
    public bool Down { get; private set; }
    /// <summary>Set by the auto-run key, and ended by any move forward, backward, up or down.</summary>
    public bool Autorun { get; set; }

    public void MoveForward(bool on)
    {
        Forward = on;
        Backward = Backward && !on;
        Autorun = Autorun && !on;
    }
    public void MoveBackward(bool on)
    {
        Backward = on;
        Forward = Forward && !on;
        Autorun = Autorun && !on;
    }
    public void MoveUp(bool on)
    {
        Up = on;
        Down = Down && !on;
        Autorun = Autorun && !on;
    }
    public void MoveDown(bool on)
    {
        Down = on;
        Up = Up && !on;
        Autorun = Autorun && !on;
    }
    public void TurnLeft(bool on) => (Left, Right) = (on, Right && !on);
    public void TurnRight(bool on)
    {
        Right = on;
        Left = Left && !on;
    }
    public void StrafeLeft(bool on) => StrafesLeft = on;
    public void StrafeRight(bool on) => StrafesRight = on;
    public void ToggleAutorun() => Autorun = !Autorun;

    /// <summary>Takes the four directions from the movement keys.</summary>
    public void Follow(Vector2 keys)
    {
        MoveForward(keys.Y > 0);
        MoveBackward(keys.Y < 0);
        TurnLeft(keys.X < 0);
        TurnRight(keys.X > 0);
    }

    /// <summary>Lets go of all that held keys had asked for; an auto-run goes on.</summary>
    public void Release() => Forward = Backward = Left = Right = StrafesLeft = StrafesRight = false;
}
