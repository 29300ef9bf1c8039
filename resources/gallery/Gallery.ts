import { loader, type Node, stage } from '../../src/engine/index.ts';
import { LoadDef } from '../../src/game/def/LoadDef.ts';
import { gameBinder } from '../../src/game/view/fui/game.ts';
import { loadingBinder } from '../../src/game/view/fui/loading.ts';
import { addPackage } from '../../src/ui/index.ts';
import { componentExhibits } from './components.ts';
import type { Exhibit, View } from './Exhibit.ts';
import { fileExhibits, pictureExhibits } from './files.ts';
import { findProblems } from './findings.ts';
import { layOut } from './sheets.ts';

const PACKAGES = ['game', 'loading'];

export interface Report {
  shelf: string;
  findings: string[];
}

/** Shows all components, pictures and skeletons that the build makes. The game's own engine draws them. */
export class Gallery {
  readonly exhibits: Exhibit[];
  private views: View[] = [];
  private sheets: Node[] = [];

  private constructor(readonly paths: string[]) {
    const components = PACKAGES.flatMap(componentExhibits).sort((a, b) => a.shelf.localeCompare(b.shelf));
    this.exhibits = [...components, ...PACKAGES.flatMap(pictureExhibits), ...fileExhibits(paths)];
  }

  static async open(): Promise<Gallery> {
    await loader.load([...LoadDef.RES_FONTS, ...LoadDef.RES_LOADING, ...LoadDef.RES_GAME]);
    addPackage(LoadDef.PKGNAME_LOADING);
    addPackage(LoadDef.PkgName_Game);
    loadingBinder.bindAll();
    gameBinder.bindAll();
    return new Gallery(await (await fetch('/res/')).json());
  }

  /** Finds exhibits by name, or all exhibits of shelves such as "ui" or "ui/reward". Without names, returns all exhibits. */
  findExhibits(names: string[]): Exhibit[] {
    const isNamed = ({ shelf, name }: Exhibit) =>
      names.some(wanted => [name, `${shelf}/${name}`, shelf, shelf.split('/')[0]].includes(wanted));
    return names.length ? this.exhibits.filter(isNamed) : this.exhibits;
  }

  /** Arranges the exhibits on sheets, and returns the number of sheets. */
  async layOutExhibits(exhibits: Exhibit[], longTexts: boolean): Promise<number> {
    const views = (await Promise.all(exhibits.map(exhibit => exhibit.views(longTexts)))).flat();
    for (const { component } of this.views) component?.dispose();
    for (const sheet of this.sheets) sheet.destroy();
    this.views = views;
    this.sheets = layOut(views);
    return this.sheets.length;
  }

  showSheet(index: number): void {
    stage.removeChildren();
    if (this.sheets[index]) stage.addChild(this.sheets[index]);
  }

  /** Creates all views of the exhibit and reports their problems, such as texts that don't fit. */
  async check(exhibit: Exhibit, longTexts: boolean): Promise<Report> {
    const { shelf, name } = exhibit;
    try {
      const pages = (await exhibit.views(longTexts)).flatMap(view => view.component ?? []);
      const findings = pages.length ? findProblems(pages) : [];
      for (const page of pages) page.dispose();
      return { shelf, findings };
    } catch (error) {
      return { shelf, findings: [`${name} cannot be created: ${error}`] };
    }
  }
}
