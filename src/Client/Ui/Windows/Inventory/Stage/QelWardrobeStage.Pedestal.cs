using Selvane;

namespace Qel;

// The pet or a thing, shown alone in the character's place.
public sealed partial class QelWardrobeStage
{
    const string PropIdleClip = "a_shop_IDL";
    /// <summary>In degrees: turned so far, each shows its front and its flank.</summary>
    const float PetGreeting = 52, PropGreeting = 24;

    /// <summary>The clip that a thing plays when it is put up, if it has one of that name.</summary>
    public static string PropOpenClip = "a_shop_OPN";

    SceneObject? pedestal, petModel, propModel;
    /// <summary>The download of a pet, from the asking on.</summary>
    ContentCopy? petLoad;
    /// <summary>The name of the pet that is shown or on its way.</summary>
    string? petKey;
    Template? propTemplate;
    Material[]? propMaterials;
    bool propIsDressed;
    double propOpenAt;
    float propYaw;

    /// <summary>The character has a pet whose model is there or on its way.</summary>
    public bool HasPetModel { get; private set; }

    SceneObject? OnPedestal => (subject == InvStageSubject.Prop ? propModel : subject == InvStageSubject.Pet ? petModel : null).Live();

    public void ShowProp(Template? template, Material[]? materials)
    {
        // Only a new copy has the template's own materials again.
        if (template != propTemplate || (propIsDressed && materials is null or [])) ReleaseProp();
        propTemplate = template;
        propMaterials = materials;
        if (!IsAwake || subject != InvStageSubject.Prop) return;

        if (propModel.Live() is { } shown) Dress(shown);
        else Restage(reframeIn: 0.3f);
        RaiseOutputChanged();
    }

    /// <summary>The avatar never shows its own companions; it only tells which pet is out.</summary>
    static SceneObject? ChosenPet(SceneObject body)
    {
        if (body.Get<PetArtifactDisplayManager>() is not { } companions) return null;
        companions.PetsContainer?.Active = false;
        companions.ArtifactsContainer?.Active = false;
        companions.previewMode = true;
        return companions.PetsContainer?.Children.FirstOrDefault(static pet => pet.Active);
    }

    void ShowPet(SceneObject source)
    {
        if (source.Name == petKey && (petModel.Exists() || petLoad is { IsDone: false })) return;
        ReleasePet();
        petKey = source.Name;
        var stand = RaisePedestal(source.Scale, PetGreeting);

        var fetcher = source.GetInChildren<GetDownloadableModel>(inactive: true);
        if (fetcher?.directPrefab is { } template) PlacePet(template.Make(stand), fetcher);
        else if (fetcher is { m_DownloadableReference.IsValid: true })
            petLoad = new(fetcher.m_DownloadableReference, stand, load => OnPetLoaded(load, fetcher));
        else PlacePet(source.Copy(stand), null);
    }

    void OnPetLoaded(ContentCopy load, GetDownloadableModel fetcher)
    {
        if (load != petLoad)
        {
            load.Release();
        }
        else if (load.Result is { } model)
        {
            PlacePet(model, fetcher);
        }
        else
        {
            Diag("pet model failed to load: " + petKey);
            HasPetModel = false;
            RaiseOutputChanged();
        }
    }

    void PlacePet(SceneObject model, GetDownloadableModel? fetcher)
    {
        model.Active = true;
        model.SetLocalPlace(Vector3.Zero, Quaternion.FromAngles(fetcher?.RotationForModel ?? Vector3.Zero));
        model.LocalScale = fetcher is { ScaleForModel.SquaredLength: > 0.0001f } ? fetcher.ScaleForModel : Vector3.One;
        PutUp(petModel = model);
        HasPetModel = true;
        Frame();
        QueueReframe(0.35f);
        RaiseOutputChanged();
    }

    void ReleasePet()
    {
        Discard(petModel);
        petLoad?.Release();
        petModel = null;
        petLoad = null;
        petKey = null;
    }

    void ShowPropModel()
    {
        if (propTemplate is null || propModel.Exists()) return;
        propModel = propTemplate.Make(RaisePedestal(Vector3.One, PropGreeting));
        propModel.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
        // Nothing of the game runs in it: it is only looked at.
        foreach (var script in propModel.GetAllInChildren<Component>(inactive: true))
            if (script.GetType().Assembly == typeof(QelWardrobeStage).Assembly) script.Enabled = false;

        propYaw = 0;
        propOpenAt = Now + Open(propModel);
        Dress(propModel);
        PutUp(propModel);
    }

    /// <summary>Plays the opening, and tells how many seconds it takes.</summary>
    static float Open(SceneObject model)
    {
        var seconds = 1.5f;
        foreach (var player in model.GetAllInChildren<VATPlayer>(inactive: true))
        {
            player.Enabled = true;
            if (!player.Play(PropOpenClip, loopClip: false)) player.Play(PropIdleClip, loopClip: true);
            else if (player.clips.Find(static clip => clip.name == PropOpenClip) is { frames: > 0 } opening && player.fps > 0)
                seconds = opening.frames / player.fps / MathF.Max(player.speed, 0.1f);
        }
        return seconds;
    }

    /// <summary>The last material also serves for all further parts.</summary>
    void Dress(SceneObject model)
    {
        if (propMaterials is not { Length: > 0 } materials) return;
        propIsDressed = true;
        foreach (var renderer in model.GetAllInChildren<Renderer>(inactive: true).Where(static one => one is not ParticleEmitter))
        {
            var parts = Enumerable.Range(0, Math.Max(1, renderer.Materials.Length));
            renderer.Materials = [.. parts.Select(part => materials[Math.Min(part, materials.Length - 1)])];
        }
    }

    void ReleaseProp()
    {
        Discard(propModel);
        propModel = null;
        propIsDressed = false;
    }

    SceneObject RaisePedestal(Vector3 scale, float yaw)
    {
        var place = SelvaneSettings.Instance?.characterPanelSpawn.Live() ?? avatar!;
        pedestal = pedestal.Live() ?? new("QelWardrobePetPedestal", place.Root) { Layer = avatar!.Layer };
        pedestal.SetPlace(place.Position, place.Rotation * Quaternion.About(Vector3.Up, yaw));
        pedestal.LocalScale = scale;
        return pedestal;
    }

    /// <summary>Stands a model on the axis on which the pedestal turns.</summary>
    void PutUp(SceneObject model)
    {
        Prepare(model);
        BringIntoView(model, pedestal!.Layer);
        if (Measure(model) is { } bounds) model.Position += (pedestal.Position - bounds.Centre).Flat;
    }

    Bounds? Measure(SceneObject model) => TightBounds(model, out var bounds) || Bounds(model, pedestal!.Position, out bounds) ? bounds : null;
}
