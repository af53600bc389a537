namespace Diya.Art;

/// <summary>What stops people.</summary>
static class Barriers
{
    /// <summary>A block of stone between two corners.</summary>
    public static void Solid(this SceneObject place, Vector3 min, Vector3 max) => place.Child("Solid").Block(min, max);

    /// <summary>Where nobody shall go though nothing is there. Rays and cameras pass.</summary>
    public static void Bar(this SceneObject place, Vector3 min, Vector3 max)
    {
        var bar = place.Child("Bar");
        bar.Layer = Layers.IgnoreRays;
        bar.Block(min, max);
    }

    static void Block(this SceneObject place, Vector3 min, Vector3 max) => place.Add<BoxCollider>(box => (box.Centre, box.Size) = ((min + max) / 2, max - min));
}
