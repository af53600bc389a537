namespace Qel;

/// <summary>Swings all cloth, after the animation, and decides for which there is time.</summary>
[Order(ComponentStep.Cloth)]
public sealed class QelClothManager : Component
{
    /// <summary>A longer step would throw the cloth about.</summary>
    const float MaxDeltaTime = 1f / 30;

    /// <summary>In metres a second squared.</summary>
    public static Vector3 Wind;
    public static int MaxSimulated = 40;

    static QelClothManager? _instance;
    static readonly List<QelCloth> _registry = [];
    static bool _dirty;

    public static void Register(QelCloth cloth)
    {
        if (_registry.Contains(cloth)) return;
        _registry.Add(cloth);
        _dirty = true;
        EnsureInstance();
    }

    public static void Unregister(QelCloth cloth) => _dirty |= _registry.Remove(cloth);

    static void EnsureInstance() =>
        _instance = _instance.Live() ?? Scenes.Kept.Add("[QEL Cloth]", static root => root.Add<QelClothManager>()).Get<QelClothManager>();

    protected override void OnLateFrame()
    {
        // Its steps count in frames, so it would go on swinging in a pause.
        if (Clock.Step > 0) Solve(MathF.Min(Clock.Step, MaxDeltaTime));
        // Only now, so that two cloths on one chain both read the animation.
        foreach (var cloth in _registry) cloth.Write();
    }

    static void Solve(float seconds)
    {
        var eye = Camera.Main?.Object.Position ?? Vector3.Zero;
        var budget = MaxSimulated;
        for (var i = 0; i < _registry.Count; i++)
        {
            var cloth = _registry[i];
            var distance = Vector3.Distance(eye, cloth.Object.Position);
            var swings = budget > 0 && distance < cloth.freezeDistance && cloth.AnyProbeVisible;
            var isHalfRate = swings && distance > cloth.halfRateDistance;
            var isPaused = isHalfRate && (i + Clock.Frame) % 2 != 0;
            var isLive = swings && !isPaused;
            if (isLive) budget--;
            cloth.Step(isHalfRate ? 2 * seconds : seconds, isLive, isPaused, restarts: _dirty);
        }
        _dirty = false;
    }
}
