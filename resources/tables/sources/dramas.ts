import { Table } from '../Table.ts';

/**
 * A chat in which the companion speaks first, and then both take turns. The lines mention no names, because the chat can be
 * with any companion.
 */
const chat = (...lines: string[]) => lines.map((des, index) => ({ id: index + 1, des, pos: index % 2 }));

export const WifeDrama = new Table('WifeDrama', row => [
  row({
    id: 1,
    dialog: chat(
      '道友，你打坐时睡着了吧？',
      '胡说，我那是神游太虚。',
      '神游太虚也会打呼噜吗？',
      '……此事不要外传。',
      '好吧，送你点提神的。',
    ),
    gold_des: '来颗醒神果',
    red_des: '来杯提神茶',
    gold: 0.5,
  }),
  row({
    id: 2,
    dialog: chat(
      '后山的老松下好像埋着东西。',
      '你怎么知道的？',
      '昨夜那里一直在发光。',
      '走，带上锄头去看看。',
      '挖到了！两个匣子，先开哪个？',
    ),
    gold_des: '开那个玉匣子',
    red_des: '开那个红匣子',
    gold: 0.8,
  }),
  row({
    id: 3,
    dialog: chat(
      '不好了，丹炉冒黑烟了！',
      '我不是让你看着火吗？',
      '我看着呢，看着它烧糊的。',
      '唉，瞧瞧还剩下些什么。',
    ),
    gold_des: '扒一扒炉灰',
    red_des: '揭开炉盖看看',
    gold: 0.5,
  }),
  row({
    id: 4,
    dialog: chat(
      '山下今日有庙会，好热闹。',
      '修行之人，当清心寡欲。',
      '听说有刚出锅的桂花糕。',
      '……红尘炼心，也是修行。',
      '那我们先去哪儿？',
    ),
    gold_des: '去摊子上淘宝贝',
    red_des: '去猜灯谜赢彩头',
    gold: 0.6,
  }),
  row({
    id: 5,
    dialog: chat(
      '有只仙鹤落在院里不肯走。',
      '它的翅膀好像受伤了。',
      '我已经替它包扎好啦。',
      '咦，它衔来了什么？',
    ),
    gold_des: '看看它的爪下',
    red_des: '接过它嘴里的东西',
    gold: 0.6,
  }),
  row({
    id: 6,
    dialog: chat(
      '你说，成仙以后做什么呢？',
      '大概还是喝茶、看云。',
      '那和现在有什么不同？',
      '有你们在，便没什么不同。',
      '算你会说话，这个送你。',
    ),
    gold_des: '那我就收下了',
    red_des: '让我猜猜是什么',
    gold: 1,
  }),
  row({
    id: 7,
    dialog: chat(
      '陪我下一盘棋吧。',
      '好，输了可不许悔棋。',
      '等等，刚才那步不算！',
      '这已经是第七回了。',
      '好啦，我认输，彩头你挑。',
    ),
    gold_des: '要你的棋子',
    red_des: '要棋盘下压着的',
    gold: 0.6,
  }),
  row({
    id: 8,
    dialog: chat(
      '方才有位老伯来讨水喝。',
      '你可曾好好招待？',
      '当然，他喝完就化作青烟了。',
      '莫非是土地公公？',
      '桌上还留了东西呢！',
    ),
    gold_des: '掂掂那个布袋',
    red_des: '拆开那封红帖',
    gold: 0.8,
  }),
  row({
    id: 9,
    dialog: chat(
      '打雷了，是谁在渡劫吗？',
      '只是要下雨了。',
      '糟了，晒的灵草还没收！',
      '别慌，我御剑去收。',
      '多亏有你，想要什么谢礼？',
    ),
    gold_des: '分我一些灵草',
    red_des: '随你心意就好',
    gold: 0.5,
  }),
  row({
    id: 10,
    dialog: chat(
      '今天是什么日子，还记得吗？',
      '是……宗门发俸禄的日子？',
      '是我们相识的日子！',
      '逗你的，礼物早备好了。',
      '巧了，我也给你备了两份。',
    ),
    gold_des: '先拆大的那个',
    red_des: '先拆红的那个',
    gold: 1,
  }),
]);
