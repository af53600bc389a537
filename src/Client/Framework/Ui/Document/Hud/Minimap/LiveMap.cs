using Qel;

namespace Selvane;

/// <summary>The world as it stands, drawn from above round the player: the map of places that nobody has painted.</summary>
sealed class LiveMap(SceneObject owner)
{
    const int Pixels = 512;
    /// <summary>In metres over the player.</summary>
    const float Above = 100;
    /// <summary>How far the corners of a view are from its middle, as a share of its span.</summary>
    const float ToCorner = 0.7072f;

    Camera? eye;
    Vector3 middle;
    /// <summary>Metres from the middle of the picture to its edges.</summary>
    float reach;

    public OndaraMapCoords Coords { get; } = new();

    /// <summary>Draws it anew only when the view leaves the last picture, or has come much closer. Answers whether it did.</summary>
    /// <param name="height">That of the player.</param>
    public bool Cover(MinimapView view, float height)
    {
        var needed = view.Span * ToCorner + (view.Centre - middle).Flat.Length;
        if (needed <= reach && reach < 2 * view.Span || !Screen.IsWatched) return false;
        middle = view.Centre;
        reach = view.Span;
        Coords.worldOrigin = middle - new Vector3(reach, 0, reach);
        Coords.worldSize = 2 * reach;
        eye ??= MakeEye();
        eye.Object.Position = middle with { Y = height + Above };
        eye.OrthographicSize = reach;
        eye.DrawNow();
        Coords.mapImage = eye.Target;
        return true;
    }

    public void Forget()
    {
        eye?.Target?.Destroy();
        eye.Live()?.Object.Destroy();
        eye = null;
        reach = 0;
        Coords.mapImage = null;
    }

    Camera MakeEye() => new SceneObject("Eye of the map", owner) { LocalAngles = new(90, 0, 0) }.Add<Camera>(static camera =>
    {
        camera.Enabled = false;
        camera.IsOrthographic = true;
        camera.TakesVolumes = false;
        camera.Clear = CameraClear.Colour;
        camera.Far = 2 * Above;
        camera.Target = new(Pixels, Pixels, "Map");
        // A map is read at night, too.
        camera.Air = Air.OfStages;
    });
}
