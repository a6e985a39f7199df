namespace Zephra.Tools.Levels;

/// A simulated game. Clever: how many times more the best aim of a turn breaks than a middling one.
sealed record Match(bool Cleared, int Volleys, double Minutes, int Score, double Clever);
