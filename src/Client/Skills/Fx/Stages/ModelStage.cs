using static Qel.OndaraFxEffect;

namespace Qel;

/// <summary>A mesh at the stage's anchor, facing it: a plain one, or an effect model that moves by its bones.</summary>
sealed partial class ModelStage : OndaraFxEffect.Stage
{
    /// <summary>How far a creature's skin reaches beyond the capsule that stands for it, with a little air.</summary>
    const float SkinOverCapsule = 1.35f;
    /// <summary>Models that stand around the feet are 1 across, before they are scaled.</summary>
    const float OwnRadius = 0.5f;

    MeshRenderer renderer = null!;
    ModelSkin? skin;
    int skinTick;
    float girth;
    bool yawFirst, runsFree, isDescribed;

    private protected override void Begin()
    {
        var holder = new SceneObject("mesh", Root) { Layer = Root.Layer };
        if (Fx.stageModels.ElementAtOrDefault(Index) is { valid: true } model) skin = new(model);
        ChooseLook();
        yawFirst = Fx.NameIn(ModelYawFirstFx);
        runsFree = Fx.NameIn(ModelFreeRunFx);
        renderer = Show(holder, skin?.Mesh ?? Fx.stageMeshes.ElementAtOrDefault(Index), glowsAsWings || glowTier > 0, MatKind.Model);
        if (skin is { IsShaft: true }) renderer.Overrides.Set("_Fresnel", -1f);
        girth = SkinOverCapsule * (Fx.Owner?.GetInChildren<Diya.Art.CreatureBuild>()?.Radius ?? 0);
        if (skin is null && Fx.stageClips.ElementAtOrDefault(Index) is { } clip) Loop(clip, holder.Add<ClipPlayer>());
        Tick(Fx.ElapsedTime, 0);
    }

    static void Loop(Clip clip, ClipPlayer player)
    {
        player.Add(clip);
        player.SetEnd(clip.Name, ClipEnd.Loop);
        player.Play(clip.Name);
    }

    public override void Tick(float t, float dt)
    {
        renderer.Enabled = !Ended && !Muted;
        if (Ended) return;

        var anchor = Fx.ResolveAnchor(Def);
        var bone = anchor.fromBone ? Fx.FindBone(Fx.SocketOf(Def), legacy: false) : null;
        var (size, colour) = LookAt(StageTime(t), Def.Period);
        var scale = size * 0.1f * Fx.unitScale;
        Place(anchor, bone);
        // Around a squat body it stands outside of it, and grows with that before it would look trodden flat.
        var wide = bone is null && scale > 0 ? Math.Clamp(girth / (OwnRadius * scale), 1, 4) : 1;
        Root.LocalScale = Unscaled(new Vector3(wide, MathF.Max(1, wide / 1.5f), wide) * scale, Root.Parent);
        if (!isDescribed && IsFirstTime("model")) Describe(anchor, bone, scale);
        isDescribed = true;
        Paint(colour);

        if (skin is null || Muted) return;
        // Every second frame is enough for the eye.
        if (skinTick % 2 == 1 || skinTick == 0 && runsFree) skin.Skin(runsFree ? (float)Fx.RunTime : StageTime(t));
        skinTick++;
    }

    public override void Dispose()
    {
        base.Dispose();
        skin?.Mesh.Destroy();
    }

    /// <summary>Below its bone, so that it keeps up with whatever moves the body later in the frame.</summary>
    void Place(Anchor anchor, SceneObject? bone)
    {
        var own = (yawFirst ? new(Def.rot.Y, Def.rot.X, Def.rot.Z) : Def.rot) * Maths.Degrees;
        var turn = Quaternion.FromAngles(anchor.rot.Angles + own + Vector3.Up * 180);
        var parent = bone ?? Fx.Object;
        if (Root.Parent != parent) Root.SetParent(parent, keepWorldPlace: false);
        Root.SetPlace(anchor.pos + turn * Fx.OffsetUnits(Def, tenthSpace: true) * Fx.unitScale, turn);
    }

    void Describe(Anchor anchor, SceneObject? bone, float scale)
    {
        var own = renderer.Mesh?.Bounds ?? default;
        var drawn = renderer.Bounds;
        var socket = bone is null ? $"(root: socket '{Def.socket}' not found)" : Path(bone);
        Log.Info($"[OFX] {Fx.FxName} S{Index:D2} model socket='{Def.socket}' -> {socket} | bone@{anchor.pos} facing={anchor.rot.Angles} "
            + $"offsetU={Fx.OffsetUnits(Def, tenthSpace: true)} unitScale={Fx.unitScale:F3} -> pivot {Root.Position} worldScale={scale:F4} | "
            + $"rig={Fx.Rig?.Name ?? "null"} owner={Fx.Owner?.Name ?? "null"} | "
            + $"mesh local bounds c={own.Centre} e={own.Extents} skinned={skin is not null} | "
            + $"RENDERED world bounds c={drawn.Centre} e={drawn.Extents} (owner y {Fx.Owner?.Position.Y ?? 0:F2}) | "
            + $"follow={WingFollowsSocket && IsOndaraWingSocket(bone)} socketLocal={bone?.LocalAngles ?? Vector3.Zero} "
            + $"stageLocal pos={Root.LocalPosition} rot={Root.LocalAngles} hidden={Muted}");
    }

    static string Path(SceneObject thing)
    {
        var path = thing.Name;
        for (var above = thing.Parent; above is not null && path.Length < 200; above = above.Parent) path = $"{above.Name}/{path}";
        return path;
    }
}
