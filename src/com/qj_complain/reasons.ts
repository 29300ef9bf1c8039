/**
 * Defines the tree of complaint reasons. A reason without `sub` is a final choice, so the helper
 * leaves `sub` out instead of storing an empty list.
 */
export interface Reason {
  txt: string;
  sub?: readonly Reason[];
}

const reason = (txt: string, ...sub: string[]): Reason =>
  sub.length ? { txt, sub: sub.map(name => reason(name)) } : { txt };

export const ItemData: readonly Reason[] = [
  reason('充值', '充值失败', '充值未到账', '购买道具未到账', '恶意扣费'),
  reason('账号异常', '恶意封号', '登录失败'),
  reason('欺诈赌博'),
  reason('恶意营销'),
  reason('色情'),
  reason('诱导', '诱导分享', '诱导关注', '诱导下载'),
  reason('骚扰'),
  reason('违法犯罪'),
  reason('侵权 (冒名、诽谤、抄袭)'),
  reason('隐私信息收集'),
  reason('其他'),
];
