using Selvane;

namespace Qel;

// Making a character in the world a caster, of its size, its sex and with its weapon.
public sealed partial class OndaraCoordEffect
{
    /// <summary>The height in metres for which the game's effects are made, and the scale for which the framework's are.</summary>
    const float OndaraReferenceHeightM = 2, SelvaneReferenceRootScale = 3.8f;

    public static float VfxScaleTweak { get; set; } = 1;

    /// <param name="statusOnly">A body that no driver animates cannot cast, but it can bear a status.</param>
    public static OndaraSkillCaster? CasterOn(SceneObject character, bool statusOnly)
    {
        if (character.Get<OndaraSkillCaster>() is { } known) return known;
        var driver = character.GetInChildren<SelvaneClipMixerDriver>(inactive: true);
        if (driver is null && !statusOnly) return null;
        driver?.Object.GetOrAdd<OndaraQelRigAdapter>();
        var caster = character.Add<OndaraSkillCaster>(fresh =>
        {
            fresh.database = OndaraSkillDatabase.Load();
            fresh.useDummy = false;
            fresh.statusFromServer = true;
            fresh.effectScale = Fitted(HeightOf(character) / OndaraReferenceHeightM);
        });
        character.Get<OndaraSelvaneVfxPlayer>()?.scale = Fitted(character.Scale.Y / SelvaneReferenceRootScale);
        caster.Rebind(driver?.GetInChildren<Animator>(inactive: true), driver?.Object ?? character);
        return caster;
    }

    /// <summary>For a weapon as the driver names it. What is not known is swung like a sword.</summary>
    public static int WeaponItemType(string? name) => (name ?? "").Trim().ToLowerInvariant() switch
    {
        "" => 0,
        "dagger" => 902,
        "one hand axe" => 903,
        "dull weapon" => 904,
        "battle weapon" => 905,
        "spear" => 906,
        "two hand axe" => 907,
        "two hand sword" => 909,
        "one hand staff" => 911,
        "two hand staff" => 914,
        "bow" => 915,
        _ => 901,
    };

    static float Fitted(float share) => VfxScaleTweak * Math.Clamp(share, 0.5f, 3);

    static float HeightOf(SceneObject character)
    {
        if (character.Get<Mover>() is { } mover) return mover.Height * character.Scale.Y;
        if (character.GetInChildren<CapsuleCollider>(inactive: true) is { } capsule) return capsule.Height * capsule.Object.Scale.Y;
        var parts = character.GetAllInChildren<Renderer>(inactive: true);
        return parts.Count == 0 ? OndaraReferenceHeightM : parts.Max(part => part.Bounds.Max.Y) - parts.Min(part => part.Bounds.Min.Y);
    }

    OndaraSkillCaster? TakeCaster(Performer character, bool statusOnly)
    {
        _caster = CasterOn(character.Body, statusOnly);
        _caster?.logCasts = character.IsPlayer;
        if (_caster is not null && character.Driver is { } driver) SyncIdentity(_caster, driver);
        return _caster;
    }

    void SyncIdentity(OndaraSkillCaster caster, SelvaneClipMixerDriver driver)
    {
        var sex = driver.IsFemale ? SkillAnimSet.Woman : SkillAnimSet.Man;
        var weapon = WeaponItemType(driver.ActiveWeapon);
        if (sex == caster.sex && weapon == caster.weaponType) return;
        var column = weapon == 0 ? "FIST" : "…";
        Tell($"identity: sex {caster.sex}→{sex} weapon {caster.weaponType}→{weapon} ('{driver.ActiveWeapon}') column={sex}_{column}");
        caster.sex = sex;
        caster.weaponType = weapon;
    }
}
