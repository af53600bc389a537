/*
 * Keeps a field's origin on this object while enabled, following it when it moves, and can publish
 * the field to the probes.
 */
namespace Qel;

/// <summary>Places a zone field in its scene, and makes it the active one.</summary>
public sealed class OndaraZoneAnchor : Component
{
    public OndaraZoneField? field;
    public bool originFromTransform = true, publishAsActive = true;

    Vector3 lastPosition;

    public void Apply()
    {
        if (originFromTransform) field?.SetRuntimeOrigin(lastPosition = Object.Position);
        else field?.ClearRuntimeOrigin();
    }

    protected override void OnEnabled()
    {
        Apply();
        if (publishAsActive && field is not null) OndaraZoneProbe.ActiveField = field;
    }

    protected override void OnFrame()
    {
        if (originFromTransform && Object.Position != lastPosition) Apply();
    }

    protected override void OnDisabled()
    {
        field?.ClearRuntimeOrigin();
        // Another anchor may have published its own field since, and that one must stay.
        if (OndaraZoneProbe.ActiveField == field) OndaraZoneProbe.ActiveField = null;
    }
}
