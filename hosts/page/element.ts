import { loader } from '../../src/engine/index.ts';

export type Child = Node | string;

/** Creates a div. Adds texts as text nodes, so that texts from the game or a server are never read as HTML. */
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

/** Creates an image. `url` can be relative to the folder of the game's resources. */
export function picture(url: string): HTMLImageElement {
  return Object.assign(document.createElement('img'), {
    src: loader.resolveUrl(url),
    alt: '',
    draggable: false,
  });
}

/**
 * Creates a link that opens in a new tab. Accepts only http(s) addresses, because a "javascript:" address would run as a script
 * in this page.
 */
export function link(label: string, url: string): HTMLAnchorElement {
  const made = Object.assign(document.createElement('a'), { href: url, target: '_blank', rel: 'noopener' });
  if (!/^https?:$/.test(made.protocol)) made.removeAttribute('href');
  made.append(label);
  return made;
}
