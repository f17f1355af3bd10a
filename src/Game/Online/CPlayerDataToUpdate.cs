using System.Text.Json.Serialization;

namespace Vostrel.Game;

/// <summary>Everything that a profile holds beyond its numbers, under short names since it travels with every save.</summary>
public sealed class CPlayerDataToUpdate
{
    /// <summary>Fastest kill.</summary>
    public float kt;

    // Owned guns and the equipped one.
    public int g1;
    public int g2;
    public int g3;
    public int g4;
    public int g5;
    public int cg;

    // Finished upgrades of each gun, by part; then of the armour, by piece.
    public int[] ga1 = new int[5];
    public int[] ga2 = new int[5];
    public int[] ga3 = new int[5];
    public int[] ga4 = new int[5];
    public int[] ga5 = new int[5];
    public int[] a = new int[3];

    // The upgrade that is being worked on, and since when.
    public int ou;
    public string ot = "";

    /// <summary>1 while <see cref="ou"/> runs: by itself, 0 is the first upgrade as well as none.</summary>
    public int oo;

    /// <summary>Upgrades that are ready and not taken yet; null in older records.</summary>
    public int[]? ur;

    // Stances.
    public int ss;
    public int sc;
    public int sp;

    // Matches that wear each gun's scope and steadiness.
    public int[] fss = new int[5];
    public int[] sss = new int[5];

    // Achievements of one, two and three stars: done, and counted so far.
    public int[] od = [];
    public int[] oc = [];
    public int[] td = [];
    public int[] tc = [];
    public int[] thd = [];
    public int[] thc = [];
    public int ac;
    public int occ;
    public int tcc;
    public int thcc;

    // Tutorials.
    public int rt;
    public int ut;
    public int t;
    public int wt;
    public int st;
    public int sut;

    public int wc;
    public int dc;
    public int et;

    /// <summary>Number of the last league medal shown; 0 is none.</summary>
    public int pr;
    public int cls;

    // Earnings.
    public int tco;
    public int tch;

    // The Glory mode: kills, head shots, matches, most kills.
    public int gtk;
    public int gth;
    public int gtm;
    public int ghk;

    /// <summary>Missions unlocked.</summary>
    public int mlu;

    /// <summary>Whatever else is stored about the player, by key; null in older records.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public Dictionary<string, object>? x;

    /// <summary>When this was written.</summary>
    public string tr = "";

    /// <summary>The <see cref="SaveVersionVector"/> that has led to this; empty in older records.</summary>
    public string by = "";
}
