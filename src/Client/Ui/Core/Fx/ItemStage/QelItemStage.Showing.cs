namespace Qel;

// From a path to a picture. Meshes may arrive late, or never.
public sealed partial class QelItemStage
{
    // In seconds of real time.
    const float LongestWait = 2.5f, RetryAfter = 0.35f, SettleEvery = 0.25f;
    const int SettlePasses = 40;

    /// <summary>Counts the showings, so that the routine of an earlier one sees that it is over.</summary>
    int loadToken;

    string? wantPath;
    bool retried;

    /// <summary>Stages the template at a path of the resources. <see cref="OutputChanged"/> follows, also when nothing can be shown.</summary>
    public void Show(string? resourcePath)
    {
        Clear();
        if (Sway > 0) yaw = swayClock = 0;
        if (resourcePath != wantPath) retried = false;
        wantPath = resourcePath;

        if (LoadTemplate(resourcePath) is { } template)
        {
            EnsureRig();
            model = ToWear(template) is { Count: > 0 } displays ? Dress(displays) : MakePlain(MeshOf(template) ?? template);
        }
        if (model is null)
        {
            Raise();
            return;
        }
        Place(model);
        StartRoutine(WaitForPixels(model, loadToken));
    }

    public void Clear()
    {
        loadToken++;
        DropModel();
        if (!HasModel) return;
        HasModel = false;
        Raise();
    }

    void DropModel()
    {
        QelWardrobeStage.Discard(model);
        model = null;
        focusParts = [];
    }

    SceneObject MakePlain(Template source)
    {
        // What is moved to the axis hangs below something: a mesh of the model's own would stay behind, without its light.
        var turn = IsTilted || PieceOnly ? new SceneObject("QelItemStageTurn", rig) : null;
        var made = source.Make(turn ?? rig);
        made.SetLocalPlace(Vector3.Zero, Quaternion.FromAngles(ModelEuler));
        if (made.Get<Selvane.GroundItemDisplay>() is { } drop) LayStill(drop);
        return turn ?? made;
    }

    /// <summary>A model for the ground would throw itself off the stage, and bring its ring and its glow.</summary>
    static void LayStill(Selvane.GroundItemDisplay drop)
    {
        drop.Enabled = false;
        drop.marker?.Active = false;
        drop.dropEffectObject?.Active = false;
    }

    bool IsTilted => ModelEuler != Vector3.Zero;

    IEnumerator<Wait?> WaitForPixels(SceneObject staged, int token)
    {
        for (var waited = 0f; waited < LongestWait; waited += Clock.UnscaledStep)
        {
            if (QelWardrobeStage.TightBounds(staged, out _))
            {
                Present(staged, token);
                yield break;
            }
            yield return null;
            if (token != loadToken) yield break;
        }

        DropModel();
        Raise();
        if (token != loadToken) yield break;
        if (retried)
        {
            Log.Info($"[QEL Craft] no mesh for \"{wantPath}\" after two tries; the item's face is shown.");
            yield break;
        }
        retried = true;
        yield return Wait.RealSeconds(RetryAfter);
        if (token == loadToken) Show(wantPath);
    }

    void Present(SceneObject staged, int token)
    {
        Place(staged);
        EnsureTexture();
        Frame();
        HasModel = true;
        nextPicture = 0;
        StartRoutine(Settle(staged, token));
        Raise();
    }

    /// <summary>For a while, frames the model anew whenever more of it has arrived.</summary>
    IEnumerator<Wait?> Settle(SceneObject staged, int token)
    {
        var signature = (Objects: -1, Skins: 0);
        for (var pass = 0; pass < SettlePasses; pass++)
        {
            yield return Wait.RealSeconds(SettleEvery);
            if (token != loadToken) yield break;
            var now = (staged.Tree().Count(), staged.GetAllInChildren<SkinRenderer>().Count(skin => skin.Mesh is not null));
            if (now == signature) continue;
            signature = now;
            QelWardrobeStage.BringIntoView(staged, stageLayer);
            if (PieceOnly || IsTilted) CentrePiece(staged);
            Frame();
        }
    }
}
