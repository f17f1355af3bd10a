using Vostrel.Engine;

namespace Vostrel.Game;

// The pages after a match.
public sealed partial class MultiplayerScript
{
    public Canvas resultPanelCanvas = null!;
    public Canvas rankupPanelCanvas = null!;
    public Canvas missionPanelCanvas = null!;

    /// <summary>The result of this match has been put on its page.</summary>
    public bool doonceresultsscreen;
    public bool doOnceSetUpRank = true;
    public bool showRankUpScreenStatus;
    public bool showMissionScreenStatus;

    /// <summary>False puts all pages away.</summary>
    public void setResultScreenStatus(bool status)
    {
        if (status)
            return;
        rankupPanelCanvas.Object.SetActive(false);
        resultPanelCanvas.Object.SetActive(false);
        missionPanelCanvas.Object.SetActive(false);
    }
}
