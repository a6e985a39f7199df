/*
 * A pool listener that can write down what it has gathered.
 */
namespace Zephra;

public interface IPoolRecorder : IPoolEvent
{
    void WriteProfile();
}
