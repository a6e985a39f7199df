/*
 * Throws random deeds at popups and pages, then closes everything and checks that nothing is left
 * hanging. The world isn't renewed between players, so whatever one leaves behind meets the next.
 * Each player's number is the seed, which lets a failing run be repeated.
 */
namespace Zephra.Game.Tests;

public sealed class AnyOrderTests : UiWorld, IDisposable
{
    const int Players = 100, Deeds = 100;

    /// <summary>
    /// The log level is shared by the whole program, so Dispose has to set it back for the tests
    /// that follow.
    /// </summary>
    public AnyOrderTests() => Log.Level = LogLevel.Silent;
    public void Dispose() => Log.Level = LogLevel.Info;

    /// <summary>
    /// Whatever the player and the game do at the same time, no lock stays, no popup gets stuck half way, and every caller gets an answer.
    /// </summary>
    [Fact]
    public void Nothing_gets_stuck_whatever_happens_in_whatever_order()
    {
        string[] hooks = ["will enter", "did enter", "will leave", "did leave"];
        for (int seed = 0; seed < Players; seed++)
        {
            var random = new Random(seed);
            List<Task<object?>> answers = [];
            PageManager.Transition = new FadeTransition(0.2f);
            for (int i = 0; i < Deeds; i++)
            {
                string name = "ABCD"[random.Next(4)].ToString();
                // In about one deed of ten, a hook of the popup named in this deed fails. The next
                // deed sets this anew, so a failure can also hit a change still under way.
                Popup.FailsIn = random.Next(10) == 0 ? $"{name}.{hooks[random.Next(4)]}" : null;
                // Nine cases have one chance in twelve each; 9 to 11 fall to the Escape key, a
                // quarter of the deeds.
                switch (random.Next(12))
                {
                    case 0: PopupManager.Show(name, _ => answers.Add(PopupManager.ShowAsync(name))); break;
                    case 1: answers.Add(PopupManager.ShowAsync(name)); break;
                    case 2: answers.Add(PopupManager.QueueAsync(name)); break;
                    case 3: PopupManager.Queue(name, null, _ => PopupManager.Close()); break;
                    case 4: PopupManager.Close(destroy: random.Next(2) == 0); break;
                    case 5: PopupManager.CloseImmediate(); break;
                    case 6: PopupManager.CloseAllImmediate(destroy: random.Next(2) == 0); break;
                    case 7: PageManager.Change(random.Next(2) == 0 ? "Home" : "Play"); break;
                    case 8: if (random.Next(5) == 0) new SceneObject("next") { new OverlayParent() }.SetParent(null); break;
                    default: stage.Press(Key.Escape); break;
                }
                // May be 0 frames, so that two deeds fall into the same moment.
                stage.Frames(random.Next(20));
            }
            Popup.FailsIn = null;
            // Closes again at each check, as queued popups may come up one after another and each
            // would wait for the player. An answer that ended in an error counts as completed too.
            stage.Until(() =>
            {
                PopupManager.Close();
                return answers.TrueForAll(answer => answer.IsCompleted) && !PopupManager.IsChanging && !PageManager.IsChanging;
            });
            AssertQuiet();
        }
    }
}
