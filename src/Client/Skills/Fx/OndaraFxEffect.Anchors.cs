namespace Qel;

// Where the stages stand: the bones and sockets of the rig, and the way between metres and effect units.
public sealed partial class OndaraFxEffect
{
    /// <param name="fromBone">It is a bone, a socket or a part of another stage rather than the owner's root.</param>
    public readonly record struct Anchor(Vector3 pos, Quaternion rot, bool fromBone);

    const float UsualHeightUnits = 17, OverheadUnits = 5;

    static readonly string[] handWords = ["hand", "wpn", "wrist", "claw", "weapon"];

    readonly Dictionary<string, SceneObject> bones = new(StringComparer.OrdinalIgnoreCase);
    readonly HashSet<string> boneMisses = new(StringComparer.OrdinalIgnoreCase);
    string effectSocket = "";
    OndaraFxSocketTable? socketTable;
    bool socketTableLooked;
    double missFlushAt;
    float ownerHeight, ownerHeightOverride;

    public Vector3 ToUnits(Vector3 world) => (world - Object.Position) / unitScale;

    /// <summary>A length in the world, as a child of that parent has to give it. An axis without any scale counts as 1.</summary>
    internal static Vector3 Unscaled(Vector3 length, SceneObject? parent)
    {
        static float Over(float value, float scale) => scale == 0 ? value : value / scale;
        var scale = parent?.Scale ?? Vector3.One;
        return new(Over(length.X, scale.X), Over(length.Y, scale.Y), Over(length.Z, scale.Z));
    }

    public Vector3 OffsetUnits(OndaraFxStage stage, bool tenthSpace)
    {
        if (stage.pos.X > OndaraFxStage.OverheadMark) return Vector3.Up * (OwnerHeightUnits() + OverheadUnits);
        return tenthSpace ? stage.pos * 0.1f : stage.pos;
    }

    public void OverrideOwnerHeight(float units) => ownerHeightOverride = units;

    public float OwnerHeightUnits()
    {
        if (ownerHeightOverride > 0) return ownerHeightOverride;
        if (ownerHeight <= 0) ownerHeight = MeasureOwner();
        return ownerHeight;
    }

    float MeasureOwner()
    {
        var (bottom, top) = (float.MaxValue, float.MinValue);
        foreach (var renderer in (Rig.Live() ?? Owner.Live())?.GetAllInChildren<Renderer>() ?? [])
        {
            // Other effects hang below the owner too, and a status must not stand on top of the last one.
            if (renderer is ParticleEmitter or Trail || !renderer.IsActive || renderer.GetInParents<OndaraFxEffect>() is not null) continue;
            bottom = MathF.Min(bottom, renderer.Bounds.Min.Y);
            top = MathF.Max(top, renderer.Bounds.Max.Y);
        }
        return bottom < top ? (top - bottom) / unitScale : UsualHeightUnits;
    }

    public Anchor ResolveAnchor(OndaraFxStage stage)
    {
        if (stage.parentStage >= 1 && byDescIndex.GetValueOrDefault(stage.parentStage)?.Root.Live() is { } parent)
        {
            var part = stage.socket.Length > 0 ? FirstNamed(parent, stage.socket) : null;
            return new((part ?? parent).Position, parent.Rotation, fromBone: part is not null);
        }

        var owner = Owner.Live() ?? Object;
        var name = SocketOf(stage);
        if (FindBone(name, legacy: false) is not { } bone) return new(owner.Position, owner.Rotation * SpinNow(), fromBone: false);
        if (!IsOndaraWingSocket(bone)) return new(bone.Position, TurnAt(bone, name, owner) * SpinNow(), fromBone: true);
        var wing = WingFollowsSocket ? bone.Rotation : owner.Rotation * Quaternion.FromAngles(OndaraWingPitchDeg, 0, 0);
        return new(bone.Position, wing, fromBone: true);
    }

    /// <summary>Without a socket table, only the hands of a rig are trusted to point anywhere useful.</summary>
    Quaternion TurnAt(SceneObject bone, string name, SceneObject owner)
    {
        if (SocketTable() is not null) return bone.Rotation;
        if (!IsHand(name)) return owner.Rotation;
        return HandSocketTurn.TryGetValue(FxName, out var turn) ? bone.Rotation * Quaternion.FromAngles(turn) : bone.Rotation;
    }

    static bool IsHand(string name)
    {
        foreach (var word in handWords)
            if (name.Contains(word, StringComparison.OrdinalIgnoreCase)) return true;
        return false;
    }

    public Quaternion SpinNow() =>
        SpinFx.TryGetValue(FxName, out var rate) ? Quaternion.About(Vector3.Up, (float)(RunTime * rate % 360)) : Quaternion.Identity;

    internal string SocketOf(OndaraFxStage stage) => stage.socket.Length > 0 ? stage.socket : effectSocket;

    /// <param name="legacy">Takes "Wing" for a name like any other.</param>
    public SceneObject? FindBone(string? name, bool legacy)
    {
        if (string.IsNullOrEmpty(name) || Rig.Live() is not { } rig) return null;
        var meansWings = !legacy && OndaraWingSocket && name.Equals("Wing", StringComparison.OrdinalIgnoreCase);
        if (meansWings && FindBone("WeaponSpine", legacy: true) is { } spine) return OndaraWingSocketOn(spine);
        if (bones.GetValueOrDefault(name).Live() is { } known) return known;

        FlushMisses();
        if (boneMisses.Contains(name)) return null;
        if (Search(rig, name) is { } bone) return bones[name] = bone;
        boneMisses.Add(name);
        return null;
    }

    SceneObject? Search(SceneObject rig, string name)
    {
        string[] names = [name, .. Aliases.GetValueOrDefault(name) ?? []];
        foreach (var tried in names)
            if (FirstNamed(rig, tried) is { } bone) return bone;
        if (SocketTable() is not { } table) return null;
        foreach (var tried in names)
            if (table.TryGet(tried, out var socket)) return socket;
        return null;
    }

    /// <summary>The first of that name in any case, in the order of the tree.</summary>
    internal static SceneObject? FirstNamed(SceneObject tree, string name)
    {
        if (tree.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return tree;
        for (var i = 0; i < tree.Children.Count; i++)
            if (FirstNamed(tree.Children[i], name) is { } found) return found;
        return null;
    }

    public OndaraFxSocketTable? SocketTable()
    {
        FlushMisses();
        if (!socketTableLooked) (socketTable, socketTableLooked) = (Rig.Live()?.GetInChildren<OndaraFxSocketTable>(inactive: true), true);
        return socketTable.Live();
    }

    /// <summary>A body may arrive after its effect has begun, so what was missed is looked for again now and then.</summary>
    void FlushMisses()
    {
        if (RunTime - missFlushAt < MissRetry) return;
        missFlushAt = RunTime;
        boneMisses.Clear();
        socketTableLooked &= socketTable.Exists();
    }

    void ForgetRig()
    {
        bones.Clear();
        boneMisses.Clear();
        socketTable = null;
        socketTableLooked = false;
        missFlushAt = 0;
        ownerHeight = 0;
    }

    public static bool IsOndaraWingSocket(SceneObject? thing) => thing.Live()?.Name == OndaraWingSocketName;

    public SceneObject OndaraWingSocketOn(SceneObject spine)
    {
        static float Over(float value, float scale) => scale == 0 ? 0 : value / scale;
        var socket = FirstNamed(spine, OndaraWingSocketName) ?? new SceneObject(OndaraWingSocketName, spine);
        var place = OndaraWingLocalUnits * unitScale;
        var scale = spine.Scale;
        var turn = Quaternion.FromAngles(OndaraWingSocketLocalEuler) * Quaternion.FromAngles(OndaraWingPitchTrimDeg, 0, 0);
        socket.LocalPosition = new(Over(place.X, scale.X), Over(place.Y, scale.Y), Over(place.Z, scale.Z));
        socket.LocalRotation = WingFollowsSocket ? turn : Quaternion.Identity;
        return socket;
    }
}
