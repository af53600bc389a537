using static Qel.QelCraftingWindow;

namespace Qel;

/// <summary>The thing that a recipe makes, as a model that the player can turn, or as its icon when it has none.</summary>
sealed class ResultStage
{
    /// <summary>In pixels, of the picture of an item before the window knows its own size.</summary>
    const int FirstSide = 256;

    readonly Element pane;
    readonly NamedParts parts;
    readonly QelItemStage stage;
    int stagedTid;
    string? stagedPath;

    public ResultStage(Wiring wiring, Element pane, SceneObject owner)
    {
        this.pane = pane;
        parts = new(pane);
        stage = owner.GetOrAdd<QelItemStage>();
        // Its true size follows the first layout. The memory of the picture that it makes by itself would take longer than the window.
        stage.SetViewport(FirstSide, FirstSide);
        wiring.On<GeometryChange>(parts["cw_shot"], _ => ReportViewport());
        wiring.On<PointerDown>(pane, press => pane.Capture(press.Pointer));
        wiring.On<PointerMove>(pane, move =>
        {
            if (pane.HasCapture(move.Pointer)) stage.Drag(move.Step.X);
        });
        wiring.On<PointerUp>(pane, release =>
        {
            pane.ReleaseCapture(release.Pointer);
            stage.EndDrag();
        });
    }

    /// <summary>The picture follows the stage until the window closes, and goes out with it as it is.</summary>
    public void Open(Wiring wiring)
    {
        stage.OutputChanged += PaintShot;
        wiring.AtEnd(() => stage.OutputChanged -= PaintShot);
    }

    public void Clear() => Stage(0);

    /// <param name="tid">0 clears the stage.</param>
    public void Paint(int tid)
    {
        Stage(tid);
        Wells.Fill(parts["cw_faceicon"], Src.Item(tid)?.quality, () => Src.ItemIcon(tid));
        PaintShot();
    }

    void Stage(int tid)
    {
        var path = tid < 1 ? null
            : Direct?.ModelPathFor(tid) ?? QelItemStage.CatalogPath(tid) ?? QelItemStage.ResourcePathOf(Src.GroundPrefab(tid));
        if ((tid, path) == (stagedTid, stagedPath)) return;
        stagedTid = tid;
        stagedPath = path;
        if (path is null) stage.Clear();
        else stage.Show(path);
    }

    void PaintShot()
    {
        var shot = stage.Output;
        parts["cw_shot"].Style.BackgroundImage = shot;
        parts.Show("cw_shot", shot is not null);
        parts.Show("cw_spin", shot is not null);
        parts.Show("cw_face", shot is null);
        parts.Set("cw_stagenote", shot is null ? "THIS ONE HAS NO MODEL OF ITS OWN" : "");
    }

    void ReportViewport()
    {
        var shot = parts["cw_shot"];
        var pixels = shot.Box.Size * shot.Panel!.PixelsPerUnit;
        if (pixels is { X: > 0, Y: > 0 }) stage.SetViewport((int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y));
    }

    /// <summary>Lets the result flinch, as under a hammer.</summary>
    public void Strike()
    {
        pane.Classes.Add("cw__struck");
        pane.Schedule.Once(() => pane.Classes.Remove("cw__struck"), 140);
    }
}
