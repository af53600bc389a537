namespace Selvane;

/// <summary>Shows for a moment where the last click leads.</summary>
sealed class ClickMarker
{
    SceneObject? currentParticle;

    public void Show(Template? look, Vector3 place, float seconds)
    {
        currentParticle.Live()?.DestroyNow();
        currentParticle = look?.Make(place, Quaternion.Identity);
        currentParticle?.DestroyAfter(seconds);
    }
}
