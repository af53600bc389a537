namespace Realm;

/// <summary>The same messages over TCP, each with its length before it.</summary>
sealed class TcpLinks(RealmServices services, int port, Action<Link> welcome) : TcpServer(services, port)
{
    sealed class TcpLink(Connection connection) : Link
    {
        public override int LongestMessage => int.MaxValue;

        public override void Send(byte[] message)
        {
            try
            {
                lock (connection) connection.SendFramed(message);
            }
            catch (Exception exception) when (exception is IOException or ObjectDisposedException) { }
        }

        public override void Close(bool atOnce = false) => connection.Dispose();
    }

    protected override void Serve(Connection connection)
    {
        var link = new TcpLink(connection);
        welcome(link);
        try
        {
            while (true) link.Received?.Invoke(connection.Bytes());
        }
        finally
        {
            link.Closed?.Invoke();
        }
    }
}
