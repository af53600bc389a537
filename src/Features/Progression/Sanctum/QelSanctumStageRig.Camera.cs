namespace Qel;

// The camera, its picture and its slow sway.
public sealed partial class QelSanctumStageRig
{
    /// <summary>The screen on which the picture has the size of the logical view.</summary>
    const float DESIGN_W = 2960, DESIGN_H = 1440;
    const int AspectCols = 21, AspectRows = 20;
    const float MinNativeFraction = 0.5f;
    const int MostRows = 2048, LargestScreen = 32768;

    /// <summary>How many rows high the owner shows the picture; 0 goes by the screen. Read at each opening.</summary>
    public int displayRowsHint;

    /// <summary>A period of 0 seconds holds that motion still.</summary>
    public float idleOrbitDegrees = 2.6f, idleOrbitPeriod = 15, idleBobMetres = 0.05f, idleBobPeriod = 7;

    Camera? stageCam;
    float focusHeight;

    /// <summary>The pixels of the picture, always in the proportions of the logical view.</summary>
    public static (int Columns, int Rows) TextureSize(int rowsHint, int screenWidth, int screenHeight)
    {
        const float Fewest = VIEW_H * MinNativeFraction;
        var rows = VIEW_H;
        if (rowsHint >= 1) rows = Math.Clamp(rowsHint, Fewest, MostRows);
        else if (screenWidth is >= 1 and <= LargestScreen && screenHeight is >= 1 and <= LargestScreen)
            rows = Math.Clamp(MathF.Round(MathF.Min(screenWidth / DESIGN_W, screenHeight / DESIGN_H) * VIEW_H), Fewest, VIEW_H);
        var steps = (int)rows / AspectRows;
        return (steps * AspectCols, steps * AspectRows);
    }

    void CreateCamera()
    {
        var (columns, rows) = TextureSize(displayRowsHint, Screen.Width, Screen.Height);
        Texture = new(columns, rows, "QelSanctumStageRT");
        Log.Info($"{Tag} render texture {columns}x{rows} (logical {VIEW_W:F0}x{VIEW_H:F0} panel px on a {Screen.Width}x{Screen.Height} display)"
            + " at 16-bit depth; the framing math stays in the logical space.");
        stageCam = new SceneObject("QelStageCamera", Object).Add<Camera>(camera =>
        {
            camera.Target = Texture;
            camera.FieldOfView = cameraFov;
            camera.Near = 0.1f;
            camera.Far = 24;
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Clear;
            camera.Mask = Layers.Mask(StageLayer);
            camera.Air = Air.OfStages;
        });
        cameraHeight = focusHeight = FocusHeight;
        Aim(stageCam, swing: 0, bob: 0);
    }

    void Sway(Camera camera) => Aim(camera, idleOrbitDegrees * Wave(idleOrbitPeriod), idleBobMetres * Wave(idleBobPeriod));

    void Aim(Camera camera, float swing, float bob)
    {
        const float GazeFollows = 0.35f;
        var focus = STAGE_POS + Vector3.Up * focusHeight;
        var offset = Quaternion.About(Vector3.Up, swing) * new Vector3(cameraSideOffset, CAM_RISE, -cameraDistance);
        camera.Object.Position = focus + offset + Vector3.Up * bob;
        camera.Object.LookAt(focus + Vector3.Up * (GazeFollows * bob));
    }

    /// <summary>From -1 to 1 and back within the period, pause or not.</summary>
    static float Wave(float period, float phase = 0) => period > 0 ? (float)Math.Sin(Math.Tau * Clock.UnscaledTime / period + phase) : 0;
}
