import { textOf } from '../fields.ts';
import type { Fields, LaunchQuery } from '../types.ts';

/**
 * Makes a value from a link safe for use in a query. Leaves "%" unchanged. Otherwise, encoded characters would be encoded
 * twice.
 */
export function encodeSeparators(value: unknown): string {
  return textOf(value).replace(/[&=#\s]/g, encodeURIComponent);
}

/** Joins the parameters without encoding them. Callers must encode their values. */
export function httpBuildQuery(params: Fields = {}): string {
  return Object.entries(params)
    .map(([key, value]) => `${key}=${value}`)
    .join('&');
}

export function withQuery(url: string, query: string): string {
  if (!query) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${query}`;
}

export const queryPart = (text: string): string => text.split('?')[1] || text;

/** The values stay encoded. */
export function httpParseQuery(text?: string): LaunchQuery {
  const query = queryPart(text ?? '');
  if (!query.includes('=')) return {};
  return Object.fromEntries(query.split('&').map(pair => pair.split('=')));
}

/** Returns the value of a parameter in an address, or an empty text if it is missing. */
export function getQueryString(text: string, key: string): string {
  const places = [`?${key}=`, `&${key}=`].map(mark => text.indexOf(mark)).filter(place => place >= 0);
  if (!places.length) return '';
  return text.slice(Math.min(...places) + key.length + 2).split('&')[0];
}
