import { type Child, detail, type Options, picture, piece, sizeIn, well } from '../../kit.ts';

/** Explains in a few steps how to get money. The steps stand side by side, each with a picture and a few words. */
export function wayToCash(steps: [icon: string, words: string][], options: Options): Child {
  const size = sizeIn(options, { width: 624, height: 116 });
  const pitch = size.width / steps.length;
  const y = size.height / 2 - 16;
  const children: Record<string, Child> = { field: well() };
  steps.forEach(([icon, words], index) => {
    const center = (index + 0.5) * pitch;
    children[`emblem${index}`] = picture(icon, { center, y, size: size.height - 52 });
    children[`words${index}`] = detail(words, { center, y: size.height - 22, width: pitch - 12 });
    if (index)
      children[`arrow${index}`] = picture('arrow', { center: index * pitch, y, size: 26, color: '#e0a04a' });
  });
  return piece({ ...size, children }, options);
}
