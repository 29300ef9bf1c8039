import { component, dialog, glory, group, nothing, put, title } from '../../kit.ts';

export const winAddExtraRedProgCommon = component('winAddExtraRedProgCommon', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    frame: dialog('红包进度', { top: 200, height: 820, width: 680 }),
    prize: glory('packets', { y: 440, size: 220 }),
    line: title('红包越攒越多，攒满就能提现', { y: 592, size: 30 }),
    extraRed: put('extraRed', { top: 636 }),
    btn_sure: put('btn_sure', '继续加油', { y: 924 }),
    g_All: group(),
  },
});
