/*
 * Draws the viewer's three panels anew in each frame and acts at once on what is clicked. Every
 * control is given the present state and returns the new one, so the caster's own fields hold most
 * settings and nothing has to be kept in step. The panels are laid out from the screen's size and
 * the constants below, which they share so as not to overlap.
 */
using static System.FormattableString;
using static Qel.OndaraSkillCaster;

namespace Qel;

// The skills on the left, the switches along the foot, and the trace of the last cast on the right.
public sealed partial class SkillViewer
{
    /// <summary>In pixels.</summary>
    const float Margin = 12, ListWidth = 190, TraceWidth = 330, SwitchesHeight = 88;

    OndaraSkillDef? chosen;
    /// <summary>Which class is listed; -1 for all skills.</summary>
    int classStep = -1;
    bool holdsForServer;

    protected override void OnFrame()
    {
        // Without a database nothing is drawn, and the Y key is not taken either.
        if (Caster.database is not { } database) return;
        if (Router.Take(Key.Y)) Caster.allyTarget = !Caster.allyTarget;
        ShowSkills(database);
        ShowSwitches();
        ShowTrace();
    }

    void ShowSkills(OndaraSkillDatabase database)
    {
        using var panel = Sketch.Area(new(Margin, Margin, ListWidth, Screen.Height - 2 * Margin));
        // At -1 there is no such element, and the null stands for all skills.
        var ofClass = database.classes.ElementAtOrDefault(classStep);
        // With three classes the clicks go -1, 0, 1, 2 and back to -1. The class was read before,
        // so the list below follows in the next frame.
        if (Sketch.Button($"{ofClass?.name ?? "All classes"} ›")) classStep = classStep + 1 < database.classes.Count ? classStep + 1 : -1;
        using var list = Sketch.List();
        foreach (var skill in ofClass is null ? database.skills : database.TreeSkills(ofClass.code))
            if (Sketch.Button(skill.name)) Cast(skill);
    }

    void ShowSwitches()
    {
        // The three margins lie left of the list, between the panels and at the right edge: a
        // screen 1920 wide leaves 1694.
        var width = Screen.Width - ListWidth - 3 * Margin;
        using var panel = Sketch.Area(new(ListWidth + 2 * Margin, Screen.Height - SwitchesHeight - Margin, width, SwitchesHeight));
        using (Sketch.Row())
        {
            if (Sketch.Button(IsWoman ? "Woman" : "Man")) Dress(!IsWoman, Column);
            // Works as a choice of one: a click on the column in use changes nothing, and only
            // another one that comes back switched on dresses the figure again. The names are
            // looked up by the enum's value, so both must keep the same order.
            foreach (var column in Enum.GetValues<WeaponSet>())
                if (Sketch.Toggle(WeaponSetColumn[(int)column], column == Column) && column != Column) Dress(IsWoman, column);
            if (Sketch.Button("Plain blow")) Caster.TryNormalAttack(out _);
            if (Sketch.Button("Apply")) Caster.Apply();
            if (Sketch.Button("Cancel")) Caster.Cancel();
        }
        using (Sketch.Row())
        {
            holdsForServer = Sketch.Toggle("Hold until applied", holdsForServer);
            Caster.allyTarget = Sketch.Toggle("Ally (Y)", Caster.allyTarget);
            Caster.vfxSource = Sketch.Toggle("Effect files", Caster.UsingSelvaneVfx) ? VfxSource.Selvane : VfxSource.OndaraParam;
        }
        using (Sketch.Row())
        {
            Sketch.Label("Sounds");
            Caster.sfxReady = Sketch.Toggle("Ready", Caster.sfxReady);
            Caster.sfxActivate = Sketch.Toggle("Activate", Caster.sfxActivate);
            Caster.sfxVoice = Sketch.Toggle("Voice", Caster.sfxVoice);
            Caster.sfxImpact = Sketch.Toggle("Impact", Caster.sfxImpact);
            Caster.sfxWeapon = Sketch.Toggle("Weapon", Caster.sfxWeapon);
        }
    }

    void ShowTrace()
    {
        // On a screen 1080 high this is 956, so the panel ends at 968, one margin above the
        // switches at 980.
        using var panel = Sketch.Area(new(Screen.Width - TraceWidth - Margin, Margin, TraceWidth, Screen.Height - SwitchesHeight - 3 * Margin));
        Sketch.Label(chosen is null ? "Choose a skill" : $"{chosen.name} · {chosen.skillTypeName} · {Caster.LastAnimSet}");
        if (Caster.LastMessage.Length > 0) Sketch.Label(Caster.LastMessage);
        foreach (var stage in chosen?.fx ?? [])
            Sketch.Label($"{stage.stage}: {stage.fxName} ({OndaraFxDecisions.Badge(OndaraFxDecisions.Instance.For(stage.fxName)).Label})");
        using var list = Sketch.List();
        foreach (var step in Caster.Trace) Sketch.Label(Invariant($"{step.t:F2} {step.kind}: {step.detail}"));
    }
}
