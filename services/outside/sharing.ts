import type { Actions } from '../action.ts';
import { Answer, SERVICES_ROOT } from '../http.ts';

const SHARE_TEXTS = [
  ['我正在山里修仙，来陪我一起吧', '挂着就能攒仙玉，点开就能玩'],
  ['山里风景不错，就差你这位道友了', '一起打坐，一起飞升'],
  ['修仙路上缺个伴，第一个就想到了你', '来看看我修到哪一步了'],
];

export const shareTextActions: Actions = {
  'ad/*/share.json': () =>
    SHARE_TEXTS.map(([text, content], index) => ({
      id: index + 1,
      text,
      content,
      image: `${SERVICES_ROOT}cdn/ad/images/share.png`,
      table: 10,
    })),
};

/** Redirects a shared link to the game, and passes the link's query on. */
export const landingActions: Actions = {
  'test/index': ({ search }) => Answer.redirect(`/${search}`),
};
