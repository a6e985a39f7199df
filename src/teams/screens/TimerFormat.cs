namespace QarthPlatform.Trovan.Kit;

/// How a countdown is written.
public enum TimerFormat { Default, Event, Bundle, Reward, Heart }
