namespace Selvane;

// The flight from where the server says the item is to where it lands. The straight part of it takes one second.
public sealed partial class GroundItemDisplay
{
    /// <summary>In metres.</summary>
    const float LandsWithin = 0.019f;

    /// <summary>The child that flies.</summary>
    public SceneObject? moveObject;

    /// <summary>The arc: so much of the offset is added to the straight way. It has to come back to 0, or the item never lands.</summary>
    public Curve moveCurve = Curve.Constant(0);
    public Vector3 moveOffset;

    // In whole turns.
    public Curve rotationXCurve = Curve.Constant(0), rotationYCurve = Curve.Constant(0), rotationZCurve = Curve.Constant(0);

    // Shown from the landing on; the final object takes the place of the one that flew.
    public SceneObject? finalObject, marker, dropEffectObject;

    /// <summary>Set it to see the flight again.</summary>
    public bool test;

    Vector3 startLoc, destLoc, startRotation;
    float _animationTimePosition;

    public bool HasLanded { get; private set; }

    protected override void OnFrame()
    {
        if (test) Throw();
        if (!HasLanded && moveObject is not null) Fly(moveObject);
    }

    void BeginFall(Vector3 from, Vector3 to)
    {
        startLoc = from;
        destLoc = to;
        startRotation = moveObject?.Rotation.Angles ?? Vector3.Zero;
        Throw();
        SelvaneInventoryAudioManager.Play(templateId, static sounds => sounds.fall, Object);
    }

    void Throw()
    {
        test = false;
        HasLanded = false;
        _animationTimePosition = 0;
        ShowLanding(false);
        moveObject?.Active = true;
        moveObject?.SetPlace(startLoc, Quaternion.FromAngles(startRotation));
    }

    void Fly(SceneObject flyer)
    {
        var time = _animationTimePosition += Clock.Step;
        var place = Vector3.Lerp(startLoc, destLoc, Maths.Clamp01(time)) + moveOffset * moveCurve.At(time);
        var turns = new Vector3(rotationXCurve.At(time), rotationYCurve.At(time), rotationZCurve.At(time));
        flyer.SetPlace(place, Quaternion.FromAngles(startRotation + turns * 360));
        // Not before the way is done: one that is thrown straight up passes its landing place at once.
        if (time >= 1 && Vector3.Distance(place, destLoc) < LandsWithin) Land(flyer);
    }

    void Land(SceneObject flyer)
    {
        HasLanded = true;
        flyer.Position = destLoc;
        flyer.Active = finalObject is null;
        ShowLanding(true);
        SelvaneInventoryAudioManager.Play(templateId, static sounds => sounds.drop, Object);
    }

    void ShowLanding(bool isShown)
    {
        finalObject?.Active = isShown;
        marker?.Active = isShown;
        dropEffectObject?.Active = isShown;
        uiElement.Live()?.Object.Active = isShown;
    }
}
