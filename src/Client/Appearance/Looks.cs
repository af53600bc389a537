using Diya.Art;

namespace Selvane;

/// <summary>
/// A body is made in two steps. Its look is all that a stage needs: sockets, something to wear, and a mixer for its clips.
/// Its life is added in the world alone: what moves it, animates it and lets it come and go.
/// </summary>
public static class Looks
{
    /// <summary>The stand-in for every model that the game does not have.</summary>
    public const string ExampleCharacter = "ExampleCharacter";

    /// <summary>The slots that things and effects ask for, and the objects of a model that they mean.</summary>
    static readonly (string Slot, string Socket)[] sockets =
    [
        ("Root", "Root"), ("Head", "Head"), ("HeadEnd", "HeadEnd"), ("Helmet", "Hat"), ("Wings", "Wings"),
        ("Main Hand", "Main Hand"), ("Off Hand", "Off Hand"), ("RightHand", "RightHand"), ("LeftHand", "LeftHand"),
        ("Din", "Din"), ("Dout", "Dout"), ("Armor", "Armor"), ("SFX1", "SFX1"), ("WeaponSpine", "WeaponSpine"),
    ];

    /// <summary>
    /// The model at a path of the server's, which is only looked up among the game's own. Where nothing is, the example stands in and the
    /// log is told; null where something else is.
    /// </summary>
    public static Template? ModelAt(string path, string whenMissing)
    {
        if (Resources.Load<Template>(path) is { } model) return model;
        if (Resources.KindAt(path) is { } other)
        {
            SelvaneLogger.LogWarning(
                $"Failed to load prefab: {path} object not Game Object Type  {other.Name}. Different files in resources can't have same name");
            return null;
        }
        SelvaneLogger.LogWarning(whenMissing);
        return Resources.Load<Template>(ExampleCharacter);
    }

    /// <summary>Gives a model its look, unless its template brings one.</summary>
    public static SelvaneMobAppearance Give(SceneObject body)
    {
        if (body.Get<SelvaneMobAppearance>() is { } own) return own;
        if (body.GetInChildren<Skeleton>(inactive: true) is { } skeleton)
        {
            skeleton.Object.GetOrAdd<ClipMixer>();
            Apparel.HangOn(skeleton);
            Pets.HangOn(body);
        }
        return body.Add<SelvaneMobAppearance>(look =>
        {
            foreach (var (slot, name) in sockets)
                if (body.FindNearest(name) is { } socket) look.SetSocketTransform(slot, socket);
            look.SetRestSocketTransform("Main Hand", body.FindNearest("Rest Main Hand"));
            look.SetRestSocketTransform("Off Hand", body.FindNearest("Rest Off Hand"));
        });
    }

    /// <summary>Makes a model one of the world's inhabitants, before it is handed to its node.</summary>
    public static void BringToLife(SceneObject body, bool isPlayer)
    {
        Give(body);
        Life.Give(body, isPlayer);
        if (!isPlayer && body.Get<Mover>() is { Radius: > Looming.Thick } mover)
            body.Add<Looming>(looming =>
            {
                looming.Radius = mover.Radius;
                looming.Height = mover.Height;
            });
        if (body.Get<Fade>() is not null) return;
        // Quickly in, so that nobody fights a ghost; out just before the body is removed.
        var fade = body.Add<SelvaneMobStealth>(made => (made.spawnTime, made.despawnTime) = (0.6f, 1.8f));
        // These are seen to go in a way of their own.
        if (Qel.QelSummonFarewell.IsSummon(body) || body.Get<Qel.QelGudaTotemFx>() is not null) fade.despawnAlpha = 1;
    }

    /// <summary>Lets a body that only stands there answer when it is picked, unless its template brings a voice.</summary>
    public static void GiveVoice(SceneObject body)
    {
        if (body.GetInChildren<MobSoundSet>(inactive: true) is not null) return;
        body.Add<MobSoundSet>(voice =>
        {
            voice.attackSound = Life.Sounds("cry");
            voice.attackSoundFemale = Life.Sounds("cryHigh");
        });
    }

    /// <summary>A body that only stands there, on the layer of its parent: for halls and the stages of windows.</summary>
    public static SelvaneMobAppearance MakePreview(string? model, SceneObject parent) =>
        MakePreview(Resources.Load<Template>(model) ?? Resources.Load<Template>(ExampleCharacter)!, parent);

    /// <inheritdoc cref="MakePreview(string?, SceneObject)"/>
    public static SelvaneMobAppearance MakePreview(Template model, SceneObject parent)
    {
        var body = model.Make(parent);
        var look = Give(body);
        foreach (var part in body.Tree()) part.Layer = parent.Layer;
        body.GetInChildren<ClipMixer>(inactive: true)?.Play(Resources.Load<Clip>("Clips/Stand")!);
        return look;
    }
}
