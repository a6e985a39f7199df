namespace QarthPlatform.Trovan.Kit;

/// <summary>The formats of countdowns.</summary>
public enum TimerFormat { Default, Event, Bundle, Reward, Heart }
