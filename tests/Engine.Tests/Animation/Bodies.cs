namespace Tests.Animation;

/// <summary>A body of one bone, and clips that move it along X or turn it.</summary>
static class Bodies
{
    public static Skeleton Body(float size = 1) => SceneObject.Build("Body", body =>
    {
        var bone = body.Child("b_Hips");
        bone.LocalPosition = new(0, size, 0);
        body.Add<Skeleton>(skeleton => (skeleton.Bones, skeleton.Size) = ([bone], size));
    }).Get<Skeleton>()!;

    public static SceneObject Bone(this Skeleton skeleton) => skeleton.Bones[0]!;

    /// <summary>Ten frames a second; the bone stands at the given X in each.</summary>
    public static Clip Along(string name, bool loops, params float[] places) =>
        new(name, 10, places.Length, loops, new BoneTrack("b_Hips", [.. places.Select(_ => Quaternion.Identity)],
            [.. places.Select(x => new Vector3(x, 1, 0))], new(0, 1, 0)));

    public static Clip Still(string name, float x, float length = 1, bool loops = true) =>
        Along(name, loops, [.. Enumerable.Repeat(x, (int)MathF.Round(length * 10) + (loops ? 0 : 1))]);

    public static Clip WithMarks(this Clip clip, params float[] times) => new(clip.Name, clip.Rate, clip.Frames, clip.Loops, [.. clip.Tracks])
    {
        Events = [.. times.Select(time => new ClipEvent(time, "OnMark", $"{time:0.##}"))],
    };
}
