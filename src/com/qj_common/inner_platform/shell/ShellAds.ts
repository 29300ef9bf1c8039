import type { AdRequest } from '../../inner_rule/adRequest.ts';
import { parseRecord } from '../../inner_utils/json.ts';
import { trace } from '../../inner_utils/trace.ts';
import type { Framework } from '../../qj_common.ts';
import type { AdExchange, AdKind, AdProtocols } from './AdProtocol.ts';
import { ShellAd } from './ShellAd.ts';
import type { ShellBridge } from './ShellBridge.ts';

/** Sends ad requests to the native app around the game (the shell), and handles its replies. */
export class ShellAds {
  private readonly _bannerShowingObj = new Set<string | undefined>();

  constructor(
    private readonly _common: Framework,
    private readonly _bridge: ShellBridge,
    private readonly _protocols: AdProtocols,
    private readonly _logTag: string,
  ) {}

  load(kind: AdKind, request: AdRequest): void {
    if (!this._bridge.isConnected) return;
    const protocol = this._protocols[kind];
    this._send(protocol.load, new ShellAd(this._common, request, protocol, this._bannerShowingObj), 'fail');
  }

  show(kind: AdKind, request: AdRequest): void {
    if (!this._bridge.isConnected) return;
    const protocol = this._protocols[kind];
    const ad = new ShellAd(this._common, request, protocol, this._bannerShowingObj);
    // Listen to replies about loading, too, because the shell may have to load the ad before it can show it.
    if (protocol.load.stateHandlers) this._listen(protocol.load, ad);
    this._send(protocol.show, ad, 'error');
  }

  isBannerShowing({ code }: AdRequest): boolean {
    return this._bannerShowingObj.has(code);
  }

  /** Without a `request`, hides all banners. */
  hideBanner(request?: AdRequest): void {
    this._bridge.send('qj_jsbridge_closebannerad', adIdMessage(request));
    if (request) this._bannerShowingObj.delete(request.code);
    else this._bannerShowingObj.clear();
  }

  /** Without a `request`, hides all express ads. */
  hideExpress(request?: AdRequest): void {
    this._bridge.send('qj_jsbridge_closeexpressad', adIdMessage(request));
  }

  /** If the shell throws, the game reacts as it does when the shell replies `failure`. */
  private _send(exchange: AdExchange, ad: ShellAd, failure: 'fail' | 'error'): void {
    this._listen(exchange, ad);
    const message = { ...adIdMessage(ad.request), ...exchange.createMessage?.(ad.request) };
    this._bridge.send(exchange.callName, message, () => exchange.stateHandlers?.[failure]?.(ad));
    exchange.onSent?.(ad);
  }

  private _listen(
    { callbackPrefix, stateHandlers = {}, commandHandlers = {} }: AdExchange,
    ad: ShellAd,
  ): void {
    const name = callbackPrefix + ad.request.code;
    this._bridge.on(name, text => {
      trace(this._logTag, '::', name, '->', text);
      if (Object.hasOwn(stateHandlers, text)) return stateHandlers[text](ad);
      const { cmd, code = '', pfcode = '' } = parseRecord(text) ?? {};
      if (typeof cmd !== 'string' || !Object.hasOwn(commandHandlers, cmd)) return;
      commandHandlers[cmd](ad, { code: String(code), pfcode: String(pfcode) });
    });
  }
}

function adIdMessage(request?: AdRequest): object {
  return { id: request?.code, channel: request?.channel };
}
