import { loader } from '../../src/engine/index.ts';

export type Child = Node | string;

/** Texts become text nodes, so that nothing the game or a server says is ever read as markup. */
export function element(className: string, ...children: Child[]): HTMLDivElement {
  const made = document.createElement('div');
  made.className = className;
  made.append(...children);
  return made;
}

export function button(className: string, label: string, onClick: () => void): HTMLButtonElement {
  const made = document.createElement('button');
  made.className = className;
  made.textContent = label;
  made.addEventListener('click', event => {
    event.stopPropagation();
    onClick();
  });
  return made;
}

/** The game's own pictures lie where its loader finds them. */
export function picture(url: string): HTMLImageElement {
  return Object.assign(document.createElement('img'), {
    src: loader.formatUrl(url),
    alt: '',
    draggable: false,
  });
}

/** Opens in a new tab. Only web addresses lead anywhere: a "javascript:" one would run as this page. */
export function link(label: string, url: string): HTMLAnchorElement {
  const made = Object.assign(document.createElement('a'), { href: url, target: '_blank', rel: 'noopener' });
  if (!/^https?:$/.test(made.protocol)) made.removeAttribute('href');
  made.append(label);
  return made;
}
