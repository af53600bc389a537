namespace Selvane;

/// <summary>The server's reports for developers send a point as three numbers.</summary>
static class DebugPoints
{
    extension(ReplyReader reply)
    {
        public Vector3 NeedPoint(string x, string y, string z) => new(reply.Need<float>(x), reply.Need<float>(y), reply.Need<float>(z));

        /// <summary>The point whose keys have X, Y and Z between two texts.</summary>
        public Vector3 NeedPoint(string before, string after = "") =>
            reply.NeedPoint($"{before}X{after}", $"{before}Y{after}", $"{before}Z{after}");
    }
}
