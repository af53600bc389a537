namespace Diya.Art;

/// <summary>The solid blocks, thin posts and unseen bars that stop people.</summary>
static class Barriers
{
    /// <summary>The top of a bar that nobody jumps, from whatever stairs or roof nearby; in metres.</summary>
    public const float High = 12;

    /// <summary>A block of stone between two corners.</summary>
    public static void Solid(this SceneObject place, Vector3 min, Vector3 max) => place.Child("Solid").Block(min, max);

    /// <summary>Bars a place that looks open. Rays and cameras pass.</summary>
    public static void Bar(this SceneObject place, Vector3 min, Vector3 max)
    {
        var bar = place.Child("Bar");
        bar.Layer = Layers.IgnoreRays;
        bar.Block(min, max);
    }

    /// <summary>Something thin that people walk around and cameras look past.</summary>
    public static SceneObject Post(this SceneObject place, float radius, float height)
    {
        var post = new SceneObject("Post", place);
        post.Layer = Layers.IgnoreRays;
        post.Add<CapsuleCollider>(capsule =>
        {
            capsule.Radius = radius;
            capsule.Height = height;
            capsule.Centre = new(0, height / 2, 0);
        });
        return post;
    }

    static void Block(this SceneObject place, Vector3 min, Vector3 max) =>
        place.Add<BoxCollider>(box => (box.Centre, box.Size) = ((min + max) / 2, max - min));
}
