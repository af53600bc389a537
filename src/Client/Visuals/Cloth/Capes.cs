using Diya.Art;

namespace Qel;

/// <summary>The cloth of people's capes. It sits on the garments, so that only those who wear one cost anything.</summary>
static class Capes
{
    /// <summary>From the last bone on the back to the hem, for a man.</summary>
    static readonly Vector3 toTheHem = new(0, -0.785f, -0.13f);

    public static void LetSwing(SceneObject body)
    {
        string[] names = [BodyChoices.Cape, Apparel.ChildName("WatchCloak")];
        if (body.GetInChildren<Skeleton>() is not { Bones.Length: Figure.Bones } skeleton) return;
        SceneObject At(Bone bone) => skeleton.Bones[(int)bone]!;

        // The last bone of a chain is never turned, and the train has to be.
        At(Bone.Train).Child("b_TrainEnd").LocalPosition = toTheHem * (skeleton.Size / Figure.Man[Bone.Hips].Y);
        List<QelClothCollider?> limbs =
        [
            Capsule(At(Bone.Chest), radius: 0.12f, length: 0.36f),
            Capsule(At(Bone.RightUpperLeg), radius: 0.11f, length: 0.44f), Capsule(At(Bone.LeftUpperLeg), radius: 0.11f, length: 0.44f),
            Capsule(At(Bone.RightLowerLeg), radius: 0.16f, length: 0.46f), Capsule(At(Bone.LeftLowerLeg), radius: 0.16f, length: 0.46f),
        ];
        foreach (var garment in body.Tree().Where(part => names.Contains(part.Name)).ToArray())
            garment.Add<QelCloth>(cloth =>
            {
                cloth.chains = [new(At(Bone.Cape))];
                cloth.colliders = limbs;
                cloth.stiffness = 0.07f;
                cloth.maxAngle = 32;
                cloth.radius = 0.08f;
                // At a distance a body is drawn by a mesh that the cloth has never seen.
                cloth.cullWhenInvisible = false;
            });
    }

    static QelClothCollider Capsule(SceneObject bone, float radius, float length) =>
        bone.Add<QelClothCollider>(capsule => (capsule.radius, capsule.length) = (radius, length));
}
