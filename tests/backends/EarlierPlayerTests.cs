using System.Formats.Tar;
using System.IO.Compression;
using QarthPlatform.Trovan;

namespace Zephra.Backends.Tests;

/// <summary>
/// A player's folder from an earlier version, with the services that belonged to it. Names in the code that are saved or sent must stay the
/// same: a renamed one would lose what is saved under the old name.
/// </summary>
public sealed class EarlierPlayerTests : TestServices
{
    readonly string home = Folders.Data, folder = Path.Combine(Folders.Data, Path.GetRandomFileName());

    public EarlierPlayerTests()
    {
        Directory.CreateDirectory(folder);
        using (var packed = new GZipStream(File.OpenRead("earlier-player.tar.gz"), CompressionMode.Decompress))
            TarFile.ExtractToDirectory(packed, folder, overwriteFiles: false);
        EndServices();
        Backend = BeginServices(Path.Combine(folder, "services"));
        Folders.Data = folder;
        StartGame(new(2026, 12, 29, 9, 0, 0, DateTimeKind.Utc));
    }

    public override void Dispose()
    {
        Preferences.Open(Folders.Data = home);
        base.Dispose();
    }

    [Fact]
    public void A_player_of_an_earlier_version_loses_nothing()
    {
        var teams = TeamDBController.Instance;
        Stage.Until(() => KaironHelper.IsReady && MirraneHelper.IsSyncInitialized && teams.Chats.Count > 0);

        Assert.Equal((46, 135), (Root.Data.gameData.LevelNumber, Director.totalStarCount));
        Assert.Equal(2166, Coins);
        Assert.Equal(["hammer", "laser"], new[] { "hammer", "laser" }.Where(helper => Wallet.Owns(helper)));
        Assert.Equal(3, BallSkins.InOrder.Count(BallSkins.Owns));
        Assert.NotEqual(BallSkins.Plain.spriteName, BallSkins.InUse);
        Assert.Equal(8, PremiumPassManager.CurrentSeasonInfo!.GetCount(SeasonCountType.CURRENT));
        Assert.Equal("Mika", UserNickNameManager.GetExistingName());
        Assert.Equal("Kite Club", teams.TeamData.Name);
        Assert.Equal(LoginBridge.TYPE.GOOGLE, KaironHelper.LoggedInType);
        Assert.Equal((0.25f, 0.5f), (KzSoundHelper.VolumeSFX, KzSoundHelper.VolumeBGM));
    }
}
