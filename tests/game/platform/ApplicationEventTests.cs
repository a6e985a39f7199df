/*
 * Checks that ApplicationEventHelper passes frames and pauses on to its listeners. Both tests
 * remove what they have added, since the helper is static and would go on calling the listeners in
 * later tests.
 */
namespace Zephra.Game.Tests;

public sealed class ApplicationEventTests
{
    sealed class Listener(int order, List<string> heard) : IApplicationEventListener
    {
        public int callbackOrder => order;

        public void OnApplicationPause(bool paused)
        {
            heard.Add($"{order} {paused}");
            // The note is made before the exception, so the list shows that this listener was
            // called and that the one with order 10 still follows.
            if (order == 0) throw new InvalidOperationException("this listener fails as it should");
        }
    }

    sealed class Painter : IOnGUIListener
    {
        public int Frames;
        public void OnGUI() => Frames++;
    }

    [Fact]
    public void A_listener_is_called_with_every_frame()
    {
        var (stage, painter) = (new Stage(), new Painter());
        ApplicationEventHelper.AddGuiListener(painter);
        stage.Frames(3);
        ApplicationEventHelper.RemoveGuiListener(painter);
        stage.Frames(3);
        Assert.Equal(3, painter.Frames);
    }

    [Fact]
    public void Listeners_hear_of_a_pause_in_their_order_and_once()
    {
        _ = new Stage();
        List<string> heard = [];
        Listener[] listeners = [.. new[] { 10, -5, 0 }.Select(order => new Listener(order, heard))];
        // The first listener is added twice but must be heard only once per pause.
        foreach (var listener in listeners.Append(listeners[0])) ApplicationEventHelper.AddListener(listener);
        App.Pause(true);
        ApplicationEventHelper.RemoveListener(listeners[1]);
        App.Pause(false);
        foreach (var listener in listeners) ApplicationEventHelper.RemoveListener(listener);
        Assert.Equal(["-5 True", "0 True", "10 True", "0 False", "10 False"], heard);
    }
}
