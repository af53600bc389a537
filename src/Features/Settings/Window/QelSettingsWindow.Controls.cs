/*
 * Binds the control and gameplay rows to the settings objects they show, reading through lambdas
 * so that each repaint sees the present value. What is missing from the scene at build time has
 * its row dimmed, and rows that depend on desktop mode are shown or hidden then too. Sensitivity
 * is written through SetSensitivity, which Reset shares, so that the event follows the write.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

// The camera, the mouse and the dodge; name plates, motion, the skill bar and the map.
public sealed partial class QelSettingsWindow
{
    static readonly SettingRows.Range Sensitivity = new(1, 20, 1, static value => Invariant($"{MathF.Round(value)}"));

    void WireControls()
    {
        // Looked up once; both lambdas hold on to this same input for as long as the row is wired.
        if (Scenes.FindComponent<Selvane3rdPersonInput>() is { } input)
            rows.Switch("follow", () => input.cameraFollowMouse, on => input.cameraFollowMouse = on);
        else
            rows.Dim("No third-person camera input is in this scene.", "follow");

        // A finger pulls the view along, whatever a mouse would do.
        Need("row_invert").Displayed = QelDesktopMode.On;
        rows.Switch("invert", () => General is { invertMouse: true }, on => General?.invertMouse = on);
        // The slider works in hundredths: a stored 0.04 shows as 4, and its range of 1 to 20
        // stores 0.01 to 0.2. Without general settings it shows 4.
        rows.Slider("sens", Sensitivity, () => General?.sensitivityMouse * 100 ?? 4, value => SetSensitivity(value / 100));
        rows.Switch("freecam", () => General is { freeCamera: true }, on => General?.freeCamera = on);
        // Any direction other than the character's own reads as on, while switching on writes
        // CameraForward.
        rows.Switch("dodge", () => General is { dodgeDirection: not DodgeDirectionEnum.CharacterDirection },
            on => General?.dodgeDirection = on ? DodgeDirectionEnum.CameraForward : DodgeDirectionEnum.CharacterDirection);
    }

    static void SetSensitivity(float sensitivity)
    {
        General?.sensitivityMouse = sensitivity;
        SelvaneEventSystem.DispatchEvent(EVENTS.MOUSE_SENSITIVE);
    }

    void WireGameplay()
    {
        rows.Switch("title", () => DisplayPreferences.ShowTitles, on => DisplayPreferences.ShowTitles = on);
        rows.Switch("pvptitle", () => General is { showPvpTitle: true }, on => General?.showPvpTitle = on);
        rows.Switch("motion", () => CalmMotion.IsOn, on => CalmMotion.IsOn = on);
        rows.Switch("wsets", () => QelHudW7Skillbar.WeaponSetsShown, QelHudW7Skillbar.SetWeaponSetsShown);
        WireDeskBar();
        WireMinimap();
        rows.Action("chat", QelChatDock.OpenAndFocus);
    }

    void WireDeskBar()
    {
        Need("row_deskop").Displayed = Need("row_desklock").Displayed = QelDesktopMode.On;
        // A copy of the shared range with a higher floor, so the slider cannot fade the bar below
        // 20%. Percent itself is unchanged.
        rows.Slider("deskop", Percent with { Low = 20 },
            () => QelDesktopMode.BarOpacity * 100, value => QelDesktopMode.BarOpacity = MathF.Round(value) / 100);
        rows.Switch("desklock", () => QelDesktopMode.BarLocked, on => QelDesktopMode.BarLocked = on);
    }

    void WireMinimap()
    {
        // The new value is ignored because Toggle flips the state itself. That agrees with the
        // switch, which asks for the opposite of what it has just read.
        if (QelMinimap.Instance is null) rows.Dim("The compass is not installed in this scene.", "minimap");
        else rows.Switch("minimap", () => QelMinimap.Instance is { userOn: true }, _ => QelMinimap.Toggle());
    }
}
