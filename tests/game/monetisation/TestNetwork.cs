namespace Zephra.Game.Tests;

/// <summary>An ad network for tests. It reports the events that the test has set, from another thread.</summary>
sealed class TestNetwork : IAdNetwork
{
    /// <summary>Whether the network has no ads at the moment.</summary>
    public bool IsEmpty { get; set; }

    /// <summary>The events that the network reports when an ad is shown. If this is null, showing an ad throws an exception.</summary>
    public AdNews[]? OnShow { get; set; } = [AdNews.Opened, AdNews.Counted, AdNews.Rewarded, AdNews.Closed];

    public bool IsMuted { get; private set; }

    public int Requests { get; private set; }

    /// <summary>The ad that is on the screen; null if there's none.</summary>
    public IAd? Shown { get; private set; }

    public Task Start() => Task.CompletedTask;

    public IAd Request(AdType type, string key, bool isPersonal)
    {
        Requests++;
        return new Ad(this);
    }

    public void SetAdsMuted(bool muted) => IsMuted = muted;

    /// <summary>Creates a network from which the game gets its ads from now on.</summary>
    public static TestNetwork Begin(Stage stage)
    {
        var network = new TestNetwork();
        AdManager.Networks["home"] = network;
        AdManager.Initialize();
        stage.Frames(2);
        return network;
    }

    sealed class Ad(TestNetwork network) : IAd
    {
        public event Action<AdNews>? Told;
        public string Adapter => "test";
        public AdPayment Payment { get; } = new(1_234_567, "USD", "1");

        public void Load() => Tell(network.IsEmpty ? AdNews.LoadFailed : AdNews.Loaded);

        public void Show()
        {
            network.Shown = this;
            Tell(network.OnShow ?? throw new IOException());
        }

        public void Hide() { }

        public void Destroy()
        {
            if (network.Shown == this) network.Shown = null;
        }

        void Tell(params AdNews[] news)
        {
            var thread = new Thread(() => Array.ForEach(news, told => Told.Call(told)));
            thread.Start();
            thread.Join();
        }
    }
}
