// Takes a few steps in the real programs, with the mouse; each trial has a file of its own. Usage: Trial PROGRAM [TRIAL ...], on a
// display of 1280 x 800.
using Windlings.Trial;

(string Name, Action<string, Screen> Run)[] trials =
[
    ("stranger", StrangerTrial.Run),
    ("editor", EditorTrial.Run),
    ("race", RaceTrial.Run),
];

try
{
    using var screen = new Screen();
    Facts.Expect(args[1..].All(name => Array.Exists(trials, trial => trial.Name == name)), "There is no such trial.");
    foreach (var (_, run) in trials.Where(trial => args.Length == 1 || args.Contains(trial.Name))) run(args[0], screen);
    return 0;
}
catch (InvalidOperationException fault)
{
    Console.WriteLine(fault.Message);
    return 1;
}
