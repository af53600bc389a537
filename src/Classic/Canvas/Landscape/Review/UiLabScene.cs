namespace Qel;

/// <summary>The landscape kit by itself, without any world or server.</summary>
public static class UiLabScene
{
    public const string Name = "Qel_UiLab";

    [Scene(Name)]
    static void Build(Scene scene)
    {
        scene.Add("MainCamera", camera =>
        {
            camera.Tag = "MainCamera";
            camera.Add<Camera>(eye => (eye.Clear, eye.Mask) = (CameraClear.Colour, 0));
        });
        scene.Add("Lab", lab => Resources.Load<Template>("canvas/lab/lab")!.Make(lab));
    }
}
