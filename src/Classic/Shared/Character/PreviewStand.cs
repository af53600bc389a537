using Qel;

namespace Selvane;

/// <summary>One of the places far below the world where character windows show somebody, with the camera before it.</summary>
public sealed class PreviewStand
{
    /// <summary>A long body says more from this side; in degrees.</summary>
    const float AsideForBeasts = 30;

    public static readonly PreviewStand
        OfPlayer = new(static all => (all.characterPanelSpawn, all.characterPanelCamera, all.characterAvatar),
            static (all, body) => all.characterAvatar = body),
        OfOther = new(static all => (all.otherCharacterPanelSpawn, all.otherCharacterPanelCamera, all.otherCharacterAvatar),
            static (all, body) => all.otherCharacterAvatar = body),
        OfPet = new(static all => (all.petPanelSpawn, all.petPanelCamera, all.petAvatar), static (all, body) => all.petAvatar = body);

    readonly Func<SelvaneSettings, (SceneObject? Place, Camera? Camera, SceneObject? Body)> read;
    readonly Action<SelvaneSettings, SceneObject?> keep;

    PreviewStand(Func<SelvaneSettings, (SceneObject?, Camera?, SceneObject?)> read, Action<SelvaneSettings, SceneObject?> keep)
    {
        this.read = read;
        this.keep = keep;
    }

    public Camera? Camera => Now.Camera.Live();
    public SceneObject? Body => Now.Body.Live();

    (SceneObject? Place, Camera? Camera, SceneObject? Body) Now => SelvaneSettings.Instance is { } settings ? read(settings) : default;

    /// <summary>Puts a copy of somebody there in the place of the last. False when the game has no such body: then all stays as it was.</summary>
    /// <param name="mayStandIn">Whether an example is shown for a model that the game does not have.</param>
    public bool Show(SelvaneObjectNode? who, bool mayStandIn = false)
    {
        if (Now.Place.Live() is not { } place || who?.SceneObject?.Get<SelvaneNode>() is not { } node) return false;
        return CharacterCopy.Show(node, place, Put, mayStandIn);
    }

    /// <summary>A picture of somebody that is drawn anew in every frame. It stays empty when the game has no such body.</summary>
    public Picture? Film(SelvaneObjectNode? who, bool mayStandIn = false)
    {
        if (!Show(who, mayStandIn)) Put(null);
        Camera?.Enabled = true;
        return Camera?.Target;
    }

    /// <summary>Takes the figure away: nobody looks any more.</summary>
    public void Clear()
    {
        Camera?.Enabled = false;
        Put(null);
    }

    /// <summary>Moves the camera to where the body fills the picture.</summary>
    public void Frame()
    {
        const float Margin = 1.1f;
        if (Now is not ({ } place, { } camera, { } body) || Measure(body) is not { } bounds) return;
        var aside = bounds.Size.Z > bounds.Size.X ? AsideForBeasts : 0;
        var (sin, cos) = MathF.SinCos(aside * Maths.Radians);
        var (wide, deep) = (bounds.Extents.X * cos + bounds.Extents.Z * sin, bounds.Extents.X * sin + bounds.Extents.Z * cos);
        var slope = MathF.Tan(camera.FieldOfView / 2 * Maths.Radians);
        var distance = deep + Margin * MathF.Max(bounds.Extents.Y, wide / camera.Aspect) / slope;
        var turn = Quaternion.About(Vector3.Up, 180 + aside) * place.Rotation;
        camera.Object.SetPlace(bounds.Centre - turn * Vector3.Forward * distance, turn);
    }

    /// <summary>The renderer's own bounds take in every move that a beast can make.</summary>
    static Bounds? Measure(SceneObject body) =>
        body.GetInChildren<VATPlayer>()?.BoundsAt(row: 0)?.Transformed(body.ToWorld)
            ?? (QelWardrobeStage.TightBounds(body, out var bounds) ? bounds : null);

    void Put(SceneObject? body)
    {
        if (SelvaneSettings.Instance is not { } settings) return;
        Body?.DestroyNow();
        keep(settings, body);
    }
}
