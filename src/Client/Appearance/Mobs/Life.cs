using Diya.Art;
using Qel;

namespace Selvane;

/// <summary>
/// A model is only a picture of somebody, such as a stage shows. What it needs in the world is added here, unless its template brings
/// a controller of its own: a mover, what steers that, what animates the body, and a voice. Everybody gets a name plate.
/// </summary>
static class Life
{
    const float PersonRadius = 0.32f, PersonHeight = 1.8f;
    /// <summary>In metres. Who is taller than this, such as a boss, is seen from everywhere.</summary>
    const float GreatHeight = 2.6f, OutOfSight = 90;
    /// <summary>Until the server says otherwise; any faster, and the feet would slide. In metres a second.</summary>
    const float RunSpeed = 5;

    /// <summary>The layers that creatures stand on.</summary>
    static readonly int ground = 1 << Layers.Default | 1 << Layers.Alignment | 1 << Layers.Ground;

    public static void Give(SceneObject body, bool isPlayer)
    {
        var creature = body.GetInChildren<VATPlayer>();
        var (radius, height) = creature is null ? (PersonRadius, PersonHeight) : SizeOf(creature);
        if (body.Get<QelCharacterLOD>() is null) body.Add<QelCharacterLOD>(detail => LimitSight(detail, height));
        // Letters of about one size to the eye: 18 pixels of 720 at ten metres, and 13 at forty-five.
        if (body.Get<SelvaneMobName>() is null)
            body.Add<SelvaneMobName>(static plate =>
            {
                plate.nameOnSelf = true;
                plate.minFontSize = 1.2f;
                plate.maxFontSize = 12;
            });
        if (body.Get<SelvaneMobController>() is not null) return;
        // Rays that look for ground must not find somebody's head.
        body.Layer = Layers.Targetable;
        if (isPlayer) SelvaneWorldManager.MarkAsPlayer(body);
        else body.Tag = InteractWithObject.Tag;
        body.Add<SelvaneLevelUp>();
        body.Add<SelvaneSpawn>();
        if (body.Get<Mover>() is null) body.Add<Mover>(mover =>
        {
            mover.Radius = radius;
            mover.Height = height;
            mover.Centre = new(0, height / 2, 0);
        });
        body.Add<SelvaneStateMachineMobController3D>(controller =>
        {
            controller.groundLayers = ground;
            controller.nameHeight = height + 0.2f;
            controller.RunSpeed = RunSpeed;
            controller.friendlyTargetDecal = Resources.Load<Template>("Targets/Friend");
            controller.neutralTargetDecal = Resources.Load<Template>("Targets/Neutral");
            controller.enemyTargetDecal = Resources.Load<Template>("Targets/Foe");
        });
        if (isPlayer) body.Add<MovementKiller>();
        if (isPlayer) AutoLootTrigger.AddTo(body);
        if (body.GetInChildren<Skeleton>() is { IsPerson: true }) AnimatePerson(body, isPlayer);
        else AnimateCreature(body, creature);
    }

    /// <summary>Nobody loses a shadow. Only without a graphics processor are those left out who are a few pixels high.</summary>
    static void LimitSight(QelCharacterLOD detail, float height)
    {
        detail.shadowCutoff = detail.lowQualityAt = float.PositiveInfinity;
        detail.cullDistance = Quality.IsSoftware && height < GreatHeight ? OutOfSight : 0;
    }

    static void AnimatePerson(SceneObject body, bool isPlayer)
    {
        Capes.LetSwing(body);
        body.Add<MobSoundSet>(voice =>
        {
            voice.jumpSound = Sounds("jump");
            voice.deathSound = Sounds("fall");
            voice.maxDistance = 30;
        });
        // Steps come from no place, so those of others would be heard across the whole town.
        if (isPlayer) body.Add<FootstepController>(feet => (feet.footstepSounds, feet.volume) = (Steps, 0.45f));
        body.Add<CombatVisualController>();
        body.Add<SelvaneClipMixerDriver>(driver =>
        {
            // The player's own body would twist in its run at every hit.
            driver.faceHitter = !isPlayer;
            PersonMoves.Teach(driver);
        });
    }

    /// <summary>The model may still be on its way; it is found when it comes.</summary>
    static void AnimateCreature(SceneObject body, VATPlayer? model) => body.Add<VATMobController>(creature =>
    {
        creature.walkSounds = Steps;
        creature.hitSounds = Sounds("hit", "hit2", "hit3");
        creature.attackSound = Sounds("swing2");
        creature.deathSound = Sounds("fall");
        creature.footstepVolume = 0.3f;
        creature.maxDistance = 30;
        creature.sfxGroup = SelvaneSettings.Instance?.masterMixer?.Find(creature.mixerGroupName);
        if (model?.Get<CreatureBuild>()?.Call is { } call) creature.responseSound = creature.aggroSound = creature.idleSounds = Sounds(call);
    });

    static (float Radius, float Height) SizeOf(VATPlayer model) =>
        model.Get<CreatureBuild>() is { } build ? (build.Radius, build.Height) : (PersonRadius, PersonHeight);

    static SoundClip[] Steps => Sounds("step1", "step2", "step3", "step4");

    public static SoundClip[] Sounds(params string[] names) =>
        [.. names.Select(name => Resources.Load<SoundClip>("Sounds/" + name)).OfType<SoundClip>()];
}
