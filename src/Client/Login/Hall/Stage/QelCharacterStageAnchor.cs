namespace Qel;

public enum QelStageSlotKind
{
    Character = 0,
    Create = 1,
}

/// <summary>A pedestal of the hall: where a body stands, which way it faces, and from where the camera looks at it.</summary>
public sealed class QelCharacterStageAnchor : Component
{
    public QelStageSlotKind kind;
    /// <summary>The characters of the account take the pedestals in the order of this number.</summary>
    public int slotIndex;

    /// <summary>How far in front of the pedestal the camera stands, and how high above it.</summary>
    public float focusDistance = 26, focusHeight = 7;
    /// <summary>How high above the pedestal the camera looks.</summary>
    public float focusLookHeight = 5.5f;
    /// <summary>Moves both the camera and the point it looks at to the right of whoever stands here.</summary>
    public float focusLateralOffset;
    /// <summary>For the volume that takes clicks, and for fitting all pedestals into the view.</summary>
    public float characterHeight = 11;

    public Quaternion YawOnly => Quaternion.About(Vector3.Up, Object.Angles.Y);
    public Vector3 Facing => YawOnly * Vector3.Forward;
    public Vector3 LateralShift => YawOnly * Vector3.Right * focusLateralOffset;
    public Vector3 FocusLookTarget => Object.Position + Vector3.Up * focusLookHeight + LateralShift;
    public Vector3 FocusCameraPosition => Object.Position + Facing * focusDistance + Vector3.Up * focusHeight + LateralShift;

    public Quaternion FocusCameraRotation
    {
        get
        {
            var view = FocusLookTarget - FocusCameraPosition;
            return Quaternion.Look(view.SquaredLength < 0.0001f ? -Facing : view.Normalised);
        }
    }
}
