/*
 * Defines a quiz with an empty record, no video effects and no actions.
 */
import type { Actions } from '../action.ts';
import type { FeatureVideos } from './videoReport.ts';

export function newQuiz() {
  return {};
}

export const quizVideos: FeatureVideos = {};

export const quizActions: Actions = {};
