/** Codes for the ways to log in, and for the apps to share to. */
export const qj_common_def_platformtype = {
  /** Sharing from the messenger's own menu. */
  PF_XYX: 'xyx',
  /** Login as a visitor, without an account of another app. */
  PF_TOVIK: 'tovik',
  PF_WX: 'wx',
  PF_QQ: 'qq',
  PF_PYQ: 'pyq',
  PF_QQKJ: 'qqkj',
  PF_TT: 'tt',
  PF_KS: 'ks',
} as const;

export type PlatformType = (typeof qj_common_def_platformtype)[keyof typeof qj_common_def_platformtype];
