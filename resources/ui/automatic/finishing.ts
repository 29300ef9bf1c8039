/*
 * Supplies what a generated body still lacks at the end: visible marks for controllers without
 * effect and a stock motion for a listed transition. The search for idle controllers goes through
 * the children, so it must run when they are complete. Motions are chosen by a chain of rules on
 * names and on whether the body has a height, and the first match decides.
 */
import {
  blinking,
  breathing,
  dot,
  fadingIn,
  finger,
  picture,
  popping,
  shaking,
  through,
  transition,
} from '../kit.ts';
import type { Body, Child, Transition } from '../language/types.ts';
import type { Listed } from '../names.ts';

const DOTTED = /^red|RedPoint|^tips$|^dramaFlag$/;
const PRIZES: [RegExp, string][] = [
  [/^(reward in )?coins/, 'coin'],
  [/^(reward in )?(red packet|money$|yuan)/, 'packet'],
];
/**
 * Children that fade in on t0, by component name; a t0 of another component falls through to the
 * later rules.
 */
const BRINGS_IN: Record<string, string[]> = {
  winSign: ['btn_close', 'btn_normalGet'],
  cashLottery: ['t_money'],
};

/** A mark for each controller that changes nothing so far, so that its pages can be told apart. */
export function pageMarks(
  { controllers = {}, children = {}, width = 720, height }: Body,
  listed: Listed,
): Record<string, Child> {
  const isUsed = (controller: string) =>
    Object.values(children).some(({ options }) => options.on?.[controller] || options.when?.[controller]);
  const idle = Object.keys(controllers).filter(controller => !isUsed(controller));
  const corner = { center: width - 14, y: 10 };
  const marks = idle.map((controller, index): [string, Child] => {
    // A dot, finger or bead shows on the later pages alone, so its absence marks the first page.
    const later = controllers[controller].slice(1);
    const on = { [controller]: later };
    const callsAttention = /^nothing/.test(listed.controllers[controller]?.[0] ?? '');
    if (DOTTED.test(controller) || callsAttention) return [controller, dot({ ...corner, on })];
    if (/guide/.test(controller))
      return [controller, finger({ left: width / 2, top: (height ?? 1280) / 2, on })];
    const prizes = listed.controllers[controller].map(meaning =>
      PRIZES.find(([words]) => words.test(meaning)),
    );
    // Both pages must name a known prize. The picture then starts as the first page's prize and
    // page 1 swaps it, so unlike the other marks it needs no list of pages to show on.
    if (height !== undefined && prizes.length === 2 && prizes.every(Boolean)) {
      const when = { [controller]: { 1: { picture: prizes[1]![1] } } };
      const place = width > 400 ? { right: width - 10 } : { left: 8, top: 8 };
      return [controller, picture(prizes[0]![1], { size: 30, ...place, when })];
    }
    const place = height === undefined ? { left: 8, top: 1240 } : { left: 8, top: 6 };
    // The bead moves 10 to the right per page, and the beads of further idle controllers lie 12
    // lower. With pages 0 to 3 it is absent on 0 and stands at left 8, 18 and 28 on 1, 2 and 3.
    const steps = Object.fromEntries(later.map((page, step) => [page, { left: place.left + step * 10 }]));
    return [
      controller,
      picture('bead', { size: 10, ...place, top: place.top + index * 12, on, when: { [controller]: steps } }),
    ];
  });
  return Object.fromEntries(marks.map(([controller, mark]) => [`${controller}Mark`, mark]));
}

/** What a listed transition does, judged by its name. Each ends where it began, or with its child in place. */
export function usualTransition(name: string, { children = {}, height }: Body, listed: Listed): Transition {
  // The digit names the child, so disappearHp2 shrinks hp2.
  const heart = name.match(/^disappearHp(\d)/)?.[1];
  if (heart) return transition({ [`hp${heart}`]: { scale: through([1, 0], 400, 'backIn') } });
  if (name === 't0' && listed.name in BRINGS_IN) return fadingIn(BRINGS_IN[listed.name]);
  if (name === 'breathing') return breathing(children.envelope ? 'envelope' : 'self');
  if (/^(up|narrow|enlarge)$/.test(name)) return popping('roleComp', { duration: 800 });
  // A whole screen must not wobble.
  if (height === undefined) return transition({}, { duration: 800 });
  if (/shake/i.test(name)) return shaking();
  if (/^(open|close|impact)$/.test(name)) return transition({ self: { scale: through([1, 1.25, 1], 160) } });
  if (/^(twinkle|select|beat)/.test(name)) return blinking();
  // Other names get a slight pulse that returns to scale 1, so playing it again starts without a
  // jump.
  return transition(
    { self: { scale: through([1, 1.03, 1], 600) } },
    { duration: listed.name === 'btn_excitation' ? 4000 : 1200 },
  );
}
