// The page's address says what the gallery shows. So it shows the same after a reload, which follows each change of a source.
import { loader, sound, stage, startEngine } from '../../src/engine/index.ts';
import { createWebPlatform } from '../../src/engine/platform/web/WebPlatform.ts';
import { musicLoops } from '../../src/game/def/musicLoops.ts';
import { offerPlayer } from '../../tests/player/onPage.ts';
import { Gallery } from './Gallery.ts';

declare global {
  interface Window {
    gallery: Gallery;
  }
}

const byId = <Element extends HTMLElement>(id: string) => document.getElementById(id) as Element;
const addressState = () => new URLSearchParams(location.hash.slice(1));

function addressWith(changes: Record<string, string>): string {
  return `#${new URLSearchParams({ ...Object.fromEntries(addressState()), sheet: '0', ...changes })}`;
}

function link(label: string, follow: () => void): HTMLAnchorElement {
  const anchor = Object.assign(document.createElement('a'), { textContent: label, href: '' });
  anchor.onclick = event => {
    event.preventDefault();
    follow();
  };
  return anchor;
}

const linkTo = (label: string, changes: Record<string, string>) =>
  link(label, () => location.assign(addressWith(changes)));

function createShelf(title: string, links: HTMLElement[]): HTMLElement {
  const details = document.createElement('details');
  details.append(Object.assign(document.createElement('summary'), { textContent: title }), ...links);
  return details;
}

function listExhibits({ exhibits, paths }: Gallery): void {
  const shelves = [...new Set(exhibits.map(exhibit => exhibit.shelf))].map(title => {
    const names = exhibits.filter(exhibit => exhibit.shelf === title).map(exhibit => exhibit.name);
    const links = names.map(name => linkTo(name, { show: `${title}/${name}` }));
    return createShelf(title, [linkTo(`all ${names.length}`, { show: title }), ...links]);
  });
  const sounds = paths
    .filter(path => path.startsWith('res/sound/'))
    .map(path =>
      link(path.slice('res/sound/'.length), () => sound.playMusic(path, { loop: path in musicLoops })),
    );
  byId('shelves').append(
    ...shelves,
    createShelf('sounds', [link('silence', () => sound.stopMusic()), ...sounds]),
  );
}

function filterShelves(): void {
  const wanted = byId<HTMLInputElement>('search').value.toLowerCase();
  for (const details of byId('shelves').querySelectorAll('details')) {
    const links = [...details.querySelectorAll('a')];
    for (const anchor of links) anchor.hidden = !anchor.text.toLowerCase().includes(wanted);
    details.hidden = links.every(anchor => anchor.hidden);
    details.open = wanted !== '';
  }
}

async function show(gallery: Gallery): Promise<void> {
  const { show = 'ui/lobby', sheet = '0', long, tall } = Object.fromEntries(addressState());
  byId<HTMLInputElement>('long').checked = Boolean(long);
  byId<HTMLInputElement>('tall').checked = Boolean(tall);
  const exhibits = gallery.findExhibits([show]);
  const count = await gallery.layOutExhibits(exhibits, Boolean(long));
  gallery.showSheet(Number(sheet));
  const links = Array.from({ length: count }, (_, index) => linkTo(`${index + 1}`, { sheet: `${index}` }));
  links[Number(sheet)]?.classList.add('chosen');
  byId('sheets').replaceChildren(...links);
  const report = exhibits.length === 1 ? await gallery.check(exhibits[0], Boolean(long)) : undefined;
  byId('findings').textContent = report?.findings.join('\n') ?? '';
}

function setUpBrowsing(gallery: Gallery): void {
  listExhibits(gallery);
  byId('search').oninput = filterShelves;
  for (const id of ['long', 'tall']) {
    const box = byId<HTMLInputElement>(id);
    box.onchange = () => location.assign(addressWith({ [id]: box.checked ? '1' : '' }));
  }
  window.onhashchange = () => show(gallery);
  stage.on('resize', () => show(gallery));
  void show(gallery);
}

const isBare = addressState().has('bare');
document.body.classList.toggle('bare', isBare);
byId<HTMLInputElement>('tall').checked = Boolean(addressState().get('tall'));
const host = await createWebPlatform({ parent: byId('stage') });
startEngine(host);
offerPlayer(host);
loader.folders = { 'res/': '/res/' };
sound.loopPoints = musicLoops;
window.gallery = await Gallery.open();
if (!isBare) setUpBrowsing(window.gallery);
