namespace Diya.Art;

/// <summary>For people: their pieces near by, one mesh for all that they wear farther away, and bones that move less often.</summary>
public sealed class BodyDetail : DetailByDistance
{
    const string Crowd = nameof(Detail.Crowd), Far = nameof(Detail.Far);

    readonly List<SkinRenderer> worn = [];
    readonly List<(SkinRenderer Skin, Mesh Near, Mesh Finer)> refined = [];
    DistantForm? distant;
    int fingerprint;

    /// <summary>The pieces that the body shows now.</summary>
    public SceneObject[] Near => [.. Worn().Select(skin => skin.Object)];

    bool IsDistant => Shown is Detail.Crowd or Detail.Far;

    protected override bool HasChanged() => fingerprint != Fingerprint();

    // Garments are put on and off by their objects' switches, so the pieces have only the renderer's second one left.
    // Stages clear that on everything, which must not bring the distant forms back: those have objects of their own.
    protected override void Show(Detail detail)
    {
        if (detail != Detail.Close) Coarsen();
        fingerprint = Fingerprint();
        foreach (var skin in worn) skin.ForcedOff = IsDistant && DistantForm.CanStandInFor(skin);
        Object.Find(Crowd)?.Active = false;
        Object.Find(Far)?.Active = false;
        if (IsDistant) ShowDistant(detail);
        if (detail == Detail.Close) StartRoutine(Refine([.. worn]));
        Get<Skeleton>()?.EveryFrames = detail == Detail.Far ? 2 : 1;
        Get<Footing>()?.Enabled = !IsDistant;
    }

    protected override void OnDestroyed() => distant?.GiveBack();

    void ShowDistant(Detail detail)
    {
        var form = Object.Child(detail == Detail.Far ? Far : Crowd);
        var skin = form.GetOrAdd<SkinRenderer>();
        var before = distant;
        distant = DistantForm.Borrow(worn, detail);
        before?.GiveBack();
        skin.Mesh = distant.Mesh;
        skin.Materials = distant.Materials;
        skin.Bones = Get<Skeleton>()?.Bones ?? [];
        skin.Drapes = true;
        // Room for every pose: lying, leaping and with arms stretched out.
        skin.LocalBounds = new(new(0, 0.95f, 0), new(2.6f, 2.5f, 2.6f));
        form.Layer = Object.Layer;
        form.Active = true;
        // Somebody who is fading in must not flash up.
        if (worn is [var first, ..]) skin.Opacity = first.Opacity;
    }

    /// <summary>Changes with the pieces that are worn and, where they are painted into one mesh, with their colours.</summary>
    int Fingerprint()
    {
        var all = new HashCode();
        foreach (var skin in Worn())
        {
            all.Add((skin.Id, skin.Mesh?.Name));
            if (IsDistant) DistantForm.AddLooks(skin, ref all);
        }
        return all.ToHashCode();
    }

    List<SkinRenderer> Worn()
    {
        worn.Clear();
        Gather(Object);
        return worn;
    }

    void Gather(SceneObject below)
    {
        for (var i = 0; i < below.Children.Count; i++)
        {
            var child = below.Children[i];
            if (!child.Active || child.Name is Crowd or Far) continue;
            if (child.Get<SkinRenderer>() is { Enabled: true } skin) worn.Add(skin);
            Gather(child);
        }
    }

    IEnumerator<Wait?> Refine(SkinRenderer[] pieces)
    {
        // All are modelled at once, beside the frame, and put on as they come.
        foreach (var skin in pieces)
            if (skin.Mesh is { } mesh) _ = People.Closer(mesh);
        foreach (var skin in pieces)
        {
            if (skin.Live()?.Mesh is not { } near) continue;
            var finer = People.Closer(near);
            while (!finer.IsCompleted) yield return null;
            // Meanwhile it may have moved away, or changed its clothes.
            if (Shown != Detail.Close) yield break;
            if (skin.Mesh != near || finer.Result == near) continue;
            skin.Mesh = finer.Result;
            refined.Add((skin, near, finer.Result));
        }
    }

    void Coarsen()
    {
        foreach (var (skin, near, finer) in refined)
            if (skin.Live() is { } piece && piece.Mesh == finer) piece.Mesh = near;
        refined.Clear();
    }
}
