import settings from '#settings';

const { server, iconUrl, gameName } = settings.framework.complaint;

/** Whom a complaint is about. The page overwrites what its caller names. */
export class qj_complain_config {
  static readonly GetGameInfo_URL = `${server}/complaint/game?gameid=`;
  static readonly SUBMIT_URL = `${server}/complaint/save`;
  static Iconurl = iconUrl;
  static GameName = gameName;
  static GameId: number | string = 0;
}
