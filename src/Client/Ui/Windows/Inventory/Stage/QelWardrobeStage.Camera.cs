namespace Qel;

// The camera and its picture.
public sealed partial class QelWardrobeStage
{
    /// <summary>In pixels: no pane counts as smaller, and a change up to the second is not worth a new picture.</summary>
    const int SmallestSide = 64, Slack = 32;
    /// <summary>In seconds: a body is drawn unseen for so long, since materials may take some frames to their first drawing.</summary>
    const float Rehearsal = 0.5f;

    Camera? cam;
    RenderTarget? rt;
    int wantW = 512, wantH = 768;
    double nextDraw;
    // Of the settings' camera, from which every framing starts.
    Quaternion savedRot;
    float savedNear, savedFar;

    /// <summary>How large the pane is that shows the stage, in pixels of the screen.</summary>
    public void SetViewport(int w, int h)
    {
        var wanted = (Math.Max(w, SmallestSide), Math.Max(h, SmallestSide));
        if (wanted == (wantW, wantH)) return;
        (wantW, wantH) = wanted;
        InvalidateCharFrame();
        if (!IsAwake) return;
        EnsureTexture();
        Frame();
    }

    void EnsureCamera(Camera preview)
    {
        if (cam.Exists()) return;
        var eye = new SceneObject("QelWardrobeStageCamera", preview.Object.Parent) { Layer = preview.Object.Layer };
        eye.SetPlace(preview.Object.Position, preview.Object.Rotation);
        cam = eye.Add<Camera>(camera =>
        {
            camera.CopyFrom(preview);
            camera.Target = null;
            camera.Enabled = false;
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Clear;
        });
        savedRot = preview.Object.Rotation;
        savedNear = preview.Near;
        savedFar = preview.Far;
    }

    void EnsureTexture()
    {
        var (w, h) = StagePicture.SizeFor(wantW, wantH, supersample, maxPixelHeight);
        var isNew = rt is null || Math.Abs(rt.Width - w) > Slack || Math.Abs(rt.Height - h) > Slack;
        if (isNew)
        {
            rt?.Destroy();
            var samples = (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)Math.Clamp(msaaSamples, 1, 8));
            rt = new(w, h, "QelWardrobeStage") { Samples = samples };
            nextDraw = 0;
        }
        cam!.Target = rt;
        if (isNew) RaiseOutputChanged();
    }

    /// <summary>Does not wait until the body is dressed and posed. False when there is none.</summary>
    internal bool DrawOnce()
    {
        if (!IsAwake) return false;
        cam!.DrawNow();
        return true;
    }

    /// <summary>Thirty times a second, and twenty without a graphics processor.</summary>
    void DrawWhenDue()
    {
        if (Now < nextDraw || !IsInView || !Screen.IsWatched) return;
        if (subject == InvStageSubject.Character && Now < charSettleUntil - Rehearsal) return;
        var gap = Quality.IsSoftware ? 1 / 20.0 : 1 / 30.0;
        nextDraw = Math.Max(nextDraw + gap, Now);
        cam!.DrawNow();
    }

    void PutCameraAway()
    {
        cam.Live()?.Target = null;
        rt?.Destroy();
        rt = null;
    }
}
