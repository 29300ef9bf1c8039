/** The logged-in user as the host reports him; keys that nobody here reads are kept unchanged. */
export interface qj_common_userinfo {
  nickName?: string;
  avatarUrl?: string;
  gender?: number;
  openid?: string;
  unionid?: string;
  [key: string]: unknown;
}
