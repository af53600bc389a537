if (args is [Bench.GraphicsBench.FirstFrame])
{
    Bench.GraphicsBench.ShowFirstFrame();
    return;
}
Bench.DocumentBench.Run();
Bench.GraphicsBench.Run();
Bench.WorldBench.Run();
Bench.ProtocolBench.Run();
Bench.DatagramBench.Run();
