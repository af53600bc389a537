using Selvane;

namespace Qel;

/// <summary>Attack, next target, auto-play and running on; and the player's own bars, a click on which selects the player.</summary>
sealed class FightButtons(Element root, QelHudW7Skillbar bar)
{
    /// <summary>Strikes the foe at hand. Somebody who was searched or spoken to last is still chosen then, and would keep the blow from it.</summary>
    public static void Attack()
    {
        if (!QelSafeClient.HasPlayer) return;
        if (Struck is null) FindInput()?.TabTargetNearest();
        if (Struck is { } target) AutoAttackController.Instance?.RequestAutoAttackWithChase(target.Oid, target.SceneObject);
    }

    static SelvaneMobNode? Struck => QelSafeClient.Target is { } target && Foes.ReasonToSpare(target, byHand: true) is null ? target : null;

    public void Wire(Wiring wiring)
    {
        Click("btn_auto", ToggleAutoplay);
        Click("btn_attack", Attack);
        Click("btn_target", static () => TargetCycle.CycleTarget(FindInput()));
        Click("hud_run", ToggleRun);
        if (FingerPlay.IsOn)
        {
            // A thumb that rests on these has pressed them. It would read their hints instead.
            foreach (var button in (string[])["btn_auto", "btn_attack", "btn_target", "hud_run"]) root.Find(button)?.Tooltip = "";
        }
        TargetSelfBy("hud_hp_clip", wiring);
        TargetSelfBy("hud_mp_clip", wiring);

        void Click(string name, Action action)
        {
            if (root.Find(name) is { } button) wiring.Click(button, action);
        }
    }

    public void PaintAutoplay() => bar.SetAutoplay(AutoPlayHandler.AnyActive);

    static SelvaneUniversalInput? FindInput()
    {
        var input = Scenes.FindComponent<SelvaneUniversalInput>();
        if (input is null) Log.Warning("[QEL HUD] W7: player input controller not spawned yet.");
        return input;
    }

    static void ToggleAutoplay()
    {
        // The second click of a double one would end again what the first has begun.
        Router.CountOnce();
        if (Scenes.FindComponent<AutoPlayHandler>() is { } handler) handler.ToggleAutoPlay();
        else Log.Warning("[QEL HUD] W7: AutoPlayHandler not spawned yet (it arrives with the player controller).");
    }

    /// <summary>The controller is asked, since a step backwards ends the run without this button.</summary>
    static void ToggleRun()
    {
        Router.CountOnce();
        var input = FindInput();
        if (input is { autoRun: true }) input.AutoRunOFF();
        else input?.AutoRunON();
    }

    void TargetSelfBy(string name, Wiring wiring)
    {
        if (root.Find(name) is not { } gauge) return;
        gauge.IgnoresPointer = false;
        wiring.On<Click>(gauge, static click =>
        {
            if (QelSafeClient.HasPlayer) ClientAPI.SetTarget(ClientAPI.GetPlayerOid());
            click.Stop();
        });
    }
}
