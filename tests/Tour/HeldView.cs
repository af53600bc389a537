/// <summary>Has the last word on where the camera is, after whatever takes it behind the player.</summary>
[Order(ComponentStep.Last)]
sealed class HeldView : Component
{
    public Vector3 From, At;

    /// <summary>Until it is destroyed.</summary>
    public static HeldView Hold(Vector3 from, Vector3 at) => Camera.Main!.Add<HeldView>(view => (view.From, view.At) = (from, at));

    protected override void OnLateFrame() => Object.SetPlace(From, Quaternion.Look(At - From));
}
