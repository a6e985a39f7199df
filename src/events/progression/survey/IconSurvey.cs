/*
 * Leaves it to SurveyManager whether the icon can be active and how much time the caption counts
 * down; a click opens SurveyPopup.
 */
namespace Zephra;

public sealed class IconSurvey() : BaseIcon("icon_survey")
{
    public override bool CanActive() => SurveyManager.CanShow();
    public override Task OnClick() => SurveyPopup.Open();

    protected override string Caption
    {
        get
        {
            var left = SurveyManager.GetRemainDate();
            return left > TimeSpan.Zero ? Countdown(left) : $"{new Phrase("Finished!")}";
        }
    }
}
