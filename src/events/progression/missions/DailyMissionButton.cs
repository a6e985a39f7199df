namespace Zephra;

/// <summary>Leads to the day's mission until the player has claimed its rubies.</summary>
public sealed class DailyMissionButton() : BaseIcon("icon_mission")
{
    public override bool CanActive() => MissionPopup.IsOpen && MissionPopup.GetStage() != MissionPopup.Stage.Claimed;
    public override Task OnClick() => MissionPopup.Open();

    protected override string Picture => MissionPopup.GetStage() == MissionPopup.Stage.Reached ? "icon_mission_claim" : "icon_mission";

    /// <summary>The number on the icon: 1 if the player hasn't got today's mission yet, or can claim its rubies.</summary>
    protected override int News => MissionPopup.Info == null || MissionPopup.GetStage() == MissionPopup.Stage.Reached ? 1 : 0;

    protected override string Caption =>
        MissionPopup.Info == null ? $"{new Phrase("Mission")}"
        : MissionPopup.GetStage() == MissionPopup.Stage.Reached ? $"{new Phrase("CLAIM")}"
        : $"{MissionPopup.Count}/{MissionPopup.Target}";
}
