Bench.ProtocolBench.Run();
