using Selvane;
using static Qel.QelDesktopMode;

namespace Qel;

/// <summary>The keys of the game's own HUD, and what each of them does.</summary>
sealed class DeskKeys(DeskErrands errands)
{
    // Of keys that go down in the same frame, only the first in this list acts.
    (Key Key, Action Act)[] LetterKeys => field ??=
    [
        (Key.E, QelHudW7SkillsModule.DesktopTarget),
        (Key.R, Journeys.Stop),
        (Key.T, DeskTargets.FriendlyTarget),
        (Key.K, Toggle<IDisciplineDoor>),
        (Key.L, Toggle<IChakraDoor>),
        (Key.U, Toggle<IChronicleDoor>),
        (Key.O, Toggle<IMainMenuDoor>),
        (Key.Escape, EscapeKey),
        (Key.J, Toggle<IFellowDoor>),
        (Key.G, Toggle<IGuildDoor>),
        (Key.N, Toggle<IAtlasDoor>),
        (Key.M, MapKey),
        (Key.F, UseKey),
        (Key.V, WhisperKey),
        (Key.X, QelEmoteWindow.ToggleSit),
        (Key.C, QelEmoteWindow.Toggle),
        (Key.Q, WeaponKey),
        (Key.Tab, QelHudW7Skillbar.NextPage),
    ];

    public void Keys()
    {
        // Nobody casts what he cannot see.
        for (var key = 0; key < SkillKeys.Length && QelHudSystem.Instance is not { IsSuppressed: true }; key++)
        {
            if (!Router.Take(SkillKeys[key])) continue;
            QelHudW7SkillsModule.DesktopKey(key);
            return;
        }
        // A talk has the keys for its replies, unless it waits behind another window.
        if (Door<IDialogueDoor>.Window is GameWindow { IsShown: true }) return;
        foreach (var (key, act) in LetterKeys)
        {
            if (!Router.Take(key)) continue;
            act();
            return;
        }
    }

    /// <summary>Uses what stands around. Behind a window that fills the screen, a talk would begin unseen.</summary>
    void UseKey()
    {
        if (QelHudSystem.Instance is not { IsSuppressed: true }) errands.LootKey();
    }

    /// <summary>Nobody arms himself behind a window that fills the screen. For a picture of the world he may.</summary>
    static void WeaponKey()
    {
        if (!GameWindow.AnyFillsScreen) QelWeaponSwitch.Next();
    }

    static void Toggle<T>() where T : class, IDoor => Door<T>.Window?.Toggle();

    static void WhisperKey()
    {
        if (QelSafeClient.Target is { ObjectType: ObjectNodeType.User, Name.Length: > 0 } other && other != QelSafeClient.Player)
            QelChatDock.StartWhisper(other.Name);
        else
            QelChatDock.OpenAndFocus();
    }

    /// <summary>No map, the minimap, the whole map, and none again. Behind a window nobody would see the minimap.</summary>
    static void MapKey()
    {
        var isMinimapWanted = QelMinimap.Instance is { userOn: true };
        if (QelWayfinderWindow.IsOpen)
        {
            QelWayfinderWindow.Toggle();
            if (isMinimapWanted && !QelWayfinderWindow.IsOpen) QelMinimap.Toggle();
        }
        else if (isMinimapWanted || QelHudSystem.Instance is { IsSuppressed: true }) QelWayfinderWindow.Open();
        else QelMinimap.Toggle();
    }

    /// <summary>A press comes here only when no layer had anything to close.</summary>
    static void EscapeKey()
    {
        if (Door<IMainMenuDoor>.Window is { IsOpen: true }) return;
        if (AnyWindowOpen()) Log.Info($"{Tag} Esc with a window open: {string.Join(',', OpenWindowNames())}");
        else Toggle<IMainMenuDoor>();
    }

    static bool AnyWindowOpen() => GameWindow.AnyOpen || QelOverlay.EatsEscape;

    static IEnumerable<string> OpenWindowNames() =>
        GameWindow.All.Where(window => window.IsOpen).Select(window => window.GetType().Name);
}
