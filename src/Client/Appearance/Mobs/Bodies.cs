namespace Selvane;

/// <summary>A model is only a picture of somebody. What moves it and lets it walk is added here, unless its template brings its own.</summary>
static class Bodies
{
    /// <summary>What creatures stand on.</summary>
    static readonly int ground = Layers.Mask(Layers.Default) | Layers.Mask(Layers.Alignment) | Layers.Mask(Layers.Ground);

    public static void Animate(SceneObject body, bool isPlayer)
    {
        if (body.Get<SelvaneMobController>() is not null) return;
        body.Add<SelvaneLevelUp>();
        body.Add<SelvaneSpawn>(spawn => spawn.prefab = Resources.Load<Template>("Effects/Arrival"));
        if (isPlayer) body.Add<Mover>(mover => (mover.Radius, mover.Height, mover.Centre) = (0.32f, 1.8f, new(0, 0.9f, 0)));
        var controller = body.Add<SelvaneLegacyAnimationMobController3D>(controller => controller.groundLayers = ground);
        if (body.GetInChildren<VATPlayer>() is not null) body.Add<VATMobController>();
        if (body.GetInChildren<Skeleton>() is not { } skeleton) return;
        Clip[] clips = [controller.idleAnimation = Clip("Stand"), controller.walkAnimation = Clip("Walk"), controller.runAnimation = Clip("Run")];
        skeleton.Add<ClipPlayer>(player => player.Clips = clips);
    }

    static Clip Clip(string name) => Resources.Load<Clip>("Clips/" + name)!;
}
