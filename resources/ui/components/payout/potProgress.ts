import { BUTTON_Y, component, detail, glory, group, nothing, prizeDialog, put, word } from '../../kit.ts';

export const winAddExtraRedProgCommon = component('winAddExtraRedProgCommon', {
  move: 1 / 3,
  children: {
    bg_black: nothing(),
    ...prizeDialog('红包进度', glory('packets', { y: 410, size: 250 })),
    line: word('红包越攒越多', { y: 580, size: 42 }),
    hint: detail('攒满就能直接提现到微信', { y: 638, size: 24 }),
    btn_sure: put('btn_sure', '继续加油', { y: BUTTON_Y }),
    extraRed: put('extraRed', { top: 848 }),
    g_All: group(),
  },
});
