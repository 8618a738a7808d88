// Takes a few steps in the real programs, with the mouse; each trial has a file of its own. Usage: Trial PROGRAM [TRIAL ...], on a
// display of 1280 x 800.
using System.Diagnostics;
using Windlings.Trial;

(string Name, Action<string, Screen> Run)[] trials =
[
    ("stranger", StrangerTrial.Run),
    ("race", RaceTrial.Run),
    ("editor", EditorTrial.Run),
    ("pictures", PicturesTrial.Run),
];

try
{
    using var screen = new Screen();
    Facts.Expect(args[1..].All(name => Array.Exists(trials, trial => trial.Name == name)), "There is no such trial.");
    foreach (var (name, run) in trials.Where(trial => args.Length == 1 || args.Contains(trial.Name)))
    {
        Console.Write($"{name}: ");
        var clock = Stopwatch.StartNew();
        run(args[0], screen);
        Console.WriteLine($"passed in {clock.Elapsed.TotalSeconds:0} s");
    }
    return 0;
}
catch (Exception fault) when (fault is InvalidOperationException or TimeoutException or IOException)
{
    Console.WriteLine(fault.Message);
    return 1;
}
