namespace Selvane;

/// <summary>Fetches its model by name from the bundles that came with the game, as soon as one of them has it. No played scene has it.</summary>
public sealed class SelvaneGetModel : Component
{
    const float AskEvery = 0.5f;

    public string modelName = "";
    public Vector3 ScaleForModel = Vector3.One;

    /// <summary>Null until it is there.</summary>
    public SceneObject? m_model;

    protected override void OnStarted()
    {
        if (modelName.Length == 0) SelvaneLogger.LogError($"SelvaneGetModel No Model Name :{Name}");
        else StartRoutine(GetModel(modelName));
    }

    IEnumerator<Wait?> GetModel(string name)
    {
        while (m_model is null)
        {
            if (SelvaneAssetBundlesManager.Instance?.GetModel(name) is { } template)
            {
                m_model = template.Make(Object);
                m_model.LocalScale = ScaleForModel;
                m_model.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
                if (m_model.Get<SelvaneMobSockets>() is { } sockets) Get<SelvaneMobAppearance>()?.SetupSockets(sockets);
            }
            yield return Wait.Seconds(AskEvery);
        }
    }
}
