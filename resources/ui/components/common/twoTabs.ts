import { CHOSEN_TAB, CONTENT, component, put, tab, tabGroove, tabPlace } from '../../kit.ts';

/** The name of the bar's child, that of its component, and its words. */
type Tab = [child: string, name: string, words: string];

/** A bar of two tabs and both of its tabs, whose `c1` the window turns to 1 for the chosen one. */
export function twoTabs(name: string, tabs: [Tab, Tab]) {
  const placed = tabs.map(([child, name], index) => [child, put(name, tabPlace(index, 2))]);
  return [
    component(name, {
      width: CONTENT.width,
      height: 68,
      children: { groove: tabGroove(), ...Object.fromEntries(placed) },
    }),
    ...tabs.map(([, name, words]) =>
      component(name, {
        controllers: { c1: ['other', 'chosen'] },
        kind: 'component',
        blocking: true,
        like: tab(words, { width: 307, when: { c1: { chosen: CHOSEN_TAB } } }),
      }),
    ),
  ];
}
