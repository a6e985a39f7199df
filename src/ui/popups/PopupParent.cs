namespace QarthModule.Lumio;

public sealed class PopupParent() : ScreenParent<PopupHandler>(PopupManager.Add, PopupManager.Remove);
