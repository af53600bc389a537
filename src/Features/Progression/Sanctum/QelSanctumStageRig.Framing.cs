namespace Qel;

// The camera's geometry, in a logical view that is the same for every size of picture. Rows count from its bottom edge.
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
}
