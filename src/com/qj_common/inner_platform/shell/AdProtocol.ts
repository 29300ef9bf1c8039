import type { AdRequest } from '../../inner_rule/adRequest.ts';
import type { ShellAd } from './ShellAd.ts';

export type AdCommandHandler = (ad: ShellAd, command: { code: string; pfcode: string }) => void;

/** One half of an ad's talk with the shell: its load or its show. */
export interface AdExchange {
  callName: string;
  /** The ad's code follows it in the name of the callback. */
  callbackPrefix: string;
  /** What the message holds besides, or in place of, the ad's id and channel. */
  createMessage?(request: AdRequest): object;
  onSent?(ad: ShellAd): void;
  /** By the state word that the shell answers. */
  stateHandlers?: Record<string, (ad: ShellAd) => void>;
  /** By the `cmd` of a report that the shell asks for in JSON. */
  commandHandlers?: Record<string, AdCommandHandler>;
}

/** How one kind of ad is spoken about with a shell. */
export interface AdProtocol {
  /** The kind's number in the reports that all ad networks share. */
  kindCode?: string;
  /** Where the day's shows are counted, if they are. */
  counterKey?: string;
  load: AdExchange;
  show: AdExchange;
}

export type AdKind = 'banner' | 'interstitial' | 'rewardedVideo' | 'fullScreenVideo' | 'express';
export type AdProtocols = Record<AdKind, AdProtocol>;
