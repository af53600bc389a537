namespace Qel;

/// <summary>The screen on which the game's definitions are fetched, as it is seen.</summary>
sealed class DefinitionScreen
{
    const string In = "qel-vellumar--in";
    const float LeaveMs = 380, BarUnits = 1000, TallUpTo = 1.45f;

    readonly Element bg;
    readonly Element? glow, spin, wall;
    readonly Label? status, detail, percent, title, tip, eta;
    readonly Label?[] steps;
    readonly ProgressBar? bar;
    float sealAngle;
    /// <summary>It was worth showing, and so has to fade.</summary>
    bool hasCome;

    public DefinitionScreen(Element bg)
    {
        this.bg = bg;
        title = Text("qel_prefabTitle");
        tip = Text("qel_prefabTip");
        status = Text("qel_prefabStatus");
        detail = Text("qel_prefabDetail");
        percent = Text("qel_prefabPercent");
        eta = Text("qel_prefabEta");
        steps = [.. Enumerable.Range(1, 3).Select(step => Text($"qel_prefabStep{step}"))];
        bar = bg.Find<ProgressBar>("slider");
        Skip = bg.Find<Button>("qel_prefabSkip");
        spin = bg.Find("qel_vellumarSpin");
        wall = bg.Find("qel_prefabWall");
        glow = QelLoaderFX.GlowOn(bar);
        QelLivingWallUI.Dress(wall, bg.Find("qel_prefabFx"));
        QelSealUI.Attach(bg.FindByClass("qel-vellumar-bust"), 230, bg.Find("qel_guard"), ember: true);
        bg.On<GeometryChange>(_ =>
        {
            if (bg.Box is { Width: > 0, Height: > 0 } box) bg.Classes.Set("qel-vellumar--tall", box.Width / box.Height <= TallUpTo);
        });

        Label? Text(string name) => bg.Find<Label>(name);
    }

    public Button? Skip { get; }

    /// <summary>False from the moment it begins to leave.</summary>
    public bool IsUp { get; private set; }

    /// <summary>Also while it leaves.</summary>
    public bool IsSeen => bg.IsShown;

    public string Status { set => status?.Text = value; }
    public string Detail { set => detail?.Text = value; }
    public string Eta { set => eta?.Text = value; }

    public bool IsDownload
    {
        set
        {
            title?.Text = value ? "DOWNLOADING GAME DATA" : "VERIFYING GAME FILES";
            tip?.Text = value
                ? "First launch pulls the Vellumar from the server. This can take a few minutes."
                : "This runs when the Vellumar is updated. Your characters stay safe.";
        }
    }

    /// <summary>0 to 1.</summary>
    public float Progress
    {
        set
        {
            if (bar is not null) (bar.High, bar.Value) = (BarUnits, value * BarUnits);
            percent?.Text = $"{(int)(value * 100)}%";
            glow?.Style.Opacity = 0.35f + 0.25f * Breath.Swell(3 * Breath.Now);
        }
    }

    public int Step
    {
        set
        {
            for (var step = 1; step <= steps.Length; step++)
            {
                steps[step - 1]?.Classes.Set("qel-vellumar-step--on", step == value);
                steps[step - 1]?.Classes.Set("qel-vellumar-step--done", step < value);
            }
        }
    }

    public void OfferSkip(string caption, bool isLive)
    {
        if (Skip is null) return;
        var wakes = isLive && !Skip.Enabled;
        Skip.Text = caption;
        Skip.Enabled = isLive;
        if (wakes) Skip.Focus();
    }

    public void TurnSeal(float degrees)
    {
        if (!CalmMotion.IsOn) spin?.Style.Rotate = sealAngle = (sealAngle + degrees) % 360;
    }

    /// <summary>For a wait that lasts. Most are over before a picture would be ready.</summary>
    public void ShowScenery() => wall?.Classes.Set("qel-wait__wall--in", QelWindowGround.Paint(wall, "shambala-dungeon"));

    /// <summary>Mostly the definitions are there before the screen would be worth looking at, so it comes up a little later.</summary>
    public void Show()
    {
        // Stepped frames show it from the first on, so that the login opens at the same pace however fast the server answers.
        hasCome = Clock.SteppedBy is not null;
        IsUp = true;
        bg.Displayed = hasCome;
        bg.Classes.Remove(In);
        bg.Schedule.Once(() =>
        {
            if (!IsUp) return;
            hasCome = bg.Displayed = true;
            bg.Classes.Add(In);
            QelUIMotionUI.Reveal(bg.FindByClass("qel-vellumar"), stepMs: 60, maxSteps: 6);
        }, LoginBoot.PatienceMs);
    }

    /// <summary>The framework's panel has just hidden it: it comes back, to fade.</summary>
    public void Hide()
    {
        if (!IsUp) return;
        IsUp = false;
        bg.Displayed = hasCome;
        bg.Classes.Remove(In);
        bg.Schedule.Once(() =>
        {
            bg.Displayed = IsUp;
            if (!IsUp) QelWindowGround.Release(wall);
        }, LeaveMs);
    }
}
