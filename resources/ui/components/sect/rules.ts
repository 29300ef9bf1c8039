import { rulesPage } from '../common/rulesPage.ts';

export const winSectRule = rulesPage(
  'winSectRule',
  '宗门规则',
  [
    ['拜入山门', '六大宗门分属山、海两盟，任选其一加入。入门之后，只有一次退出的机会。', 'sect-hall-5'],
    [
      '拜访与掠夺',
      '拜访同盟可得红包，掠夺另一盟的宗门可得仙玉。每日首次各免费，之后需观看视频。',
      'icon-crossed-swords',
    ],
    ['贡献与晋升', '每次拜访或掠夺记1点贡献。贡献攒够即可晋升，每次晋升都有现金大奖。', 'icon-crown'],
    ['每日俸禄', '每天可到洞府领一次俸禄，职位越高越丰厚。', 'coins-2'],
    [
      '有来有往',
      '别人也会登门，或是来掠夺，每次最多抢走5%的仙玉。翻翻消息，该回访的回访，该复仇的复仇。',
      'icon-teapot',
    ],
  ],
  { extraRed: true },
);
