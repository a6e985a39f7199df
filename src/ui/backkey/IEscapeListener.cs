/*
 * Receives Escape from EscapeButtonHandler, which calls only the topmost listener in its list.
 */
namespace QarthModule.Lumio;

public interface IEscapeListener
{
    void OnEscape();
}
