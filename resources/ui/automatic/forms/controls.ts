/*
 * Makes the controls of generated layouts and the forms for components that are themselves a
 * button, an entrance or a progress bar. A form lets the sketch adopt a ready piece, places the
 * listed children that have a part in it and hands the rest to addInFront, so the order of the
 * takes decides how a child is treated. A button's look is tied to the pages of one controller,
 * chosen by what the list says the pages mean.
 */
import {
  anchor,
  arrowButton,
  type ButtonColour,
  bar,
  button,
  CHOSEN_TAB,
  type Change,
  type Child,
  cross,
  entrance,
  face,
  type Options,
  picture,
  plus,
  progressBar,
  put,
  type Size,
  tab,
  tool,
  videoButton,
} from '../../kit.ts';
import type { Body } from '../../language/types.ts';
import { standsFor } from '../../names.ts';
import { addInFront, takeExtras } from '../extras.ts';
import type { Sketch } from '../Sketch.ts';
import { wordsOf } from '../wording.ts';

const TAKEN = /^(taken|claimed|reward taken)/;
/**
 * These patterns match the wording of the list, so a page described in other words keeps the usual
 * face.
 */
const NOT_YET =
  /not (met|yet|possible|complete|ready|up|reached)|too low|^locked|count reached|^off$|^signed|^reserved$/;
const CURRENT = /^(current tab|selected|chosen|\w+ tab chosen)/;

/**
 * Looks that are signs and take no words; buttonForm also leaves them unchanged when pages switch.
 */
const SIGNS: Record<string, (options?: Options) => Child> = {
  cross,
  plus,
  back: options => tool('back', '', options),
  help: options => tool('?', '', options),
  left: options => arrowButton('left', options),
  right: options => arrowButton('right', options),
};

/** The piece for an entry of the table of buttons. */
export function control(words = '确定', look = 'gold', options?: Options): Child {
  // Words may hold one text per page, separated by slashes; the control is made with the first.
  const [first] = words.split('/');
  if (look in SIGNS) return SIGNS[look](options);
  if (look === 'tab') return tab(first, options);
  if (look === 'video') return videoButton(first, options);
  return button(first, look as ButtonColour, options);
}

/**
 * Relies on the control's component carrying its own width and height; the cast does not check it.
 */
export const controlSize = ({ component }: Child): Size => component as Size;

export function buttonForm(sketch: Sketch, words = '确定', look = 'gold'): Body {
  // The size is measured on the text with the most characters, so that the words of the other
  // pages have room too. The control is then made again at that size with the first text.
  const longest = words.split('/').sort((a, b) => b.length - a.length)[0];
  const { width, height } = controlSize(control(longest, look));
  const body = sketch.adopt(control(words, look, { width, height }));
  if (look === 'tab') followPages(sketch, meaning => (CURRENT.test(meaning) ? CHOSEN_TAB : undefined));
  else if (!(look in SIGNS))
    followPages(sketch, (meaning, page) => faceOn(meaning, words.split('/')[page], words, look));
  const extras = takeExtras(sketch);
  // Extras are taken before this, so a text that needs no room isn't treated as a live line. If
  // there are several texts they share one place, and the first merely tells whether there is one.
  const [live] = sketch
    .take((_, kind) => kind === 'text')
    .map(child => {
      const { left = 0, right = width } = sketch.children.title.options;
      const place = {
        left: left - 12,
        right: right + 12,
        y: height * 0.66,
        size: 20,
        on: sketch.pagesOf(child.name),
      };
      sketch.add(child.name, bar(wordsOf(child, sketch), place));
      return child;
    });
  // A live text below makes the title move up and shrink: at a height of 104 the title stands at
  // about 33 with size 35, and the live text at about 69.
  if (live)
    sketch.change('title', { y: height * 0.32, size: Math.max(20, Math.round(height * 0.34)), pressed: {} });
  addInFront([...extras, ...sketch.take()], sketch);
  return body;
}

/**
 * The order of the tests counts. A taken reward is grey whatever its words, and 去完成 gets the quiet
 * colour before the test for unmet conditions could make it grey. If nothing matches and there are
 * no words per page, the result is undefined and the page changes nothing.
 */
function faceOn(meaning: string, own: string | undefined, words: string, look: string): Change | undefined {
  const told = words.includes('/') ? own : undefined;
  if (TAKEN.test(meaning)) return face(told ?? '已领取', 'grey');
  if (told === '去完成') return face(told, 'quiet');
  if (NOT_YET.test(meaning)) return face(told, 'grey');
  return told ? face(told, look === 'video' ? 'gold' : (look as ButtonColour)) : undefined;
}

/** Lets the first controller whose pages mean something to a button change its children. */
function followPages(sketch: Sketch, changeOn: (meaning: string, page: number) => Change | undefined): void {
  for (const controller of Object.keys(sketch.controllers)) {
    const changes = sketch.listed.controllers[controller].map(changeOn);
    if (!changes.some(Boolean)) continue;
    // A change describes the whole control, but the adopted pieces are children of the sketch, so
    // it is split up by child and then by page.
    for (const name of ['face', 'sunk', 'title']) {
      const pages = changes.flatMap((change, page) =>
        change?.inner?.[name] ? [[page, change.inner[name]]] : [],
      );
      if (pages.length) sketch.change(name, { when: { [controller]: Object.fromEntries(pages) } });
    }
    return;
  }
}

export function entranceForm(sketch: Sketch, [caption, icon, size = '80']: string[]): Body {
  const [still] = sketch.take((_, kind) => kind === 'image');
  // Table entries are strings, hence the conversion; an entry without a size gets 80.
  const body = sketch.adopt(entrance(icon, caption, { still: still?.name, size: Number(size) }));
  addInFront(sketch.take(), sketch);
  return body;
}

export function progressForm(sketch: Sketch): Body {
  const { name, children } = sketch.listed;
  const colour = /red|cash/i.test(name) ? 'red' : 'jade';
  const writes = children.some(child => child.name === 'title') ? 'fraction' : undefined;
  const width = /^level/.test(name) ? 180 : 420;
  const body = sketch.adopt(progressBar(colour, { width, writes }));
  // The packet, the buttons and the anchors must be taken before the final take, which hands over
  // whatever remains.
  for (const child of sketch.take(({ name }) => name === 'png_redbag')) {
    sketch.add(child.name, picture('packet', { size: 48, right: width + 20 }));
  }
  for (const child of sketch.take((_, kind) => kind === 'button')) {
    // The button starts 20 before the end of the bar, at 400 for a bar of 420, so the two overlap
    // a little.
    sketch.add(child.name, put(standsFor(child)!, { left: width - 20, width: 110, height: 52 }));
  }
  for (const child of sketch.take((_, kind) => kind === 'anchor'))
    sketch.add(child.name, anchor({ right: width, size: 28 }));
  addInFront(sketch.take(), sketch);
  return body;
}
