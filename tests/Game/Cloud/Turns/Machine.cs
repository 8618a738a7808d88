using Windlings.Engine;
using Windlings.Game;
using Windlings.Game.Cloud;
using Windlings.Game.Frame;
using Windlings.Game.Profile;
using Windlings.Game.Services;
using Windlings.Headless;
using Windlings.Hosting;

namespace Windlings.Tests.Game.Turns;

/// <param name="Id">The key of the player's row.</param>
/// <param name="Account">The account to which that row is linked.</param>
/// <param name="End">When an erasure is due.</param>
sealed record State(string Id, string Account, DateTime? End, Progress Progress);

/// <summary>A player's machine. Its folder outlasts its games.</summary>
/// <param name="paid">Hears of coins that the player has not earned.</param>
sealed class Machine(string name, Calendar calendar, Action<Machine, int> paid) : IDisposable
{
    string folder = NewFolder();
    HeadlessGame game = null!;
    string? page;
    bool? response;
    bool isPlaying;

    /// <summary>The server that its game was started with.</summary>
    public Site? Site { get; private set; }

    public bool Online { get; private set; } = true;

    /// <summary>So many seconds at most pass after whatever its player does.</summary>
    public double Patience { get; set; } = double.PositiveInfinity;

    /// <summary>As whom its player has signed in last, on each server.</summary>
    public Dictionary<Site, string> Accounts { get; } = [];

    /// <summary>The grants that it knows to be in its record.</summary>
    public HashSet<int> Grants { get; } = [];

    /// <summary>The row for whose erasure its player has asked, and where that was.</summary>
    public (Site? Site, string Row)? Asked { get; set; }

    public override string ToString() => name;

    static string NewFolder() => Directory.CreateTempSubdirectory("windlings-machine").FullName;

    public State Look() => game.Ask(() => new State(AWSManager.Instance.UniqueId, FacebookManager.Instance.LinkedId,
        GDPRController.Instance.ErasureEnd, Progress.Of(UserProfile.Instance._UserProfileData)));

    public Belongings Own => game.Ask(() => Belongings.Of(UserProfile.Instance._UserProfileData));

    public List<string> Log => game.Log;
    public DateTime Now => game.World.UtcNow;
    public bool IsSignedIn => game.Ask(() => FacebookManager.Instance.IsUserLoggedIn());

    // ---------- its game ----------

    public void Start(Site? site)
    {
        var outside = site == null ? new Outside() : new Outside().Setting("server", site.Address);
        (Site, game) = (site, new(360, 640, folder: folder, outside: outside, later: calendar.Now - Calendar.Start) { Online = Online });
        game.World.Device.Browser = address => page = address.Contains("redirect_uri=") ? address : page;
        game.Do(() =>
        {
            var (player, accounts) = (UserProfile.Instance, FacebookManager.Instance);
            int coins = player.GetTotalCoin();
            accounts.OnLoginResponse.Tell(accounts, signedIn => response = signedIn);
            player.OnGameDataUpdatedEvent.Tell(player, change =>
            {
                if (change.Kind != GameDataType.Coin) return;
                (int gain, coins) = (change.Value - coins, change.Value);
                if (gain > 0 && !isPlaying && Environment.StackTrace.Contains(nameof(player.UpdateTotalCoin))) paid(this, gain);
            });
        });
        Rest(4);
        if (!game.World.Device.BeginsAgain) return;
        Quit();
        Start(site);
    }

    void Rest(double seconds) => game.Pass(Math.Min(seconds, Patience), .1);

    public void Quit()
    {
        Windling.End(game.World, TimeSpan.FromMinutes(2));
        game.Dispose();
    }

    /// <summary>What the server has been asked it does, but nobody hears the answer.</summary>
    public void Kill()
    {
        game.World.Errands.Await(TimeSpan.FromMinutes(2));
        game.World.The<DataFolder>().Flush();
        string copy = NewFolder();
        Folders.Copy(folder, copy);
        Dispose();
        folder = copy;
    }

    public void Lose(string file) => File.Delete(Path.Combine(folder, file));

    public void Connect(bool on) => game.Online = Online = on;

    /// <summary>Nobody has touched it for a while. A game whose window was closed asks its server when it comes back.</summary>
    public void Wait(TimeSpan time, bool minimised)
    {
        if (!minimised) game.SetClock(time);
        else
        {
            game.Leave(time);
            game.Pass(2, .1);
        }
    }

    // ---------- its player ----------

    public void Do(Action work)
    {
        isPlaying = true;
        game.Do(work);
        isPlaying = false;
        Rest(2);
    }

    /// <summary>Opens a window and taps a control, and waits until something has come of it.</summary>
    public void Tap(string window, string control)
    {
        game.Do(() => StackManager.Instance.CloseDownTo("MainMenu"));
        game.Pass(1, .1);
        game.Open<Window>(window);
        game.Pass(1, .1);
        if (game.Front == window) game.Press($"{window}/{control}");
        Rest(3);
        if (game.Ask(() => InputController.Instance.isLoading)) Rest(45);
    }

    /// <summary>False if it came to nothing.</summary>
    /// <param name="duringLevel">Its player goes on with a level before they answer in their browser.</param>
    public bool SignIn(string account, bool duringLevel)
    {
        (page, response) = (null, null);
        game.Do(() => FacebookManager.Instance.Login());
        long began = Environment.TickCount64;
        game.AwaitPeer(() => page != null || response != null || Environment.TickCount64 - began > 10_000);
        if (page == null) return false;
        if (duringLevel) Do(() => StackManager.Instance.ChangeTo("Gameplay"));
        if (Answer(page, account)) game.AwaitPeer(() => response != null || IsSignedIn);
        Rest(5);
        if (duringLevel) Do(() => StackManager.Instance.ChangeTo("MainMenu"));
        if (IsSignedIn) Accounts[Site!] = account;
        return IsSignedIn;
    }

    /// <summary>False if the page breaks off.</summary>
    static bool Answer(string page, string account)
    {
        try
        {
            Task.Run(() => Browser.SignIn(page, account)).GetAwaiter().GetResult();
            return true;
        }
        catch (HttpRequestException)
        {
            return false;
        }
    }

    public void SignOut() => Do(() => FacebookManager.Instance.Logout());

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(folder, true);
    }
}
