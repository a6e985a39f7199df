namespace QarthPlatform.Trovan.Kit;

/// <summary>How a countdown is written.</summary>
public enum TimerFormat { Default, Event, Bundle, Reward, Heart }
