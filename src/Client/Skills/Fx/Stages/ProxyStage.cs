/*
 * Plays a copy of the override's template below the stage's root. Tick hangs the root on the
 * socket's bone if there is one, and otherwise places it by the anchor. End only stops the
 * emitters gathered in Begin, and Finished holds the stage back until none of them is alive. The
 * override must have a prefab before Begin runs.
 */
namespace Qel;

/// <summary>The template that an override plays in place of a stage, or alongside it. Its particles run down when the stage ends.</summary>
sealed class ProxyStage(StageOverride ov) : OndaraFxEffect.Stage
{
    const float SmallestScale = 0.0001f;

    List<ParticleEmitter> emitters = [];

    /// <summary>
    /// Without emitters, the stage is finished as soon as it has ended.
    /// </summary>
    public override bool Finished => Ended && !emitters.Exists(static emitter => emitter.Live() is { IsAlive: true });

    private protected override void Begin()
    {
        var copy = ov.prefab!.Make(Root);
        copy.Name = ov.prefab.Name;
        // Multiplies the template's own scale; an override of zero or less counts as 0.0001.
        copy.LocalScale *= MathF.Max(ov.scale, SmallestScale);
        emitters = copy.GetAllInChildren<ParticleEmitter>(inactive: true);
        // Comes before Describe, so that the log shows the root where it has been placed.
        Tick(Fx.ElapsedTime, 0);
        if (IsFirstTime("proxy")) Describe(copy);
    }

    public override void Tick(float t, float dt)
    {
        var anchor = Fx.ResolveAnchor(Def);
        if (anchor.fromBone && Fx.FindBone(Fx.SocketOf(Def), legacy: true) is { } bone)
        {
            if (Root.Parent != bone) Root.SetParent(bone, keepWorldPlace: false);
            Root.SetLocalPlace(ov.offset, Quaternion.Identity);
            // On a bone the override's offset counts alone, in the bone's space; the definition's
            // offset is left out.
            Root.LocalScale = Vector3.One;
            return;
        }
        // Only the definition's offset is scaled: 10 units at a unit scale of 0.1, plus an
        // override of 0.5, make 1.5.
        var offset = Fx.OffsetUnits(Def, tenthSpace: Def.type != OndaraFxStage.Plane) * Fx.unitScale + ov.offset;
        Root.SetPlace(anchor.pos + anchor.rot * offset, anchor.rot);
    }

    public override void End()
    {
        base.End();
        foreach (var emitter in emitters) emitter.Live()?.Stop();
    }

    void Describe(SceneObject copy)
    {
        var boxes = copy.GetAllInChildren<Renderer>(inactive: true).ConvertAll(renderer => renderer.Bounds);
        // Aggregate without a seed throws on an empty list, hence the check.
        var drawn = boxes.Count > 0 ? boxes.Aggregate((all, box) => all.Including(box)) : default;
        Log.Info($"[OFX] {Fx.FxName} S{Index:D2} PROXY {copy.Name} socket='{Def.socket}' anchor {Fx.ResolveAnchor(Def).pos} "
            + $"ov.offset={ov.offset} -> root {Root.Position} worldScale={Root.Scale} | "
            + $"RENDERED world bounds c={drawn.Centre} e={drawn.Extents} renderers={boxes.Count} (owner y {Fx.Owner?.Position.Y ?? 0:F2})");
    }
}
