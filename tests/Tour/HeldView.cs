/// <summary>
/// Says where the camera is. It comes after the player's body, which takes that along, and before names, which turn to it.
/// </summary>
sealed class HeldView : Component
{
    public Vector3 From, At;

    /// <summary>Until it is destroyed.</summary>
    public static HeldView Hold(Vector3 from, Vector3 at) => Camera.Main!.Add<HeldView>(view => (view.From, view.At) = (from, at));

    protected override void OnLateFrame() => Object.SetPlace(From, Quaternion.Look(At - From));
}
