namespace Realm;

/// <summary>The same messages over TCP, each with its length before it.</summary>
sealed class TcpLinks(RealmServices services, int port, Action<Link> welcome) : TcpServer(services, port)
{
    /// <summary>A thread of its own writes, since that lasts until the client has read.</summary>
    sealed class TcpLink : Link
    {
        readonly Connection connection;
        readonly Backlog waiting = new();
        bool isClosing;

        public TcpLink(RealmServices services, Connection connection) : base(services)
        {
            this.connection = connection;
            ClientPort = connection.ClientPort;
            new Thread(Write) { IsBackground = true, Name = nameof(TcpLink) }.Start();
        }

        public override int ClientPort { get; }
        public override int LongestMessage => int.MaxValue;

        protected override void Deliver(byte[] message)
        {
            lock (waiting)
            {
                if (isClosing) return;
                if (waiting.TryAdd(message))
                {
                    Monitor.Pulse(waiting);
                    return;
                }
            }
            GiveUp(Backlog.Overflow);
        }

        public override void Close(bool atOnce = false)
        {
            lock (waiting)
            {
                isClosing = true;
                Monitor.Pulse(waiting);
            }
            if (atOnce) connection.Dispose();
        }

        void Write()
        {
            try
            {
                while (Next() is { } message) connection.SendFramed(message);
            }
            catch (Exception exception) when (exception is IOException or ObjectDisposedException) { }
            // Also when it has stopped reading for too long: its other thread then sees the end, and tells the world.
            connection.Dispose();
        }

        /// <summary>Null when the last one has been sent.</summary>
        byte[]? Next()
        {
            lock (waiting)
            {
                while (true)
                {
                    if (waiting.TryTake(out var message)) return message;
                    if (isClosing) return null;
                    Monitor.Wait(waiting);
                }
            }
        }
    }

    protected override void Serve(Connection connection)
    {
        var link = new TcpLink(Services, connection);
        welcome(link);
        try
        {
            while (true) link.Received?.Invoke(connection.Bytes());
        }
        finally
        {
            link.Close(atOnce: true);
            link.Closed?.Invoke();
        }
    }
}
