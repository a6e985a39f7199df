/*
 * Defines the "solve" command, which checks its options, starts local services and the game, and
 * lets the game's solver play the chosen levels. Control goes from the command's action to Run,
 * which owns the services and the log, and on to Play, which follows the results one by one. The
 * game, its server address and the solver are reached through static state, so the order matters:
 * services first, then the game up to its lobby, then the solver. The exit code of a run is 0 only
 * if the plays ended and their rows were written.
 */
using System.CommandLine;
using System.Diagnostics;
using QarthModule.Lumio;
using Zephra.Backends;
using Zephra.Engine;

namespace Zephra.Tools;

/// <summary>Runs the solver, the game's own automatic player, in the whole game without a window, and writes a row for each play.</summary>
static class SolveCommand
{
    /// <summary>The game time after which a play is given up. No player needs this long for a level.</summary>
    const double MaxPlaySeconds = 3600;

    /// <summary>
    /// Builds the command without starting anything. The options have default values, so only the
    /// folder must be given.
    /// </summary>
    public static Command Create()
    {
        var folder = new Argument<DirectoryInfo>("folder")
        {
            Description = "The folder for the results. The sheets are below \"sheets\" in it.",
        };
        var group = new Option<string>("--run-group") { Description = "The name of the sheet.", DefaultValueFactory = _ => "RunGroup" };
        var levels = new Option<string>("--levels")
        {
            Description = "The numbers of the levels, such as 1-120 or 7,19,60-.", DefaultValueFactory = _ => "1",
        };
        var plays = new Option<int>("--play-count") { Description = "How often each level is played.", DefaultValueFactory = _ => 1 };
        var balls = new Option<float>("--move-multiplier")
        {
            Description = "The factor for the number of balls in each level.", DefaultValueFactory = _ => 3,
        };
        var extra = new Option<string>("--extra-parameter")
        {
            Description = "A value that is written to the log, for experiments.", DefaultValueFactory = _ => "",
        };
        var timeScale = new Option<float>("--time-scale")
        {
            Description = "The factor for the speed of the game.", DefaultValueFactory = _ => 1,
        };
        var command = new Command("solve", "Plays levels inside the game and writes a row for each play. Fails if one is missing.")
        {
            folder, group, levels, plays, balls, extra, timeScale,
        };
        command.SetAction(parsed =>
        {
            var setting = new SolverSetting(parsed.GetRequiredValue(group), parsed.GetRequiredValue(levels),
                playCount: parsed.GetValue(plays), allowedMoveMultiplier: parsed.GetValue(balls),
                extraParameter: parsed.GetRequiredValue(extra));
            // The checks come before Run, so a refused call creates no log and starts no services.
            // The name must not be blank because it also names the log's folder.
            if (string.IsNullOrWhiteSpace(setting.sheetName)) return Tool.Refuse("The sheet needs a name.");
            if (setting.playCount < 1 || setting.allowedMoveMultiplier <= 0)
                return Tool.Refuse("--play-count must be at least 1, and --move-multiplier above 0.");
            int last = Root.Data.pack.levelRecords.Count;
            // The text is tried against the real number of levels, so a range that lies wholly
            // beyond the last level is refused here instead of giving a run with no plays.
            if (setting.CreateLevels(last).Length == 0) return Tool.Refuse($"\"{setting.levels}\" names none of the levels 1 to {last}.");
            if (parsed.GetValue(timeScale) <= 0) return Tool.Refuse("--time-scale must be above 0.");
            return Run(setting, parsed.GetRequiredValue(folder).FullName, parsed.GetValue(timeScale));
        });
        return command;
    }

    static int Run(SolverSetting setting, string folder, float timeScale)
    {
        var log = new RunLog(folder, setting, timeScale);
        // Port 0 lets the system pick a free port, so the address is known only after the start.
        // Task.Run keeps the start off this thread, which blocks until the result is there.
        var services = Task.Run(() => Backend.Start(folder, port: 0)).Result;
        try
        {
            // These two are static and must be set before the stage is created in the call to Play
            // and the game starts.
            Server.Home = Task.FromResult<Uri?>(services.Address);
            Stage.IsOthersTurn = () => WebRequestHelper.IsBusy;
            return Play(new(), setting, timeScale, log) ? 0 : 1;
        }
        finally
        {
            // Also runs when a play times out or the game throws.
            services.End();
        }
    }

    static bool Play(Stage stage, SolverSetting setting, float timeScale, RunLog log)
    {
        var total = Stopwatch.StartNew();
        BeginGame(stage);
        SolverManager.StartSolver(setting);
        SolverManager.SetTimeScale(timeScale);
        // With 2 levels and a play count of 3, six results are expected and known runs from 0 to
        // 5. The count can be read only after StartSolver.
        int expected = SolverManager.TotalLevelCount * setting.playCount;
        for (int known = 0; known < expected; known++)
        {
            var play = Stopwatch.StartNew();
            // Waiting for more than known results guarantees that Results[known] exists below.
            if (!WaitForEnd(stage, () => SolverManager.Results.Count > known))
            {
                Console.Error.WriteLine($"Level {SolverManager.CurrentLevelIndex} doesn't end.");
                log.Add($"Level {SolverManager.CurrentLevelIndex} doesn't end.");
                // The first play that doesn't end stops the whole run, with no total, and Run
                // returns 1.
                return false;
            }
            var result = SolverManager.Results[known];
            string[] row = result.GetValue();
            Console.WriteLine($"{string.Join('\t', row)}\t{play.Elapsed.TotalSeconds:0.0} s");
            log.Add($"OnEndGame: {play.Elapsed.TotalSeconds}");
            // The request isn't awaited, so sending doesn't hold up the next play.
            new SolverWebRequest(setting.sheetName, result.LevelIndex, play.Elapsed, result.EndResult, result.InitialMoveCount,
                result.UsedMoveCount, row).SendLog().Forget();
        }
        log.Add($"OnEndSolver: {total.Elapsed.TotalSeconds}");
        // The stage keeps running while the logger finishes. Its answer decides the closing
        // message and the exit code.
        bool isWritten = stage.Until(SolverManager.Logger!.Finish());
        stage.Until(new SolverWebRequest(setting.sheetName, 0, total.Elapsed, "TOTAL").SendLog());
        string missing = isWritten ? "" : "; rows are missing in the sheet";
        Console.WriteLine($"{expected} plays in {total.Elapsed.TotalMinutes:0.0} minutes{missing}");
        return isWritten;
    }

    /// <summary>
    /// Turns a timeout into false. Other exceptions pass through to the caller. The limit is in
    /// game time, while the stopwatches in Play measure real time.
    /// </summary>
    static bool WaitForEnd(Stage stage, Func<bool> hasEnded)
    {
        try
        {
            stage.Until(hasEnded, MaxPlaySeconds);
            return true;
        }
        catch (TimeoutException)
        {
            return false;
        }
    }

    /// <summary>
    /// Starts the game up to the lobby, with a developer's rights. Skips the consent questions and the first level, which new players see.
    /// </summary>
    static void BeginGame(Stage stage)
    {
        Platform.IsTOSAgreed = true;
        Director.IsFirstRun = false;
        Startup.Start();
        stage.Until(() => PageManager.CurrentPage is MainPage && !PageManager.IsChanging);
        Profile.SetUserLv(Profile.DeveloperBit);
    }
}
