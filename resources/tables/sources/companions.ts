/*
 * Fills the tables of the companions, of their sets and of the videos that further companions
 * cost. The rows name a companion by skin, and `ids` turns the skin into the number that the
 * tables store. A skin that isn't in `COMPANIONS` would become 0, which the schema `companion` in
 * schemas.ts refuses. `Wife` has to be built before `Wifeob`, which counts its rows to cut the
 * list of prices. So a new companion needs a name at the end of `COMPANIONS` in names.ts, a
 * drawing in resources/figures/companions.ts, a row in `Wife` and a further price.
 */
import { COMPANIONS, type Skin } from '../names.ts';
import { Table } from '../Table.ts';
import { type Award, coins, RED_PACKET } from './awards.ts';

/**
 * These codes go into the column `add` of both `Wife` and `WifeMatch`. The schema `work` accepts
 * just 1 to 3.
 */
const PATROL = 1;
const FELLING = 2;
const FISHING = 3;

/**
 * Returns the ids of companions. An id is a place in `COMPANIONS`. Save records contain these ids, so add new companions only
 * at the end.
 */
export const ids = (...skins: Skin[]) => skins.map(skin => Object.keys(COMPANIONS).indexOf(skin) + 1);

/**
 * Returns the part of a `Wife` row that follows from the skin and the work. `ids` returns a list
 * even for one skin, hence the `[0]`. The first skin in `COMPANIONS` has the index 0 and gets the
 * id 1. `percent` is a whole number such as 30, not 0.3, because the schema of `pro` refuses
 * fractions. The skin itself stays in the row because the paths of the figure's files are made
 * from it: `pusa` leads to `res/ani/wife/pusa.sk` and `res/ani/wife/pusa.png`.
 */
const companion = (skin: Skin, work: number, percent: number) => ({
  id: ids(skin)[0],
  name: COMPANIONS[skin],
  skin,
  add: work,
  pro: percent,
});

/**
 * Each row starts with the result of `companion` and adds the texts. The id comes from
 * `COMPANIONS` and not from the place of the row, so moving a row here doesn't change which
 * companion a save record means. Removing a row does have an effect elsewhere: the sets below may
 * still contain its id, and `afterFreePicks` would offer one companion fewer. `dialog` needs at
 * least one line, and none of the texts can be empty. The bonuses in `pro` now go from 10 to 35,
 * below those of the larger sets.
 */
export const Wife = new Table('Wife', row => [
  row({
    ...companion('pusa', PATROL, 30),
    dialog: ['施主，且把心静一静。', '柳枝一点，烦恼全消。'],
    intro: '南海落伽山的大士，手托净瓶，闻声救苦，哪里有难便在哪里现身。',
    LiteraryQuotation: '千处祈求千处应，苦海常作渡人舟。',
  }),
  row({
    ...companion('tang', PATROL, 15),
    dialog: ['贫僧自东土大唐而来。', '路再远，一步一步总能走到。'],
    intro: '立誓西行求法的高僧，手无缚鸡之力，却从未回过一次头。',
    LiteraryQuotation: '宁恋本乡一捻土，莫爱他乡万两金。',
  }),
  row({
    ...companion('bajie', FELLING, 15),
    dialog: ['道友，何时开饭呀？', '俺老猪就歇一小会儿。'],
    intro: '昔日的天蓬元帅，嘴馋又怕累，真干起活来一个顶十个。',
    LiteraryQuotation: '九齿钉耙开山路，一副肚肠装乾坤。',
  }),
  row({
    ...companion('wujing', FISHING, 15),
    dialog: ['行李交给我就好。', '道友说得对啊。'],
    intro: '曾是卷帘大将，久居流沙河。话不多，担子却从不离肩。',
    LiteraryQuotation: '八百流沙界，三千弱水深。',
  }),
  row({
    ...companion('LSJ', FISHING, 20),
    dialog: ['莫急莫急，日子还长着呢。', '来，尝尝老夫的寿桃。'],
    intro: '拄杖捧桃的老寿星，最爱在溪边垂钓，一坐便是一百年。',
    LiteraryQuotation: '福如东海长流水，寿比南山不老松。',
  }),
  row({
    ...companion('erlang', PATROL, 30),
    dialog: ['何方道友？报上名来。', '什么都瞒不过我这第三只眼。'],
    intro: '镇守灌江口的显圣真君，额生天眼，巡山时连一只飞虫也不放过。',
    LiteraryQuotation: '仪容清俊貌堂堂，两耳垂肩目有光。',
  }),
  row({
    ...companion('baixiangguai', FELLING, 20),
    dialog: ['站远些，我要甩鼻子了。', '这点木头，一卷就走。'],
    intro: '狮驼岭的二大王，长鼻一卷能拔起千年古木，性子却很憨厚。',
    LiteraryQuotation: '凤目金睛黄牙客，长鼻银毛力拔山。',
  }),
  row({
    ...companion('chang', FISHING, 25),
    dialog: ['今晚的月色真好。', '广寒宫许久没有客人了。'],
    intro: '独居广寒宫的仙子，舞袖一展清辉满地，最盼有人陪她说说话。',
    LiteraryQuotation: '嫦娥应悔偷灵药，碧海青天夜夜心。',
  }),
  row({
    ...companion('ZXXZ', PATROL, 25),
    dialog: ['你就是我要等的人吗？', '快看，天边的云是我染的。'],
    intro: '以晚霞为衣的仙子，敢爱敢恨，认定了的事谁也劝不回。',
    LiteraryQuotation: '落霞与孤鹜齐飞，秋水共长天一色。',
  }),
  row({
    ...companion('sunwukong', PATROL, 35),
    dialog: ['俺老孙来也！', '有妖怪？先吃俺一棒！'],
    intro: '花果山的美猴王，七十二般变化，一个筋斗便是十万八千里。',
    LiteraryQuotation: '灵根育孕源流出，心性修持大道生。',
  }),
  row({
    ...companion('taibaijinxing', FISHING, 20),
    dialog: ['老朽给道友报喜来了。', '有话好说，以和为贵。'],
    intro: '天庭里最好说话的老星君，拂尘一摆，再大的干戈也能化作玉帛。',
    LiteraryQuotation: '东有启明，西有长庚。',
  }),
  row({
    ...companion('baigujing', PATROL, 20),
    dialog: ['道友，用些斋饭再走吧。', '猜猜哪一个才是我？'],
    intro: '白虎岭上的夫人，最擅变化，如今只拿这本事逗人开心。',
    LiteraryQuotation: '汗流粉面花含露，尘拂峨眉柳带烟。',
  }),
  row({
    ...companion('huangfengguai', FELLING, 15),
    dialog: ['起风了，眯好眼睛！', '灯油的事就别再提了。'],
    intro: '灵山脚下得道的貂鼠，一口三昧神风，能把整片林子吹倒。',
    LiteraryQuotation: '冷冷飕飕天地变，无影无形黄沙旋。',
  }),
  row({
    ...companion('niumowang', FELLING, 30),
    dialog: ['来，陪老牛喝三碗茶！', '小声些，别让夫人听见。'],
    intro: '号称平天大圣，力大无穷，交游四海，天不怕地不怕，只怕夫人。',
    LiteraryQuotation: '四海有名称混世，西方大力号魔王。',
  }),
  row({
    ...companion('tiesan', FELLING, 25),
    dialog: ['借扇子？先说几句好听的。', '那头老牛又跑哪儿去了？'],
    intro: '翠云山芭蕉洞的主人，一扇熄火，二扇生风，三扇下雨。',
    LiteraryQuotation: '芭蕉一叶清风起，八百火山化雨来。',
  }),
  row({
    ...companion('julingshen', FELLING, 20),
    dialog: ['让一让，别踩着你！', '一斧下去，山也得开。'],
    intro: '天庭的先锋大将，身如山岳，嗓门如雷，劈柴从不用第二斧。',
    LiteraryQuotation: '巨灵咆哮擘两山，洪波喷箭射东海。',
  }),
  row({
    ...companion('hulidaxian', PATROL, 15),
    dialog: ['要风还是要雨，尽管开口。', '敢不敢与本仙比打坐？'],
    intro: '车迟国的大国师，会呼风唤雨，最爱与人比试，输了也不恼。',
    LiteraryQuotation: '云从龙，风从虎。',
  }),
  row({
    ...companion('zhizhujing', FISHING, 20),
    dialog: ['当心脚下，有丝。', '我织的网，鱼儿从没逃掉过。'],
    intro: '盘丝洞的巧手姑娘，吐丝能织云锦，也能织最结实的渔网。',
    LiteraryQuotation: '闺心坚似石，兰性喜如春。',
  }),
  row({
    ...companion('dapeng', PATROL, 25),
    dialog: ['抓稳了，这就起飞！', '九万里，不过扇一下翅膀。'],
    intro: '云程万里的金翅大鹏，目光如电，千山万壑一眼便看遍。',
    LiteraryQuotation: '大鹏一日同风起，扶摇直上九万里。',
  }),
  row({
    ...companion('yangli', FELLING, 10),
    dialog: ['咩……咳，贫道有礼了。', '这山里的草木，我一闻便知。'],
    intro: '车迟国的三国师，鼻子最灵，隔着三座山也闻得出好木料。',
    LiteraryQuotation: '只在此山中，云深不知处。',
  }),
  row({
    ...companion('pipajing', FISHING, 15),
    dialog: ['想听哪一支曲子？', '别碰我的尾巴，会疼的。'],
    intro: '毒敌山琵琶洞的主人，一曲弹罢，连鱼儿都浮上水面来听。',
    LiteraryQuotation: '嘈嘈切切错杂弹，大珠小珠落玉盘。',
  }),
  row({
    ...companion('yutu', FELLING, 10),
    dialog: ['你带胡萝卜了吗？', '今天的药已经捣好啦！'],
    intro: '月宫里捣药的小兔子，偷偷溜下凡间，见什么都觉得新鲜。',
    LiteraryQuotation: '白兔捣药秋复春，嫦娥孤栖与谁邻。',
  }),
  row({
    ...companion('King', FISHING, 25),
    dialog: ['道友，可愿多留几日？', '子母河的水，可不能乱喝。'],
    intro: '西梁女国的君主，端庄聪慧，把一国治理得路不拾遗。',
    LiteraryQuotation: '眉如翠羽肌如雪，一笑春风满西梁。',
  }),
  row({
    ...companion('qingshi', PATROL, 20),
    dialog: ['小的们，巡山去！', '我打个哈欠，你别害怕。'],
    intro: '狮驼岭的大大王，一声吼能震动三山，睡着了却像只大猫。',
    LiteraryQuotation: '声吼若雷惊百兽，眼光如电照千山。',
  }),
  row({
    ...companion('renshenwawa', FELLING, 10),
    dialog: ['嘻嘻，你抓不到我！', '我可已经九千岁啦。'],
    intro: '五庄观宝树上结的娃娃，遇土就钻，跟每一棵树都是好朋友。',
    LiteraryQuotation: '三千年花三千果，再三千年始得熟。',
  }),
  row({
    ...companion('tslj', FELLING, 30),
    dialog: ['炉火正好，莫要出声。', '我的金丹怎么又少了一颗？'],
    intro: '兜率宫的道祖，八卦炉终年不熄，对柴火的讲究无人能及。',
    LiteraryQuotation: '道生一，一生二，二生三，三生万物。',
  }),
  row({
    ...companion('tuotalitianwang', PATROL, 25),
    dialog: ['天兵听令，列阵！', '可曾见到我家三太子？'],
    intro: '统领十万天兵的元帅，玲珑宝塔从不离手，治军极严。',
    LiteraryQuotation: '手擎宝塔镇云汉，身披金甲守天门。',
  }),
  row({
    ...companion('xiaobailong', FISHING, 25),
    dialog: ['上来吧，我载你一程。', '水里的事，问我就对了。'],
    intro: '西海龙王的三太子，甘愿化作白马，默默走完万里长路。',
    LiteraryQuotation: '水不在深，有龙则灵。',
  }),
  row({
    ...companion('puti', FISHING, 35),
    dialog: ['你来了，为师等候多时。', '三更时分，记得从后门进来。'],
    intro: '灵台方寸山的隐世祖师，通晓万法，却从不许弟子提他的名字。',
    LiteraryQuotation: '大觉金仙没垢姿，西方妙相祖菩提。',
  }),
  row({
    ...companion('huangmeiguai', FISHING, 15),
    dialog: ['瞧瞧我这口袋里有什么？', '一袋下去，满池的鱼都是我的。'],
    intro: '敲磬的黄眉童儿，带着一只什么都装得下的口袋，爱摆大架子。',
    LiteraryQuotation: '布袋虽小藏天地，金铙一合锁乾坤。',
  }),
  row({
    ...companion('neza', PATROL, 25),
    dialog: ['来比比谁跑得快！', '三头六臂，干活也快三倍。'],
    intro: '脚踏风火轮的三太子，莲花化身，年纪最小，胆子最大。',
    LiteraryQuotation: '总角才遮囟，披毛未苫肩。',
  }),
  row({
    ...companion('xiannv', FISHING, 10),
    dialog: ['道友，往后请多关照。', '我摘了蟠桃，分你一个。'],
    intro: '瑶池边年纪最小的仙女，心灵手巧，最向往人间的烟火。',
    LiteraryQuotation: '纤云弄巧，飞星传恨，银汉迢迢暗度。',
  }),
]);

/**
 * Returns the columns for what a set brings. The award is spread, so `bonus(FISHING, 45,
 * coins(3_000_000))` becomes `{ add: 3, pro: 45, award: 3000000, awardType: 0 }`. The work belongs
 * to the set and needn't be the work of each member: `tslj` fells trees alone, but the set with
 * `puti` and `LSJ` gets its bonus for fishing. When you change a percentage, check the place of
 * the row too, because the rows go from 60 down to 15.
 */
const bonus = (work: number, percent: number, award: Award) => ({ add: work, pro: percent, ...award });

// Sets of companions who earn more together. If a crew completes several sets, only the first one counts, so the sets with
// larger bonuses come first.
export const WifeMatch = new Table('WifeMatch', row => [
  row({
    id: 1,
    name: '取经师徒',
    des: '师徒同心，再远的路也走得到头',
    wifes: ids('tang', 'sunwukong', 'bajie', 'wujing'),
    ...bonus(PATROL, 60, RED_PACKET),
  }),
  row({
    id: 2,
    name: '天庭神将',
    des: '天兵天将在此，谁敢来犯',
    wifes: ids('tuotalitianwang', 'neza', 'erlang', 'julingshen'),
    ...bonus(PATROL, 50, RED_PACKET),
  }),
  row({
    id: 3,
    name: '三界仙师',
    des: '三位老神仙，一坐一整天',
    wifes: ids('puti', 'tslj', 'LSJ'),
    ...bonus(FISHING, 45, coins(3_000_000)),
  }),
  row({
    id: 4,
    name: '狮驼三王',
    des: '八百里狮驼岭，兄弟三人说了算',
    wifes: ids('qingshi', 'baixiangguai', 'dapeng'),
    ...bonus(FELLING, 40, coins(2_000_000)),
  }),
  row({
    id: 5,
    name: '洞府佳人',
    des: '丝竹声里，愿者上钩',
    wifes: ids('baigujing', 'zhizhujing', 'pipajing'),
    ...bonus(FISHING, 40, RED_PACKET),
  }),
  row({
    id: 6,
    name: '火焰夫妻',
    des: '一个扇风，一个出力',
    wifes: ids('niumowang', 'tiesan'),
    ...bonus(FELLING, 30, coins(1_000_000)),
  }),
  row({
    id: 7,
    name: '此生有约',
    des: '踏着彩云，一同巡遍群山',
    wifes: ids('sunwukong', 'ZXXZ'),
    ...bonus(PATROL, 30, RED_PACKET),
  }),
  row({
    id: 8,
    name: '车迟国师',
    des: '斗法不行，伐木在行',
    wifes: ids('hulidaxian', 'yangli'),
    ...bonus(FELLING, 25, coins(800_000)),
  }),
  row({
    id: 9,
    name: '灵山旧客',
    des: '一阵黄风，一只口袋',
    wifes: ids('huangfengguai', 'huangmeiguai'),
    ...bonus(FELLING, 25, coins(800_000)),
  }),
  row({
    id: 10,
    name: '甘露回春',
    des: '净瓶一滴水，枯木又逢春',
    wifes: ids('pusa', 'renshenwawa'),
    ...bonus(FELLING, 25, coins(1_500_000)),
  }),
  row({
    id: 11,
    name: '女儿情长',
    des: '子母河畔，此情可待',
    wifes: ids('tang', 'King'),
    ...bonus(FISHING, 25, RED_PACKET),
  }),
  row({
    id: 12,
    name: '金星说情',
    des: '当年一句好话，救下一条白龙',
    wifes: ids('taibaijinxing', 'xiaobailong'),
    ...bonus(FISHING, 20, coins(600_000)),
  }),
  row({
    id: 13,
    name: '广寒清辉',
    des: '桂树底下，主仆相依',
    wifes: ids('chang', 'yutu'),
    ...bonus(FELLING, 20, coins(500_000)),
  }),
  row({
    id: 14,
    name: '瑶池玩伴',
    des: '一同溜下凡间的好姐妹',
    wifes: ids('xiannv', 'yutu'),
    ...bonus(FISHING, 15, coins(60_000)),
  }),
]);

/** How many videos each further companion costs after the free ones. */
const VIDEOS_FOR_COMPANION = [
  2, 3, 3, 4, 4, 5, 5, 6, 6, 7, 7, 8, 8, 9, 9, 10, 10, 10, 12, 12, 12, 15, 15, 15,
];

/**
 * Makes the row for a player who has `friend` companions after the free picks. The list of prices
 * is cut to the number of companions still left. With 32 rows in `Wife`, a player with 8
 * companions can get 24 more and needs all 24 prices, from 2 to 15 videos. A player with 16 gets
 * the first 16 prices, and the last of them is 10. `slice` doesn't complain when the list is too
 * short: with 33 companions, the row for 8 would need 25 prices but still get 24. So add a price
 * with each new companion.
 */
const afterFreePicks = (friend: number) => ({
  friend,
  video: VIDEOS_FOR_COMPANION.slice(0, Wife.rows.length - friend),
  fishing: 0,
  felling: 0,
  patroling: 0,
});

// The player has picked 8 to 16 companions when the free picks are over, because each of the eight picks brings one or two. So
// there is a row for each of these numbers.
export const Wifeob = new Table('Wifeob', row =>
  [8, 9, 10, 11, 12, 13, 14, 15, 16].map(friend => row(afterFreePicks(friend))),
);
