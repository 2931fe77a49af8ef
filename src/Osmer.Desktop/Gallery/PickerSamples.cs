/*
 * Supplies the sample texts, Chinese or English, that fill the gallery's toggles, dropdowns, mark
 * menu and region menu. The language is fixed at construction, and every text is chosen by Say,
 * which Words, Group, Branch and Leaves all go through. Each property builds its value anew
 * whenever it is read.
 */
using Osmer.Viewer.Ui;

namespace Osmer.Desktop.Gallery;

/// <summary>What the controls of the gallery's last sheet offer, in one of the two languages.</summary>
internal sealed class PickerSamples(bool isEnglish)
{
    public string[] Layers => Words("浅层,中层,深层", "Superficial,Middle,Deep");

    public string[] Muscles => Words("股直肌,股外侧肌,股内侧肌,股中间肌,缝匠肌", "Rectus femoris,Vastus lateralis,Vastus medialis,Vastus intermedius,Sartorius");

    public MultiStyleList Marks => new()
    {
        multiStyleLists =
        [
            Group("前面", "Front", Words("股骨头,股骨颈,大转子,转子间线,股骨体,收肌结节,髌面",
                "Head,Neck,Greater trochanter,Intertrochanteric line,Shaft,Adductor tubercle,Patellar surface")),
            Group("后面", "Back", Words("小转子,粗线,髁间窝", "Lesser trochanter,Linea aspera,Intercondylar fossa")),
        ],
    };

    /// <summary>
    /// The root has an empty name and only holds the four regions. Depth varies on purpose of the
    /// data: Trunk leads straight to Chest, while Upper limb mixes three leaves with a branch,
    /// Hand, that opens a further level.
    /// </summary>
    public ProgressiveListData Regions => new()
    {
        PanelTitle = Say("按部位查找", "Find by region"),
        CrumbNavigationPrefix = Say("已选", "Chosen"),
        ProgressiveListItem = Branch("", "", [
            Branch("头颈", "Head and neck", Leaves("颅部,面部,颈部", "Skull,Face,Neck")),
            Branch("躯干", "Trunk", Leaves("胸部,腹部,背部", "Chest,Abdomen,Back")),
            Branch("上肢", "Upper limb", [.. Leaves("肩,臂,前臂", "Shoulder,Arm,Forearm"), Branch("手", "Hand", Leaves("手掌,手背,手指", "Palm,Back of the hand,Fingers"))]),
            Branch("下肢", "Lower limb", Leaves("髋,大腿,膝,小腿,足", "Hip,Thigh,Knee,Leg,Foot")),
        ]),
    };

    public string Say(string chinese, string english) => isEnglish ? english : chinese;

    /// <summary>
    /// Cuts at each comma without trimming, so no entry can contain a comma, and a space after one
    /// would stay in the name: "Skull,Face,Neck" gives three entries. Nothing checks that both
    /// languages list the same things in the same order.
    /// </summary>
    private string[] Words(string chinese, string english) => Say(chinese, english).Split(',');

    private MultiStyleListSecondaryData Group(string chinese, string english, string[] entries) =>
        new() { ch_name = Say(chinese, english), children = [.. entries.Select(entry => new MultiStyleListSecondaryData { ch_name = entry })] };

    private ProgressiveListItem Branch(string chinese, string english, List<ProgressiveListItem> children) => new() { Name = Say(chinese, english), Children = children };

    private List<ProgressiveListItem> Leaves(string chinese, string english) => [.. Words(chinese, english).Select(name => new ProgressiveListItem { Name = name })];
}
