export const ActiveType = { GET_USER_INFO: 1, START_GAME: 2 } as const;

export const ActiveValue = { UNKNOWN: 0, ACTIVE: 1, INACTIVE: 2 } as const;

/** Steps of the login, for reports: the host's login (WX) comes first, then the login of our own service (PT). */
export const NewUserLogEnum = {
  ACTION_WX_LOGIN_BEGIN: 1,
  ACTION_WX_LOGIN_END: 2,
  ACTION_PT_LOGIN_BEGIN: 3,
  ACTION_PT_LOGIN_END: 4,
} as const;

export const NewUserLogStatusEnum = { STATUS_REPORT_SUCCESS: '1', STATUS_REPORT_FAILS: '0' } as const;
