import { textOf } from '../fields.ts';
import type { Fields, LaunchQuery } from '../types.ts';

/**
 * Makes a value from a link safe as one field of a request.
 * It leaves "%" alone, because links arrive undecoded and their escapes must not be doubled.
 */
export function queryValue(value: unknown): string {
  return textOf(value).replace(/[&=#\s]/g, encodeURIComponent);
}

/** Joins the pairs as they are: callers encode what needs it. */
export function httpBuildQuery(params: Fields = {}): string {
  return Object.entries(params)
    .map(([key, value]) => `${key}=${value}`)
    .join('&');
}

export function withQuery(url: string, query: string): string {
  if (!query) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

/** What follows the question mark, or the whole text when nothing does. */
export const queryPart = (text: string): string => text.split('?')[1] || text;

/** Splits a query into its pairs without decoding them. */
export function httpParseQuery(text?: string): LaunchQuery {
  const query = queryPart(text ?? '');
  if (!query.includes('=')) return {};
  return Object.fromEntries(query.split('&').map(pair => pair.split('=')));
}

/** The value of the first parameter of that name that stands behind a "?" or "&". */
export function getQueryString(text: string, key: string): string {
  const places = [`?${key}=`, `&${key}=`].map(mark => text.indexOf(mark)).filter(place => place >= 0);
  if (!places.length) return '';
  return text.slice(Math.min(...places) + key.length + 2).split('&')[0];
}
