namespace Qel;

// The camera with its picture, and where things are in it: in a logical view that is the same for every size of picture, whose rows count
// from the bottom edge.
public sealed partial class QelSanctumStageRig
{
    public const float VIEW_W = 1344, VIEW_H = 1280;
    public const float ViewWidth = VIEW_W, ViewHeight = VIEW_H;

    const float CentreCol = VIEW_W / 2;
    /// <summary>Metres between the point that the camera looks at and its own height.</summary>
    const float CAM_RISE = 0.1f;
    const float PreRollHeadroom = 24, FewestFigureRows = 64;
    const float Tiny = 0.0001f;

    /// <summary>In metres, and the field of view in degrees.</summary>
    public float cameraDistance = 3.4f, cameraSideOffset = 0.35f, cameraHeight = 1.15f, cameraFov = 34;

    /// <summary>The floor line, on which the figure rests.</summary>
    public float groundRowFromBottom = 132;
    /// <summary>The camera finds the height at which the floor falls on that line, in the place of <see cref="cameraHeight"/>.</summary>
    public bool autoFrameFloor = true;

    /// <summary>The shares of the view's height and width that the figure may take.</summary>
    public float figureFillFraction = 0.878f, figureWidthLimit = 0.88f;

    /// <summary>The uniform scale that the fits have given the figure.</summary>
    public float FigureScale { get; private set; } = 1;

    /// <summary>The figure's size in the logical view, as last measured.</summary>
    public float RenderedHeightPixels { get; private set; }
    public float FootprintPixels { get; private set; }

    /// <summary>Grows with every change of the framing: whoever lays things over the picture does so again.</summary>
    public int FramingStamp { get; private set; }

    public float FitTopRow => VIEW_H - MathF.Max(pixelFitHeadroom, 0);
    public float BodyTopRow => VIEW_H - MathF.Max(bodyHeadroom, 0);

    public float HorizontalRun => float.Hypot(cameraSideOffset, cameraDistance);
    public float YawCos => cameraDistance / MathF.Max(HorizontalRun, Tiny);
    public float YawSin => MathF.Abs(cameraSideOffset) / MathF.Max(HorizontalRun, Tiny);
    public float EyeDistance => float.Hypot(HorizontalRun, CAM_RISE);
    public float HalfTan => MathF.Tan(Math.Clamp(cameraFov, 1, 175) / 2 * Maths.Radians);

    /// <summary>Logical rows for each metre in the middle of the stage.</summary>
    public float PixelsPerMetre => VIEW_H / MathF.Max(2 * HalfTan * EyeDistance, Tiny);

    public float FocusHeight => autoFrameFloor ? SolveFocusHeight() : cameraHeight;

    /// <summary>Height by width of a circle that lies on the floor, as the picture shows it.</summary>
    public float FloorEllipseRatio
    {
        get
        {
            var eye = FocusHeight + CAM_RISE;
            return Math.Clamp(eye / MathF.Max(float.Hypot(HorizontalRun, eye), Tiny), 0.05f, 1);
        }
    }

    public float FigureBoxPixels => Maths.Clamp01(figureFillFraction) * VIEW_H;
    public float FigureWidthCapPixels => Maths.Clamp01(figureWidthLimit) * VIEW_W;
    public float PreRollPixels => MathF.Max(VIEW_H - groundRowFromBottom - PreRollHeadroom, FewestFigureRows);

    float FloorRow => Math.Clamp(groundRowFromBottom, 0, VIEW_H);

    /// <summary>The height to look at so that the floor below it is drawn on the floor line.</summary>
    public float SolveFocusHeight()
    {
        if (!autoFrameFloor) return cameraHeight;
        var slope = HalfTan * Math.Clamp(groundRowFromBottom * 2 / VIEW_H - 1, -0.98f, 0);
        var run = HorizontalRun + CAM_RISE * slope;
        return MathF.Abs(run) < Tiny ? cameraHeight : Math.Clamp(-slope * EyeDistance * EyeDistance / run, 0.05f, 4);
    }

    /// <summary>How many metres wide a box is across the camera's line of sight.</summary>
    public float ScreenWidth(Bounds bounds) => MathF.Abs(bounds.Size.X) * YawCos + MathF.Abs(bounds.Size.Z) * YawSin;

    void Publish(float height, float width)
    {
        RenderedHeightPixels = height;
        FootprintPixels = width;
        FramingStamp++;
    }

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

    /// <summary>False while something lies over the picture, when there is no need to draw it.</summary>
    public bool IsInView
    {
        get => stageCam.Live() is not { Enabled: false };
        set => stageCam.Live()?.Enabled = value;
    }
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

    /// <summary>Swings from -1 to 1 and back within the period, pause or not.</summary>
    internal static float Wave(float period, float phase = 0) =>
        period > 0 ? (float)Math.Sin(Math.Tau * Clock.UnscaledTime / period + phase) : 0;

    /// <summary>
    /// Where a bone is in the picture: 0 to 1 across and up. <paramref name="along"/> goes on beyond it by that share of the way from its parent.
    /// </summary>
    public bool TryProjectBone(BodyBone bone, float along, out Vector2 viewport)
    {
        viewport = default;
        if (BoneOf(bone) is not { } place) return false;
        var point = place.Position;
        if (place.Parent is { } parent) point += (point - parent.Position) * along;
        return TryProjectPoint(point, out viewport);
    }

    /// <summary>Finds the place where a foundation's piece is worn, as <see cref="TryProjectBone"/> tells it.</summary>
    public bool TryProjectSlot(string? slotName, out Vector2 viewport)
    {
        var slot = slotName?.ToLowerInvariant() ?? "";
        var (bone, along) = slot switch
        {
            "belt" => (BodyBone.Hips, 0),
            "pants" => (BodyBone.LeftUpperLeg, 0),
            "greaves" => (BodyBone.RightLowerLeg, 0),
            "helmet" => (BodyBone.Head, 2.4f),
            "gloves" => (BodyBone.LeftLowerArm, 0),
            "shield" => (BodyBone.LeftHand, 0),
            "weapon" => (BodyBone.RightHand, 0),
            _ => (BodyBone.Chest, 0f),
        };
        return TryProjectBone(bone, along, out viewport)
            || worn?.Socket(slot) is { } socket && TryProjectPoint(socket.Position, out viewport);
    }

    /// <summary>Null unless the figure is a person.</summary>
    SceneObject? BoneOf(BodyBone bone) => cloneSkeleton.Live() is { IsPerson: true } skeleton ? skeleton[bone].Live() : null;

    bool TryProjectPoint(Vector3 world, out Vector2 viewport)
    {
        var seen = stageCam.Live()?.WorldToViewport(world) ?? Vector3.Zero;
        var inFront = seen is { Z: > 0, IsFinite: true };
        viewport = inFront ? seen : default;
        return inFront;
    }

    /// <summary>A point's place in the logical view; null behind the camera.</summary>
    (float Row, float Col)? Project(Vector3 world) => TryProjectPoint(world, out var seen) ? (seen.Y * VIEW_H, seen.X * VIEW_W) : null;

    (float Row, float Col)? RootProjection() => cloneRoot.Live() is { } clone ? Project(clone.Position) : null;
}
