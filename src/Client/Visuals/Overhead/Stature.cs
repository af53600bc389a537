using Diya.Art;
using Qel;

namespace Selvane;

/// <summary>
/// How tall a character is. It is measured a few times, so that no single pose decides, and then left alone until its body changes.
/// </summary>
/// <param name="plate">What hangs below this is no part of the body.</param>
/// <param name="heightWithoutMover">In the character's own units.</param>
sealed class Stature(SceneObject character, SceneObject plate, float heightWithoutMover)
{
    const int SettleSamples = 8;
    const float RemeasureInterval = 1;
    /// <summary>Above the bone of the head, in metres.</summary>
    const float CrownMin = 0.05f, CrownMax = 0.6f, HairOverSkull = 0.08f, DefaultCrown = 0.25f;
    /// <summary>A mesh that reaches no higher up its mover has not been built yet.</summary>
    const float LeastShareOfMover = 0.25f, LowestMover = 0.05f;

    /// <summary>In rising order.</summary>
    readonly List<float> samples = new(SettleSamples);
    List<Renderer> body = [];
    int? treeVersion, signature;
    int lastVatVersion, settleSamplesLeft;
    double lastMeasureTime = double.NegativeInfinity;

    /// <summary>The bone; null for whatever is no person.</summary>
    public SceneObject? Head { get => field.Live(); private set; }

    /// <summary>Of a person: from the head's bone to the top of hair or helmet, in metres.</summary>
    public float? Crown { get; private set; }

    /// <summary>Of anything else, in its own units.</summary>
    public float? Height => samples.Count == 0 ? null : (samples[(samples.Count - 1) / 2] + samples[samples.Count / 2]) / 2;

    public float ScaleY => character.Scale.Y is var scale && MathF.Abs(scale) >= 1e-4f ? scale : 1;

    public float ColliderTopLocal() =>
        character.Get<Mover>() is { } mover ? mover.Centre.Y + MathF.Max(mover.Height, 2 * mover.Radius) / 2 : heightWithoutMover;

    /// <summary>Takes a sample when one is due.</summary>
    public void Measure()
    {
        var isNewBody = character.TreeVersion != treeVersion && GatherBody();
        // A creature's true height is read a frame after it is first asked for.
        isNewBody |= Head is null && lastVatVersion != QelVatStandingHeight.Version;
        lastVatVersion = QelVatStandingHeight.Version;
        if (!isNewBody && Clock.Time - lastMeasureTime < RemeasureInterval) return;
        lastMeasureTime = Clock.Time;
        var now = SilhouetteSignature();
        if (isNewBody || now != signature)
        {
            signature = now;
            Crown = null;
            settleSamplesLeft = SettleSamples;
            samples.Clear();
        }
        if (settleSamplesLeft == 0) return;
        settleSamplesLeft--;
        if (Head is { } head) MeasureCrown(head);
        else MeasureSilhouette();
    }

    /// <summary>In the world; null while nothing of the body shows.</summary>
    public float? MeshTop()
    {
        float? highest = null;
        foreach (var part in body)
        {
            if (!part.IsActive) continue;
            var top = QelVatStandingHeight.TryGetLocalTop(part, out var standing)
                ? part.Object.WorldPoint(Vector3.Up * standing).Y
                : part.Bounds.Max.Y;
            if (highest is null || top > highest) highest = top;
        }
        return highest;
    }

    /// <summary>True when it is another than before. Sparks and rings come and go all through a fight, and must not move the name.</summary>
    bool GatherBody()
    {
        treeVersion = character.TreeVersion;
        var person = character.GetAllInChildren<Skeleton>(inactive: true).Find(static skeleton => skeleton.IsPerson);
        var all = character.GetAllInChildren<Renderer>(inactive: true).FindAll(IsOwnMesh);
        var parts = all.FindAll(part => part is SkinRenderer && (person is null || person.Object.Holds(part.Object)));
        if (parts.Count == 0 && person is null)
            parts = all.Exists(QelVatStandingHeight.IsVatBody) ? all.FindAll(QelVatStandingHeight.IsVatBody) : all;
        var isNew = Head != person?[BodyBone.Head] || !parts.SequenceEqual(body);
        Head = person?[BodyBone.Head];
        body = parts;
        return isNew;
    }

    /// <summary>The forms that stand in for a body at a distance come and go as the camera moves.</summary>
    bool IsOwnMesh(Renderer part) =>
        part is SkinRenderer or MeshRenderer && !plate.Holds(part.Object)
        && part.Name is not (nameof(Detail.Crowd) or nameof(Detail.Far) or "Shadow");

    int SilhouetteSignature()
    {
        var visible = 0;
        foreach (var part in body)
            if (part.IsActive) visible++;
        return 131 * visible + (int)MathF.Round(character.Scale.Y * 50);
    }

    /// <summary>The least counts: arms that are raised for a moment are no part of a head.</summary>
    void MeasureCrown(SceneObject head)
    {
        var top = MeshTop() ?? head.Find("HeadEnd")?.Position.Y + HairOverSkull ?? head.Position.Y + DefaultCrown;
        Crown = MathF.Min(Crown ?? CrownMax, Math.Clamp(top - head.Position.Y, CrownMin, CrownMax));
    }

    void MeasureSilhouette()
    {
        var mover = ScaleY * ColliderTopLocal();
        var mesh = MeshTop() - character.Position.Y;
        var height = mesh is null || mover > LowestMover && mesh < LeastShareOfMover * mover ? mover : mesh.Value;
        samples.Add(MathF.Max(0, height) / ScaleY);
        samples.Sort();
    }
}
