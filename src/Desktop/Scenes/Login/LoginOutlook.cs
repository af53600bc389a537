using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>
/// The view behind the login form: the town on the lake, and those who keep the player company there. When the game has just started the form comes
/// first, and the town is raised piece by piece while the player types already.
/// </summary>
sealed class LoginOutlook : Component
{
    /// <summary>
    /// In seconds. After so long the player is waiting for something else, and shall have more to look at. The older forms begin without typing.
    /// </summary>
    static float LongestWait => Setup.Current == Setups.Game ? 20 : 0.5f;

    static bool IsFormOpen => Router.IsTyping && Scenes.FindComponent<LoginBoot>() is null or { IsOver: true };

    Camera? eye;
    SceneObject? town;

    public static void AddTo(Scene scene)
    {
        var town = scene.Add("Town", static _ => { });
        var eye = scene.Add("MainCamera", static camera =>
        {
            camera.Tag = "MainCamera";
            camera.Add<Camera>();
        }).Get<Camera>()!;
        FinishedPicture.AddTo(scene);
        // Later visits find everything made, and stepped frames show everything at once.
        if (ClientAPI.Instance is null && Clock.SteppedBy is null)
        {
            eye.Enabled = false;
            scene.Add("Outlook", outlook => outlook.Add<LoginOutlook>(late => (late.eye, late.town) = (eye, town)));
        }
        else
        {
            foreach (var piece in Pieces(scene, town, eye)) piece();
        }
    }

    protected override void OnStarted() => StartRoutine(Raise());

    IEnumerable<Wait?> Raise()
    {
        var start = Clock.UnscaledTime;
        yield return Wait.Until(() => IsFormOpen || Clock.UnscaledTime - start > LongestWait);
        foreach (var piece in Pieces(Object.Scene, town!, eye!))
        {
            yield return null;
            piece();
        }
        eye!.Enabled = true;
    }

    static IEnumerable<Action> Pieces(Scene scene, SceneObject town, Camera eye) =>
    [
        .. TempleTown.Pieces.Select(piece => (Action)(() => SceneObject.Build("Piece", piece, town))),
        () => town.FindFirst("View from the lake")!.Get<Vista>()!.Camera = eye,
        .. LoginDecor.Pieces.Select(piece => (Action)(() => scene.Add(piece.Name, piece.Build))),
    ];
}
