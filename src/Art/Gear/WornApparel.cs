namespace Diya.Art;

/// <summary>Models a piece of apparel when it is first put on, and keeps it in the shape of the body below.</summary>
public sealed class WornApparel : Component
{
    /// <summary>Shapes change at the barber's, not from frame to frame.</summary>
    const float FitEvery = 1;

    public Outfit Outfit = null!;

    SkinRenderer[] pieces = [], body = [];

    protected override void OnCreated()
    {
        if (GetInParents<Skeleton>() is not { } skeleton) return;
        // A copied body brings its pieces along.
        if (Object.Children.Count == 0)
            foreach (var piece in Outfit.Pieces) Hang(piece, skeleton);
        pieces = [.. Object.GetAllInChildren<SkinRenderer>(inactive: true)];
        body = [.. skeleton.Object.GetAllInChildren<SkinRenderer>(inactive: true).Where(skin => skin.GetInParents<WornApparel>() is null)];
    }

    protected override void OnEnabled()
    {
        foreach (var piece in pieces) piece.Object.Layer = Object.Parent!.Layer;
        Every(FitEvery, Fit);
    }

    // The looks of somebody who has just appeared may be applied after the gear.
    protected override void OnStarted() => Fit();

    /// <summary>Puts on a piece under another name, as the body looks for its own parts by theirs.</summary>
    void Hang(string piece, Skeleton skeleton) => People.Hang(Object, skeleton, piece, Outfit).Name = $"{Name}_{piece}";

    void Fit()
    {
        foreach (var piece in pieces)
            for (var shape = 0; shape < piece.Mesh?.Morphs.Length; shape++) piece.SetMorph(shape, WeightOnBody(piece.Mesh.Morphs[shape].Name));
    }

    float WeightOnBody(string shape)
    {
        foreach (var part in body)
            if (part.Morph(shape) is not 0 and var weight) return weight;
        return 0;
    }
}
