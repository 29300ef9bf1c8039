/*
 * Supplies an empty record section, no video handlers and no actions.
 */
import type { Actions } from '../action.ts';
import type { FeatureVideos } from './videoReport.ts';

export function newArcade() {
  return {};
}

export const arcadeVideos: FeatureVideos = {};

export const arcadeActions: Actions = {};
