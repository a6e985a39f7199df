using System.CommandLine;

namespace Zephra.Tools;

/// Long trials that are too long for the tests.
static class SoakCommand
{
    const long BallSteps = 10_000_000;

    public static Command Create()
    {
        var command = new Command("soak", "Lets ten million ball-steps look for a hole in the physics.");
        command.SetAction(_ => PhysicsSoak.Run(Console.Out, BallSteps));
        return command;
    }
}
