/*
 * Turns names, coordinates and configured places into slash commands for the console. The three
 * name fields share SendName, while typed points and chosen places both end in /gotopos. The list
 * of places belongs to the scene kept in locScene: PaintLocList sets it and fills the list, called
 * by Show and by PaintReadouts when the scene has changed.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>Takes the game master to a player, an instance, a point or one of the scene's places, and fetches players.</summary>
sealed class TeleportPage : AdminPage
{
    const string NoPlayerNamed = "Type a player name.";

    readonly TextField tpX, tpY, tpZ;
    readonly DropDown tpLoc;
    /// <summary>The scene whose places are offered.</summary>
    string locScene = "";

    public TeleportPage(QelAdminWindow console, Wiring wiring) : base(console, "adm_page_teleport")
    {
        tpX = Need<TextField>("adm_tp_x");
        tpY = Need<TextField>("adm_tp_y");
        tpZ = Need<TextField>("adm_tp_z");
        tpLoc = Need<DropDown>("adm_tp_loc");
        OnEnterOrClick(wiring, Need<TextField>("adm_tp_player"), "adm_tp_go", TeleportToPlayer);
        OnEnterOrClick(wiring, Need<TextField>("adm_tp_summon"), "adm_tp_summon_go", SummonPlayer);
        OnEnterOrClick(wiring, Need<TextField>("adm_tp_inst"), "adm_tp_inst_go", ChangeInstance);
        // Enter sends from Z, the last of the three fields; X and Y are not wired for it here.
        OnEnterOrClick(wiring, tpZ, "adm_tp_pos_go", GotoPosition);
        wiring.Click(Need<Button>("adm_tp_here"), FillMyPosition);
        wiring.Click(Need<Button>("adm_tp_loc_go"), GoToInstanceLoc);
    }

    /// <summary>
    /// Read anew at each use, so the result can differ between painting and pressing; it is empty
    /// when the settings or their locations are missing.
    /// </summary>
    static List<QmAdminLocation> Places => SelvaneSettings.Instance?.GetAdminLocations()?.Loc ?? [];

    public override void Show()
    {
        // Comes first, so that locScene already equals the current instance and PaintReadouts does
        // not build the list a second time.
        PaintLocList();
        PaintReadouts();
    }

    public override void PaintReadouts()
    {
        Need<Label>("adm_tp_inst_v").Plain = AdminReadouts.Instance;
        Need<Label>("adm_tp_pos_v").Plain = AdminReadouts.Position;
        // Rebuilding sets the choice back to the first place, so it waits for a change of scene; a
        // choice survives the ordinary repaints.
        if (locScene != AdminReadouts.Instance) PaintLocList();
    }

    void TeleportToPlayer() => SendName("/gotoplayer", "adm_tp_player", NoPlayerNamed);
    void SummonPlayer() => SendName("/summon", "adm_tp_summon", NoPlayerNamed);
    void ChangeInstance() => SendName("/ci", "adm_tp_inst", "Type an instance name.");

    void SendName(string command, string field, string whenEmpty)
    {
        if (Text(Need<TextField>(field)) is { Length: > 0 } name) Console.Command($"{command} {name}");
        else Console.Foot(whenEmpty);
    }

    /// <summary>Whether they are numbers is for the server to say.</summary>
    void GotoPosition()
    {
        string[] typed = [Text(tpX), Text(tpY), Text(tpZ)];
        if (typed.Contains("")) Console.Foot("Fill X, Y and Z.");
        else Console.Command($"/gotopos {string.Join(' ', typed)}");
    }

    void FillMyPosition()
    {
        if (QelSafeClient.Player?.Position is not { } at)
        {
            Console.Foot("No player yet.");
            return;
        }
        // Invariant writes a decimal point under any culture, which matters because GotoPosition
        // sends the text as it stands: 12.346 becomes 12.35.
        tpX.SetSilently(Invariant($"{at.X:0.00}"));
        tpY.SetSilently(Invariant($"{at.Y:0.00}"));
        tpZ.SetSilently(Invariant($"{at.Z:0.00}"));
    }

    void PaintLocList()
    {
        locScene = AdminReadouts.Instance;
        var places = Places;
        var any = places.Count > 0;
        // Without places the list holds one explaining line, so index 0 exists either way.
        tpLoc.Choices = any ? places.ConvertAll(static place => place.Name) : [$"no admin places for {locScene}"];
        tpLoc.SetSilently(0);
        tpLoc.Enabled = any;
        Need<Button>("adm_tp_loc_go").Classes.Set("b--off", !any);
        Need<Label>("adm_tp_loc_note").Plain = any
            ? Invariant($"{places.Count} place(s) from SelvaneSettings > Admin Locations for this instance")
            : $"SelvaneSettings has no Admin Locations entry whose instance name is \"{locScene}\".";
    }

    void GoToInstanceLoc()
    {
        // The count is checked here because the button is only dimmed by a class when there are no
        // places, and can still lead here.
        var places = Places;
        // An index outside the places yields null and ends in the hint to pick one. The
        // coordinates are written in the invariant culture, so a decimal comma cannot get into the
        // command.
        if (places.Count == 0) Console.Foot("No admin places for this instance.");
        else if (places.ElementAtOrDefault(tpLoc.Value)?.Loc is not { } at) Console.Foot("Pick a place.");
        else Console.Command(Invariant($"/gotopos {at.X} {at.Y} {at.Z}"));
    }
}
