namespace Diya.Art;

/// <summary>The keeper of the miners' camp. He is no creature of the server's, so he stands and breathes by himself.</summary>
sealed class Warden : Component
{
    [Template("Mining/Warden")]
    static void Build(SceneObject root)
    {
        Resources.Load<Template>("Bodies/Man/Elder")!.Fill(root);
        root.Add<ClipMixer>();
        root.Add<Warden>();
    }

    protected override void OnStarted() => Get<ClipMixer>()!.Play(Resources.Load<Clip>("Clips/Stand")!);
}
