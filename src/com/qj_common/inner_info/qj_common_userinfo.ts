/** The player's profile as the host reports it. Unknown keys are kept unchanged. */
export interface qj_common_userinfo {
  nickName?: string;
  avatarUrl?: string;
  gender?: number;
  openid?: string;
  unionid?: string;
  [key: string]: unknown;
}
