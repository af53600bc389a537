namespace Qel;

/// <summary>One chain of bones as particles that keep their distances. Each bone is then turned to point at the next particle.</summary>
sealed class ClothChain(QelCloth.ChainSetup setup, SceneObject[] bones)
{
    const float Tiny = 1e-12f;

    readonly Vector3[] animated = new Vector3[bones.Length], now = new Vector3[bones.Length], before = new Vector3[bones.Length];
    readonly float[] restLength = new float[bones.Length];
    /// <summary>Below their parents, for all bones but the last: what the cloth wants, what it found there, and what it left.</summary>
    readonly Quaternion[] solved = new Quaternion[bones.Length - 1], found = new Quaternion[bones.Length - 1];
    readonly Quaternion?[] written = new Quaternion?[bones.Length - 1];
    bool isSolved;

    public int Count => bones.Length;

    bool IsWhole => Array.TrueForAll(bones, static bone => !bone.Destroyed) && bones[0].Parent is not null;

    /// <summary>A chain goes on as long as there is exactly one child that draws nothing. Null when that leaves nothing to swing.</summary>
    public static ClothChain? Resolve(QelCloth.ChainSetup? setup)
    {
        if (setup?.root.Live() is not { Parent: not null } root) return null;
        List<SceneObject> bones = [root];
        while (bones[^1].Children.Where(child => child.Get<Renderer>() is null).ToArray() is [var next]) bones.Add(next);
        return bones.Count < 2 ? null : new(setup, [.. bones]);
    }

    public void Solve(QelCloth cloth, List<QelClothCollider.Segment> obstacles, float seconds, bool restarts)
    {
        if (!IsWhole) return;
        Release();
        for (var i = 0; i < Count; i++) animated[i] = bones[i].Position;
        if (restarts) Restart();

        now[0] = animated[0];
        var fall = (cloth.gravity * setup.gravityScale + QelClothManager.Wind * cloth.windGain) * (seconds * seconds);
        var pull = Maths.Clamp01(setup.stiffnessScale * cloth.stiffness);
        for (var i = 1; i < Count; i++)
        {
            var free = now[i] + (now[i] - before[i]) * (1 - cloth.damping) + fall;
            var way = Towards(Vector3.Lerp(free, animated[i], pull), from: now[i - 1]);
            before[i] = now[i];
            now[i] = now[i - 1] + WithinCone(way, animated[i] - animated[i - 1], cloth.maxAngle) * restLength[i];
            foreach (var obstacle in obstacles) PushOut(i, obstacle, cloth.radius + obstacle.Radius);
        }
        Aim();
    }

    /// <summary>Also in frames without a step: the chain then holds its shape.</summary>
    public void Write()
    {
        if (!isSolved || !IsWhole) return;
        for (var i = 0; i < solved.Length; i++)
        {
            if (!IsAsLeft(i)) found[i] = bones[i].LocalRotation;
            bones[i].LocalRotation = solved[i];
            written[i] = bones[i].LocalRotation;
        }
    }

    /// <summary>Bones that no animation has placed since get their turn back, or the cloth would take its own result for the animation.</summary>
    public void Release()
    {
        for (var i = 0; i < written.Length; i++)
        {
            if (IsAsLeft(i) && !bones[i].Destroyed) bones[i].LocalRotation = found[i];
            written[i] = null;
        }
    }

    bool IsAsLeft(int bone) => written[bone] is { } left && left.Equals(bones[bone].LocalRotation);

    void Restart()
    {
        animated.CopyTo(now, 0);
        animated.CopyTo(before, 0);
        for (var i = 1; i < Count; i++) restLength[i] = Vector3.Distance(animated[i], animated[i - 1]);
    }

    void PushOut(int particle, QelClothCollider.Segment obstacle, float clearance)
    {
        var core = obstacle.NearestTo(now[particle]);
        if (Vector3.Distance(now[particle], core) >= clearance) return;
        var outside = core + Towards(now[particle], from: core) * clearance;
        now[particle] = now[particle - 1] + Towards(outside, from: now[particle - 1]) * restLength[particle];
    }

    void Aim()
    {
        var above = bones[0].Parent!.Rotation;
        for (var i = 0; i < solved.Length; i++)
        {
            var (was, isNow) = (animated[i + 1] - animated[i], now[i + 1] - now[i]);
            var turn = bones[i].Rotation;
            if (was.SquaredLength > Tiny && isNow.SquaredLength > Tiny) turn = Quaternion.FromTo(was, isNow) * turn;
            solved[i] = (above.Inverse * turn).Normalised;
            above = turn;
        }
        isSolved = true;
    }

    static Vector3 WithinCone(Vector3 way, Vector3 middle, float degrees)
    {
        if (middle.SquaredLength <= Tiny || Vector3.Angle(middle, way) <= degrees) return way;
        var hinge = Vector3.Cross(middle.Normalised, way);
        return hinge.SquaredLength > Tiny ? Quaternion.About(hinge.Normalised, degrees) * middle.Normalised : way;
    }

    /// <summary>Upwards where the two are one.</summary>
    static Vector3 Towards(Vector3 point, Vector3 from) => point - from is { SquaredLength: > Tiny } way ? way / way.Length : Vector3.Up;
}
