namespace Qel;

/// <summary>At whom the running or the last cast goes. They may be destroyed at any moment, and are none from then on.</summary>
sealed class CastTarget(Component owner)
{
    IOndaraTarget? target;

    /// <summary>In metres: how high above the ground somebody is hit.</summary>
    public float opponentDinHeight = 1;

    /// <summary>The caster casts on itself.</summary>
    public bool IsSelf { get; set; }

    public IOndaraTarget? Target { get => Alive(target); set => target = value; }
    public SceneObject? Root => Target?.Root;
    public SceneObject? Din => Target?.NearestDin(owner.Object.Position).Live();

    public Vector3 DinLift => Vector3.Up * opponentDinHeight;
    public Quaternion FacingBack => Quaternion.Look(-owner.Object.Forward);

    public static IOndaraTarget? Alive(IOndaraTarget? target) => target is EngineObject { Destroyed: true } ? null : target;
}
