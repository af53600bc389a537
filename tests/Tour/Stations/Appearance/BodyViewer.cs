/*
 * Sets up a stage of its own with two preview bodies and saves pictures of them. Callers change
 * Body between pictures while Witness shows whether a change has spread to its neighbour. Both
 * kinds of picture go through Save, which places the bodies anew each time. Close must be called
 * at the end, as it removes the stage and the bodies with it.
 */
using Brightfen.Selvane;
using Diya.Art;
using Selvane;

/// <summary>Two bodies of one template on a stage. The left one is changed; the right one must stay as it is.</summary>
sealed class BodyViewer
{
    /// <summary>
    /// Half the distance: the bodies stand at 0.46 and -0.46, so 0.92 apart.
    /// </summary>
    const float Apart = 0.46f;

    readonly Tour tour;
    readonly Stage stage = new SceneObject("Body viewer") { Position = new(0, -500, 0) }.Add<Stage>();

    public BodyViewer(Tour tour, string left, string? right = null)
    {
        this.tour = tour;
        stage.LightPerson();
        stage.Camera.Background = Colour.Parse("#191A32");
        Body = Stand(left);
        Witness = Stand(right ?? left);
    }

    public ModularCustomizationManager Body { get; }
    public ModularCustomizationManager Witness { get; }

    public Task SaveFigures(string name) => Save(name, Apart, new(0, 1.15f, 4.6f), new(0, 1.0f, 0), turn: 14);

    /// <summary>They stand shoulder to shoulder for this.</summary>
    public Task SaveFaces(string name, float turn = 16) => Save(name, 0.27f, new(0, 1.68f, 1.25f), new(0, 1.63f, 0), turn);

    public void Close() => stage.Object.DestroyNow();

    ModularCustomizationManager Stand(string template)
    {
        var body = Looks.MakePreview(template, stage.Object).Object;
        stage.Add(body);
        // Without this the gaze could turn the heads between pictures.
        body.Get<Gaze>()!.Enabled = false;
        return body.Get<ModularCustomizationManager>()!;
    }

    /// <summary>
    /// A turn of 14 sets the body to -14 and the witness to 7. The picture read is that of the
    /// second draw, two frames after the first.
    /// </summary>
    async Task Save(string name, float apart, Vector3 from, Vector3 at, float turn)
    {
        Body.Object.SetLocalPlace(new(apart, 0, 0), Quaternion.About(Vector3.Up, -turn));
        Witness.Object.SetLocalPlace(new(-apart, 0, 0), Quaternion.About(Vector3.Up, turn / 2));
        stage.Look(from, at, 28);
        await tour.Seconds(0.6);
        stage.Draw(1280, 720);
        await tour.Frames(2);
        stage.Draw(1280, 720);
        tour.Save(name, stage.Picture!.Read());
    }
}
