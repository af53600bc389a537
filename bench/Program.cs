if (args is [Bench.GraphicsBench.FirstFrame])
{
    Bench.GraphicsBench.ShowFirstFrame();
    return;
}
Bench.GraphicsBench.Run();
Bench.ProtocolBench.Run();
