/*
 * Hears from Pointer.Look, which reports exits before entries, ancestors included.
 */
namespace Zephra.Engine;

public interface IHoverable
{
    void OnEnter();
    void OnExit();
}
