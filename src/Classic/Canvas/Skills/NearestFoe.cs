using Qel;

namespace Selvane;

static class NearestFoe
{
    /// <summary>For a strike without a target. Who has one keeps it.</summary>
    public static void TakeIfFree()
    {
        if (QelSafeClient.Target is null) Scenes.FindComponent<SelvaneUniversalInput>()?.TabTargetNearest();
    }
}
