import { tovik } from '../../../../libs/other/tovik/index.ts';
import type { AdRequest } from '../../inner_rule/adRequest.ts';
import { qj_common_def_report as id } from '../../inner_tovik/qj_common_def_report.ts';
import type { AdCommandHandler, AdProtocol, AdProtocols } from './AdProtocol.ts';
import { EndingSuffix, type ShellAd } from './ShellAd.ts';

const banner: AdProtocol = {
  kindCode: '2',
  counterKey: 'qj_localdef_bannercntpreday',
  load: {
    callName: 'qj_jsbridge_loadbannerad',
    callbackPrefix: 'qj_jsbridge_loadbannerback_',
    onSent: ad => ad.report(id.REPORT_BANNERAD_LOAD_START),
    stateHandlers: {
      success: ad => onLoaded(ad, id.REPORT_BANNERAD_LOAD_SUCCESS),
      fail: ad => onLoadFailed(ad, id.REPORT_BANNERAD_LOAD_ERROR),
    },
    commandHandlers: { reporterrorcode: reportErrorCode(id.REPORT_BANNERAD_ERRORCODE) },
  },
  show: {
    callName: 'qj_jsbridge_showbannerad',
    callbackPrefix: 'qj_jsbridge_showbannerback_',
    createMessage: request => ({ channel: `${request.channel}_back`, ...positionMessage(request) }),
    onSent: ad => reportRequested(ad, id.REPORT_BANNERAD),
    stateHandlers: {
      start(ad) {
        ad.markShowing();
        ad.report(id.REPORT_BANNERAD_EXPOSURE);
        ad.countShow();
      },
      click(ad) {
        ad.runCallback('click');
        ad.report(id.REPORT_BANNERAD_CLICK);
      },
      error(ad) {
        ad.runCallback('error');
        ad.report(id.REPORT_BANNERAD_ERROR);
      },
    },
    commandHandlers: { reporterrorcode: reportErrorCode(id.REPORT_BANNERAD_ERRORCODE) },
  },
};

const interstitial: AdProtocol = {
  kindCode: '1',
  counterKey: 'qj_localdef_interstitialcntpreday',
  load: {
    callName: 'qj_jsbridge_loadinterstitialad',
    callbackPrefix: 'qj_jsbridge_loadinterstitialback_',
    onSent: ad => ad.report(id.REPORT_INTERSAD_LOAD_START),
    stateHandlers: {
      start: ad => ad.reportLoadStep(id.REPORT_AD_LOADSTART),
      success(ad) {
        onLoaded(ad, id.REPORT_INTERSAD_LOAD_SUCCESS);
        ad.reportLoadStep(id.REPORT_AD_LOADSUCCESS);
      },
      fail: ad => onLoadFailed(ad, id.REPORT_INTERSAD_LOAD_ERROR),
    },
    commandHandlers: { reporterrorcode: reportErrorCode(id.REPORT_INTERSAD_ERRORCODE) },
  },
  show: {
    callName: 'qj_jsbridge_showinterstitialad',
    callbackPrefix: 'qj_jsbridge_showinterstitialback_',
    createMessage: ({ more = 0 }) => ({ more }),
    onSent: ad => reportRequested(ad, id.REPORT_INTERSAD_START),
    stateHandlers: {
      start(ad) {
        ad.runCallback('start');
        reportShown(ad, id.REPORT_INTERSAD_EXPOSURE);
        ad.reportPlayStep(id.REPORT_AD_PLAYSTART);
        ad.countShow();
      },
      click(ad) {
        reportInterstitialClick(ad);
        ad.report(id.EVENT_INTERSTITIAL_CLICK, ad.request.code, ad.showNumberAndSerial);
      },
      end(ad) {
        ad.runCallback('end');
        reportEndedNormally(ad, id.REPORT_INTERSAD_END);
      },
      error: ad => onFailed(ad, id.REPORT_INTERSAD_ERROR),
    },
    commandHandlers: {
      reportstart: reportWithShowNumber(id.EVENT_INTERSTITIAL_START),
      reporterrorcode: reportErrorCode(id.REPORT_INTERSAD_ERRORCODE),
    },
  },
};

const rewardedVideo: AdProtocol = {
  kindCode: '0',
  counterKey: 'qj_localdef_videocntpreday',
  load: {
    callName: 'qj_jsbridge_loadrewardvideoad',
    callbackPrefix: 'qj_jsbridge_loadrewardvideoback_',
    stateHandlers: {
      start(ad) {
        ad.report(id.REPORT_VIDEOAD_LOAD_START);
        ad.reportLoadStep(id.REPORT_AD_LOADSTART);
      },
      success(ad) {
        onLoaded(ad, id.REPORT_VIDEOAD_LOAD_SUCCESS);
        ad.reportLoadStep(id.REPORT_AD_LOADSUCCESS);
      },
      fail: ad => onLoadFailed(ad, id.REPORT_VIDEOAD_LOAD_ERROR),
      error: ad => onLoadFailed(ad, id.REPORT_VIDEOAD_LOAD_ERROR),
    },
    commandHandlers: { reporterrorcode: reportErrorCode(id.REPORT_VIDEOAD_ERRORCODE) },
  },
  show: {
    callName: 'qj_jsbridge_showrewardvideo',
    callbackPrefix: 'qj_jsbridge_showrewardvideoback_',
    createMessage: waitMessage,
    onSent(ad) {
      reportRequested(ad, id.REPORT_VIDEOAD_START);
      ad.report(id.EVENT_VIDEO_TOSTART, ad.placement, ad.serial);
    },
    stateHandlers: {
      start(ad) {
        ad.runCallback('start');
        reportShown(ad, id.REPORT_VIDEOAD_EXPOSURE);
        ad.reportPlayStep(id.REPORT_AD_PLAYSTART);
      },
      click(ad) {
        ad.wasClicked = true;
        ad.runCallback('click');
        ad.reportPlayStep(id.REPORT_AD_PLAYCLICK);
      },
      end(ad) {
        ad.runCallback('end');
        ad.reportPlayStep(id.REPORT_AD_PLAYEND, EndingSuffix.normal);
      },
      reward(ad) {
        ad.runCallback('success');
        tovik.Report.reportVideoTimeEvent(ad.wasClicked);
        ad.report(id.REPORT_VIDEOAD_REWARD);
        const videosToday = ad.countShow();
        if (videosToday === 10) ad.reportPlayStep(id.EVENT_VIDEO_END_DAY10);
        if (videosToday === 20) ad.reportPlayStep(id.EVENT_VIDEO_END_DAY20);
      },
      skip(ad) {
        ad.runCallback('skip');
        ad.report(id.REPORT_VIDEOAD_SKIP);
        ad.reportPlayStep(id.REPORT_AD_PLAYEND, EndingSuffix.skipped);
      },
      close: ad => ad.runCallback('close'),
      error: ad => onFailed(ad, id.REPORT_VIDEOAD_ERROR),
      loading: failUnlessMayWait,
    },
    commandHandlers: {
      reportstart: reportWithShowNumber(id.EVENT_VIDEO_START),
      reportreward: (ad, { code }) =>
        ad.report(id.EVENT_VIDEO_END, code, `${ad.showNumberAndSerial}_${Number(ad.wasClicked)}`),
      reporterrorcode: reportErrorCode(id.REPORT_VIDEOAD_ERRORCODE),
    },
  },
};

const fullScreenVideo: AdProtocol = {
  counterKey: 'qj_localdef_fullcntpreday',
  load: {
    callName: 'qj_jsbridge_loadfullscreenvideo',
    callbackPrefix: 'qj_jsbridge_loadfullscreenvideoback_',
    stateHandlers: {
      start: ad => ad.report(id.REPORT_FULLVIDEOAD_LOAD_START),
      success: ad => onLoaded(ad, id.REPORT_FULLVIDEOAD_LOAD_SUCCESS),
      fail: ad => onLoadFailed(ad, id.REPORT_FULLVIDEOAD_LOAD_ERROR),
    },
    commandHandlers: { reporterrorcode: reportErrorCode(id.REPORT_FULLVIDEOAD_ERRORCODE) },
  },
  show: {
    callName: 'qj_jsbridge_showfullscreenvideo',
    callbackPrefix: 'qj_jsbridge_showfullscreenvideoback_',
    createMessage: waitMessage,
    onSent: ad => ad.report(id.REPORT_FULLVIDEOAD_START),
    stateHandlers: {
      start(ad) {
        ad.runCallback('start');
        ad.report(id.REPORT_FULLVIDEOAD_EXPOSURE);
        ad.countShow();
      },
      click(ad) {
        ad.runCallback('click');
        ad.report(id.EVENT_FULL_CLICK, ad.request.code, ad.showNumberAndSerial);
      },
      end: ad => ad.runCallback('end'),
      reward(ad) {
        ad.runCallback('success');
        ad.report(id.REPORT_FULLVIDEOAD_REWARD);
      },
      skip(ad) {
        ad.runCallback('skip');
        ad.report(id.REPORT_FULLVIDEOAD_SKIP);
      },
      close: ad => ad.runCallback('close'),
      error(ad) {
        ad.runCallback('error');
        ad.report(id.REPORT_FULLVIDEOAD_ERROR);
      },
      loading: failUnlessMayWait,
    },
    commandHandlers: {
      reportstart: reportWithShowNumber(id.EVENT_FULL_START),
      reporterrorcode: reportErrorCode(id.REPORT_FULLVIDEOAD_ERRORCODE),
    },
  },
};

const express: AdProtocol = {
  kindCode: '2',
  counterKey: 'qj_localdef_expresscntpreday',
  load: {
    callName: 'qj_jsbridge_loadexpressad',
    callbackPrefix: 'qj_jsbridge_loadexpressback_',
    onSent: ad => ad.report(id.REPORT_EXPRESSAD_LOAD_START),
    stateHandlers: {
      start: ad => ad.reportLoadStep(id.REPORT_AD_LOADSTART),
      success(ad) {
        onLoaded(ad, id.REPORT_EXPRESSAD_LOAD_SUCCESS);
        ad.reportLoadStep(id.REPORT_AD_LOADSUCCESS);
      },
      fail: ad => onLoadFailed(ad, id.REPORT_EXPRESSAD_LOAD_ERROR),
    },
    commandHandlers: { reporterrorcode: reportErrorCode(id.REPORT_EXPRESSAD_ERRORCODE) },
  },
  show: {
    callName: 'qj_jsbridge_showexpressad',
    callbackPrefix: 'qj_jsbridge_showexpressback_',
    createMessage: positionMessage,
    onSent: ad => reportRequested(ad, id.REPORT_EXPRESSAD),
    stateHandlers: {
      start(ad) {
        reportShown(ad, id.REPORT_EXPRESSAD_EXPOSURE);
        // The log service expects "_1" for the start of an express ad, although "_1" means an error elsewhere.
        ad.reportPlayStep(id.REPORT_AD_PLAYSTART, '_1');
        ad.countShow();
      },
      click(ad) {
        ad.runCallback('click');
        ad.report(id.REPORT_EXPRESSAD_CLICK);
        ad.reportPlayStep(id.REPORT_AD_PLAYCLICK);
      },
      end: ad => reportEndedNormally(ad, id.REPORT_EXPRESSAD_END),
      error: ad => onFailed(ad, id.REPORT_EXPRESSAD_ERROR),
    },
    commandHandlers: {
      reportstart: reportWithShowNumber(id.EVENT_EXPRESS_START),
      reporterrorcode: reportErrorCode(id.REPORT_EXPRESSAD_ERRORCODE),
    },
  },
};

/** For each kind of ad: the calls to the Android shell, and the reactions to its replies. */
export const androidAds: AdProtocols = { banner, interstitial, rewardedVideo, fullScreenVideo, express };

export function reportInterstitialClick(ad: ShellAd): void {
  ad.report(id.REPORT_INTERSAD_CLICK);
  ad.reportPlayStep(id.REPORT_AD_PLAYCLICK);
}

function positionMessage(request: AdRequest): object {
  request.top ??= 0;
  return { top: request.top, extra: request.extra };
}

function waitMessage({ wait = true }: AdRequest): { wait: boolean } {
  return { wait };
}

function failUnlessMayWait(ad: ShellAd): void {
  if (!waitMessage(ad.request).wait) ad.runCallback('error');
}

function onLoaded(ad: ShellAd, reportId: number): void {
  ad.request.loadsuccess?.();
  ad.report(reportId);
}

function onLoadFailed(ad: ShellAd, reportId: number): void {
  ad.request.loadfail?.();
  ad.report(reportId);
}

function reportRequested(ad: ShellAd, reportId: number): void {
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_TOPLAY, EndingSuffix.normal);
}

function reportShown(ad: ShellAd, reportId: number): void {
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_PLAYRESULT, EndingSuffix.normal);
}

function reportEndedNormally(ad: ShellAd, reportId: number): void {
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_PLAYEND, EndingSuffix.normal);
}

function onFailed(ad: ShellAd, reportId: number): void {
  ad.runCallback('error');
  ad.report(reportId);
  ad.reportPlayStep(id.REPORT_AD_PLAYRESULT, EndingSuffix.error);
  ad.reportPlayStep(id.REPORT_AD_TOPLAY, EndingSuffix.error);
  ad.reportPlayStep(id.REPORT_AD_PLAYEND, EndingSuffix.error);
}

function reportWithShowNumber(reportId: number): AdCommandHandler {
  return (ad, { code }) => ad.report(reportId, code, ad.showNumberAndSerial);
}

function reportErrorCode(reportId: number): AdCommandHandler {
  return (ad, { code, pfcode }) => ad.report(reportId, `${code}_${pfcode}`);
}
