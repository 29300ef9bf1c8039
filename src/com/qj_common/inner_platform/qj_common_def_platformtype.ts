/** Login types and share targets. */
export const qj_common_def_platformtype = {
  /** A share from the messenger host's own menu. */
  PF_XYX: 'xyx',
  /** The visitor login, through the SDK alone. */
  PF_TOVIK: 'tovik',
  PF_WX: 'wx',
  PF_QQ: 'qq',
  PF_PYQ: 'pyq',
  PF_QQKJ: 'qqkj',
  PF_TT: 'tt',
  PF_KS: 'ks',
} as const;

export type PlatformType = (typeof qj_common_def_platformtype)[keyof typeof qj_common_def_platformtype];
