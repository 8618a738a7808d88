// What players earn, spend and get in a month: economy [DAYS]. It books by the game's own rules and prices, without its windows.
using Windlings.Economy;

int days = args.Length > 0 && int.TryParse(args[0], out int number) ? number : 30;
Habits[] kinds =
[
    new("casual", Levels: 8, Races: 1, DailyMazes: 1, Stuck: .12),
    new("keen", Levels: 20, Races: 3, DailyMazes: 1, Stuck: .08),
    new("collector", Levels: 35, Races: 6, DailyMazes: 2, Stuck: .06),
];
foreach (var kind in kinds)
    foreach (int videos in (int[])[0, 5])
        Month.Print(kind, videos, days);
