using System.Net.NetworkInformation;

namespace Windlings.Engine;

/// <summary>
/// What the machine is to the game: its clocks, its chance, its log, and the few things that only a window can do.
/// This one has no window; a window brings its own.
/// </summary>
public class Device
{
    public TimeProvider Time { get; init; } = TimeProvider.System;
    public Random Chance { get; init; } = new();
    public Action<string> Log { get; init; } = Console.Error.WriteLine;

    /// <summary>There is a network to ask.</summary>
    public Func<bool> IsOnline { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>What the <see cref="DayClock"/> goes by.</summary>
    public Func<Uptime> Uptime { get; init; } = Engine.Uptime.OfThisMachine;

    /// <summary>The language of the system, by its English name.</summary>
    public virtual string Language => "English";

    public virtual string Clipboard { get; set; } = "";

    /// <summary>Puts a picture on the clipboard, as a PNG file and as a <see cref="BitmapFile"/>: a program takes what it knows.</summary>
    public virtual void CopyPicture(byte[] png, byte[] bitmap) { }

    /// <summary>Shows that text is expected; a screen keyboard may come up.</summary>
    public virtual void StartTyping() { }
    public virtual void StopTyping() { }

    /// <summary>Without a browser, whoever wants to stand in for one hears the address.</summary>
    public Action<string>? Browser { get; set; }

    /// <summary>The mouse looks like a hand, or as usual.</summary>
    public virtual void ShowHand(bool hand) { }

    public virtual void OpenLink(string address) => Browser?.Invoke(address);

    /// <summary>
    /// Asks the player for a picture's file, and answers once, on any thread: with its path, with "" if the player took none, or with a
    /// failure if this machine has no dialog for it.
    /// </summary>
    public Action<Action<Outcome<string>>> ChoosePicture { get; set; } = answer => answer(new("", null));

    /// <summary>Ends the game as closing its window does.</summary>
    public virtual void Quit() { }

    /// <summary>Ends the game and starts it anew, as if the player had.</summary>
    public void BeginAgain()
    {
        BeginsAgain = true;
        Quit();
    }

    public bool BeginsAgain { get; private set; }

    /// <summary>Interrupts a sleeping window, from any thread.</summary>
    public virtual void Wake() { }
}
