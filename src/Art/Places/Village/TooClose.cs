namespace Diya.Art;

/// <summary>A pole, a lamp or the wall of another room hides nobody, but right before the camera it would fill the picture: there it is not drawn.</summary>
sealed class TooClose : InTheWay
{
    /// <summary>Whatever is lower than this, or wider, is no slim thing that one walks around; in metres.</summary>
    const float Lowest = 1, Widest = 4.8f;

    Bounds box;
    /// <summary>The distance from its own place to its farthest corner.</summary>
    float reach;
    Func<Vector3, bool>? isAtHome;

    /// <summary>Leaves out what is neither slim nor tall.</summary>
    /// <param name="box">What it takes up, as it stands.</param>
    public static void WatchSlim(SceneObject thing, Bounds box)
    {
        if (box.Size.Y >= Lowest && MathF.Max(box.Size.X, box.Size.Z) <= Widest) Watch(thing, box);
    }

    /// <param name="isAtHome">Tells of a place in the world whether whoever is there keeps it in view: the wall of one's own room.</param>
    public static void Watch(SceneObject thing, Bounds box, Func<Vector3, bool>? isAtHome = null)
    {
        thing.Add<TooClose>(way =>
        {
            way.box = box;
            way.isAtHome = isAtHome;
            way.reach = box.Centre.Length + box.Extents.Length;
        });
    }

    protected override bool Hides(Vector3 eye, Vector3 end)
    {
        // A town has hundreds of them.
        var far = reach * Object.Scale.Y + ArmsReach;
        return Vector3.SquaredDistance(eye, Object.Position) < far * far && IsRightBefore(Object.LocalPoint(eye), Object.LocalPoint(end), box)
            && isAtHome?.Invoke(end) is not true;
    }
}
