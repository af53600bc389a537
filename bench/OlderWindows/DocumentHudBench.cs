/*
 * Run gathers a party and a boss, blanks the camera and measures the scene without a HUD, with one
 * at rest, and with one in a fight. The fight is then measured once more with the world drawn
 * again. Fight runs ahead of the frames and feeds the HUD with changed health and combat events.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>The HUD of <c>--ui documents</c> may cost 2 ms at rest, and 8 ms in a full party's fight.</summary>
static class DocumentHudBench
{
    const int Marks = 60, Numbers = 50, FramesOfALife = 60;
    const long Boss = 900;

    [Measures("documents-hud")]
    public static void Run()
    {
        Yard.Start("documents");
        if (SelvaneSettings.Instance is null) new SceneObject("Settings").Add<SelvaneSettings>();
        var members = PartyBench.Gather();
        foreach (var id in members.Select(member => member.oid.ToLong()).Append(Boss))
            Yard.Announce(id, new(id % 10 - 5, 0, 2), "Creatures/Stonewarden");
        for (var i = 0; i < 300; i++) Engine.Frame();
        // Beside the world the HUD would be lost in the noise.
        var camera = Camera.Main!;
        var world = (camera.Mask, camera.Clear);
        camera.Mask = 0;
        camera.Clear = CameraClear.Colour;
        Pace.Measure("no world and no HUD");

        // The copy keeps the members while the gathered list is emptied for the HUD at rest; they
        // are put back for the fight.
        var party = members.ToArray();
        members.Clear();
        SetupKeeper.Make(SetupKeeper.Marked(Made.WithTheStay).Concat(SetupKeeper.Marked(Made.InEachScene)), Scenes.Active);
        Pace.Measure("the HUD at rest");

        members.AddRange(party);
        // The effects are set anew now that the HUD exists, and the boss borrows those of the
        // first member.
        foreach (var member in party) ClientAPI.GetObjectNode(member.oid.ToLong())!.SetProperty("effects", member.properties["effects"]);
        ClientAPI.GetObjectNode(Boss)!.SetProperty("effects", party[0].properties["effects"]);
        ClientAPI.SetTarget(Boss);
        for (var i = 0; i < Marks; i++)
            new SceneObject("Marked") { LocalPosition = new(i % 10 * 4 - 20, 0, i / 10 * 5 - 10) }.Add<UISelvaneMiniMapItem>(mark =>
                mark.Icon = Resources.Load<Picture>("icon/CircleMedium"));
        // Kept outside Fight, so the second measurement goes on counting where the first stopped.
        var frame = 0;
        Pace.Measure($"a party of {party.Length + 1} in a fight", Fight);
        (camera.Mask, camera.Clear) = world;
        Pace.Measure("that fight in the yard", Fight);
        Engine.Stop();

        void Fight()
        {
            // One member per call, in turn, gets a new health from 0 to 99.
            party[++frame % party.Length].properties["health"] = frame % 100;
            // Of 60 frames the first 50 bring an event and the last 10 none: 49 still does, 50 to
            // 59 do not, 60 does again.
            if (frame % FramesOfALife >= Numbers) return;
            var me = QelSafeClient.PlayerOid;
            // The ids travel as hexadecimal text, the boss as "384". The damage keeps four digits,
            // from 1000 to 9999: frame 300 gives 1000 + 11100 % 9000 = 3100.
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatDamage", $"{me:x}", $"{Boss:x}",
                $"{1000 + frame * 37 % 9000}", "", "", "", "", "");
        }
    }
}
