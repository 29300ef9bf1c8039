/** The keys under which the game stores data on the device. */
export const DataDef = {
  GAMEDATA: 'GAMEDATA_KWB',
  /** The openid of the player whose save record is stored under `GAMEDATA`. */
  GAMEDATA_OWNER: 'GAMEDATA_KWB_OWNER',
  /** The last stored text that couldn't be read as a save record. */
  GAMEDATA_BAD: 'GAMEDATA_KWB_BAD',
  HAGGLE_GET_NUM: 'HAGGLE_GET_NUM',
  HAGGLE_TOURIST_HAGGLE_INVITE_DATA: 'HAGGLE_TOURIST_HAGGLE_INVITE_DATA',
  LOGIN_COUNT_TODAY: 'LOGIN_COUNT_TODAY',
  SaveVersion: 'SaveVersion',
  TODAYOPENGIFTCNT: 'TODAYOPENGIFTCNT',
  CLOUDSTORAGE_MAXLEVEL: 'CLOUDSTORAGE_MAXLEVEL',
  REDPOINTDATA: 'redPointData',
  WITHDRAW_CHANNEL: 'WITHDRAW_CHANNEL',
  PHONECODETIME: 'PHONECODETIME',
} as const;
