namespace Qel;

/// <summary>A part of a usable thing that follows its state: it is only there in one, or tips over into it.</summary>
sealed class StatePart : Component
{
    /// <summary>In degrees a second.</summary>
    const float Speed = 150;

    /// <summary>Null for a part that is always there.</summary>
    public string? ShownIn;
    /// <summary>The angles about X, by the states that have one.</summary>
    public Dictionary<string, float> Tips = [];

    SceneObject part = null!;
    float angle, wanted;

    /// <param name="name">A child of the thing's model.</param>
    public static void Add(SceneObject thing, string name, Action<StatePart> set) => thing.Add<StatePart>(follower =>
    {
        follower.part = thing.FindFirst(name) ?? throw new InvalidOperationException($"{thing.Name} has no part \"{name}\".");
        set(follower);
    });

    [Notice]
    public void TakeState(string state)
    {
        if (ShownIn is not null) part.Active = state == ShownIn;
        wanted = Tips.GetValueOrDefault(state, wanted);
    }

    protected override void OnCreated()
    {
        if (ShownIn is not null) part.Active = false;
        part.LocalRotation = Quaternion.About(Vector3.Right, angle = wanted = Tips.Values.FirstOrDefault());
    }

    protected override void OnFrame()
    {
        if (angle == wanted) return;
        angle = Maths.MoveTowards(angle, wanted, Speed * Clock.Step);
        part.LocalRotation = Quaternion.About(Vector3.Right, angle);
    }
}
