namespace Selvane;

// What is seen and heard of a projectile in flight, and of its hit.
public abstract partial class ProjectileEffect
{
    public Template? projectileObject, projectileParticle;
    /// <summary>In place of the two templates.</summary>
    public bool useDownloadableProjectile;
    public ContentReference downloadableProjectile;
    public float casterSlotAdditionalY;

    /// <summary>A copy of the caster's weapon flies, in silence.</summary>
    public bool projectileWeaponObject;
    /// <summary>Hides the caster's weapon for so long, at the launch and again at the hit.</summary>
    public bool hideWeapon;
    public float hideTime;

    /// <summary>One of them is drawn.</summary>
    public List<SoundClip> projectileSound = [];
    public bool soundClip3D = true, linear = true;
    public float soundVolume = 1;
    public int maxDistance = 100;
    public string mixerGroupName = "SFX";

    public string hitSlot = "";
    public float hitSlotAdditionalY;
    /// <summary>Otherwise the hit shows where the projectile is.</summary>
    public bool forceToHitSlot;
    public Template? hitObject, hitParticle;
    public bool useDownloadableHit;
    public ContentReference downloadableHit;
    public bool hitSetParent, hitLookAtCamera;

    /// <summary>One of them is drawn.</summary>
    public List<SoundClip> hitSound = [];
    public bool hitSoundClip3D = true, hitlinear = true;
    public float hitSoundVolume = 1;
    public int hitMaxDistance = 100;
    public string hitMixerGroupName = "SFX";

    bool DownloadsProjectile => useDownloadableProjectile && downloadableProjectile.IsValid;

    /// <summary>How a copy of the weapon lies in its carrier: flat, as it is thrown.</summary>
    protected virtual EffectPlace PlaceOfWeapon(SceneObject carrier) => new(carrier.Position, Quaternion.FromAngles(90, 90, 0), carrier);

    protected virtual EffectPlace PlaceOfVisual(SceneObject carrier) => EffectPlace.At(carrier, attached: true, Vector3.Up * casterSlotAdditionalY);

    protected virtual EffectPlace PlaceOfHit(SceneObject socket, SceneObject carrier)
    {
        var place = EffectPlace.At(socket, hitSetParent && socket != carrier, Vector3.Up * hitSlotAdditionalY);
        return forceToHitSlot ? place : place with { Position = carrier.Position };
    }

    void Dress(SceneObject carrier, Performer caster, float flight)
    {
        if (projectileWeaponObject)
        {
            PlaceOfWeapon(carrier).Make(caster.Appearance?.GetWeaponObjectModel());
            caster.Appearance?.HideWeapon(flight);
            return;
        }
        Show(PlaceOfVisual(carrier), seconds: null, DownloadsProjectile ? downloadableProjectile : null, projectileParticle, projectileObject);
        new SoundRecipe(soundClip3D, soundVolume, maxDistance, linear, mixerGroupName).PlayOn(carrier, Chance.Pick(projectileSound));
        if (hideWeapon) HideWeapons(caster, creaturesFor: hideTime);
    }

    void PlayHit(SceneObject carrier)
    {
        if (hideWeapon && Caster is { } caster) HideWeapons(caster, creaturesFor: 0);
        // A shot at a point has no socket to strike.
        var socket = ClaimPiece.NamedIn(Order) ?? Target?.Socket(hitSlot) ?? carrier;
        var place = PlaceOfHit(socket, carrier).FacingCamera(hitLookAtCamera);
        Show(place, duration, useDownloadableHit && downloadableHit.IsValid ? downloadableHit : null, hitObject, hitParticle);

        var recipe = new SoundRecipe(hitSoundClip3D, hitSoundVolume, hitMaxDistance, hitlinear, hitMixerGroupName);
        Copies.Sound("Hit_Sound", Chance.Pick(hitSound), recipe, place with { Position = socket.Position }, duration);
    }

    void Show(EffectPlace place, float? seconds, ContentReference? downloaded, params ReadOnlySpan<Template?> otherwise)
    {
        if (downloaded is { } reference) Copies.Load(reference, place, seconds);
        else
            foreach (var template in otherwise) Copies.Place(template, place, seconds);
    }

    void HideWeapons(Performer caster, float creaturesFor)
    {
        caster.Appearance?.HideWeapon(hideTime);
        caster.Body.GetInChildren<MobWeapon>()?.HideWeapon(creaturesFor);
    }
}
