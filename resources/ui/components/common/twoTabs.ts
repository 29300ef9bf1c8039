import { CHOSEN_TAB, CONTENT, component, put, tab, tabGroove, tabPlace } from '../../kit.ts';

/** One of the tabs: the name of the child in the bar, the name of its component, and its text. */
type Tab = [child: string, name: string, words: string];

/** Returns three components: a bar with two tabs, and the tabs. The game sets the controller `c1` of the selected tab to 1. */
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
