/*
 * Builds the marked windows and HUD pieces at the moments that scene loads bring, and clears them
 * when a stay ends. Enter picks the moment from the scene's name and the stay; Marked selects the
 * classes and methods, and Make puts them under one object. Pieces for each scene need the player,
 * so FurnishScene may put them off and OnFrame tries again. Leave resets the shared fields, so
 * that the next stay builds anew.
 */
using System.Reflection;
using Selvane;

namespace Qel;

/// <summary>
/// Makes what <see cref="StandsInAttribute">stands in the set-up</see> when its time has come, and does for all windows what has to be done
/// each frame.
/// </summary>
[Service]
[Order(ComponentStep.Followers)] // After the client, which brings the player.
public sealed class SetupKeeper : ListeningComponent
{
    SceneObject? ofTheStay, ofTheScene;
    bool awaitsPlayer;

    /// <summary>
    /// Marked methods drop out here, since ForMaking looks up constructors and Listen on types.
    /// </summary>
    protected override void OnCreated() =>
        _ = WindowPreparation.ForMaking([.. Marked(Made.WithTheStay).Concat(Marked(Made.InEachScene)).OfType<Type>()]);

    protected override void Listen(Wiring wiring)
    {
        Scenes.SceneLoaded += Enter;
        wiring.AtEnd(() => Scenes.SceneLoaded -= Enter);
        wiring.Event(EVENTS.LOADING_SCENE_START, TravelOn);
        wiring.StayEnded(Leave);
    }

    protected override void OnFrame()
    {
        if (awaitsPlayer) FurnishScene();
        GameWindow.TakeHotkeys();
        Question.DropLapsed();
    }

    static void TravelOn()
    {
        foreach (var window in Scenes.FindComponents<IDoor>().Where(static window => window.IsOpen))
        {
            // Caught for each window, so that one failure does not keep the rest from closing.
            try
            {
                window.TravelOn();
            }
            catch (Exception failure)
            {
                Log.Error($"{window} failed to close for a journey", failure);
            }
        }
    }

    void Enter(Scene scene, SceneMode mode)
    {
        // An additive load closes no window and makes nothing.
        if (mode != SceneMode.Single || SelvaneClient.Instance is not { } client) return;
        GameWindow.CloseAll();
        // A wait left from the last scene would otherwise let OnFrame furnish a login or character
        // scene.
        awaitsPlayer = false;
        if (IsNamed(client.LoginScene))
        {
            Make(Made.AtTheLogin, scene);
        }
        else if (IsNamed(ClientAPI.Instance?.characterSceneName.Trim()))
        {
            Make(Made.InTheHall, scene);
        }
        else if (Stay.IsOn)
        {
            // Only the first world scene of a stay makes these; later ones find the field filled.
            ofTheStay ??= Make(Made.WithTheStay, Scenes.Kept);
            FurnishScene();
            _ = WindowPreparation.ForOpening();
        }

        bool IsNamed(string? name) => scene.Name.Equals(name, StringComparison.OrdinalIgnoreCase);
    }

    void FurnishScene()
    {
        awaitsPlayer = !QelSafeClient.HasPlayer;
        if (!awaitsPlayer) ofTheScene = Make(Made.InEachScene, Scenes.Active);
    }

    void Leave()
    {
        // Goes first, while the boxes still stand; withdrawing runs neither Yes nor No.
        Question.WithdrawAll();
        GameWindow.CloseAll();
        ofTheScene?.DestroyNow();
        ofTheStay?.DestroyNow();
        ofTheScene = null;
        ofTheStay = null;
        awaitsPlayer = false;
    }

    /// <summary>The classes and methods that stand in the present set-up at such a time.</summary>
    internal static IEnumerable<MemberInfo> Marked(Made made)
    {
        // A mark of Game | Documents is 5: it stands in Documents (5 & 4 = 4), not in Canvas (5 &
        // 2 = 0).
        bool Stands(StandsInAttribute mark) => mark.Made == made && mark.Setups.HasFlag(Setup.Current);
        return Marks.OnTypes<StandsInAttribute>().Where(found => Stands(found.Mark)).Select(MemberInfo (found) => found.Type)
            .Concat(Marks.OnMethods<StandsInAttribute>().Where(found => Stands(found.Mark)).Select(found => found.Method));
    }

    static SceneObject Make(Made made, Scene scene) => Make(Marked(made), scene);

    /// <summary>All wake together, so each finds the others, and their doors, from its first callback on.</summary>
    internal static SceneObject Make(IEnumerable<MemberInfo> marked, Scene scene) => scene.Add("Windows", windows =>
    {
        foreach (var member in marked) Add(member, windows);
        Doors.AddAll(windows.GetAllInChildren<Component>(inactive: true));
    });

    static void Add(MemberInfo member, SceneObject windows)
    {
        // A method lends its declaring class's name; QelMailWindow becomes "Qel MailWindow".
        var name = (member as Type ?? member.DeclaringType!).Name;
        // The game's own objects are told from the framework's by this beginning.
        var owner = new SceneObject(name.StartsWith("Qel", StringComparison.Ordinal) ? name.Insert(3, " ") : name, windows);
        try
        {
            // A marked method must be static, take one SceneObject and return nothing, else
            // CreateDelegate throws and the failure is logged.
            if (member is MethodInfo build) build.CreateDelegate<Action<SceneObject>>()(owner);
            else owner.Add((Type)member);
        }
        catch (Exception failure)
        {
            Log.Error($"{name} could not be made", failure);
        }
    }
}
